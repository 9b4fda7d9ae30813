import { pages } from "../../ui/pages/pages";

/** Goes back to the discover page that the browser was opened from, or opens one in place of the browser. */
export function goToDiscoverPage(): void {
  const open = pages.drawing.entries.filter(({ entry, closed }) => !closed && entry.location !== undefined);
  if (open.at(-2)?.entry.path === "/discovery") pages.pop();
  else void pages.replace("/discovery");
}
