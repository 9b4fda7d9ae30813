import { defineConfig } from "@playwright/test";
import { findChromium } from "./scripts/findChromium.mjs";

export default defineConfig({
  testDir: "journeys",
  fullyParallel: true,
  workers: process.env.CI ? 4 : 3,
  // A machine that builds something else meanwhile takes its time.
  timeout: 120_000,
  expect: { timeout: 30_000 },
  // A hiccup of the browser holds up no landing. What needed a further try is named, so that its cause can be mended.
  retries: process.env.CI ? 2 : 0,
  reporter: [["line"]],
  use: {
    actionTimeout: 60_000, // a missing element fails a test long before its end
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
    deviceScaleFactor: 2,
    locale: "en-US",
    serviceWorkers: "block", // they would load the whole app in the background of each test
    launchOptions: { executablePath: findChromium() },
  },
});
