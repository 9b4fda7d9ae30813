import { existsSync, readFileSync } from "node:fs";
import type { IncomingHttpHeaders } from "node:http";
import { join } from "node:path";
import { type BuiltFile, builtFilesName } from "../scripts/builtFiles";
import { findAppLocale, isSupportedAppLanguage } from "../src/l10n/texts";
import { sessionsOf } from "./sessions";

/** What the home page waits for: the list of all pages, its own code, and the areas whose services it uses. */
export const homeSources = [
  "src/app/routes.ts",
  "src/app/home/HomePage.tsx",
  "src/app/launch/register.ts",
  ...["bots", "chat", "config", "data/stores", "files"].map((area) => `src/${area}/register.ts`),
];

/**
 * Returns links to what the first screen needs beside the app's own code, so that all of it loads at once: the texts in
 * the browser's language and, for users who are signed in, the home page.
 */
export function firstFiles(folder: string): (headers: IncomingHttpHeaders) => string {
  const list = join(folder, builtFilesName);
  const built: readonly BuiltFile[] = existsSync(list) ? JSON.parse(readFileSync(list, "utf8")) : [];
  const byName = new Map(built.map((each) => [each.file, each]));
  const bySource = new Map(built.flatMap((each) => each.sources.map((source) => [source, each] as const)));
  const inPage = filesWith(["index.html"]);

  /** The files with the code of these sources, and all that they import. */
  function filesWith(sources: readonly string[]): Set<string> {
    const found = new Set<string>();
    const add = ({ file, css, imports }: BuiltFile): void => {
      if (found.has(file)) return;
      for (const each of [...css, file]) found.add(each);
      for (const name of imports) add(byName.get(name)!);
    };
    for (const file of sources.flatMap((source) => bySource.get(source) ?? [])) add(file);
    return found;
  }

  return ({ cookie, "accept-language": languages = "" }) => {
    const language = languages.split(/[,;]/, 1)[0]!;
    const locale = isSupportedAppLanguage(language) ? findAppLocale(language) : "en";
    const sources = [`src/l10n/${locale === "en" ? "" : "locales/"}${locale}.ts`];
    if (sessionsOf(cookie, undefined).length > 0) sources.push(...homeSources);
    return [...filesWith(sources)]
      .filter((file) => !inPage.has(file))
      .map(
        (file) => `<link rel="${file.endsWith(".css") ? "stylesheet" : "modulepreload"}" crossorigin href="/${file}">`,
      )
      .join("");
  };
}
