import { clientLocale } from "../../foundation/device/clientLocale";
import { JumpTypeEnum } from "../../foundation/enumerations";
import { logError, logInfo } from "../../foundation/log/logger";
import type { OpenEnumValue } from "../../foundation/record";
import { helpLanguage } from "../../foundation/requests/localizeHelpUrl";
import { openUrlExternally, webAddress } from "../../foundation/requests/webAddresses";
import { loadArea, services } from "../../foundation/services";
import { networkErrorText } from "../../l10n/texts";
import { showToast } from "../../ui/overlay/showToast";
import { pages } from "../../ui/pages/pages";
import { homeTabs } from "../home/HomeTab";
import { handleJumpLink, universalLink } from "./jumpLinks";
import { openInInnerBrowser } from "./openInInnerBrowser";

export type JumpType = OpenEnumValue<typeof JumpTypeEnum> | undefined;

/** `isTapped`: whether the user has just tapped on something in the app itself that leads there. */
type InAppAction = (link: URL, isTapped: boolean) => unknown;

/** What in-app links do, by their path, when they don't simply open the page with that path. */
const inAppActions: Readonly<Record<string, InAppAction>> = {
  "/home": (link) => openTab(link.searchParams.get("tab")),
  "/chat_pdf": () => {
    const home = services.currentHome.value;
    home?.switchHomeTab("chat");
    home?.post({ kind: "pickAttachments" });
  },
  "/craft_artifact": async () => (await import("../../chat/artifacts/openCraftArtifact")).openCraftArtifact(),
  "/live_voice": () => {
    const home = services.currentHome.value;
    home?.switchHomeTab("chat");
    home?.post({ kind: "startLiveVoice" });
  },
  "/mind-map": async () => (await import("../../image/tools/askForMindMap")).askForMindMap(),
  "/image_with_template": openTemplate,
  "/image_workflow": openTemplate,
  "/math_camera": (_, isTapped) => pages.push("/math_camera", { isAsked: isTapped }),
  "/im_integration": () => pages.push("/webview", { path: `/${clientLocale()}/messaging-integration` }),
  "/youtube_summary": async () => (await import("../../browser/videos/showVideoLinkSheet")).showVideoLinkSheet(),
  "/home/chat_screen_guide": () => {
    const language = helpLanguage();
    const folder = language === "en" ? "" : `${language}/`;
    return pages.push("/webview", { path: `/help/${folder}Features/Chat/Chatskill_bookcalendar` });
  },
};

/** Opens the links of the service's offers: web pages outside or inside the app, and the app's own pages and tools. */
export class DeepLinkRouter {
  /** Whether this version of the app can open the link. */
  canOpen(link: string, jumpType: JumpType): boolean {
    if (jumpType === JumpTypeEnum.browser || jumpType === JumpTypeEnum.innerBrowser) return !!webAddress(link);
    if (jumpType !== JumpTypeEnum.inApp || !URL.canParse(link, location.origin)) return false;
    const { pathname } = inAppAddress(link);
    return pathname in inAppActions || pages.has(pathname);
  }

  async route(link: string, jumpType: JumpType, isTapped = navigator.userActivation.isActive): Promise<void> {
    if (!link || !this.canOpen(link, jumpType)) return;
    logInfo("share", `route ${jumpType}`);
    if (jumpType === JumpTypeEnum.inApp) {
      const address = inAppAddress(link);
      const action = inAppActions[address.pathname];
      await (action ? act(action, address, isTapped) : pages.pushLocation(address.pathname + address.search));
      return;
    }
    const own = universalLink(link);
    if (own && (await handleJumpLink(own))) return;
    if (jumpType === JumpTypeEnum.browser) openUrlExternally(link);
    else openInInnerBrowser(new URL(link));
  }

  /** Returns the address if it is one of the app's own links. */
  universalLink(address: string): URL | undefined {
    return universalLink(address);
  }

  /** Opens what the query of one of the app's own links names. Returns false when that's nothing or can't be opened. */
  handleJumpLink(link: URL, ledBy?: string): Promise<boolean> {
    return handleJumpLink(link, ledBy);
  }
}

/** Tells the user when an action fails, say because its code can't be loaded. For pages the page stack does that. */
async function act(action: InAppAction, link: URL, isTapped: boolean): Promise<void> {
  try {
    await action(link, isTapped);
  } catch (error) {
    logError("share", `${link.pathname} can't be opened`, error);
    showToast(networkErrorText(), { type: "error" });
  }
}

function inAppAddress(link: string): URL {
  return new URL(link, location.origin);
}

async function openTemplate(link: URL): Promise<void> {
  const template = link.searchParams.get("template");
  if (!template) return;
  await loadArea("image");
  await services.startWorkflow(template);
}

function openTab(name: string | null): void {
  const tab = homeTabs.find((each) => each === name);
  if (!tab) return;
  pages.popTo("/home");
  services.currentHome.value?.switchHomeTab(tab);
}
