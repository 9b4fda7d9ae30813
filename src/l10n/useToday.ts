import { usePresent } from "./usePresent";

const startOfDay = () => new Date().setHours(0, 0, 0, 0);

/** When the present day began, in ms since the epoch. What shows "today" draws again after midnight. */
export function useToday(): number {
  return usePresent(startOfDay);
}
