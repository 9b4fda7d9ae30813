/*
 * Heads an answer with the bot that gave it and the pager for its versions. The model label
 * appears only for the conversation's own bot, not for one that was addressed.
 */
import { useNotifier } from "../../../foundation/useNotifier";
import type { MessageItemViewModel } from "../../MessageItemViewModel";
import { ModelLabel } from "../models/ModelLabel";
import { AnswerVersionPager } from "./AnswerVersionPager";
import { BotHeading } from "./BotHeading";
import { useMessageRowContext } from "./MessageRowContext";

/** Who answered: the conversation's bot, or the one that the question was addressed to. */
export function BotMessageHeader({ row }: { row: MessageItemViewModel }) {
  const { bot } = useMessageRowContext();
  // Undefined without data or addressee, and then the conversation's bot steps in.
  const addressed = useNotifier(row, ({ data }) => data?.atBotInfo);
  return (
    <BotHeading bot={addressed ?? bot} level="h2">
      {!addressed && <ModelLabel row={row} botUid={bot.uid} />}
      <AnswerVersionPager row={row} />
    </BotHeading>
  );
}
