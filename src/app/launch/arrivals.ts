import { currentAccount } from "../../foundation/account";
import { JumpTypeEnum } from "../../foundation/enumerations";
import { logInfo, logWarning } from "../../foundation/log/logger";
import { loadArea, services } from "../../foundation/services";
import { afterFrame } from "../../platform/frames";
import { pages } from "../../ui/pages/pages";
import { WaitingLine } from "./WaitingLine";

/** What has come from outside, by its name in the address: `/open?link=…`. Here it waits for the home page. */
export const arrivals = {
  /** One of the app's own links, or the browser extension's. */
  link: new WaitingLine<string>(),
  /** An entry of the menu at the app's icon. */
  action: new WaitingLine<string>(),
  /** A button of a widget on the phone's home screen, as an address. */
  widget: new WaitingLine<string>(),
  /** What the phone's assistant was asked for, as an address. */
  intent: new WaitingLine<string>(),
  /** Only says that something was shared. The texts and files lie in the folder "incoming". */
  share: new WaitingLine<string>(),
  /** Only says that a notification was tapped. It lies in the folder "opened_messages". */
  notification: new WaitingLine<string>(),
};

const isKind = (name: string): name is keyof typeof arrivals => Object.hasOwn(arrivals, name);

/** What a link to the app can name in its query. If it names several things, the first one in this list counts. */
export const linkKeys = ["convId", "botUid", "memoId", "web", "jumpType"] as const;

/** Takes in what an address brings from outside. Returns false when the address is only that of a page. */
function receive({ href, pathname, searchParams }: URL): boolean {
  const isLink = ["/", "/home"].includes(pathname) && linkKeys.some((key) => searchParams.has(key));
  if (!isLink && pathname !== "/open") return false;
  const things = isLink ? [["link", href] as const] : [...searchParams];
  for (const [kind, thing] of things) {
    if (!isKind(kind)) continue;
    logInfo("share", `received ${kind}`);
    if (kind === "link" && !services.accountManager.isSignedIn) continue; // otherwise the next user would get it
    if (kind === "action") arrivals.action.clear(); // the latest choice counts
    arrivals[kind].add(thing);
  }
  return true;
}

/** The home page's tab that the address named at the start. Null after a reload: the user may be elsewhere by then. */
export let namedTab: string | null = null;

/** Takes in what the app was opened with. The address then becomes the home page's, so call it before `pages.start`. */
export function receiveLaunch(): void {
  const address = new URL(location.href);
  if (address.pathname === "/home") namedTab = address.searchParams.get("tab");
  if (receive(address)) history.replaceState(null, "", "/home");
  else if (namedTab) history.replaceState(null, "", "/"); // so that no second home page opens above the first
  currentAccount.subscribe(({ uid }) => {
    namedTab = null;
    if (uid) return;
    arrivals.link.clear(); // links and shares were for the account that has been left
    arrivals.share.clear();
  });
  afterFrame(() => receiveLaterLaunches(address.href));
  navigator.serviceWorker?.addEventListener("message", () =>
    receiveLater(new URL("/open?notification=opened", address)),
  );
}

/** Like `receive`, while the app is open. If another page is open without a home page below it, the app loads anew. */
function receiveLater(address: URL): boolean {
  const isHomeOpen = pages.drawing.entries.some(({ entry, closed }) => entry.path === "/home" && !closed);
  const isTaken = receive(address);
  if (isTaken && !isHomeOpen && services.accountManager.isSignedIn) location.assign(address);
  return isTaken;
}

interface LaunchQueue {
  setConsumer(consumer: (launch: { readonly targetURL?: string | null }) => void): void;
}

const lastLaunchKey = "last_launch";

/** When an open app is opened once more, some browsers don't load it again, but hand it the new address here. */
function receiveLaterLaunches(opened: string): void {
  const { launchQueue } = globalThis as { launchQueue?: LaunchQueue };
  // The first address is the one that has opened this page, or after a reload the latest one: both are dealt with.
  let known = [opened, sessionStorage.getItem(lastLaunchKey)];
  launchQueue?.setConsumer(({ targetURL }) => {
    if (!targetURL) return;
    const isKnown = known.includes(targetURL);
    known = [];
    try {
      sessionStorage.setItem(lastLaunchKey, targetURL);
    } catch (error) {
      logWarning("share", "there is no room for the latest launch", error); // a reload may follow it once more
    }
    const address = new URL(targetURL);
    if (isKnown || receiveLater(address) || address.pathname === "/") return;
    void loadArea("launch").then(() =>
      services.deepLinkRouter.route(address.pathname + address.search, JumpTypeEnum.inApp),
    );
  });
}
