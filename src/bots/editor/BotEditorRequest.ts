import type { BotData } from "./BotData";

/** The user makes a bot, changes one of their own, or looks at somebody else's. */
export const EditBotType = { newBot: "new-bot", editBot: "edit-bot", botDetail: "bot-detail" } as const;
export type EditBotType = (typeof EditBotType)[keyof typeof EditBotType];

/** Where the editor was opened. */
export const EditBotFrom = {
  myBots: "my-bots",
  exploreBots: "explore-bots",
  chatPage: "chat-page",
  homePage: "home-page",
  homeTools: "home-tools",
  unknown: "unknown",
} as const;
export type EditBotFrom = (typeof EditBotFrom)[keyof typeof EditBotFrom];

export interface BotEditorRequest {
  readonly type: EditBotType;
  readonly from?: EditBotFrom;
  /** What is known of the bot, or what a new one begins with. */
  readonly bot?: BotData;
  /** Opens the list of the bot's capabilities, too. */
  readonly showsCapabilities?: boolean;
  /** Opens the choice of who may use the bot, too. */
  readonly showsPermissions?: boolean;
}
