// Brings a checkout to the state that a command needs: packages, the built app, a browser, the bench's peers.
// Plain JavaScript without packages, because it runs before any is installed. An old Node must read it to the end, too.
import { spawnSync } from "node:child_process";
import { existsSync, readdirSync, statSync } from "node:fs";
import { join } from "node:path";
import { findChromium } from "./findChromium.mjs";

const run = (command) => spawnSync(command, { shell: true, stdio: ["ignore", 2, 2] }).status === 0;
const changed = (path) => (existsSync(path) ? statSync(path).mtimeMs : 0);

function installPackages(folder) {
  if (changed(join(folder, "node_modules/.package-lock.json")) >= changed(join(folder, "package-lock.json"))) return;
  console.error("Installing packages …");
  if (!run(`npm ci --no-fund --no-audit --loglevel=error --prefix ${folder}`)) process.exit(1);
}

/** A folder's own time tells of files that were removed. */
function newest(path) {
  const names = statSync(path).isDirectory() ? readdirSync(path) : [];
  return Math.max(changed(path), ...names.map((name) => newest(join(path, name))));
}

function buildApp() {
  const sources = ["src", "assets", "scripts", "index.html", "vite.config.ts", "package-lock.json"];
  const isWhole = existsSync("dist/.complete");
  if (isWhole && changed("dist/index.html") >= Math.max(...sources.map(newest))) return;
  console.error("Building the app …");
  if (!run("npx vite build --logLevel warn")) process.exit(1);
}

function installBrowser() {
  if (findChromium()) return;
  if (process.env.CHROMIUM) {
    console.error(`The setting CHROMIUM must be a program, not "${process.env.CHROMIUM}".`);
    process.exit(1);
  }
  if ("getuid" in process && process.getuid() === 0 && existsSync("/usr/bin/apt-get")) {
    console.error("Installing Chromium for the browser tests …");
    run("apt-get update -qq && DEBIAN_FRONTEND=noninteractive apt-get install -y -qq chromium > /dev/null");
  }
  if (!findChromium()) {
    console.error("The browser tests need Chromium: install it, or name its path in the setting CHROMIUM.");
    console.error('"npm run check" runs all other tests.');
    process.exit(1);
  }
}

const [major, minor] = process.versions.node.split(".").map(Number);
// With others npm leaves out packages that the build needs, and doesn't say so.
if (major < 20 || (major === 20 && minor < 19) || major === 21 || (major === 22 && minor < 13)) {
  console.error(`Tessor needs Node 20.19, or 22.13 and newer, and this is ${process.versions.node}.`);
  process.exit(1);
}
const wanted = process.argv.slice(2);
if (wanted.includes("browser")) installBrowser();
installPackages(".");
if (!wanted.includes("host") || !(process.env.API_URL || "").trim()) installPackages("service");
if (wanted.includes("bench")) installPackages("bench");
if (wanted.includes("build")) buildApp();
