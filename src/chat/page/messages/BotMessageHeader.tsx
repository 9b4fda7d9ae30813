import { useNotifier } from "../../../foundation/useNotifier";
import { BotAvatar } from "../../../ui/pictures/BotAvatar";
import type { MessageItemViewModel } from "../../MessageItemViewModel";
import { ModelLabel } from "../models/ModelLabel";
import { AnswerVersionPager } from "./AnswerVersionPager";
import styles from "./BotMessageHeader.module.css";
import { useMessageRowContext } from "./MessageRowContext";

/** Who answered: the conversation's bot, or the one that the question was addressed to. */
export function BotMessageHeader({ row }: { row: MessageItemViewModel }) {
  const { bot } = useMessageRowContext();
  const addressed = useNotifier(row, ({ data }) => data?.atBotInfo);
  return (
    <header className={styles.header}>
      <BotAvatar uid={addressed?.uid ?? bot.uid} logoUrl={addressed?.logoUrl ?? bot.logoUrl} size={24} />
      <h2 className={styles.name} dir="auto">
        {addressed?.name ?? bot.name}
      </h2>
      {!addressed && <ModelLabel row={row} botUid={bot.uid} />}
      <AnswerVersionPager row={row} />
    </header>
  );
}
