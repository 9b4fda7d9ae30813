import type { PushMessage } from "./PushMessage";

/**
 * The service worker shows notifications, and a tap on one opens the app. Before that it stores the notification in the
 * app's own files: the browser may refuse to open a window, and the app may not be running yet.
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
  await opening.catch(() => {}); // the app acts on it when the user opens it
}
