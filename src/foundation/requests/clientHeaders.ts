import { clientLocale } from "../device/clientLocale";
import { isDebugBuild } from "../isDebugBuild";
import { services } from "../services";
import { startRecord } from "../startRecord";
import { readSetting } from "../storage/readSetting";

/** The headers that the service expects with every request. The host adds the browser's name and the session. */
export function buildClientHeaders(): Record<string, string> {
  return {
    "x-client-type": "android",
    "x-client-version": startRecord().version,
    "x-client-locale": clientLocale(),
    "X-Time-Zone": services.timeZoneManager.text,
    "X-Product-Name": "tessor-app",
    "x-client-id": services.keyValueStore.localDeviceId,
    ...developerProxy(),
  };
}

/** In debug builds the host can lead the app's calls through a proxy that shows them. */
function developerProxy(): Record<string, string> {
  if (!isDebugBuild() || !readSetting("proxyEnable")) return {};
  const address = readSetting("proxyAddress");
  return address ? { "x-developer-proxy": address } : {};
}
