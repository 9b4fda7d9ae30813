import { startRecord } from "../../../foundation/startRecord";

/** The address of the push platform, which delivers notifications. Undefined where the app can't have any. */
export function pushAddress(): string | undefined {
  const { pushAddress, localService } = startRecord();
  const canNotify = "Notification" in globalThis && "PushManager" in globalThis && "serviceWorker" in navigator;
  return canNotify ? (pushAddress ?? (localService ? "/api/push" : undefined)) : undefined;
}

/** Lets the push platform reach this browser. Without a network this may never settle. */
export async function subscribe(address: string): Promise<PushSubscription> {
  const { pushManager } = await navigator.serviceWorker.ready;
  const known = await pushManager.getSubscription();
  if (known) return known;
  const { publicKey } = await ask<{ publicKey: string }>(`${address}/key`);
  return pushManager.subscribe({ userVisibleOnly: true, applicationServerKey: publicKey });
}

/** Tells the push platform for which topics to notify this device. Returns the token by which it knows the device. */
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
