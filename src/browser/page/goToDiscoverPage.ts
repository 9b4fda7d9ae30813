import { pages } from "../../ui/pages/pages";

/** Goes back to the discover page below the browser's present one, or opens one in its place. */
export function goToDiscoverPage(): void {
  const open = pages.drawing.entries.filter(({ entry, closed }) => !closed && entry.location !== undefined);
  if (open.at(-2)?.entry.path === "/discovery") pages.pop();
  else void pages.replace("/discovery");
}
