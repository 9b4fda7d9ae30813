import { withMark } from "./visitMark";

/*
 * The first page under a name: it gets the site its worker, while the host keeps the site's answer. Where the browser
 * gives frames no workers, the page comes without: what it asks of its own site then still works.
 */
async function getWorker(visit: string): Promise<void> {
  const all = await navigator.serviceWorker.register(withMark("/_host/worker.js", visit), { scope: "/" });
  const worker = (all.installing ?? all.waiting ?? all.active)!;
  // From then on the browser itself waits for the worker.
  while (!/^activat|redundant/.test(worker.state)) {
    await new Promise((resolve) => worker.addEventListener("statechange", resolve, { once: true }));
  }
}

const longestWait = 10_000;
const { visit, address } = document.currentScript!.dataset;
void Promise.race([getWorker(visit!), new Promise((resolve) => setTimeout(resolve, longestWait))])
  .catch(() => {})
  .then(() => location.replace(address! + location.hash));
