import type { UnprovenMessage } from "../../../src/ui/web/frameMessages";
import { facts } from "./facts";

/*
 * The page's worker says when the host no longer knows the browser. It can't speak to the app itself.
 */
const { serviceWorker: workers } = navigator;
workers?.addEventListener("message", ({ data }) => {
  if (data === "unproven") top!.postMessage({ type: "unproven" } satisfies UnprovenMessage, facts.app);
});
workers?.startMessages();
