import type { Calls } from "../Call";
import { drawInitials } from "../drawings/pictures";
import { Html, html } from "../pages/html";
import { pageLayout } from "../pages/pageLayout";
import { findBot } from "./bots";

/** What somebody finds who was sent the link to a bot. */
export const sharedBotPages: Calls = {
  "GET /share/bot": ({ service, query, response }) => {
    const bot = findBot(service, query.get("botId") ?? "");
    if (!bot) {
      response.statusCode = 404;
      return pageLayout("This bot doesn't exist", html`<p>It may have been deleted.</p>`);
    }
    const { name, description = "" } = bot.fields;
    return pageLayout(name, html`${new Html(drawInitials(name))}<p>${description}</p>`);
  },
};
