import { readFileSync, writeFileSync } from "node:fs";
import { chromium } from "@playwright/test";
import { findChromium } from "../scripts/findChromium.mjs";
import { held, type Row } from "./Row";

/**
 * Measures the production build. Each folder here measures one thing in `measure.ts`; name folders to run only those:
 * `npm run bench -- host reply`. The figures stand in `results.json`.
 */
const folders = [
  "agent",
  "artifacts",
  "host",
  "start",
  "kit",
  "database",
  "gallery",
  "bots",
  "browser",
  "reply",
  "chat",
  "compare",
  "history",
  "image",
  "input",
  "interpreting",
  "more",
  "notes",
  "video",
  "talk",
  "translation",
  "voice",
  "web",
];
const wanted = process.argv.slice(2);

const browser = await chromium.launch({ executablePath: findChromium() });
const rows: Row[] = [];
for (const folder of folders.filter((name) => !wanted.length || wanted.includes(name))) {
  const { measure } = (await import(`./${folder}/measure.ts`)) as { measure(on: typeof browser): Promise<Row[]> };
  for (const row of await measure(browser)) {
    rows.push(row);
    const number = (value: number) => Number(value.toPrecision(3));
    const peer = row.peer ? `, ${row.peer} ${number(row.peerValue!)} ${row.unit}, ratio ${number(row.ratio!)}` : "";
    const bound = row.atMost === undefined ? "" : held(row) ? `  ok (at most ${row.atMost})` : `  OVER ${row.atMost}`;
    console.log(`${row.name}: ${number(row.value)} ${row.unit}${peer}${bound}`);
  }
}
await browser.close();
keep(rows);
process.exitCode = rows.every(held) ? 0 : 1;

/** What wasn't measured this time stays as it was. */
function keep(rows: readonly Row[]): void {
  const file = new URL("results.json", import.meta.url);
  const former: readonly Row[] = wanted.length ? JSON.parse(readFileSync(file, "utf8")) : [];
  const kept = new Map([...former, ...rows].map((row) => [`${row.name} ${row.peer}`, row])); // each in its old place
  writeFileSync(file, `${JSON.stringify([...kept.values()], null, 2)}\n`);
}
