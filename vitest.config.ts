import { defineConfig } from "vitest/config";

export default defineConfig({
  test: { include: ["{src,host,service,scripts}/**/*.test.{ts,tsx}"], environment: "node", testTimeout: 10_000 },
});
