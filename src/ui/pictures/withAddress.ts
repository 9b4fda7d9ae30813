/** Something that the browser can show, by where it finds that. */
export interface Addressed {
  readonly address: string;
}

const unused = new FinalizationRegistry<string>((address) => URL.revokeObjectURL(address));

/**
 * Gives a file an address, beside what else is known of it. The address is good for as long as somebody has this object,
 * not only the text in it: views still show what a cache has forgotten, and a busy browser asks for a picture long after
 * it was drawn.
 */
export function withAddress<About extends object>(file: Blob, about = {} as About): About & Addressed {
  const shown = { ...about, address: URL.createObjectURL(file) };
  unused.register(shown, shown.address);
  return shown;
}
