/*
 * Runs firstFiles on a small build list in a temporary folder and compares the links' targets, in
 * order; then holds homeSources against the real source tree.
 */
import { existsSync, mkdirSync, mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test } from "vitest";
import type { BuiltFile } from "../scripts/builtFiles";
import { firstFiles, homeSources } from "./firstFiles";
import { markOf } from "./sessions";

test("the page names the texts in the browser's language, and for a signed-in user the home page's files", () => {
  const folder = mkdtempSync(join(tmpdir(), "host-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const file = (name: string, source: string, imports: string[] = [], css: string[] = []): BuiltFile => ({
    file: name,
    sources: [source],
    css,
    imports,
  });
  // home.js and shared.js import each other, so the walk ends only because files already found are
  // skipped. app.js comes with index.html, so no link names it or app.css.
  const built = [
    file("app.js", "index.html", [], ["app.css"]),
    file("en.js", "src/l10n/en.ts"),
    file("pt_PT.js", "src/l10n/locales/pt_PT.ts"),
    file("home.js", "src/app/home/HomePage.tsx", ["app.js", "shared.js"], ["home.css"]),
    file("shared.js", "src/ui/touch/useLongPress.ts", ["home.js"]),
  ];
  mkdirSync(join(folder, ".vite"));
  writeFileSync(join(folder, ".vite/files.json"), JSON.stringify(built));
  const named = (languages: string, cookie = "") =>
    Array.from(
      firstFiles(folder)({ "accept-language": languages, cookie }).matchAll(/href="\/(.*?)"/g),
      ([, file]) => file,
    );

  expect(named("pt-PT,pt;q=0.9")).toEqual(["pt_PT.js"]);
  // Order counts: the texts, then home.js with its css before it, then its imports.
  expect(named("tlh", `s_${markOf("abc")}=abc`)).toEqual(["en.js", "home.css", "home.js", "shared.js"]);
});

test("the home page's sources have kept their names", () => {
  // firstFiles passes over a source that the build list lacks, so a renamed one would raise no
  // error there.
  expect(homeSources.filter((source) => !existsSync(source))).toEqual([]);
});
