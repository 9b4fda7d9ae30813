import { currentTexts } from "./texts";

/** To make one takes long, and a list asks for each row. */
const formats = new Map<string, Intl.DateTimeFormat>();

/** A date in the calendar and the digits of the other texts, also where the region has its own. */
export function formatDate(timeMs: number, shown: Intl.DateTimeFormatOptions): string {
  const { locale } = currentTexts.value;
  const key = `${locale} ${JSON.stringify(shown)}`;
  const options = { ...shown, calendar: "gregory", numberingSystem: "latn" };
  const format = formats.get(key) ?? new Intl.DateTimeFormat(locale.replace("_", "-"), options);
  formats.set(key, format);
  return format.format(timeMs);
}
