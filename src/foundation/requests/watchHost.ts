import { lifeCycle } from "../../platform/lifeCycle";

/** After such a time without an answer the app looks whether the host can be reached at all, and waits as long. In ms. */
const longestSilence = 10_000;

/**
 * For an answer that may take long: tells when the host can't be reached any more. Browsers would wait for minutes.
 * Returns what ends the watch.
 */
export function watchHost(onLost: () => void): () => void {
  const ended = new AbortController();
  const isSeen = () => lifeCycle.state.value === "resumed"; // phones take the network from hidden pages
  const look = async () => {
    try {
      const signal = AbortSignal.any([ended.signal, AbortSignal.timeout(longestSilence)]);
      if (isSeen()) await fetch("/", { method: "HEAD", signal });
    } catch {
      if (isSeen() && !ended.signal.aborted) onLost();
    }
  };
  const timer = setInterval(look, longestSilence);
  return () => {
    clearInterval(timer);
    ended.abort();
  };
}
