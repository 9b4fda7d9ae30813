/** In ms. A context that the phone has paused doesn't answer. */
const patience = 500;

/**
 * Closes the context of a worklet's node, which plays or hears nothing any more. Its processor ends when it's told
 * "close", and answers the same: Chromium never lets go of a context that has closed before its processors.
 */
export async function closeContext(context: AudioContext, node: AudioWorkletNode | undefined): Promise<void> {
  if (node) {
    const hasEnded = Promise.withResolvers<void>();
    node.port.onmessage = ({ data }) => data === "close" && hasEnded.resolve();
    node.port.postMessage("close");
    const timer = setTimeout(hasEnded.resolve, patience);
    await hasEnded.promise;
    clearTimeout(timer);
    node.port.onmessage = null;
  }
  if (context.state !== "closed") await context.close();
}
