import { type MouseEvent, useMemo } from "react";
import { BlockOptions } from "./BlockOptions";
import { BlockGroups } from "./Blocks";
import { copyFormulas } from "./maths/copyFormulas";
import styles from "./ReplyText.module.css";
import { ReplyReader } from "./reading/ReplyReader";

interface ReplyTextProps {
  text: string;
  /** More text follows. Open marks don't show as text, and the typing mark stands at the end. */
  streaming?: boolean;
  /** No more text follows, though more was meant to: it reads like a growing one, without the typing mark. */
  cutOff?: boolean;
  /** Opens a tapped link. Only addresses that passed the gate for links out of the app arrive here. */
  onLinkTap?: (address: string) => void;
  /** A long press on code and tables offers to copy them. */
  blockActionsEnabled?: boolean;
  /** Shows tables as plain rows, for compact places. */
  plainTables?: boolean;
  showCodeHeader?: boolean;
  hideCitations?: boolean;
  /** Leaves out numbers in brackets. */
  hideNumbers?: boolean;
  /** These numbers in brackets are badges of sources. */
  sourceNumbers?: ReadonlySet<string>;
}

/**
 * The text of a reply: markdown with the app's own tags, maths, code, tables and pictures. Size, colour and whether it
 * can be selected come from around it. Taps on a source's badge go to the nearest `ReferenceTapHandler`.
 */
export function ReplyText({
  text,
  streaming = false,
  cutOff = false,
  onLinkTap,
  blockActionsEnabled = false,
  plainTables = false,
  showCodeHeader = true,
  hideCitations = false,
  hideNumbers = false,
  sourceNumbers,
}: ReplyTextProps) {
  const reader = useMemo(
    () => new ReplyReader(hideCitations, hideNumbers, sourceNumbers),
    [hideCitations, hideNumbers, sourceNumbers],
  );
  const blocks = useMemo(() => reader.read(text, streaming || cutOff, streaming), [reader, text, streaming, cutOff]);
  const options = useMemo(
    () => ({ blockActionsEnabled, plainTables, showCodeHeader }),
    [blockActionsEnabled, plainTables, showCodeHeader],
  );
  // No link navigates by itself.
  const openLink = (event: MouseEvent) => {
    const link = (event.target as Element).closest("a");
    if (!link) return;
    event.preventDefault();
    if (event.type === "click") onLinkTap?.(link.href);
  };
  return (
    <BlockOptions value={options}>
      {/* biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: the links in it take both */}
      <div className={styles.reply} onClick={openLink} onAuxClick={openLink} onCopy={copyFormulas}>
        <BlockGroups blocks={blocks} />
      </div>
    </BlockOptions>
  );
}
