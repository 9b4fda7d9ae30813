import { use, useMemo, useState } from "react";
import { BlockActions } from "../BlockActions";
import { BlockOptions } from "../BlockOptions";
import type { CodeBlockProps } from "../CodeBlockViews";
import { copyText } from "../copyText";
import { CodeBlockFrame } from "./CodeBlockFrame";
import { HighlightedCodeView } from "./HighlightedCodeView";
import { isInlineSvg, SvgCodePreview } from "./SvgCodePreview";

/** Code of several lines. A finished SVG opens as a picture, and its source is a tap away. */
export function CodeBlockView({ code, language }: CodeBlockProps) {
  const { showCodeHeader } = use(BlockOptions);
  // The choice of the source holds for this code: a changed picture shows again.
  const [sourceOf, setSourceOf] = useState<string>();
  const isSvg = useMemo(() => isInlineSvg(code), [code]);
  const showPreview = isSvg && sourceOf !== code;
  const content = showPreview ? (
    <SvgCodePreview svg={code} onError={() => setSourceOf(code)} />
  ) : (
    <BlockActions copied={() => code} selectable={() => `\`\`\`${language}\n${code.trim()}\n\`\`\``}>
      <HighlightedCodeView code={code} language={language} />
    </BlockActions>
  );
  if (!showCodeHeader) return content;
  return (
    <CodeBlockFrame
      previewable={isSvg}
      previewShown={showPreview}
      onToggle={() => setSourceOf(showPreview ? code : undefined)}
      onCopy={() => copyText(code)}
    >
      {content}
    </CodeBlockFrame>
  );
}
