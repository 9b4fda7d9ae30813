/*
 * Shows an artifact inside an answer as a card, with its growing source below while it is written
 * and a drawing below once an SVG is done. The texts shown come from `written`, the block as it
 * stands at this place, while progress and completion are read from `block`, which looks up the
 * latest text under the same id. When the artifact is finished, an effect has the chat's
 * collection get or create the service's copy.
 */
import { useEffect } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { CodeBlockView } from "../../ui/reply/code/CodeBlockView";
import { isInlineSvg, SvgCodePreview } from "../../ui/reply/code/SvgCodePreview";
import { useMessageRowContext } from "../page/messages/MessageRowContext";
import type { ArtifactBlock } from "./ArtifactBlock";
import styles from "./ArtifactCard.module.css";
import { ArtifactTypeIcon } from "./ArtifactTypeIcon";
import { artifactTypeOf } from "./artifactType";
import { openArtifact } from "./openArtifact";
import { useOpeningByItself } from "./useOpeningByItself";
import { useWritingProgress } from "./useWritingProgress";
import type { WrittenArtifact } from "./writtenArtifacts";

interface ArtifactCardProps {
  block: ArtifactBlock;
  /** As it stands here, which isn't its latest text where the answer has it twice. */
  written: WrittenArtifact;
}

/** An artifact in an answer. While it is written, its source grows below. */
export function ArtifactCard({ block, written: { name, type, content } }: ArtifactCardProps) {
  const text = useTexts();
  const { live } = useMessageRowContext();
  // Not the opposite of `isFinished`: both are false when the artifact is complete but the answer
  // goes on, and also when the answer ended with the artifact cut off. In the second case the
  // source stops showing and no copy is requested.
  const isGenerating = useNotifier(block.row, () => !block.hasEnded && block.written?.isComplete !== true);
  const isFinished = useNotifier(block.row, () => block.isFinished);
  const progress = useWritingProgress(block, isGenerating);
  const kind = artifactTypeOf(type);
  const chat = live?.chat;
  useOpeningByItself(block);
  // Waits for the end of the whole answer, since a later block under the same id could still
  // replace the text. Without a live chat there is no collection to ask, and a tap on the card
  // does nothing either.
  useEffect(() => {
    if (isFinished) void chat?.artifacts.getOrCreateArtifact(block);
  }, [chat, block, isFinished]);
  // The prefix is cut off the type to name the language, so "code.python" is shown as "python".
  return (
    <>
      <TapOpacity className={styles.card} throttle={300} onTap={() => chat && openArtifact(block, chat.artifacts)}>
        <ArtifactTypeIcon type={type} size={36} progress={progress} />
        <span className={styles.words}>
          <span className={styles.name} dir="auto">
            {name}
          </span>
          <span className={styles.hint}>{text(kind === "html" ? "tapToOpen" : "viewDetails")}</span>
        </span>
      </TapOpacity>
      {isGenerating && content && <CodeBlockView code={content} language={type.replace(/^code\./, "")} />}
      {!isGenerating && kind === "svg" && <SvgPreview source={content} />}
    </>
  );
}

/**
 * Takes the first stretch from an opening svg tag to the nearest closing one and drops text around
 * it. Without a match `drawing` is undefined and nothing is drawn, as is the case when
 * `isInlineSvg` turns it down.
 */
function SvgPreview({ source }: { source: string }) {
  const [drawing] = /<svg[^>]*>[\s\S]*?<\/svg>/i.exec(source) ?? [];
  return drawing && isInlineSvg(drawing) && <SvgCodePreview svg={drawing} />;
}
