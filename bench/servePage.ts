/*
 * Builds the `page` folder of a measurement into a new temporary folder and serves the result from
 * there. One configuration goes to both the build and the preview, so that the server finds what
 * was built. The caller must call `close`, or the server and the folder stay.
 */
import { mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { fileURLToPath } from "node:url";
import react from "@vitejs/plugin-react";
import { build, type InlineConfig, preview } from "vite";
import { iconSprite } from "../scripts/iconSprite";
import { cssTarget } from "../vite.config";

/** Builds the page of a measurement as the app is built, and serves it. */
export async function servePage(measurement: string, headers = {}): Promise<{ url: string; close(): Promise<void> }> {
  const outDir = await mkdtemp(join(tmpdir(), "bench-"));
  const config: InlineConfig = {
    configFile: false,
    logLevel: "error",
    root: fileURLToPath(new URL(`${measurement}/page`, import.meta.url)),
    plugins: [react(), iconSprite()],
    resolve: { dedupe: ["react", "react-dom"] },
    worker: { format: "es" },
    build: { outDir, emptyOutDir: true, target: "es2022", cssTarget, assetsInlineLimit: 0 },
    preview: { port: 0, headers },
  };
  await build(config);
  // Port 0 lets the system choose a free port, so the address can be read only once the server
  // runs.
  const server = await preview(config);
  return {
    url: server.resolvedUrls!.local[0]!,
    // The server stops before the files that it serves are removed.
    async close() {
      await server.close();
      await rm(outDir, { recursive: true });
    },
  };
}
