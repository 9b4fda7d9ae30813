import { existsSync, mkdirSync, mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test } from "vitest";
import type { BuiltFile } from "../scripts/builtFiles";
import { firstFiles, homeSources } from "./firstFiles";

test("the page names the texts in the browser's language, and the sign-in page with all that it imports", () => {
  const folder = mkdtempSync(join(tmpdir(), "host-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const file = (name: string, source: string, imports: string[] = [], css: string[] = []): BuiltFile => ({
    file: name,
    sources: [source],
    css,
    imports,
  });
  const built = [
    file("app.js", "index.html", [], ["app.css"]),
    file("en.js", "src/l10n/en.ts"),
    file("pt_PT.js", "src/l10n/locales/pt_PT.ts"),
    file("signIn.js", "src/account/SignInPage.tsx", ["app.js", "shared.js"], ["signIn.css"]),
    file("shared.js", "src/ui/touch/useLongPress.ts", ["signIn.js"]),
  ];
  mkdirSync(join(folder, ".vite"));
  writeFileSync(join(folder, ".vite/files.json"), JSON.stringify(built));
  const named = (languages: string) =>
    Array.from(firstFiles(folder)({ "accept-language": languages }).matchAll(/href="\/(.*?)"/g), ([, file]) => file);

  expect(named("pt-PT,pt;q=0.9")).toEqual(["pt_PT.js", "signIn.css", "signIn.js", "shared.js"]);
  expect(named("tlh")[0]).toBe("en.js");
});

test("the home page's sources have kept their names", () => {
  expect(homeSources.filter((source) => !existsSync(source))).toEqual([]);
});
