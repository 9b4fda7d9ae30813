import { useEffect, useRef } from "react";
import { useNotifier } from "../../../foundation/useNotifier";
import { ReplyReader } from "../../../ui/reply/reading/ReplyReader";
import { spokenText } from "../../../ui/reply/reading/spokenText";
import type { MessageItemViewModel } from "../../MessageItemViewModel";
import { useChat } from "../CurrentChat";
import styles from "./SpokenAnswer.module.css";

/** After so many ms a screen reader has taken over what there is to say. */
const lasting = 5000;

/**
 * Has a screen reader say a growing answer, part by part as each is complete: it says what comes into a region that it
 * knows already. Nobody sees it, and each part soon goes again, for the answer stands in the list. The closed root keeps
 * the words from scripts that look for them in the page.
 */
export function SpokenAnswer() {
  const chat = useChat();
  const messageList = useNotifier(chat, ({ messageList }) => messageList);
  const newest = useNotifier(messageList, ({ shownItems }) => shownItems.at(-1));
  const region = useRef<ShadowRoot>(undefined);
  useEffect(() => newest && sayAnswer(newest, (words) => addFor(lasting, words, region.current!)), [newest]);
  return (
    <div
      role="log"
      className={styles.spoken}
      ref={(host) => {
        region.current ??= host?.attachShadow({ mode: "closed" });
      }}
    />
  );
}

function addFor(duration: number, words: string, region: ShadowRoot): void {
  const part = document.createElement("p");
  part.textContent = words;
  region.append(part);
  setTimeout(() => part.remove(), duration);
}

/** Follows an answer to its end. Returns how to stop that. One that is complete already says nothing. */
function sayAnswer(answer: MessageItemViewModel, say: (words: string) => void): (() => void) | undefined {
  if (!answer.isGenerating) return undefined;
  const reader = new ReplyReader(true);
  let [read, said] = [0, 0];
  const stop = answer.subscribe(() => {
    const { text, isGenerating, errorText } = answer;
    if (isGenerating && !text.includes("\n\n", read)) return; // no part has ended
    read = Math.max(0, text.length - 1);
    const blocks = reader.read(text, isGenerating, false).filter(({ type }) => type !== "footnotes");
    const complete = blocks.slice(said, isGenerating ? -1 : undefined);
    said += complete.length;
    if (!isGenerating) stop();
    const words = [...complete.map(spokenText), isGenerating ? undefined : errorText].filter(Boolean).join("\n");
    if (words) say(words);
  });
  return stop;
}
