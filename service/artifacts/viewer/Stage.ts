/** Where an external library keeps a version from being complete, it shows anyway. In ms. */
const patience = 3000;

/** Where artifacts run: each version in a frame without an origin, from which nothing else can be reached. */
export class Stage {
  readonly #place: Element;
  #frame: HTMLIFrameElement | undefined;

  constructor(place: Element) {
    this.#place = place;
  }

  /** The former version stays until the new one can be seen. */
  async show(page: string, title: string): Promise<void> {
    const frame = document.createElement("iframe");
    frame.title = title;
    frame.setAttribute("sandbox", "allow-scripts");
    frame.srcdoc = page;
    const former = this.#frame;
    this.#frame = frame;
    await new Promise((resolve) => {
      frame.addEventListener("load", resolve);
      setTimeout(resolve, patience);
      this.#place.append(frame);
    });
    former?.remove();
  }

  /** Asks the version on the stage, if it answers. */
  ask(question: string): Promise<unknown> {
    const version = this.#frame!.contentWindow!;
    return new Promise((resolve) => {
      const hear = ({ source, data }: MessageEvent) => {
        if (source !== version) return;
        removeEventListener("message", hear);
        resolve(data);
      };
      addEventListener("message", hear);
      version.postMessage(question, "*");
    });
  }
}
