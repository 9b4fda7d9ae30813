import { clientLocale } from "../../foundation/device/clientLocale";
import { DeviceInfo, getDeviceInfo } from "../../foundation/device/DeviceInfo";
import { webHost } from "../../foundation/requests/hosts";
import { startRecord } from "../../foundation/startRecord";
import { darkTheme } from "../theme/theme";
import type { PageEnvironment } from "./frameMessages";

/** What the service's own pages learn of the app. The host tells it to nobody else. */
export async function pageEnvironment(): Promise<PageEnvironment> {
  return {
    locale: clientLocale(),
    appEnv: {
      tessorApp: true,
      version: startRecord().version,
      host: webHost(),
      channel: "google_play",
      // A browser has no advertising ids.
      gps_adid: "",
      idfa: "",
      adid: "",
      darkMode: darkTheme.value,
      deviceInfo: await describeDevice(),
    },
  };
}

async function describeDevice(): Promise<unknown> {
  try {
    // The identifier is all that one needs to get into the visitor's account.
    return DeviceInfo.write({ ...(await getDeviceInfo()), deviceIdentifier: undefined });
  } catch {
    return {};
  }
}
