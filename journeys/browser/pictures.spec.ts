import { readFileSync } from "node:fs";
import { type Site, startSites } from "../../service/sites/startSites";
import { expect } from "../fixtures";
import { startApp } from "../startApp";
import { openSite, signIn, test as webTest } from "../web/fixtures";
import { Browser } from "./Browser";

const file = (type: string, body: string | Buffer) => ({ headers: { "content-type": type }, body });

/** Its brackets are four times as high as in other fonts. The font's name stands in a style that another one imports. */
const brackets: Site = ({ url }) => {
  if (url.pathname === "/styles/all.css") return file("text/css", `@import "fonts/high.css";`);
  if (url.pathname === "/styles/fonts/high.css") {
    return file("text/css", `@font-face { font-family: High; src: url("high.woff2") }`);
  }
  if (url.pathname === "/styles/fonts/high.woff2") {
    return file("font/woff2", readFileSync("node_modules/katex/dist/fonts/KaTeX_Size4-Regular.woff2"));
  }
  return `<!doctype html><title>Brackets</title><link rel="stylesheet" href="/styles/all.css">
    <meta name="viewport" content="width=device-width"><p style="font: 60px High">(</p>`;
};

const test = webTest.extend({
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads a fixture's needs from this pattern
  running: async ({}, use) => {
    const sites = await startSites({ "brackets.test": brackets });
    const app = await startApp({ sites: sites.addresses });
    await use(app);
    await app.close();
    await sites.close();
  },
});

test("a tab's picture has the fonts of its page", async ({ page }) => {
  const browser = new Browser(page);
  await signIn(page);
  await openSite(page, "https://brackets.test/");
  await browser.tap(/^Tabs/);
  const picture = page.getByRole("button", { name: "Brackets", exact: true }).locator("img");
  /** In parts of the picture's width. */
  const inkHeight = () =>
    picture.evaluate(async (it: HTMLImageElement) => {
      await it.decode();
      const { naturalWidth: width, naturalHeight: height } = it;
      const context = new OffscreenCanvas(width, height).getContext("2d")!;
      context.drawImage(it, 0, 0);
      const { data } = context.getImageData(0, 0, width, height);
      const dark = [...data.keys()].filter((at) => at % 4 === 0 && data[at]! < 100);
      return (dark.at(-1)! - dark[0]!) / 4 / width / width;
    });
  // A newer one can take its place while it is read.
  await expect(async () => expect(await inkHeight()).toBeGreaterThan(0.3)).toPass();
});
