interface Heard {
  readonly text: string;
  readonly translation?: string;
}

/** What tests let the service hear. */
export class SpeechScript {
  readonly #heard: Heard[] = [];
  /** How many recordings were recognised. */
  recognised = 0;

  /** The next recording that isn't silent says this, whatever its sound. */
  hearNext(text: string, { translation }: { translation?: string } = {}): void {
    this.#heard.push({ text, translation });
  }

  takeHeard(): Heard | undefined {
    return this.#heard.shift();
  }
}
