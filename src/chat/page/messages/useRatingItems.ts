/*
 * Builds the like and dislike entries of a message's menu from the stored rating, which picks the
 * filled icon and the brand colour; a tap hands the message to `rateMessage`.
 */
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import type { MenuItem } from "../../../ui/overlay/Menu";
import type { ChatViewModel } from "../../ChatViewModel";
import { MessageRatings } from "../../MessageRatings";
import { rateMessage } from "../../rateMessage";

/** Where messages are only read. */
const noRatings = new MessageRatings();

const chosen = "var(--colorBrand)";

/** The menu's last section: whether the answer is good, with what the user has said of it. */
export function useRatingItems(chat: ChatViewModel | undefined, itemId: string): readonly MenuItem[] {
  const text = useTexts();
  // The hook has to run on every render, so without a chat it watches the empty `noRatings`, and
  // the early return comes only afterwards. A message without a rating matches neither value,
  // which leaves both icons outlined.
  const rating = useNotifier(chat ? services.messageRatings : noRatings, ({ value }) => value.get(itemId));
  if (!chat) return [];
  const [isLiked, isDisliked] = [rating === "like", rating === "dislike"];
  return [
    "gap",
    {
      label: text("like"),
      icon: isLiked ? "v5/fill/like" : "v5/line/like",
      iconColor: isLiked ? chosen : undefined,
      onTap: () => rateMessage(chat, itemId, true),
    },
    "line",
    {
      label: text("dislike"),
      icon: isDisliked ? "v5/fill/dislike" : "v5/line/dislike",
      iconColor: isDisliked ? chosen : undefined,
      onTap: () => rateMessage(chat, itemId, false),
    },
  ];
}
