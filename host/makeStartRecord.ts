import { readFileSync } from "node:fs";
import { type StartRecord, startRecordElementId } from "../src/foundation/startRecord";
import type { Settings } from "./settings";

const { version } = JSON.parse(readFileSync(new URL("../package.json", import.meta.url), "utf8")) as {
  version: string;
};

export function makeStartRecord(settings: Settings, builtAt = new Date()): StartRecord {
  const [major = 0, minor = 0, patch = 0] = version.split(/[.+-]/).map(Number);
  return {
    appName: "Tessor",
    version,
    buildNumber: major * 10_000 + minor * 100 + patch,
    buildTime: builtAt.toISOString().slice(0, 19).replace("T", "_").replaceAll(":", "-"),
    debugBuild: settings.debugBuild,
    publicHosts: settings.publicHosts,
    trustedDomains: settings.trustedDomains,
    linkHosts: settings.linkHosts,
    ...settings.outsideAddresses,
    storeAddress: settings.storeAddress,
    shortcutAddress: settings.shortcutAddress,
    createBotAddress: settings.createBotAddress,
    developmentShareToken: settings.developmentShareToken,
    siteIconAddress: settings.siteIconAddress,
    googleClientId: settings.googleClientId,
    localService: settings.localService,
    pagesOrigin: settings.pagesOrigin,
    foreignPages: settings.foreignPages,
  };
}

/** Puts the record into the app's HTML as a block of data, which no content security policy takes for a script. */
export function withStartRecord(html: string, record: StartRecord): string {
  const json = JSON.stringify(record).replaceAll("<", "\\u003c");
  const block = `<script type="application/json" id="${startRecordElementId}">${json}</script>`;
  return html.replace("</head>", () => `${block}</head>`);
}
