import { optionalQuery, queryMember, queryText } from "../ui/pages/query";
import type { RouteTable } from "../ui/pages/routes";
import type { WebPageArgs } from "../ui/web/webPageAddress";

/** Why the sign-in page is shown. */
export const SignInReason = { normal: "normal", authError: "auth-error", authExceed: "auth-exceed" } as const;
export type SignInReason = (typeof SignInReason)[keyof typeof SignInReason];

declare module "../ui/pages/routes" {
  interface Routes {
    "/signin": { query: { source: SignInReason } };
    "/webview": { query: { path?: string }; memory: WebPageArgs };
  }
}

export const accountRoutes: RouteTable = {
  "/signin": {
    page: async () => (await import("./SignInPage")).SignInPage,
    query: { source: queryMember(SignInReason) },
  },
  "/webview": {
    page: async () => (await import("../ui/web/TsWebViewPage")).TsWebViewPage,
    query: { path: optionalQuery(queryText) },
    restore: (kept) => (kept ?? {}) as WebPageArgs,
  },
};
