import { currentAccount } from "../../foundation/account";
import { JumpTypeEnum } from "../../foundation/enumerations";
import { logInfo } from "../../foundation/log/logger";
import { loadArea, services } from "../../foundation/services";
import { pages } from "../../ui/pages/pages";
import { WaitingLine } from "./WaitingLine";

/**
 * What has come from outside, by its name in the address: `/open?link=…`. It waits here until the home page can act on
 * it.
 */
export const arrivals = {
  /** One of the app's own links, or the browser extension's. */
  link: new WaitingLine<string>(),
  /** An entry of the menu at the app's icon. */
  action: new WaitingLine<string>(),
  /** A button of a widget on the phone's home screen, as an address. */
  widget: new WaitingLine<string>(),
  /** What the phone's assistant was asked for, as an address. */
  intent: new WaitingLine<string>(),
  /** Texts and files lie in the app's own folder. This only says that there are new ones. */
  share: new WaitingLine<string>(),
  /** The notification that was tapped lies there, too. */
  notification: new WaitingLine<string>(),
};

const isKind = (name: string): name is keyof typeof arrivals => Object.hasOwn(arrivals, name);

/** What a shared link to the app carries in its query. */
export const linkKeys = ["convId", "botUid", "memoId", "web", "jumpType"] as const;

/** Takes what an address brings from outside, and returns whether it is such an address. */
function receive({ href, pathname, searchParams }: URL): boolean {
  const isLink = ["/", "/home"].includes(pathname) && linkKeys.some((key) => searchParams.has(key));
  if (!isLink && pathname !== "/open") return false;
  const things = isLink ? [["link", href] as const] : [...searchParams];
  for (const [kind, thing] of things) {
    if (!isKind(kind)) continue;
    logInfo("share", `received ${kind}`);
    if (kind === "link" && !services.accountManager.isSignedIn) continue; // it isn't kept for the next user
    if (kind === "action") arrivals.action.clear(); // the latest choice counts
    arrivals[kind].add(thing);
  }
  return true;
}

/** The home page's tab that the address has named. A reload knows nothing of it: the user may be on another one then. */
export let namedTab: string | null = null;

/** Reads with what the app is opened, before its first page is chosen. The address then leads home. */
export function receiveLaunch(): void {
  const address = new URL(location.href);
  if (address.pathname === "/home") namedTab = address.searchParams.get("tab");
  if (receive(address)) history.replaceState(null, "", "/home");
  else if (namedTab) history.replaceState(null, "", "/"); // which opens no second home page above one that is there
  currentAccount.subscribe(({ uid }) => {
    namedTab = null;
    if (uid) return;
    arrivals.link.clear(); // it was for the account that has been left, and so was the share
    arrivals.share.clear();
  });
  receiveLaterLaunches(address.href);
  navigator.serviceWorker?.addEventListener("message", () =>
    receiveLater(new URL("/open?notification=opened", address)),
  );
}

/** As `receive`, while the app is open. Where a page was opened alone, by its address, the app begins anew at home. */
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

/** Some browsers hand the app that is open already what it is opened with once more, without loading it again. */
function receiveLaterLaunches(opened: string): void {
  const { launchQueue } = globalThis as { launchQueue?: LaunchQueue };
  // The first one tells how this page was opened, and after a reload it comes again.
  let known = [opened, sessionStorage.getItem(lastLaunchKey)];
  launchQueue?.setConsumer(({ targetURL }) => {
    if (!targetURL) return;
    const isKnown = known.includes(targetURL);
    known = [];
    sessionStorage.setItem(lastLaunchKey, targetURL);
    const address = new URL(targetURL);
    if (isKnown || receiveLater(address) || address.pathname === "/") return;
    void loadArea("launch").then(() =>
      services.deepLinkRouter.route(address.pathname + address.search, JumpTypeEnum.inApp),
    );
  });
}
