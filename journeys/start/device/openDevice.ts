import { fileURLToPath } from "node:url";
import type { BrowserContext, Page } from "@playwright/test";
import { build } from "vite";
import { iconSprite } from "../../../scripts/iconSprite";

const base = "/device/";
const contentTypes: Readonly<Record<string, string>> = {
  js: "text/javascript",
  css: "text/css",
  wasm: "application/wasm",
};

/** What runs under tsx calls it for each named function, also in code that is sent to the page. */
const namingHelper = "<script>globalThis.__name = (value) => value</script>";

type Files = ReadonlyMap<string, string | Uint8Array>;
const built = new Map<string, Promise<Files>>();

async function buildFiles(entry: URL): Promise<Files> {
  const result = await build({
    configFile: false,
    logLevel: "error",
    base,
    publicDir: false,
    plugins: [iconSprite()],
    worker: { format: "es" },
    build: {
      write: false,
      minify: false,
      target: "es2022",
      assetsInlineLimit: 0,
      modulePreload: false,
      rolldownOptions: {
        input: fileURLToPath(entry),
        output: { entryFileNames: "main.js" },
      },
    },
  });
  const { output } = [result].flat()[0] as Extract<typeof result, { output: unknown }>;
  return new Map(output.map((file) => [base + file.fileName, file.type === "chunk" ? file.code : file.source]));
}

/**
 * Opens a page beside the app on which only the app's services run (`appServices`), to fill a device and to look into
 * it. It holds the databases as long as it is open. Another `entry` can import the usual one and add to it.
 */
export async function openDevice(
  context: BrowserContext,
  appUrl: string,
  entry = new URL("main.ts", import.meta.url),
): Promise<Page> {
  const building = built.get(entry.href) ?? buildFiles(entry);
  built.set(entry.href, building);
  const files = await building;
  const page = await context.newPage();
  await page.route(`**${base}**`, async (route) => {
    const { pathname } = new URL(route.request().url());
    const body = files.get(pathname);
    if (body !== undefined) {
      return route.fulfill({ contentType: contentTypes[pathname.split(".").at(-1)!], body: Buffer.from(body) });
    }
    const app = await (await route.fetch({ url: appUrl })).text();
    const record = /<script type="application\/json".*?<\/script>/s.exec(app)![0];
    return route.fulfill({
      contentType: "text/html",
      body: `<!doctype html>${record}${namingHelper}<script type="module" src="${base}main.js"></script>`,
    });
  });
  await page.goto(`${appUrl}${base}`);
  await page.waitForFunction(() => "appServices" in globalThis);
  return page;
}
