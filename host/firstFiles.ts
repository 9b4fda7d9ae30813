import { existsSync, readFileSync } from "node:fs";
import type { IncomingHttpHeaders } from "node:http";
import { join } from "node:path";
import { findAppLocale, isSupportedAppLanguage } from "../src/l10n/texts";
import { sessionsOf } from "./sessions";

/** What the build tells of a file. */
interface Built {
  readonly file: string;
  readonly css?: readonly string[];
  readonly imports?: readonly string[];
}

/** What the home page waits for: the list of all pages, its own code, and the areas whose services it uses. */
const homeSources = [
  "src/app/routes.ts",
  "src/app/home/HomePage.tsx",
  "src/app/launch/register.ts",
  ...["bots", "chat", "config", "data/stores", "files"].map((area) => `src/${area}/register.ts`),
];

/**
 * Returns links to what the first screen needs beside the app's own code, so that all of it loads at once: the texts in
 * the browser's language and the sign-in page or, for users who are signed in, the home page.
 */
export function firstFiles(folder: string): (headers: IncomingHttpHeaders) => string {
  const manifest = join(folder, ".vite/manifest.json");
  const built: Record<string, Built> = existsSync(manifest) ? JSON.parse(readFileSync(manifest, "utf8")) : {};
  const inPage = filesOf(["index.html"]);

  function filesOf(names: readonly string[], found = new Set<string>()): Set<string> {
    for (const { file, css = [], imports = [] } of names.flatMap((name) => built[name] ?? [])) {
      if (found.has(file)) continue;
      for (const each of [...css, file]) found.add(each);
      filesOf(imports, found);
    }
    return found;
  }

  return ({ cookie, "accept-language": languages = "" }) => {
    const language = languages.split(/[,;]/, 1)[0]!;
    const locale = isSupportedAppLanguage(language) ? findAppLocale(language) : "en";
    const sources = [`src/l10n/${locale === "en" ? "" : "locales/"}${locale}.ts`];
    const isSignedIn = sessionsOf(cookie, undefined).length > 0;
    sources.push(...(isSignedIn ? homeSources : ["src/account/SignInPage.tsx"]));
    return [...filesOf(sources)]
      .filter((file) => !inPage.has(file))
      .map(
        (file) => `<link rel="${file.endsWith(".css") ? "stylesheet" : "modulepreload"}" crossorigin href="/${file}">`,
      )
      .join("");
  };
}
