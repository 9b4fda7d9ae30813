import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test } from "vitest";
import { firstFiles } from "./firstFiles";

test("the page names the texts in the browser's language, and the sign-in page with all that it imports", () => {
  const folder = mkdtempSync(join(tmpdir(), "host-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const built = {
    "index.html": { file: "app.js", css: ["app.css"] },
    "src/l10n/en.ts": { file: "en.js" },
    "src/l10n/locales/pt_PT.ts": { file: "pt_PT.js" },
    "src/account/SignInPage.tsx": { file: "signIn.js", css: ["signIn.css"], imports: ["index.html", "_shared.js"] },
    "_shared.js": { file: "shared.js", imports: ["src/account/SignInPage.tsx"] },
  };
  mkdirSync(join(folder, ".vite"));
  writeFileSync(join(folder, ".vite/manifest.json"), JSON.stringify(built));
  const named = (languages: string) =>
    Array.from(firstFiles(folder)({ "accept-language": languages }).matchAll(/href="\/(.*?)"/g), ([, file]) => file);

  expect(named("pt-PT,pt;q=0.9")).toEqual(["pt_PT.js", "signIn.css", "signIn.js", "shared.js"]);
  expect(named("tlh")[0]).toBe("en.js");
});
