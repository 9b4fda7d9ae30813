/*
 * Asks the address from the start record for a country code and keeps it as a setting. A failed
 * request or an unusable reply leaves the earlier value standing.
 */
import { logInfo, logWarning } from "../log/logger";
import { startRecord } from "../startRecord";
import { writeSetting } from "../storage/readSetting";

/** Finds out in which country the device's public address lies. The usage events carry it. */
export async function updateIpLocation(): Promise<void> {
  const { ipLocationAddress } = startRecord();
  if (!ipLocationAddress) return;
  try {
    const response = await fetch(ipLocationAddress, { credentials: "omit" });
    if (response.status !== 200) return;
    // A body that isn't JSON throws here, so a web page sent with status 200 ends as a warning.
    const { countryCode } = await response.json();
    if (typeof countryCode !== "string" || !countryCode) return;
    logInfo("setting", `update ip location: ${countryCode}`);
    await writeSetting("currentIPLocation", countryCode);
  } catch (error) {
    logWarning("setting", "update ip location error", error);
  }
}
