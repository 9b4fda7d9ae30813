import { clientLocale } from "./clientLocale";
import { services } from "./services";
import { startRecord } from "./startRecord";

/** The headers that the service expects with every request. The host adds the browser's name and the session. */
export function buildClientHeaders(): Record<string, string> {
  return {
    "x-client-type": "android",
    "x-client-version": startRecord().version,
    "x-client-locale": clientLocale(),
    "X-Time-Zone": services.timeZoneManager.text,
    "X-Product-Name": "tessor-app",
    "x-client-id": services.keyValueStore.localDeviceId,
  };
}
