/*
 * Shows a bot's initials, name and description to whoever has its link, signed in or not, and a
 * 404 page where the id finds no bot.
 */
import { findBot } from "./bots";
import type { Calls } from "./Call";
import { Html, html } from "./html";
import { pageLayout } from "./pageLayout";
import { drawInitials } from "./pictures";

/** What somebody finds who was sent the link to a bot. */
export const sharedBotPages: Calls = {
  "GET /share/bot": ({ service, query, response }) => {
    const bot = findBot(service, query.get("botId") ?? "");
    if (!bot) {
      response.statusCode = 404;
      return pageLayout("This bot doesn't exist", html`<p>It may have been deleted.</p>`);
    }
    // The drawing is wrapped in Html so that the template takes it as markup, not as text.
    return pageLayout(bot.name, html`${new Html(drawInitials(bot.name))}<p>${bot.description}</p>`);
  },
};
