import type { VideoHighlight } from "../../data/records/VideoHighlight";

/** How far a video's summary is. */
export type SummaryTaskState =
  | { readonly kind: "idle" }
  | {
      readonly kind: "generating";
      /** What there is of the summary so far. */
      readonly text: string;
      /** Only the highlights are still to come. */
      readonly summaryFinished: boolean;
      readonly startedAtMs: number;
    }
  | { readonly kind: "succeeded"; readonly text: string; readonly highlights: readonly VideoHighlight[] }
  | { readonly kind: "failed"; readonly text: string; readonly summaryFinished: boolean };

export const summaryIdle: SummaryTaskState = { kind: "idle" };

/** Whether the summary is whole. Its highlights may still be missing. */
export function isSummaryWritten(state: SummaryTaskState): boolean {
  return state.kind === "succeeded" || (state.kind !== "idle" && state.summaryFinished);
}

/** Whether there is something to read. */
export function hasSummaryContent(state: SummaryTaskState): boolean {
  return isSummaryWritten(state) || (state.kind !== "idle" && state.text !== "");
}
