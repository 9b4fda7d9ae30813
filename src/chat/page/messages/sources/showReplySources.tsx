/*
 * Opens a sheet that lists the sources of an answer and scrolls to the one asked for.
 * `showReplySources` passes its argument on as the props of `ReplySourcesSheet`, which marks the
 * source with the wanted number. A tap on a source with an address reports the event through the
 * caller's `report` and opens the page.
 */
import { useLayoutEffect, useRef } from "react";
import { text } from "../../../../l10n/texts";
import { TapOpacity } from "../../../../ui/controls/TapOpacity";
import { showAppSheet } from "../../../../ui/pages/showAppSheet";
import { openLink } from "../../../../ui/web/openLink";
import type { ReplySource } from "../../../replySources";
import styles from "./showReplySources.module.css";

interface ReplySourcesSheetProps {
  sources: readonly ReplySource[];
  /** The one that the reader asked for. */
  number: number;
  report: (event: string) => void;
}

/** Lists the pages that an answer rests on, at the one whose number was tapped. */
export function showReplySources(sheet: ReplySourcesSheetProps): void {
  void showAppSheet(<ReplySourcesSheet {...sheet} />, { title: text("allSources") });
}

function ReplySourcesSheet({ sources, number, report }: ReplySourcesSheetProps) {
  const list = useRef<HTMLUListElement>(null);
  const wanted = useRef<HTMLLIElement>(null);
  // A layout effect runs before the browser paints, so the list doesn't show its top first and
  // then jump. With no dependencies it runs on mounting only and leaves the reader's later
  // scrolling alone.
  useLayoutEffect(() => {
    // If no source has the number, `wanted` stays null and the list isn't moved.
    if (wanted.current) list.current!.scrollTop = wanted.current.offsetTop;
  }, []);
  const open = (address: string) => {
    report("chat_reference_reference_click");
    openLink(address, "chat");
  };
  return (
    <ul ref={list} className={styles.list}>
      {sources.map((source) => {
        const { title, address, snippet } = source;
        const isWanted = source.number === number;
        return (
          <li key={source.number} ref={isWanted ? wanted : undefined} aria-current={isWanted || undefined}>
            <TapOpacity className={styles.source} onTap={address ? () => open(address) : undefined}>
              <span className={styles.number}>{source.number}</span>
              <span className={styles.words} dir="auto">
                <span className={styles.title}>{title}</span>
                <span className={styles.snippet}>{snippet}</span>
              </span>
            </TapOpacity>
          </li>
        );
      })}
    </ul>
  );
}
