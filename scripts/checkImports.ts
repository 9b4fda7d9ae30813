/*
 * Reads the code below `src` as text and reports imports and uses of services that go against the
 * order of the folders. `checkImports` loads the files once; `importProblem` then judges an import
 * by the places of its two folders, while `checkServices` first maps the services to their owners
 * and then looks at who uses them. The patterns know no syntax tree, so they depend on how the
 * code is laid out.
 */
import { readdirSync, readFileSync } from "node:fs";
import { dirname, join, normalize } from "node:path";

/**
 * The order of the folders: each imports only from those above it. Every other folder is an area, and `app`, which knows
 * them all, comes last.
 */
const layers = ["platform", "foundation", "l10n", "data", "ui", "chat", "generation"];

/**
 * Only paths that begin with a dot match, so packages and virtual modules are passed over.
 */
const importPattern = /(?:from|import)\s*\(?\s*["'](\.[^"']+)["']/g;
const registrationPattern = /\bregister(?:Account)?Service\(\s*"(\w+)"/g;
/**
 * Takes names indented by exactly four spaces; in a `neighbours.ts` these count as declared
 * services.
 */
const declarationPattern = /^ {4}(\w+):/gm;
const servicePattern = /^(?! \*).*\bservices\.(\w+)|\{([^{}]*)\}\s*=\s*services\b/gm;

interface Source {
  readonly file: string;
  readonly folder: string;
  readonly text: string;
}

/**
 * `platform` is 0, `chat` 5 and `generation` 6; areas share 7 and `app` is 8. Two different
 * folders with equal places are therefore two areas.
 */
function placeOf(folder: string): number {
  if (folder === "app") return layers.length + 1;
  return layers.includes(folder) ? layers.indexOf(folder) : layers.length;
}

function importProblem(from: string, to: string): string | undefined {
  if (from === to || from === "app") return undefined;
  if (to === "app") return "only src/app knows every area; move what is shared to the folder that owns it";
  if (placeOf(to) < placeOf(from)) return undefined;
  if (placeOf(to) > placeOf(from)) {
    return `src/${from} lies above src/${to}; move the shared piece up to src/${from}, or ask the services registry`;
  }
  return "an area doesn't import another one's code; ask the services registry, or open the other area's route";
}

function checkFileImports({ file, folder, text }: Source): string[] {
  return [...text.matchAll(importPattern)].flatMap(([, path = ""]) => {
    // From `src/ui/a.ts`, `../data/b.ts` becomes `src/data/b.ts`, whose second part is the folder.
    const target = normalize(join(dirname(file), path));
    const problem = target.startsWith("src/")
      ? importProblem(folder, target.split("/")[1] ?? "")
      : "src imports only from src; the host and the service are other programs";
    return problem ? [`${file} imports ${path}: ${problem}`] : [];
  });
}

/**
 * A layer below the chat asks no service of the folders after it, unless a layer's `neighbours.ts` says what that
 * service has to be.
 */
function checkServices(sources: readonly Source[]): string[] {
  const owners = new Map<string, string>();
  const addOwners = (pattern: RegExp, { folder, text }: Source) => {
    for (const [, name = ""] of text.matchAll(pattern)) owners.set(name, folder);
  };
  for (const source of sources) addOwners(registrationPattern, source);
  // Runs after the registrations, so that a declaration replaces the owner: a service of `chat`
  // declared in `src/data/neighbours.ts` counts as `data`'s, and `ui` may then use it too.
  for (const source of sources) if (source.file.endsWith("/neighbours.ts")) addOwners(declarationPattern, source);

  return sources.flatMap(({ file, folder, text }) => {
    if (placeOf(folder) >= placeOf("chat")) return [];
    const names = [...text.matchAll(servicePattern)].flatMap(([, name, several = ""]) =>
      name ? [name] : several.split(",").map((part) => part.split(":")[0]!.trim()),
    );
    return names.flatMap((name) => {
      const owner = owners.get(name);
      // A name without a known owner is not reported.
      if (!owner || placeOf(owner) <= placeOf(folder)) return [];
      return [`${file} uses services.${name} of src/${owner}: declare what it needs in src/${folder}/neighbours.ts`];
    });
  });
}

export function checkImports(): string[] {
  const files = readdirSync("src", { recursive: true, encoding: "utf8" }).filter((name) => /\.tsx?$/.test(name));
  const sources = files.map((name): Source => {
    const file = join("src", name);
    return { file, folder: file.split("/")[1] ?? "", text: readFileSync(file, "utf8") };
  });
  // Tests must keep the order of imports, but services that they register or use don't count.
  return [
    ...sources.flatMap(checkFileImports),
    ...checkServices(sources.filter(({ file }) => !file.includes(".test."))),
  ];
}

if (process.argv[1]?.endsWith("checkImports.ts")) {
  const problems = checkImports();
  for (const problem of problems) console.error(problem);
  process.exitCode = problems.length ? 1 : 0;
}
