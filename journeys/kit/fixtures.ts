/*
 * Gives tests a `page` whose base address is a freshly built copy of the kit's pages. Each worker
 * builds once into a temporary folder, serves it for all its tests and clears both away at the
 * end.
 */
import { mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { fileURLToPath } from "node:url";
import { test as base } from "@playwright/test";
import { build, preview } from "vite";

/** Builds the kit's pages and serves them: `page.goto("/gallery/")`. */
export const test = base.extend<object, { kitAddress: string }>({
  kitAddress: [
    // biome-ignore lint/correctness/noEmptyPattern: the form that the test runner asks for
    async ({}, use) => {
      // A folder of its own keeps workers that run side by side from overwriting each other's
      // build. Port 0 likewise gives each server a free port.
      const outDir = await mkdtemp(join(tmpdir(), "kit-"));
      const settings = {
        configFile: fileURLToPath(new URL("vite.config.ts", import.meta.url)),
        logLevel: "error" as const,
        build: { outDir, emptyOutDir: true },
        preview: { port: 0, host: "localhost" },
      };
      await build(settings);
      const server = await preview(settings);
      await use(server.resolvedUrls!.local[0]!);
      await server.close();
      await rm(outDir, { recursive: true });
    },
    { scope: "worker" },
  ],
  baseURL: ({ kitAddress }, use) => use(kitAddress),
});
