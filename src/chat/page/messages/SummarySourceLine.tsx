/*
 * Looks up the kind of summary that an answer is and draws it as a line with the same StepLine and
 * StepIcon that the steps folder provides. An answer of no such kind gets no line.
 */
import { useTexts } from "../../../l10n/useTexts";
import type { MessageItemViewModel } from "../../MessageItemViewModel";
import { StepIcon } from "./steps/StepIcon";
import { StepLine } from "./steps/StepLine";
import type { StepLook } from "./steps/stepLooks";
import { type SummaryKind, useSummaryKind } from "./useSummaryKind";

/**
 * A new SummaryKind without a look here fails to compile, and the literal types let text() check
 * the keys.
 */
const looks = {
  page: { icon: "v3/line/book", colour: "--colorPair_3BBFFF_0F76BC", text: "articleSummary" },
  document: { icon: "v3/line/pdf", colour: "--colorPair_FF4747_BC4341", text: "pdfSummary" },
  video: { icon: "v3/line/play_border", colour: "--colorPair_FF4747_BC4341", text: "youtubeSummary" },
} as const satisfies Readonly<Record<SummaryKind, StepLook>>;

/** Says that an answer is about a page, a document or a video. */
export function SummarySourceLine({ row }: { row: MessageItemViewModel }) {
  const text = useTexts();
  const kind = useSummaryKind(row);
  if (!kind) return null;
  const look = looks[kind];
  return <StepLine icon={<StepIcon look={look} />} text={text(look.text)} />;
}
