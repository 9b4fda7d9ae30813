/*
 * Turns an artifact's text into a whole HTML document, returned as a string for the stage's frame.
 * Web pages are parsed, markdown is converted, charts and mind maps get a bundled script with
 * their text at its tag, and other drawable kinds become an image. All of these end in one
 * function that puts the policy, the base address and a preparing script at the head's start,
 * after guarding the scripts that the artifact brought along.
 */
import { artifactTypeOf } from "../../../src/chat/artifacts/artifactType";
import type { WrittenArtifact } from "../../../src/chat/artifacts/writtenArtifacts";
import { markdown } from "../../sharing/markdown";
import { guardScript } from "./guardScript";
import { runBefore } from "./runBefore";

/** Generated pages load libraries. They lead to no other page, not even in frames of their own. */
const policy = [
  "default-src https: data: blob: 'unsafe-inline' 'unsafe-eval'",
  "frame-src 'none'",
  "object-src 'none'",
  "form-action 'none'",
].join("; ");

const readingStyle = `
  :root { color-scheme: light dark; }
  body { margin: 0; padding: 16px; font: 16px/1.5 system-ui, sans-serif; overflow-wrap: anywhere; }
  img, svg { display: block; max-width: 100%; margin: auto; }
  pre { overflow-x: auto; }
  td, th { padding: 6px 12px; border: 1px solid #8888; text-align: start; }
  table { border-collapse: collapse; }
`;

/** What an artifact looks like, as a document of its own. Undefined for what is only code. */
export async function drawnDocument({ type, content }: WrittenArtifact): Promise<string | undefined> {
  const kind = artifactTypeOf(type);
  // Nothing here can draw PlantUML or translate TSX.
  if (kind === "code" || type === "plantuml" || type.startsWith("tsx")) return undefined;
  // The parser runs no scripts and makes a full document even of a fragment, so there is a head to
  // add to.
  if (kind === "html") return written(new DOMParser().parseFromString(content, "text/html"));
  if (kind === "chart") return documentWith("chart", content);
  const page = document.implementation.createHTMLDocument();
  if (kind === "markdown") page.body.innerHTML = markdown(content).source;
  else {
    const picture = page.createElement("img");
    // Words around the drawing are dropped: the match runs from the first opening svg tag to the
    // last closing one. Without a match the whole content is taken.
    const [drawing = content] = /<svg[\s>][\s\S]*<\/svg>/i.exec(content) ?? [];
    const file = drawing.replace(/^<svg(?![^>]*\bxmlns=)/i, '<svg xmlns="http://www.w3.org/2000/svg"');
    // Scripts in an SVG don't run when it is shown as an image. Unencoded, the "#" of a colour
    // would cut the address short.
    picture.src = `data:image/svg+xml,${encodeURIComponent(file)}`;
    page.body.append(picture);
  }
  return written(page, readingStyle);
}

/** One that a script of its own draws from a text. */
export async function documentWith(script: "chart" | "mindMap", text: string): Promise<string> {
  const answer = await fetch(`/artifact/${script}.js`);
  if (!answer.ok) throw new Error(`The script can't be had: ${answer.status}`);
  const page = document.implementation.createHTMLDocument();
  const drawing = page.createElement("script");
  // Serialising the page keeps this as an escaped attribute, from which the script reads its text
  // back.
  drawing.dataset.text = text;
  drawing.textContent = await answer.text();
  page.body.append(drawing);
  return written(page, readingStyle, false);
}

function written(page: Document, style = "", isForeign = true): string {
  // Has to come before the preparing script is inserted, so that this one isn't rewritten too.
  if (isForeign) guardScripts(page);
  const meta = (attribute: string, name: string, content: string) => {
    const tag = page.createElement("meta");
    tag.setAttribute(attribute, name);
    tag.content = content;
    return tag;
  };
  // Without this a place in the page, such as "#prices", would be one in the page around it.
  const base = page.createElement("base");
  base.href = "about:srcdoc";
  const first = page.createElement("script");
  first.textContent = `(${runBefore})()`;
  const styles = page.createElement("style");
  styles.textContent = style;
  // The order counts: a policy in a meta tag doesn't cover what stands before it, and the first
  // base address wins over any the artifact has. The preparing script must define $round and $go
  // before guarded scripts call them.
  page.head.prepend(
    meta("http-equiv", "content-security-policy", policy),
    meta("name", "referrer", "no-referrer"),
    base,
    first,
    ...(style ? [styles] : []),
  );
  return `<!doctype html>${page.documentElement.outerHTML}`;
}

function guardScripts(page: Document): void {
  for (const script of page.querySelectorAll("script")) {
    const isModule = script.type === "module";
    // An empty type means a classic script. Others, such as "application/json", hold data and stay
    // untouched.
    if (!isModule && script.type && !/javascript/i.test(script.type)) continue;
    script.textContent = guardScript(script.textContent, isModule ? "module" : "script");
  }
  for (const element of page.querySelectorAll("*")) {
    for (const { name, value } of [...element.attributes]) {
      if (name.startsWith("on")) element.setAttribute(name, guardScript(value, "handler"));
    }
  }
}
