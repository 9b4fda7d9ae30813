import { startTransition, useEffect, useRef, useState } from "react";
import { logWarning } from "../../../foundation/log/logger";
import { connectWorker } from "../../../platform/workerRequests";
import type { ColoredLine } from "./coloredLines";

const askHighlighter = connectWorker(
  () => new Worker(new URL("./highlight.worker.ts", import.meta.url), { type: "module" }),
);

interface ColoredCode {
  readonly code: string;
  readonly lines: readonly ColoredLine[];
}

/** Codes that went out of sight with their messages, the latest last. */
const remembered = new Map<string, ColoredCode>();
const mostRemembered = 50;

function remember(language: string, colored: ColoredCode): void {
  if (colored.lines.length === 0) return; // the highlighter may not have started
  remembered.set(language + colored.code, colored);
  if (remembered.size > mostRemembered) remembered.delete(remembered.keys().next().value!);
}

/**
 * The lines of a code in their colours, as far as they are known: the highlighter has a thread of its own. While the
 * code grows they belong to an earlier state of it. A picture of the text waits for the first of them: the code's
 * element says so by `aria-busy`.
 */
export function useColoredLines(code: string, language: string) {
  const [colored, setColored] = useState<ColoredCode>(() => remembered.get(language + code) ?? { code: "", lines: [] });
  const isWaiting = useRef(false);
  const latest = useRef(colored);

  useEffect(() => {
    latest.current = colored;
    if (!language || colored.code === code || isWaiting.current) return;
    isWaiting.current = true;
    askHighlighter<readonly ColoredLine[]>({ code, language }).then(
      (lines) => {
        isWaiting.current = false;
        // A long code takes React several frames.
        startTransition(() => setColored({ code, lines }));
      },
      (error) => {
        logWarning("reply", "the code stays without colours", error);
        setColored({ ...latest.current, code });
      },
    );
  }, [code, language, colored]);

  useEffect(() => () => remember(language, latest.current), [language]);
  const isBusy = Boolean(code && language && !colored.code) || undefined;
  return { lines: colored.lines, isBusy };
}
