import { renameSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { findChromium } from "../../scripts/findChromium.mjs";
import { speak } from "../../service/speech/speak";
import { toWav } from "../../src/voice/recording/toWav";

const rate = 16_000;

/** A file that Chromium takes for the microphone. It is read anew for each recording that begins, and played once. */
export class FakeMicrophone {
  readonly #path = join(tmpdir(), `microphone-${process.pid}.wav`);

  get launchOptions() {
    const file = `--use-file-for-fake-audio-capture=${this.#path}%noloop`;
    return {
      executablePath: findChromium(),
      args: ["--use-fake-device-for-media-stream", "--use-fake-ui-for-media-stream", file],
    };
  }

  /** The next recording has these sentences, and silence for as many seconds as a number says. */
  async say(...parts: (string | number)[]): Promise<void> {
    const sounds: Int16Array[] = [new Int16Array(rate / 2)];
    for (const part of parts) sounds.push(typeof part === "string" ? await speak(part) : new Int16Array(part * rate));
    const samples = new Int16Array(await new Blob(sounds as BlobPart[]).arrayBuffer());
    writeFileSync(`${this.#path}.new`, toWav(samples, rate));
    renameSync(`${this.#path}.new`, this.#path); // the browser never reads half a file
  }
}
