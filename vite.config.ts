import react from "@vitejs/plugin-react";
import { defineConfig } from "vite";
import { builtFiles } from "./scripts/builtFiles.ts";
import { iconSprite } from "./scripts/iconSprite.ts";
import { packedFiles } from "./scripts/packedFiles.ts";
import { mediaFolder, serviceWorker } from "./scripts/serviceWorker.ts";

/** The oldest browsers that know what the styles use. */
export const cssTarget = ["chrome125", "safari18", "firefox129"];

/** What only some users need. They load it when they use it, and the service worker leaves it out. */
const heavySources = [
  "assets/media/",
  "node_modules/mediabunny/",
  "node_modules/onnxruntime-web/",
  "node_modules/@ricky0123/vad-web/",
];

const isHeavy = (source: string) => heavySources.some((heavy) => source.includes(heavy));
const folderFor = (sources: readonly string[]) => (sources.some(isHeavy) ? mediaFolder : "assets");
/** Shared code is named after all that uses it. */
const shortened = (name = "") => (name.startsWith("shared~") ? "shared" : "[name]");
const assetFileNames = ({ names, originalFileNames }: { names: string[]; originalFileNames: string[] }) =>
  `${folderFor(originalFileNames)}/${shortened(names[0])}-[hash][extname]`;
/** Code that only has the address of a heavy file isn't heavy. */
const chunkFileNames = ({ name, moduleIds }: { name: string; moduleIds: string[] }) =>
  `${folderFor(moduleIds.filter((id) => id.endsWith("js")))}/${shortened(name)}-[hash].js`;

/** Whoever starts the app for the first time wonders about nothing but its address. */
const checks = { bundlerTimings: false };

export default defineConfig({
  plugins: [react(), iconSprite(), serviceWorker(), builtFiles(), packedFiles()],
  publicDir: "assets/public",
  build: {
    outDir: "dist",
    target: "es2022",
    cssTarget, // else light-dark() and :dir() become stand-ins that don't follow the theme and the direction
    assetsInlineLimit: 0,
    modulePreload: { polyfill: false },
    rolldownOptions: {
      checks,
      // Merged groups lose their names. The app's own file would be called after the folder of the checkout.
      experimental: { chunkOptimization: { mergeCommonChunks: false } },
      output: {
        assetFileNames,
        chunkFileNames,
        strictExecutionOrder: true, // shared files need one another, and a class must be there before it is used
        codeSplitting: {
          groups: [
            // Loads beside the app's own code, and stays in the cache when the app has a new version.
            { name: "react", test: /node_modules[\\/](react|react-dom|scheduler)[\\/]/ },
            // All else that every start needs is one file. The service worker is another.
            { name: "app", tags: ["$initial"], test: (id) => !id.endsWith(".worker.ts") },
            // What several pages share would be hundreds of tiny files, and a phone far from the host waits for each of them.
            {
              name: "shared",
              test: /[\\/]src[\\/](?!.*\.worker\.)/,
              minShareCount: 2,
              entriesAware: true,
              entriesAwareMergeThreshold: 400_000,
            },
          ],
        },
      },
    },
  },
  worker: {
    format: "es",
    rolldownOptions: { checks, output: { assetFileNames, chunkFileNames, entryFileNames: chunkFileNames } },
  },
  optimizeDeps: { exclude: ["@sqlite.org/sqlite-wasm"] },
});
