import { execFileSync } from "node:child_process";
import { expect, onTestFinished, test, vi } from "vitest";
import { browse, listen, startTestHost } from "./testHost";

/** The process for web pages that this one has begun. */
const pagesProcess = () => Number(execFileSync("pgrep", ["-P", String(process.pid), "-f", "pages.process"]));

test.skipIf(process.platform === "win32")(
  "web pages that hang begin anew with the next request, and the app's calls pass meanwhile",
  async () => {
    // However busy the machine is, the process counts as hanging only when the test lets time pass.
    vi.useFakeTimers({ toFake: ["setInterval", "clearInterval"] });
    onTestFinished(() => void vi.useRealTimers());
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
    const turn = () => new Promise<false>((resolve) => setImmediate(resolve, false));
    let passed = 0;
    while (!(await Promise.race([isOver, turn()]))) {
      expect(await (await host.fetch("/api/x")).text()).toBe("here");
      vi.advanceTimersByTime(1000); // the process is asked once more whether it hangs
      passed++;
    }
    expect(passed).toBeGreaterThan(5);
    const [lost, frame] = await asked;
    expect(lost).toEqual([502, "unreachable"]);
    expect(frame.headers.location).toBe(`${name}/a?b`); // the frame comes again

    expect(await askForPage()).toEqual([404, null]);
  },
  300_000, // two processes begin, which takes a busy machine its time
);
