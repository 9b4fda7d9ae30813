import { fileURLToPath } from "node:url";
import { build } from "esbuild";

const made = new Map<string, Promise<string>>();

/** One of the scripts beside this file, with all that it imports. It is made when it's first wanted. */
export function browserScript(name: "artifact" | "chart" | "filePreview" | "mindMap"): Promise<string> {
  const script = made.get(name) ?? bundle(fileURLToPath(new URL(`viewer/${name}.ts`, import.meta.url)));
  made.set(name, script);
  return script;
}

async function bundle(entry: string): Promise<string> {
  const options = { bundle: true, minify: true, write: false, target: "es2022", legalComments: "none" } as const;
  const { outputFiles } = await build({ ...options, entryPoints: [entry], format: "iife", charset: "utf8" });
  return outputFiles[0]!.text;
}
