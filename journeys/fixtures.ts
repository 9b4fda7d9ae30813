import { test as base, expect } from "@playwright/test";
import { type RunningApp, startApp } from "./startApp";

interface TestFixtures {
  running: RunningApp;
  /**
   * What the browser's console may say although it counts as an error, such as the status of a refused request. One
   * pattern at most, since Playwright takes the second entry of a list for options.
   */
  allowedErrors: readonly [RegExp?];
  cleanConsole: undefined;
}

/** Playwright's `test` with a host and a local service of its own, both in this process. */
export const test = base.extend<TestFixtures>({
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads a fixture's needs from this pattern
  running: async ({}, use) => {
    const app = await startApp();
    await use(app);
    await app.close();
  },

  baseURL: async ({ running }, use) => use(running.url),

  allowedErrors: [[], { option: true }],

  // Violations of the content security policy are among the console's errors.
  cleanConsole: [
    async ({ context, allowedErrors }, use) => {
      const errors: string[] = [];
      context.on("console", (message) => {
        if (message.type() === "error") errors.push(`${message.text()} (${message.location().url})`);
      });
      context.on("weberror", (error) => errors.push(String(error.error().stack)));
      await use(undefined);
      expect(errors.filter((error) => !allowedErrors[0]?.test(error))).toEqual([]);
    },
    { auto: true },
  ],
});

export { expect };
