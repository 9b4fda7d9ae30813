import type { IncomingMessage } from "node:http";
import { callerAddress } from "../headers";
import { sessionOf } from "../sessions";
import type { Owners } from "./owners";
import type { PageServices } from "./PageServices";
import { readCookies } from "./siteCookies";

/** Its id is in a cookie that only the app's requests for its frames carry. */
export const browserCookie = "browser";

/** The browser that asks the host for a frame of the app, and the person at it. */
export class PageCaller {
  readonly request: IncomingMessage;
  /** Empty for one that has opened no page yet. */
  readonly browser: string;
  readonly session: string | undefined;
  readonly #services: PageServices;

  constructor(request: IncomingMessage, services: PageServices, newBrowser = "") {
    const { cookie, "x-session": mark } = request.headers;
    this.request = request;
    this.browser = readCookies(cookie).get(browserCookie) ?? newBrowser;
    this.session = sessionOf(cookie, mark);
    this.#services = services;
  }

  /** Undefined without a session. */
  async owners(): Promise<Owners | undefined> {
    const { settings, visitors, names } = this.#services;
    if (!this.session) return undefined;
    const user = await visitors.userOf(this.request).catch(() => undefined);
    if (!user) return this.nobody(this.session);
    const { account, ...owners } = names.ofPerson(this.browser, user, this.session);
    return settings.foreignPages ? { ...owners, account } : owners;
  }

  /** The owners of what is shown here to a person without an account. */
  nobody(session?: string): Owners {
    const { settings, names } = this.#services;
    return names.ofNobody(this.browser, callerAddress(this.request, settings), session);
  }

  /** A page can tell its name and its ids to anybody, so they count only in the browser that has the page. */
  has({ browser }: Owners): boolean {
    return browser === this.#services.names.browser(this.browser);
  }
}
