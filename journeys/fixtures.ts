import { test as base, expect } from "@playwright/test";
import { freePort } from "../host/freePort";
import { readSettings } from "../host/settings";
import { startHost } from "../host/startHost";
import { type RunningService, startService } from "../service/startService";

interface Running {
  /** The address of the app. `page.goto("/")` opens it. */
  readonly url: string;
  /** The local service behind the host, to set its next answers and faults and to read what it was asked. */
  readonly service: RunningService;
}

interface TestFixtures {
  /**
   * What the browser's console may say although it counts as an error, such as the status of a refused request. One
   * pattern at most, since Playwright takes the second entry of a list for options.
   */
  allowedErrors: readonly [RegExp?];
  cleanConsole: undefined;
}

/** Playwright's `test` with a host and a local service of its own for each worker, both in this process. */
export const test = base.extend<TestFixtures, { running: Running }>({
  running: [
    // biome-ignore lint/correctness/noEmptyPattern: Playwright reads a fixture's needs from this pattern
    async ({}, use) => {
      const port = await freePort();
      const service = await startService({ port: 0, appOrigin: `http://localhost:${port}` });
      const settings = readSettings({ PORT: String(port), API_URL: service.url });
      const host = await startHost({ ...settings, localService: true });
      await use({ url: host.url, service });
      await host.close();
      await service.close();
    },
    { scope: "worker" },
  ],

  baseURL: ({ running }, use) => use(running.url),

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
