import { fileURLToPath } from "node:url";
import react from "@vitejs/plugin-react";
import { defineConfig } from "vite";
import { iconSprite } from "../../scripts/iconSprite.ts";
import { cssTarget } from "../../vite.config.ts";

const page = (name: string) => fileURLToPath(new URL(`${name}/index.html`, import.meta.url));

/** The pages that show the UI kit: for its browser tests, and to look at with `npx vite journeys/kit`. */
export default defineConfig({
  root: fileURLToPath(new URL(".", import.meta.url)),
  cacheDir: fileURLToPath(new URL("../../node_modules/.vite/kit", import.meta.url)),
  plugins: [react(), iconSprite()],
  build: {
    target: "es2022",
    cssTarget,
    assetsInlineLimit: 0,
    modulePreload: { polyfill: false },
    rolldownOptions: { input: ["gallery", "stack"].map(page) },
  },
});
