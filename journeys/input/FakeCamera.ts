import type { Page } from "@playwright/test";

interface Cameras {
  /** Why none can be had, as browsers name it. */
  fault?: "NotAllowedError" | "NotFoundError";
  readonly tracks: MediaStreamTrack[];
}
declare const cameras: Cameras;

/** Stands in for the phone's camera, which sees a sheet of paper with printed lines on it and has a lamp. */
export class FakeCamera {
  readonly #page: Page;

  private constructor(page: Page) {
    this.#page = page;
  }

  /** The lines stand below each other in the picture's middle. Call it before the app opens. */
  static async install(page: Page, lines: readonly string[]): Promise<FakeCamera> {
    await page.addInitScript((lines: readonly string[]) => {
      const cameras: Cameras = { tracks: [] };
      Object.assign(globalThis, { cameras });
      navigator.mediaDevices.getUserMedia = async () => {
        if (cameras.fault) throw new DOMException("", cameras.fault);
        await new Promise((resolve) => setTimeout(resolve, 50));
        const canvas = Object.assign(document.createElement("canvas"), { width: 1080, height: 1920 });
        const context = canvas.getContext("2d")!;
        const draw = () => {
          context.fillStyle = "#f0ead8";
          context.fillRect(0, 0, canvas.width, canvas.height);
          context.fillStyle = "#222";
          context.font = "40px sans-serif";
          context.textAlign = "center";
          lines.forEach((line, index) => {
            context.fillText(line, canvas.width / 2, canvas.height / 2 + 100 * (index - lines.length / 2));
          });
        };
        draw();
        const stream = canvas.captureStream();
        const [track] = stream.getVideoTracks() as [MediaStreamTrack];
        const timer = setInterval(() => (track.readyState === "live" ? draw() : clearInterval(timer)), 100);
        let torch = false;
        Object.assign(track, {
          getCapabilities: () => ({ torch: true }),
          getSettings: () => ({ torch }),
          applyConstraints: async ({ advanced }: { advanced: { torch: boolean }[] }) => {
            torch = advanced[0]!.torch;
          },
        });
        cameras.tracks.push(track);
        return stream;
      };
    }, lines);
    return new FakeCamera(page);
  }

  /** How many are on. */
  count(): Promise<number> {
    return this.#page.evaluate(() => cameras.tracks.filter(({ readyState }) => readyState === "live").length);
  }

  fail(fault: Cameras["fault"]): Promise<void> {
    return this.#page.evaluate((fault) => {
      cameras.fault = fault;
    }, fault);
  }
}
