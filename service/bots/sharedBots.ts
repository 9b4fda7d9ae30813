import type { Calls } from "../Call";
import { pictureAddress } from "../drawings/pictures";
import { html } from "../pages/html";
import { pageLayout } from "../pages/pageLayout";
import { withPictures } from "../sharing/withPictures";
import { findBot } from "./bots";

/** What somebody finds who was sent the link to a bot. */
export const sharedBotPages: Calls = {
  "GET /share/bot": async ({ service, query, response }) => {
    const bot = findBot(service, query.get("botId") ?? "");
    if (!bot) {
      response.statusCode = 404;
      return pageLayout("This bot doesn't exist", html`<p>It may have been deleted.</p>`);
    }
    const { appOrigin } = service;
    const { name, description = "", logo_url = pictureAddress(appOrigin, name) } = bot.fields;
    const content = html`
      <img src="${logo_url}" alt="" width="96" height="96">
      <p>${description}</p>
      <a href="${appOrigin}/?botUid=${encodeURIComponent(bot.uid)}">Chat with ${name}</a>`;
    return pageLayout(name, await withPictures(content, service));
  },
};
