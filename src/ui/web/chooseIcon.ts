import { lenientList, record, text } from "../../foundation/record";

const Favicon = record("Favicon", { url: text, rel: text });
const icons = lenientList(Favicon);

/** The icon that stands for a page, of all that it names. */
export function chooseIcon(found: unknown): string | undefined {
  const all = icons.read(found);
  const chosen = ["icon", "apple-touch-icon"].map((rel) => all.find((icon) => icon.rel === rel)).find(Boolean);
  return (chosen ?? all[0])?.url;
}
