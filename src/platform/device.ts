/** What the browser tells of the device. A browser that keeps something to itself leaves it empty. */
export interface Device {
  /** The phone's model, or at least its kind, such as "iPhone". */
  readonly name: string;
  readonly osVersion: string;
}

/** The browsers that no longer tell this in their user agent text answer it here. */
interface UserAgentData {
  getHighEntropyValues(names: string[]): Promise<{ model?: string; platform?: string; platformVersion?: string }>;
}

export async function readDevice(): Promise<Device> {
  const { userAgent, userAgentData } = navigator as Navigator & { userAgentData?: UserAgentData };
  if (userAgentData) {
    const { model, platform, platformVersion } = await userAgentData.getHighEntropyValues(["model", "platformVersion"]);
    return { name: model || platform || "", osVersion: platformVersion ?? "" };
  }
  const [, name = ""] = /\(([^;)]+)/.exec(userAgent) ?? [];
  const [, osVersion = ""] = /(?:Android|OS) (\d[\d._]*)/.exec(userAgent) ?? [];
  return { name, osVersion: osVersion.replaceAll("_", ".") };
}
