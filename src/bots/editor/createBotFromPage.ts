import { webAddress } from "../../foundation/requests/webAddresses";
import { loadArea, services } from "../../foundation/services";
import { BotData } from "./BotData";
import { EditBotType } from "./BotEditorRequest";

/** Opens the form with a bot that a web page of the service has handed over. */
export async function createBotFromPage(data: Readonly<Record<string, unknown>>): Promise<void> {
  if (Object.keys(data).length === 0) return;
  const { logoUrl = "", ...bot } = BotData.read(data);
  await loadArea("bots");
  void services.openBotEditor({
    type: EditBotType.newBot,
    bot: webAddress(logoUrl) ? { ...bot, logoUrl } : bot,
  });
}
