import { useEffect, useState } from "react";
import { lifeCycle } from "../platform/lifeCycle";

const startOfDay = () => new Date().setHours(0, 0, 0, 0);

/** When the present day began, in ms since the epoch. What shows "today" draws again at midnight. */
export function useToday(): number {
  const [today, setToday] = useState(startOfDay);
  useEffect(() => {
    const look = () => setToday(startOfDay());
    const midnight = setTimeout(look, new Date(today).setHours(24, 0, 0, 0) - Date.now());
    const stopFollowing = lifeCycle.state.follow(look); // timers stand still in a sleeping phone
    return () => {
      clearTimeout(midnight);
      stopFollowing();
    };
  }, [today]);
  return today;
}
