import { execFileSync } from "node:child_process";
import { expect, test } from "vitest";
import { browse, listen, startTestHost } from "./testHost";

/** The process for web pages that this one has begun. */
const pagesProcess = () => Number(execFileSync("pgrep", ["-P", String(process.pid), "-f", "pages.process"]));

test.skipIf(process.platform === "win32")(
  "web pages that hang begin anew with the next request, and the app's calls pass meanwhile",
  async () => {
    const service = await listen((_, response) => response.end("here"));
    const host = await startTestHost(service.url);
    const askForPage = async () => {
      const { status, headers } = await host.fetch("/pages/unknown");
      return [status, headers.get("x-host-error")];
    };
    expect(await askForPage()).toEqual([404, null]);
    process.kill(pagesProcess(), "SIGSTOP");

    const name = `http://${"0".repeat(32)}.pages.${new URL(host.url).host}`;
    const asked = Promise.all([askForPage(), browse(`${name}/a?b`, { "sec-fetch-dest": "iframe" })]);
    const isOver = asked.then(() => true);
    let passed = 0;
    const turn = () => new Promise<false>((resolve) => setTimeout(resolve, 50, false));
    while (!(await Promise.race([isOver, turn()]))) {
      expect(await (await host.fetch("/api/x", { signal: AbortSignal.timeout(5000) })).text()).toBe("here");
      passed++;
    }
    expect(passed).toBeGreaterThan(10);
    const [lost, frame] = await asked;
    expect(lost).toEqual([502, "unreachable"]);
    expect(frame.headers.location).toBe(`${name}/a?b`); // the frame comes again

    expect(await askForPage()).toEqual([404, null]);
  },
);
