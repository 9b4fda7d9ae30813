import { defineConfig } from "vitest/config";
import { iconSprite } from "./scripts/iconSprite.ts";

export default defineConfig({
  plugins: [iconSprite()],
  test: {
    include: ["{src,host,service,scripts}/**/*.test.{ts,tsx}"],
    environment: "node",
    setupFiles: "src/l10n/speakEnglish.ts",
    testTimeout: 10_000,
  },
});
