// Brings a checkout to the state that a command needs: packages, the built app, a browser, the bench's peers.
// Plain JavaScript without packages, because it runs before any is installed.
import { execFileSync, execSync } from "node:child_process";
import { existsSync, readdirSync, statSync } from "node:fs";
import { join } from "node:path";
import { findChromium } from "./findChromium.mjs";

const run = (command) => execSync(command, { stdio: ["ignore", 2, 2] });
const changed = (path) => (existsSync(path) ? statSync(path).mtimeMs : 0);

function installPackages(folder) {
  if (changed(join(folder, "node_modules/.package-lock.json")) >= changed(join(folder, "package-lock.json"))) return;
  run(`npm ci --no-fund --no-audit --loglevel=error --prefix ${folder}`);
}

function newest(path) {
  if (!statSync(path).isDirectory()) return changed(path);
  return Math.max(...readdirSync(path).map((name) => newest(join(path, name))), 0);
}

function buildApp() {
  const sources = ["src", "assets", "index.html", "vite.config.ts", "package-lock.json"];
  if (changed("dist/index.html") < Math.max(...sources.filter(existsSync).map(newest))) {
    run("npx vite build --logLevel warn");
  }
}

function installBrowser() {
  if (findChromium()) return;
  const debian = process.getuid?.() === 0 && existsSync("/usr/bin/apt-get");
  if (debian) {
    console.error("Installing Chromium for the browser tests …");
    execFileSync("apt-get", ["update", "-qq"], { stdio: ["ignore", 2, 2] });
    const env = { ...process.env, DEBIAN_FRONTEND: "noninteractive" };
    execFileSync("apt-get", ["install", "-y", "-qq", "chromium"], { stdio: ["ignore", "ignore", 2], env });
  }
  if (!findChromium()) {
    console.error("The browser tests need Chromium: install it, or name its path in the setting CHROMIUM.");
    process.exit(1);
  }
}

const wanted = process.argv.slice(2);
installPackages(".");
if (wanted.includes("bench")) installPackages("bench");
if (wanted.includes("build")) buildApp();
if (wanted.includes("browser")) installBrowser();
