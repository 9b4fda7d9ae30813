/*
 * Asks recommendedAction what else could be tried for an answer and draws a pill for it, or
 * nothing when there is no such action. A tap hands the same action, with the chat, to
 * takeRecommendedAction.
 */
import { MessageType } from "../../../foundation/enumerations";
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { Icon } from "../../../ui/theme/Icon";
import type { ChatViewModel } from "../../ChatViewModel";
import type { MessageItemViewModel } from "../../MessageItemViewModel";
import { takeRecommendedAction } from "../../replies/askOnceMore";
import { recommendedAction } from "../../replies/recommendedAction";
import styles from "./RecommendedAction.module.css";

interface RecommendedActionProps {
  /** The newest answer. */
  row: MessageItemViewModel;
  chat: ChatViewModel;
}

/** Offers a better way to answer the same question. */
export function RecommendedAction({ row, chat }: RecommendedActionProps) {
  const text = useTexts();
  // The value isn't used. The call is there for its subscription, so that a changed config draws
  // the pill again.
  useNotifier(services.appConfigManager.appConfig);
  const action = useNotifier(row, ({ content }) =>
    content.type === MessageType.qaText ? recommendedAction(chat.botUid, content) : undefined,
  );
  if (!action) return null;
  // Every action other than "webSearch" is labelled "askModel", so a further kind of action needs
  // its own text here.
  return (
    <TapOpacity className={styles.pill} throttle={200} onTap={() => takeRecommendedAction(chat, action)}>
      <Icon name="v3/fill/web_search_star" size={16} className={styles.icon} />
      <span className={styles.label}>{text(action === "webSearch" ? "searchTheWeb" : "askModel")}</span>
    </TapOpacity>
  );
}
