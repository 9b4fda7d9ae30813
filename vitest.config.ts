import { defineConfig } from "vitest/config";
import { iconSprite } from "./scripts/iconSprite.ts";

export default defineConfig({
  plugins: [iconSprite()],
  test: { include: ["{src,host,service,scripts}/**/*.test.{ts,tsx}"], environment: "node", testTimeout: 10_000 },
});
