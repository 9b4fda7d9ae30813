import { cookieKind, copied, written } from "./cookieNames";

/*
 * The host keeps the cookies. Scripts read its copies, and leave a line for it with each that they write.
 */
const gone = "; Max-Age=0";

const native = Object.getOwnPropertyDescriptor(Document.prototype, "cookie")!;
const read = () => native.get!.call(document) as string;
const write = (text: string) => native.set!.call(document, text);
let lines = 0;

function valuesOf(prefix: string): [name: string, value: string][] {
  const pairs = read()
    .split("; ")
    .filter((pair) => pair.startsWith(prefix));
  return pairs.map((pair) => {
    const end = pair.indexOf("=");
    return [pair.slice(prefix.length, end), decodeURIComponent(pair.slice(end + 1))];
  });
}

/** How long the page wants to keep a cookie, in seconds. NaN until the browser ends. */
function ageIn(line: string): number {
  const [, age] = /;\s*max-age\s*=\s*(-?\d+)/i.exec(line) ?? [];
  const [, until] = /;\s*expires\s*=\s*([^;]+)/i.exec(line) ?? [];
  return age ? Number(age) : Math.ceil((Date.parse(until ?? "") - Date.now()) / 1000);
}

Object.defineProperty(Document.prototype, "cookie", {
  configurable: true,
  enumerable: true,
  get: () =>
    valuesOf(copied)
      .map(([name, value]) => (name ? `${name}=${value}` : value))
      .join("; "),
  set(text: unknown) {
    const line = String(text);
    const [pair = ""] = line.split(";");
    const end = pair.indexOf("=");
    const [name, value] = [pair.slice(0, Math.max(end, 0)).trim(), pair.slice(end + 1).trim()];
    const age = ageIn(line);
    write(`${copied}${name}=${encodeURIComponent(value)}${cookieKind}${age <= 0 ? gone : ""}`);
    lines += 1;
    const told = Number.isNaN(age) ? line : `${line}; Max-Age=${age}`; // the host's clock can differ from the phone's
    write(`${written}${Date.now()}${String(lines).padStart(6, "0")}=${encodeURIComponent(told)}${cookieKind}`);
  },
});

// It would show the copies under the names that they have here.
delete (window as { cookieStore?: unknown }).cookieStore;

/** What the host doesn't know yet. The caller has to bring it there. */
export function takeWritten(): string[] {
  const values = valuesOf(written).sort(([a], [b]) => (a < b ? -1 : 1));
  for (const [name] of values) write(`${written}${name}=${cookieKind}${gone}`);
  return values.map(([, line]) => line);
}
