type Answer<Result> = { readonly result: Result } | { readonly error: unknown };

/**
 * The page's side: a function that sends the worker a request and waits for its answer. The worker starts with the
 * first request. When it can't (the connection is gone, say), that request fails and the next one tries again.
 */
export function connectWorker(start: () => Worker): <Result>(request: object) => Promise<Result> {
  let running: Worker | undefined;
  return <Result>(request: object) => {
    running ??= start();
    const worker = running;
    const { port1, port2 } = new MessageChannel();
    const answered = new AbortController();
    const answer = new Promise<Result>((resolve, reject) => {
      port1.onmessage = ({ data }: MessageEvent<Answer<Result>>) =>
        "error" in data ? reject(data.error) : resolve(data.result);
      const fail = () => {
        running = undefined;
        reject(new Error("The worker could not start."));
      };
      worker.addEventListener("error", fail, { signal: answered.signal });
    });
    worker.postMessage(request, [port2]);
    return answer.finally(() => {
      answered.abort();
      port1.close();
    });
  };
}

/** The worker's side: whatever the handler answers or fails with goes back to the page. */
export function answerRequests<Request>(handle: (request: Request) => Promise<unknown>): void {
  addEventListener("message", async (event) => {
    const { data, ports } = event as MessageEvent<Request>;
    const answer: Answer<unknown> = await handle(data).then(
      (result) => ({ result }),
      (error) => ({ error }),
    );
    ports[0]!.postMessage(answer);
  });
}
