import { readdirSync, readFileSync } from "node:fs";
import { dirname, join, normalize } from "node:path";

/**
 * The order of the folders: each imports only from those above it, so that no feature depends on another one's code.
 */
const layers = ["platform", "foundation", "l10n", "data", "ui"];
const areas = [
  "account",
  "bots",
  "chat",
  "config",
  "files",
  "history",
  "voice",
  "search_agent",
  "browser",
  "image",
  "video",
];
/** Areas that share an engine. This list may only shrink. */
const exceptions = new Set(["video -> image"]);

const importPattern = /(?:from|import)\s*\(?\s*["'](\.[^"']+)["']/g;

export function importProblem(from: string, to: string): string | undefined {
  if (from === to || from === "app" || exceptions.has(`${from} -> ${to}`)) return undefined;
  if (to === "app") return `only src/app knows every area; move what is shared to the folder that owns it`;
  if (areas.includes(from) && areas.includes(to)) {
    return `an area doesn't import another one's code; ask the services registry, or open the other area's route`;
  }
  const order = [...layers, ...areas];
  if (order.indexOf(to) > order.indexOf(from)) {
    return `src/${from} lies above src/${to}; move the shared piece up to src/${from}, or ask the services registry`;
  }
  return undefined;
}

export function checkImports(): string[] {
  const problems: string[] = [];
  const files = readdirSync("src", { recursive: true, encoding: "utf8" }).filter((name) => /\.tsx?$/.test(name));
  for (const file of files.map((name) => join("src", name))) {
    const from = file.split("/")[1] ?? "";
    for (const [, path] of readFileSync(file, "utf8").matchAll(importPattern)) {
      const target = normalize(join(dirname(file), path ?? ""));
      const problem = target.startsWith("src/")
        ? importProblem(from, target.split("/")[1] ?? "")
        : "src imports only from src; the host and the service are other programs";
      if (problem) problems.push(`${file} imports ${path}: ${problem}`);
    }
  }
  return problems;
}

if (process.argv[1]?.endsWith("checkImports.ts")) {
  const problems = checkImports();
  for (const problem of problems) console.error(problem);
  process.exitCode = problems.length ? 1 : 0;
}
