import { fileURLToPath } from "node:url";
import { test as base } from "@playwright/test";
import { createServer } from "vite";

/** An empty page beside the app's source files, so that a test can load a single one: `page.goto("/empty")`. */
export const test = base.extend<object, { sourcesAddress: string }>({
  sourcesAddress: [
    // biome-ignore lint/correctness/noEmptyPattern: Playwright reads a fixture's needs from this pattern
    async ({}, use, { parallelIndex }) => {
      const server = await createServer({
        configFile: false,
        root: fileURLToPath(new URL("..", import.meta.url)),
        cacheDir: `node_modules/.vite/sources${parallelIndex}`,
        server: { port: 0, host: "localhost", hmr: false, watch: null },
        optimizeDeps: { noDiscovery: true, include: ["kysely"] },
        logLevel: "error",
      });
      await server.listen();
      await use(server.resolvedUrls!.local[0]!);
      await server.close();
    },
    { scope: "worker" },
  ],
  baseURL: ({ sourcesAddress }, use) => use(sourcesAddress),
  context: async ({ context }, use) => {
    await context.route("**/empty", (route) => route.fulfill({ contentType: "text/html", body: "<!doctype html>" }));
    await use(context);
  },
});
