import type { PushMessage } from "./PushMessage";

/**
 * Notifications: the service worker shows them, and a tap on one leads into the app. What was tapped lies in the app's
 * own files before a window is asked for, since the browser may refuse one, and the app may not run yet.
 */

export async function showMessage(scope: ServiceWorkerGlobalScope, data: PushMessageData | null): Promise<void> {
  const message = data?.json() as PushMessage | undefined;
  if (!message?.notification) return;
  const { title = "Tessor", body } = message.notification;
  await scope.registration.showNotification(title, {
    body,
    icon: "/icon-192.png",
    tag: message.messageId,
    data: message,
  });
}

export async function openMessage(scope: ServiceWorkerGlobalScope, notification: Notification): Promise<void> {
  notification.close();
  const root = await navigator.storage.getDirectory();
  const folder = await root.getDirectoryHandle("opened_messages", { create: true });
  const file = await folder.getFileHandle(`${Date.now()}`, { create: true });
  const writable = await file.createWritable();
  await writable.write(JSON.stringify(notification.data));
  await writable.close();
  const [client] = await scope.clients.matchAll({ type: "window" });
  client?.postMessage("message opened");
  const opening = client ? client.focus() : scope.clients.openWindow("/open?notification=opened");
  await opening.catch(() => {}); // it acts when the user opens the app
}
