import { pages } from "../../ui/pages/pages";
import { pathBelow } from "./pathBelow";

/** Goes back to the discover page below the browser's present one, or opens one in its place. */
export function goToDiscoverPage(): void {
  if (pathBelow() === "/discovery") pages.pop();
  else void pages.replace("/discovery");
}
