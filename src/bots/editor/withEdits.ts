import { deepEquals } from "../../foundation/deepEquals";
import { webBaseUrl } from "../../foundation/requests/hosts";
import type { BotData } from "./BotData";
import { type SwitchedCapabilities, withCapabilities } from "./capabilities";

/** What the user has written, chosen and switched, and nothing else. */
export interface BotEdits extends Partial<Omit<BotData, "toolData">> {
  readonly useModel?: string;
  readonly capabilities?: SwitchedCapabilities;
}

/** What the form shows where a bot has nothing. */
const blank: Partial<BotData> = {
  accessByLink: false,
  description: "",
  enableExample: true,
  exampleList: [],
  isPublic: false,
  prompt: "",
  welcomeMessage: "",
};

/** What the service gets of a new bot where its maker has changed nothing. */
export function newBot(): BotData {
  return { ...blank, name: "", logoUrl: `${webBaseUrl()}/assets/img/default_bot_icon.jpg` };
}

/** The bot with what the user has changed about it. All else stays, also what the form doesn't show. */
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
