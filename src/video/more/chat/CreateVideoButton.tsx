/*
 * Draws a button that follows the chat's view model and opens the selection page for the chat's
 * conversation. It's absent while nothing can be selected and disabled while a step runs. A stored
 * setting decides whether its name may be shown, and the first tap turns that off for good.
 */
import { services } from "../../../foundation/services";
import { useSetting, writeSetting } from "../../../foundation/storage/readSetting";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { hapticImpact } from "../../../platform/haptics";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { pages } from "../../../ui/pages/pages";
import { Icon } from "../../../ui/theme/Icon";
import styles from "./CreateVideoButton.module.css";
import type { MakeItMoreChatViewModel } from "./MakeItMoreChatViewModel";

/** Leads from the pictures to a film. Until it was used once, it shows its name as soon as there are two pictures. */
export function CreateVideoButton({ chat }: { chat: MakeItMoreChatViewModel }) {
  const text = useTexts();
  const count = useNotifier(chat, ({ selectableMessages }) => selectableMessages.length);
  const generating = useNotifier(chat, ({ generating }) => generating);
  const isNew = useSetting("mimEnableButtonAnimation");
  // Stands after the hooks, because React needs the same hooks in the same order on each render,
  // with or without a button.
  if (count === 0) return null;
  const choose = () => {
    hapticImpact("medium");
    services.eventTracker.reportEvent("mim_chat_create_video_click");
    writeSetting("mimEnableButtonAnimation", false);
    // The id is set by now: selectable messages come from the message list, which the view model
    // assigns after the id.
    void pages.push("/make_it_more/selection", { conversationId: chat.conversationId! });
  };
  return (
    <TapOpacity
      className={styles.button}
      ariaLabel={text("createVideo")}
      disabled={generating}
      data-named={(isNew && count >= 4) || undefined}
      onTap={choose}
    >
      <Icon name="v5/icon/nav_video" size={24} />
      <span className={styles.name}>
        <span>{text("createVideo")}</span>
      </span>
    </TapOpacity>
  );
}
