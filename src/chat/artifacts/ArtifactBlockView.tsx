import { use, useMemo } from "react";
import type { CodeBlockProps } from "../../ui/reply/CodeBlockViews";
import { CodeBlockView } from "../../ui/reply/code/CodeBlockView";
import { ArtifactBlock } from "./ArtifactBlock";
import { ArtifactCard } from "./ArtifactCard";
import { CurrentAnswer } from "./CurrentAnswer";
import { readArtifact } from "./writtenArtifacts";

/** A fenced block named "artifact". As long as it doesn't say what it is, it is code like any other. */
export function ArtifactBlockView({ code, language }: CodeBlockProps) {
  const row = use(CurrentAnswer);
  const written = readArtifact(code, false);
  const id = written?.id;
  const block = useMemo(() => (row && id ? new ArtifactBlock(row, id) : undefined), [row, id]);
  return block && written ? (
    <ArtifactCard block={block} written={written} />
  ) : (
    <CodeBlockView code={code} language={language} />
  );
}
