import type { TextMessageData } from "../../../data/records/MessageContent";
import { MessageType } from "../../../foundation/enumerations";
import { useNotifier } from "../../../foundation/useNotifier";
import type { PlainMessageKey } from "../../../l10n/texts";
import { useTexts } from "../../../l10n/useTexts";
import { Icon } from "../../../ui/theme/Icon";
import type { IconName } from "../../../ui/theme/icons";
import type { MessageItemViewModel } from "../../MessageItemViewModel";
import { useMessageRowContext } from "./MessageRowContext";
import { StepLine } from "./steps/StepLine";

/** Says that an answer is about a page, a document or a video. */
export function SummarySourceLine({ row }: { row: MessageItemViewModel }) {
  const text = useTexts();
  const { isFileConversation } = useMessageRowContext();
  const kind = useNotifier(row, ({ content }) => content.type === MessageType.qaText && summaryKindOf(content));
  if (!kind) return null;
  const [icon, colour, label] = looks[kind === "reading" && isFileConversation ? "document" : kind];
  return (
    <StepLine
      icon={
        <span style={{ color: `var(${colour})` }}>
          <Icon name={icon} size={16} />
        </span>
      }
      text={text(label)}
    />
  );
}

const looks = {
  reading: ["v3/line/book", "--colorPair_3BBFFF_0F76BC", "articleSummary"],
  document: ["v3/line/pdf", "--colorPair_FF4747_BC4341", "pdfSummary"],
  video: ["v3/line/play_border", "--colorPair_FF4747_BC4341", "youtubeSummary"],
} as const satisfies Readonly<Record<string, readonly [IconName, string, PlainMessageKey]>>;

function summaryKindOf({ isReadEnhance, isVideoSummary }: TextMessageData): "reading" | "video" | undefined {
  return isReadEnhance ? "reading" : isVideoSummary ? "video" : undefined;
}
