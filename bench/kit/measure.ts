import { mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { fileURLToPath } from "node:url";
import type { Browser, Page } from "@playwright/test";
import react from "@vitejs/plugin-react";
import { build, type InlineConfig, preview } from "vite";
import { iconSprite } from "../../scripts/iconSprite";
import { cssTarget } from "../../vite.config";
import { compared, median, type Row } from "../Row";

export async function measure(browser: Browser): Promise<Row[]> {
  const outDir = await mkdtemp(join(tmpdir(), "kit-"));
  const config: InlineConfig = {
    configFile: false,
    logLevel: "error",
    root: fileURLToPath(new URL("page", import.meta.url)),
    plugins: [react(), iconSprite()],
    resolve: { dedupe: ["react", "react-dom"] },
    build: { outDir, emptyOutDir: true, target: "es2022", cssTarget, assetsInlineLimit: 0 },
    preview: { port: 0 },
  };
  await build(config);
  const server = await preview(config);
  const address = server.resolvedUrls!.local[0]!;
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true, deviceScaleFactor: 2 });
  const sheets: Record<string, number[]> = { Kit: [], Bare: [] };
  const scrolls: Record<string, number[]> = { Kit: [], Bare: [] };
  const pagesByName: Record<string, Page> = {};
  for (const name of ["Kit", "Bare"]) {
    const page = (pagesByName[name] = await context.newPage());
    page.on("pageerror", (e) => console.log(name, e)); page.on("console", (m) => console.log(name, m.text()));
    await page.goto(address + (name === "Bare" ? "#bare" : ""));
    await page.getByText("Note 0").first().waitFor();
  }
  for (let run = 0; run < 5; run++) {
    for (const name of ["Kit", "Bare"]) {
      const page = pagesByName[name]!;
      await page.bringToFront();
      await page.waitForTimeout(300);
      const cdp = await context.newCDPSession(page);
      await cdp.send("Performance.enable", { timeDomain: "threadTicks" });
      const busy = async () => { const { metrics } = await cdp.send("Performance.getMetrics"); const get = (n: string) => metrics.find((m) => m.name === n)!.value * 1000; return [get("TaskDuration"), get("ScriptDuration"), get("LayoutDuration"), get("RecalcStyleDuration")]; };
      let before = await busy();
      await page.evaluate((n) => (window as any)[`open${n}Sheet`](), name);
      await page.waitForTimeout(500);
      await page.evaluate((n) => (window as any)[`close${n}Sheet`](), name);
      await page.waitForTimeout(500);
      let after = await busy();
      const d1 = after.map((v, i) => v - before[i]!);
      before = await busy();
      await cdp.send("Input.synthesizeScrollGesture", { x: 200, y: 400, yDistance: -6000, speed: 6000, gestureSourceType: "mouse" });
      if (run === 0) console.log(name, await page.evaluate(() => [...document.querySelectorAll("*")].map((e) => e.scrollTop).filter(Boolean)));
      await cdp.send("Input.synthesizeScrollGesture", { x: 200, y: 400, yDistance: 6000, speed: 6000, gestureSourceType: "mouse" });
      await page.waitForTimeout(200);
      after = await busy();
      const d2 = after.map((v, i) => v - before[i]!);
      console.log(name, "sheet", d1.map((v) => v.toFixed(1)).join(" "), "scroll", d2.map((v) => v.toFixed(1)).join(" "));
      sheets[name]!.push(d1[0]!);
      scrolls[name]!.push(d2[0]!);
      await cdp.detach();
    }
  }
  await context.close();
  await server.close();
  await rm(outDir, { recursive: true });
  return [
    compared({ name: "sheet", value: median(sheets.Kit!), unit: "ms", peer: "bare", peerValue: median(sheets.Bare!), atMost: 1.5 }),
    compared({ name: "scroll", value: median(scrolls.Kit!), unit: "ms", peer: "bare", peerValue: median(scrolls.Bare!), atMost: 1.5 }),
  ];
}
