import { services } from "../../foundation/services";
import { lifeCycle } from "../../platform/lifeCycle";
import { onAbort } from "../../platform/onAbort";

/**
 * Waits before the service is asked once more how something stands. Back in the app, or in the network, the answer is
 * wanted at once; without a network nobody is asked.
 */
export function untilNextQuestion(ms: number, signal: AbortSignal): Promise<void> {
  const { connectionManager } = services;
  connectionManager.startConnectionWatch();
  return new Promise((resolve) => {
    const isOffline = () => connectionManager.status.value === "none";
    const finish = () => {
      clearTimeout(timer);
      for (const stop of stops) stop();
      resolve();
    };
    const timer = setTimeout(() => {
      if (!isOffline()) finish();
    }, ms);
    const stops = [
      connectionManager.status.subscribe((status) => status === "connected" && finish()),
      lifeCycle.state.subscribe((state) => state === "resumed" && !isOffline() && finish()),
    ];
    stops.push(onAbort(signal, finish));
  });
}
