import { lifeCycle } from "./lifeCycle";

/** Keeps the screen on until it is told to stop. A hidden page loses that, so it asks again once it is seen. */
export function keepAwake(): () => void {
  let lock: WakeLockSentinel | undefined;
  let isOver = false;
  const unfollow = lifeCycle.state.follow(async (state) => {
    if (state !== "resumed") return;
    // Some browsers can't do that, and none does with an empty battery.
    lock = await navigator.wakeLock?.request("screen").catch(() => undefined);
    if (isOver) void lock?.release();
  });
  return () => {
    isOver = true;
    unfollow();
    void lock?.release();
  };
}
