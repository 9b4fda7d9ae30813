/*
 * Shows the run that the view model holds as a scrolling list of its processes, or a spinner or a
 * failure with a retry in its place. The list element is lent to the view model while it is
 * mounted, because scroll reports and captures work on the real element. The scroll offset is kept
 * by the agent, so it outlives this page.
 */
import { useLayoutEffect, useMemo, useRef } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { FailureView } from "../../ui/controls/FailureView";
import { Spinner } from "../../ui/controls/Spinner";
import { ReferenceTapHandler } from "../../ui/reply/ReferenceTapHandler";
import { closeKeyboard } from "../../ui/viewport";
import { ProcessView } from "./ProcessView";
import type { SearchAgent } from "./SearchAgent";
import styles from "./SearchAgentPage.module.css";
import type { SearchAgentViewModel } from "./SearchAgentViewModel";

/** A run of the search agent, from its first question to the last. */
export default function SearchAgentPage({ search }: { search: SearchAgentViewModel }) {
  const { createStatus, createError } = useNotifier(search, (model) => ({
    createStatus: model.createStatus,
    createError: model.createError,
  }));
  const agent = useNotifier(search, ({ agent }) => agent);
  return (
    <div className={styles.page}>
      {agent && <SearchAgentProcessList key={agent.taskId} search={search} agent={agent} />}
      {createStatus === "creating" && (
        <div className={styles.instead}>
          <Spinner />
        </div>
      )}
      {createStatus === "failed" && (
        <div className={styles.instead}>
          <FailureView text={createError} onRetry={() => search.load()} />
        </div>
      )}
    </div>
  );
}

function SearchAgentProcessList({ search, agent }: { search: SearchAgentViewModel; agent: SearchAgent }) {
  const processes = useNotifier(agent, ({ processes }) => processes);
  const sources = useNotifier(agent, ({ sources }) => sources);
  const list = useRef<HTMLDivElement>(null);
  // The reference numbers that lead somewhere, as strings. A source without a URL or without an
  // index is left out: with index 1 and a URL, and index 2 without one, the set holds only "1".
  const numbers = useMemo(
    () => new Set(sources.flatMap(({ url, idx }) => (url && idx !== undefined ? String(idx) : []))),
    [sources],
  );
  // A layout effect runs before the browser paints, so a run that is shown again appears at its
  // old place without a visible jump.
  useLayoutEffect(() => {
    list.current!.scrollTop = agent.scrollOffset;
    search.list = list.current!;
    // Once the element is gone, `capture` must throw and `onListScrolled` must do nothing, rather
    // than work on a detached list.
    return () => {
      search.list = undefined;
    };
  }, [search, agent]);
  return (
    <ReferenceTapHandler value={search}>
      {/* The keyboard would cover what the finger brings up. */}
      <div ref={list} className={styles.list} onScroll={() => search.onListScrolled()} onTouchMove={closeKeyboard}>
        <div className={styles.content}>
          {processes.map((process, index) => (
            <ProcessView
              key={process.id}
              search={search}
              agent={agent}
              process={process}
              numbers={numbers}
              isLast={index === processes.length - 1}
            />
          ))}
        </div>
      </div>
    </ReferenceTapHandler>
  );
}
