/** Whether the device has a network. That the service answers is another matter. */
export function isOnline(): boolean {
  return navigator.onLine;
}

export function onConnectivityChange(listener: () => void): void {
  addEventListener("online", listener);
  addEventListener("offline", listener);
}
