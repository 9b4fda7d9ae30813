import { ownAddress } from "./addresses";

// By its real address a script counts as another site's here, and those may not be run beside the page.
for (const name of ["Worker", "SharedWorker"] as const) {
  const Native = window[name] as typeof Worker | undefined;
  if (!Native) continue;
  const Own = class extends Native {
    constructor(address: string | URL, options?: WorkerOptions) {
      super(/^(blob|data):/.test(String(address)) ? address : ownAddress(address), options);
    }
  };
  Object.defineProperty(window, name, { configurable: true, writable: true, value: Own });
}

// Many pages unregister every service worker they find, and the host's is needed.
delete (Navigator.prototype as { serviceWorker?: unknown }).serviceWorker;
