import { logWarning } from "../../foundation/log/logger";
import { files } from "../../platform/files";

/** What the tabs of one account looked like, as files on the device. */
export class TabPictures {
  readonly #folder: string;
  /** Addresses for pictures on the screen. */
  readonly #ready = new Map<string, string>();

  constructor(uid: string) {
    this.#folder = `tab_pictures/${encodeURIComponent(uid)}`;
  }

  /** The address of a picture that was shown or taken before, at once. */
  known(name: string): string | undefined {
    return this.#ready.get(name);
  }

  async addressOf(name: string): Promise<string | undefined> {
    if (!this.#ready.has(name)) {
      const picture = await files.read(`${this.#folder}/${name}`).catch(() => undefined);
      if (picture?.size && !this.#ready.has(name)) this.#ready.set(name, URL.createObjectURL(picture));
    }
    return this.#ready.get(name);
  }

  async put(name: string, picture: Blob): Promise<void> {
    await files.write(`${this.#folder}/${name}`, picture);
    this.#forget(name);
    this.#ready.set(name, URL.createObjectURL(picture));
  }

  async remove(name: string): Promise<void> {
    this.#forget(name);
    await files.remove(`${this.#folder}/${name}`).catch((error) => logWarning("tab", "a picture stays", error));
  }

  /** Removes what a closed app has left behind. */
  async removeAllBut(names: readonly string[]): Promise<void> {
    const stored = await files.list(this.#folder).catch(() => []);
    await Promise.all(stored.filter((name) => !names.includes(name)).map((name) => this.remove(name)));
  }

  async clear(): Promise<void> {
    this.dispose();
    await files.remove(this.#folder);
  }

  dispose(): void {
    for (const name of [...this.#ready.keys()]) this.#forget(name);
  }

  #forget(name: string): void {
    const address = this.#ready.get(name);
    if (address) URL.revokeObjectURL(address);
    this.#ready.delete(name);
  }
}
