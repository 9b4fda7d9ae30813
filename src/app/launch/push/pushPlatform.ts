import { startRecord } from "../../../foundation/startRecord";

/** The platform that delivers notifications to this browser, if there is one. */
export function pushAddress(): string | undefined {
  const { pushAddress, localService } = startRecord();
  const canNotify = "Notification" in globalThis && "PushManager" in globalThis && "serviceWorker" in navigator;
  return canNotify ? (pushAddress ?? (localService ? "/api/push" : undefined)) : undefined;
}

/** Lets the platform reach this browser. Without a network the browser never answers. */
export async function subscribe(address: string): Promise<PushSubscription> {
  const { pushManager } = await navigator.serviceWorker.ready;
  const known = await pushManager.getSubscription();
  if (known) return known;
  const { publicKey } = await ask<{ publicKey: string }>(`${address}/key`);
  return pushManager.subscribe({ userVisibleOnly: true, applicationServerKey: publicKey });
}

/** Tells the platform of what this device wants to hear, and returns its name for it. */
export async function registerDevice(
  address: string,
  subscription: PushSubscription,
  topics: readonly string[],
): Promise<string> {
  const { token } = await ask<{ token: string }>(`${address}/devices`, { subscription, topics });
  return token;
}

async function ask<Reply>(address: string, body?: object): Promise<Reply> {
  const response = await fetch(address, {
    credentials: "omit",
    signal: AbortSignal.timeout(30_000),
    ...(body && {
      method: "POST",
      headers: { "content-type": "application/json" },
      body: JSON.stringify(body),
    }),
  });
  if (!response.ok) throw new Error(`unexpected status ${response.status}`);
  return response.json();
}
