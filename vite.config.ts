import react from "@vitejs/plugin-react";
import { defineConfig } from "vite";
import { iconSprite } from "./scripts/iconSprite.ts";
import { serviceWorker } from "./scripts/serviceWorker.ts";

/** The oldest browsers that know what the styles use. */
export const cssTarget = ["chrome125", "safari18", "firefox129"];

export default defineConfig({
  plugins: [react(), iconSprite(), serviceWorker()],
  publicDir: "assets/public",
  build: {
    outDir: "dist",
    target: "es2022",
    cssTarget, // else light-dark() and :dir() become stand-ins that don't follow the theme and the direction
    assetsInlineLimit: 0,
    modulePreload: { polyfill: false },
    manifest: true, // the host reads it
    rolldownOptions: {
      output: {
        codeSplitting: {
          groups: [
            // Loads beside the app's own code, and stays in the cache when the app has a new version.
            { name: "react", test: /node_modules[\\/](react|react-dom|scheduler)[\\/]/ },
            // All else that every start needs is one file. The service worker is another.
            { name: "app", tags: ["$initial"], test: (id) => !id.endsWith(".worker.ts") },
          ],
        },
      },
    },
  },
  worker: { format: "es" },
  optimizeDeps: { exclude: ["@sqlite.org/sqlite-wasm"] },
});
