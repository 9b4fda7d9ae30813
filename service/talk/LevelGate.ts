const rate = 16_000;
/** 20 ms */
const frameLength = 320;

/** Finds turns by loudness alone. Enough for the local service, not for the app: music opens it, too. */
export class LevelGate {
  /** Seconds of loud sound so far. */
  loudSeconds = 0;
  #noise = Number.POSITIVE_INFINITY;
  #loud = 0;
  #silent = 0;
  #isOpen = false;

  /** Whether speech has begun or ended within these samples: PCM16 mono at 16 kHz. */
  hear(samples: Int16Array): "started" | "stopped" | undefined {
    let event: "started" | "stopped" | undefined;
    for (let at = 0; at < samples.length; at += frameLength) {
      const frame = samples.subarray(at, at + frameLength);
      const seconds = frame.length / rate;
      const level = Math.sqrt(frame.reduce((sum, sample) => sum + sample * sample, 0) / frame.length);
      // The noise falls at once and rises slowly, so a sentence doesn't count as noise.
      this.#noise = Math.max(50, Math.min(level, this.#noise * 1.01));
      const isLoud = level > Math.max(300, 3 * this.#noise);
      this.#loud = isLoud ? this.#loud + seconds : 0;
      this.#silent = isLoud ? 0 : this.#silent + seconds;
      if (isLoud) this.loudSeconds += seconds;
      // 50 ms begin a turn, so a click doesn't; 500 ms of silence end it.
      if (this.#isOpen ? this.#silent < 0.5 : this.#loud < 0.05) continue;
      this.#isOpen = !this.#isOpen;
      event = this.#isOpen ? "started" : "stopped";
    }
    return event;
  }
}
