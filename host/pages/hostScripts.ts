import { createHash } from "node:crypto";
import { fileURLToPath } from "node:url";
import { build } from "esbuild";

/** A script of the host's for the browser, made from its sources when it's first wanted. */
export interface HostScript {
  readonly text: string;
  readonly digest: string;
}

const made = new Map<string, Promise<HostScript>>();

/** `file` lies beside this one, as "frame/bridge.ts". What it exports can be imported, if it exports anything. */
export function hostScript(file: string, format: "esm" | "iife" = "iife"): Promise<HostScript> {
  const known = made.get(file);
  if (known) return known;
  const script = bundle(fileURLToPath(new URL(file, import.meta.url)), format);
  made.set(file, script);
  script.catch(() => made.delete(file)); // as when the process has no more files to open
  return script;
}

async function bundle(entry: string, format: "esm" | "iife"): Promise<HostScript> {
  const options = { bundle: true, minify: true, write: false, target: "es2022", legalComments: "none" } as const;
  // Threads of the host have Node's own modules.
  const { outputFiles } = await build({ ...options, entryPoints: [entry], format, external: ["node:*"] });
  const { text } = outputFiles[0]!;
  return { text, digest: createHash("sha256").update(text).digest("hex").slice(0, 16) };
}
