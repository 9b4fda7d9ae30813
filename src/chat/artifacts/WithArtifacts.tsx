/*
 * Hands the blocks inside an answer's text the view for "artifact" and the message they belong to,
 * both by context.
 */
import type { ReactNode } from "react";
import { CodeBlockViews } from "../../ui/reply/CodeBlockViews";
import type { MessageItemViewModel } from "../MessageItemViewModel";
import { ArtifactBlockView } from "./ArtifactBlockView";
import { CurrentAnswer } from "./CurrentAnswer";

/**
 * Made once, so that a new render doesn't pass a new map to those who read it.
 */
const blockViews = new Map([["artifact", ArtifactBlockView]]);

/** Stands around an answer's text, and its artifacts show as cards. */
export function WithArtifacts({ row, children }: { row: MessageItemViewModel; children: ReactNode }) {
  return (
    <CodeBlockViews value={blockViews}>
      <CurrentAnswer value={row}>{children}</CurrentAnswer>
    </CodeBlockViews>
  );
}
