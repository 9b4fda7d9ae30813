import { defineConfig } from "vitest/config";
import { iconSprite } from "./scripts/iconSprite.ts";

export default defineConfig({
  plugins: [iconSprite()],
  test: {
    include: ["{src,host,service,scripts}/**/*.test.{ts,tsx}"],
    environment: "node",
    setupFiles: ["src/l10n/speakEnglish.ts", "scripts/waitPatiently.ts"],
    // A machine that does something else meanwhile takes its time.
    testTimeout: 30_000,
    hookTimeout: 30_000,
    expect: { poll: { timeout: 10_000 } },
  },
});
