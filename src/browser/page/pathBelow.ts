import { pages } from "../../ui/pages/pages";

/** Where "back" leads from the app's present page. */
export function pathBelow(): string | undefined {
  const open = pages.drawing.entries.filter(({ entry, closed }) => !closed && entry.location !== undefined);
  return open.at(-2)?.entry.path;
}
