import { useNotifier } from "../../../foundation/useNotifier";
import { LongPressMenuFrame } from "../../../ui/overlay/LongPressMenuFrame";
import type { MessageItemViewModel } from "../../MessageItemViewModel";
import { LinkifiedText } from "./LinkifiedText";
import styles from "./UserTextBubble.module.css";
import { useMessageMenu } from "./useMessageMenu";

interface UserTextBubbleProps {
  row: MessageItemViewModel;
  isLast: boolean;
}

export function UserTextBubble({ row, isLast }: UserTextBubbleProps) {
  const text = useNotifier(row, ({ text }) => text);
  const menu = useMessageMenu(row, isLast);
  return (
    <LongPressMenuFrame items={menu}>
      <p className={styles.bubble}>
        <LinkifiedText text={text} />
      </p>
    </LongPressMenuFrame>
  );
}
