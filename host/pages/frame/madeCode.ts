import { here } from "./addresses";
import type { CodeChanges } from "./changeCode";
import { nonce } from "./facts";

/*
 * The host never sees code that the page makes itself: texts for `eval` and timers, scripts that it puts in, elements'
 * attributes. So the bridge changes it as the host does, with the same script, which it fetches for the first such
 * text. What isn't text was made by a policy of the page's own, and browsers take nothing else in its place.
 */
const watched = /\b(eval|top|postMessage|location(?!\.(pathname|search|hash|assign|replace|reload)\b))\b/;
/** Most buttons only lead to another address, which needs no change. */
const leading = /^\s*(?:return\s+)?(?:(?:window|self|document)\.)?location(?:\.href)?\s*=\s*(["'])[^"']*\1[\s;]*$/;
/** In characters. A longer one would hold up the page. */
const longest = 100_000;

const { text: textOfScript } = Object.getOwnPropertyDescriptors(HTMLScriptElement.prototype);
let changes: CodeChanges | undefined;

/** The page waits, since code runs at once. */
function loadChanges(): CodeChanges {
  const request = new XMLHttpRequest();
  request.open("GET", `${here}/_host/frame/changeCode.js`, false);
  request.send();
  const script: HTMLScriptElement & { changes?: CodeChanges } = document.createElement("script");
  script.nonce = nonce;
  textOfScript!.set!.call(script, request.responseText);
  document.documentElement.append(script);
  script.remove();
  return script.changes!;
}

/** A script may move on into a frame, where no bridge is. */
export function changed(code: string, kind: keyof CodeChanges = "text"): string {
  if (code.length > longest || !watched.test(code) || leading.test(code)) return code;
  try {
    changes ??= loadChanges();
    return changes[kind](code);
  } catch {
    return code; // or only half of it, or something else
  }
}

const changedText = <Value>(value: Value) => (typeof value === "string" ? changed(value) : value) as Value;

const { eval: run } = globalThis;
/** For all but `eval(…)` itself, which sees the variables around it. */
export const runCode = (code: unknown) => run(changedText(code) as string);

for (const name of ["setTimeout", "setInterval"] as const) {
  const start = window[name] as (handler: TimerHandler, ...more: unknown[]) => number;
  const own = { [name]: (handler: TimerHandler, ...more: unknown[]) => start(changedText(handler), ...more) };
  Object.assign(window, own);
}

for (const sample of [() => {}, async () => {}, function* () {}, async function* () {}]) {
  const prototype = Object.getPrototypeOf(sample);
  const Native: FunctionConstructor = prototype.constructor;
  const Own = function (...parts: string[]): unknown {
    const made = Reflect.construct(Native, parts, new.target ?? Native);
    if (!parts.some((part) => watched.test(part))) return made;
    const code = `(${made})`;
    const result = changed(code);
    return result === code ? made : run(result);
  };
  Object.defineProperties(Own, { ...Object.getOwnPropertyDescriptors(Native), prototype: { value: prototype } });
  Object.defineProperty(prototype, "constructor", { value: Own });
  if (Native === Function) Object.defineProperty(window, "Function", { value: Own });
}

/** Pages make scripts for frames and workers from their functions, and there it must do without the bridge. */
const { toString: textOf } = Function.prototype;
Function.prototype.toString = function () {
  const text = textOf.call(this);
  if (!text.includes("_$real.")) return text;
  // Brackets alone could become a call of what stands before them.
  const plain = text.replace(/_\$real\.(of|to|all)\(/g, "Object(").replace(/_\$real\.(code|found|own|told)\(/g, "(");
  return plain.replaceAll("_$real.", "");
};

/** What the page has written into its scripts, which it finds there again. */
const written = new WeakMap<HTMLScriptElement, string>();

for (const [name, { prototype }] of Object.entries({
  text: HTMLScriptElement,
  textContent: Node,
  innerHTML: Element,
  innerText: HTMLElement,
})) {
  const native = Object.getOwnPropertyDescriptor(prototype, name)!;
  Object.defineProperty(HTMLScriptElement.prototype, name, {
    ...native,
    get(this: HTMLScriptElement) {
      return written.get(this) ?? native.get!.call(this);
    },
    set(this: HTMLScriptElement, code: unknown) {
      if (typeof code === "string") write(this, code);
      else native.set!.call(this, code);
    },
  });
}

function write(script: HTMLScriptElement, code: string): void {
  const result = isCode(script.type) ? changed(code, "script") : code;
  textOfScript!.set!.call(script, result);
  if (result === code) written.delete(script);
  else written.set(script, code);
}

const isCode = (type: string) => !type || /^(module|[\w/-]*javascript)$/i.test(type);

for (const name of ["append", "appendChild"] as const) {
  const native = Element.prototype[name] as (...nodes: (string | Node)[]) => unknown;
  Object.defineProperty(HTMLScriptElement.prototype, name, {
    configurable: true,
    writable: true,
    value(this: HTMLScriptElement, ...nodes: (string | Node)[]) {
      const answer = native.apply(this, nodes);
      if (!this.isConnected) write(this, textOfScript!.get!.call(this));
      return answer;
    },
  });
}

const { createContextualFragment } = Range.prototype;
Range.prototype.createContextualFragment = function (html) {
  const fragment = createContextualFragment.call(this, html);
  for (const script of fragment.querySelectorAll("script")) {
    if (script instanceof HTMLScriptElement) write(script, textOfScript!.get!.call(script));
  }
  return fragment;
};

const parser = new DOMParser();

/** Whether what comes behind this markup is code. Only a parser knows what stands in an attribute or a comment. */
function beginsCode(markup: string): boolean {
  const script = [...parser.parseFromString(`${markup}?`, "text/html").scripts].at(-1);
  return script?.text === "?" && isCode(script.type);
}

/** What each script has written since the last code in it. It may have ended anywhere. */
const markups = new WeakMap<object, string>();

/** Code that comes in several pieces stays as it is: most of it is already on its way. */
function changedMarkup(text: string): string {
  const writer = document.currentScript ?? document;
  let before = markups.get(writer) ?? "";
  let result = "";
  for (let rest = text; rest; ) {
    const [markup, code = ""] = /^.*?<script\b[^>]*>(?=(.*?)<\/script)/is.exec(rest) ?? [rest];
    before += markup;
    result += markup;
    rest = rest.slice(markup.length);
    if (!watched.test(code) || !beginsCode(before)) continue;
    result += changed(code, "script");
    rest = rest.slice(code.length);
    before = "";
  }
  markups.set(writer, before);
  return result;
}

for (const name of ["write", "writeln"] as const) {
  const native = Document.prototype[name];
  Document.prototype[name] = function (...texts: string[]) {
    const isText = this === document && texts.every((text) => typeof text === "string");
    native.apply(this, isText ? [changedMarkup(texts.join(""))] : texts);
  };
}

/** In the moment before it runs. The attribute itself stays as it is. */
function changeHandlers(event: Event): void {
  const name = `on${event.type}` as "onclick";
  for (const element of new Set([...event.composedPath(), document.body])) {
    const code = element instanceof HTMLElement && element.getAttribute(name);
    if (!code || !watched.test(code) || !String(element[name]).includes(code)) continue;
    const result = changed(code);
    if (result === code) continue;
    element.setAttribute(name, result);
    const handler = element[name];
    element.setAttribute(name, code);
    element[name] = handler;
  }
}

const types =
  "click dblclick mousedown mouseup mouseover touchstart touchend pointerdown pointerup keydown keyup keypress focus blur input change submit reset load error";
for (const type of types.split(" ")) document.addEventListener(type, changeHandlers, { capture: true, passive: true });
addEventListener("load", changeHandlers, { capture: true, once: true }); // the page's own passes no document

/** An address that is code, such as that of a link. */
export function changedAddress(address: string): string {
  const [, code] = /^\s*javascript:(.*)/is.exec(address) ?? [];
  if (!code || !watched.test(code)) return address;
  try {
    return `javascript:${encodeURIComponent(changed(decodeURIComponent(code)))}`;
  } catch {
    return address; // it isn't encoded
  }
}
