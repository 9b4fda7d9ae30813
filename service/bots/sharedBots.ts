/*
 * Builds the page that a shared link to a bot opens, with a button that leads to a chat with it,
 * or a 404 page if the bot can't be found or is deleted.
 */
import type { Calls } from "../Call";
import { pictureAddress } from "../drawings/pictures";
import { html } from "../pages/html";
import { pageLayout } from "../pages/pageLayout";
import { withPictures } from "../sharing/withPictures";
import { findBot, isDeleted } from "./bots";

/** The page behind a link to a bot. */
export const sharedBotPages: Calls = {
  "GET /share/bot": async ({ service, query, response }) => {
    const bot = findBot(service, query.get("botId") ?? "");
    if (!bot || isDeleted(service, bot)) {
      response.statusCode = 404;
      return pageLayout("This bot doesn't exist", html`<p>It was deleted, or its maker keeps it to themselves.</p>`);
    }
    const { appOrigin } = service;
    // The default of logo_url uses name, so name has to be taken out before it. Both defaults
    // stand in for undefined only.
    const { name, description = "", logo_url = pictureAddress(appOrigin, name) } = bot.fields;
    const content = html`
      <img src="${logo_url}" alt="" width="96" height="96" style="border-radius: 50%">
      <p>${description}</p>
      <form action="${appOrigin}/"><button name="botUid" value="${bot.uid}">Chat with ${name}</button></form>`;
    return pageLayout(name, await withPictures(content, service));
  },
};
