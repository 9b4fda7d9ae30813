import { useEffect } from "react";
import type { ChatBot } from "../../data/records/ChatBot";
import { AppBotUid } from "../../foundation/enumerations";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { isAtLeast, useWindowSize } from "../../ui/viewport";

const recommendedBotUid = "KRunybCz";

type ListedBot = Pick<ChatBot, "uid" | "name" | "logoUrl">;

/**
 * The bots that the user talked to last, without the persona. Before there are any, a recommended one, whose name the
 * app knows by itself.
 */
export function useRecentBots(): readonly ListedBot[] {
  const text = useTexts();
  const { recent, botsByUid } = useNotifier(services.userBotsManager.userBots);
  const { width } = useWindowSize();
  const isNew = recent.length === 0;
  useEffect(() => {
    if (isNew) void services.userBotsManager.findChatBotByUid(recommendedBotUid, true); // for its picture
  }, [isNew]);
  const recommended = { uid: recommendedBotUid, name: text("ideaGarden") };
  if (isNew) return [{ ...recommended, logoUrl: botsByUid.get(recommendedBotUid)?.logoUrl }];
  return recent
    .filter(({ uid }) => uid !== AppBotUid.persona)
    .slice(0, isAtLeast(width, "medium") ? 6 : 3)
    .map((bot) => (bot.uid === recommendedBotUid ? { ...bot, ...recommended } : bot));
}
