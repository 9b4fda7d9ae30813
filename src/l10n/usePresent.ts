import { useSyncExternalStore } from "react";
import { lifeCycle } from "../platform/lifeCycle";

/** The phone's clock can be set at any time, and timers stand still while it sleeps. */
function followTime(look: () => void): () => void {
  const timer = setInterval(look, 60_000);
  const stopFollowing = lifeCycle.state.subscribe(look);
  return () => {
    clearInterval(timer);
    stopFollowing();
  };
}

/** What follows from the present time, such as "5 minutes ago". It is read again each minute, and back in the app. */
export function usePresent<Value extends string | number>(read: () => Value): Value {
  return useSyncExternalStore(followTime, read);
}
