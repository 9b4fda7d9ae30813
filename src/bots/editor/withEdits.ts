import { deepEquals } from "../../foundation/deepEquals";
import { webBaseUrl } from "../../foundation/requests/hosts";
import type { BotData } from "./BotData";
import { type SwitchedCapabilities, withCapabilities } from "./capabilities";

/** Only what the user has written, chosen and switched in the form. */
export interface BotEdits extends Partial<Omit<BotData, "toolData">> {
  readonly useModel?: string;
  readonly capabilities?: SwitchedCapabilities;
}

/** What the form shows for fields that a bot doesn't have. */
const blank: Partial<BotData> = {
  accessByLink: false,
  description: "",
  enableExample: true,
  exampleList: [],
  isPublic: false,
  prompt: "",
  welcomeMessage: "",
};

/** A new bot before its maker has changed anything. Fields that they leave alone are saved like this. */
export function newBot(): BotData {
  return { ...blank, name: "", logoUrl: `${webBaseUrl()}/assets/img/default_bot_icon.jpg` };
}

/** Returns the bot with the user's changes. Everything else stays, also what the form doesn't show. */
export function withEdits(bot: BotData, { useModel, capabilities, ...edits }: BotEdits): BotData {
  const isNew = ([field, value]: [string, unknown]) => {
    const name = field as keyof BotData;
    return !deepEquals(value, bot[name] ?? blank[name]);
  };
  const changed: BotData = { ...bot, ...Object.fromEntries(Object.entries(edits).filter(isNew)) };
  const known = bot.toolData ?? {};
  const toolData = withCapabilities(useModel ? { ...known, useModel } : known, capabilities);
  return deepEquals(toolData, known) ? changed : { ...changed, toolData };
}
