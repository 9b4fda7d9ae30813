/*
 * Declares the account area's routes twice over: as types, which give each path its query and
 * memory, and as a table, which says how to load, guard and restore each page. Apart from the
 * sign-in page, the pages are imported only when their route's page function runs. A new page
 * needs an entry in both places.
 */
import { services } from "../foundation/services";
import { optionalQuery, queryMember, queryText } from "../ui/pages/query";
import type { RouteTable } from "../ui/pages/routes";
import type { WebPageArgs } from "../ui/web/webPageAddress";
import * as SignInPage from "./SignInPage";

/** Why the sign-in page is shown. */
export const SignInReason = { normal: "normal", authError: "auth-error", authExceed: "auth-exceed" } as const;
/**
 * The union of the object's values, such as "auth-error". The object of the same name is still
 * needed at run time, where the query is checked against it.
 */
export type SignInReason = (typeof SignInReason)[keyof typeof SignInReason];

interface WebPage {
  query: { path?: string };
  memory: WebPageArgs;
}

declare module "../ui/pages/routes" {
  interface Routes {
    "/signin": { query: { source: SignInReason } };
    /** Web pages of the service. Users can sign in on some, so their routes have to be there at the start. */
    "/webview": WebPage;
    "/feedback": WebPage;
    "/home/home_profile": unknown;
    "/home/settings_theme_mode": unknown;
    "/home/settings_language": unknown;
    "/home/settings_about": unknown;
    "/home/chat_settings": unknown;
    "/home/chat_settings/respond_language": unknown;
    "/home/chat_settings/font_size": unknown;
    "/home/chat_settings/chat_scroll_setting": unknown;
    "/home/setting_profile": unknown;
    "/home/change_username": unknown;
    "/home/delete_account": unknown;
  }
}

export const accountRoutes: RouteTable = {
  "/signin": {
    page: async () => SignInPage, // in the app's own file, since whoever is new sees it first
    open: true,
    // Sends whoever is signed in to the home page. Visitors count as signed in but may stay, since
    // they still need this page to get an account.
    guard: () => (services.accountManager.isSignedIn && !services.accountManager.isVisitorMode ? "/home" : undefined),
    query: { source: queryMember(SignInReason) },
  },
  "/webview": {
    page: () => import("../ui/web/TsWebViewPage"),
    // Only these exact paths are open, so "/privacy/" isn't. A missing path becomes "" and isn't
    // open either.
    open: ({ path = "" }) => ["/login", "/email-auth", "/privacy", "/terms"].includes(path),
    query: { path: optionalQuery(queryText) },
    // With nothing kept, the page gets an empty object and not undefined. The cast checks nothing,
    // so fields may be absent.
    restore: (kept) => (kept ?? {}) as WebPageArgs,
  },
  "/feedback": {
    // The same page as for "/webview", but this route has no open rule.
    page: () => import("../ui/web/TsWebViewPage"),
    query: { path: optionalQuery(queryText) },
    restore: (kept) => (kept ?? {}) as WebPageArgs,
  },
  "/home/home_profile": { page: () => import("./settings/SettingsPage"), areas: ["launch"], parent: "/home" },
  "/home/settings_theme_mode": { page: () => import("./settings/AppearancePage"), parent: "/home" },
  "/home/settings_language": { page: () => import("./settings/AppLanguagePage"), parent: "/home" },
  "/home/settings_about": { page: () => import("./settings/AboutPage"), parent: "/home" },
  "/home/chat_settings": { page: () => import("./chatSettings/ChatSettingsPage"), parent: "/home" },
  "/home/chat_settings/respond_language": {
    page: () => import("./chatSettings/ResponseLanguagePage"),
    parent: "/home",
  },
  "/home/chat_settings/font_size": { page: () => import("./chatSettings/FontSizePage"), parent: "/home" },
  "/home/chat_settings/chat_scroll_setting": {
    page: () => import("./chatSettings/ChatScrollSettingPage"),
    parent: "/home",
  },
  "/home/setting_profile": { page: () => import("./profile/ProfilePage"), areas: ["files"], parent: "/home" },
  "/home/change_username": { page: () => import("./profile/NicknamePage"), parent: "/home" },
  "/home/delete_account": { page: () => import("./deletion/DeleteAccountPage"), parent: "/home" },
};
