import { Parser, type Program } from "acorn";

/** What acorn lets its plug-ins replace, though its types don't say so. */
interface Inner extends Parser {
  readonly lastTokEnd: number;
  parseFunctionBody(node: { readonly start: number; body: unknown }, ...more: unknown[]): void;
}
type InnerParser = new (options: object, source: string) => Inner;

/** The places of words in a script. Whatever has none of them needn't be looked at, and that's most of a large one. */
export class Places {
  readonly #all: readonly number[];

  constructor(source: string, words: RegExp) {
    this.#all = Array.from(source.matchAll(words), ({ index }) => index);
  }

  get any(): boolean {
    return this.#all.length > 0;
  }

  /** Whether there is one between `start` and `end`. */
  within({ start, end }: { readonly start: number; readonly end: number }): boolean {
    let [low, high] = [0, this.#all.length];
    while (low < high) {
      const middle = (low + high) >> 1;
      if (this.#all[middle]! < start) low = middle + 1;
      else high = middle;
    }
    return this.#all[low]! < end;
  }
}

/** A script's tree without the bodies of functions that have none of the `places`. */
export function readScript(source: string, places: Places): Program {
  const LeanParser = (Parser as unknown as InnerParser & typeof Parser).extend((Base) => {
    return class extends (Base as unknown as InnerParser) {
      override parseFunctionBody(node: { readonly start: number; body: unknown }, ...more: unknown[]): void {
        super.parseFunctionBody(node, ...more);
        if (!places.within({ start: node.start, end: this.lastTokEnd })) node.body = { type: "EmptyStatement" };
      }

      // Names that are declared twice are left to the browser: here each would be looked for among all others.
      declareName(): void {}
      checkLocalExport(): void {}
      // So are faults in patterns, of which browsers know newer ones.
      validateRegExpFlags(): void {}
      validateRegExpPattern(): void {}
    } as unknown as typeof Parser;
  });
  // Only its content tells whether a script is a module.
  const options = {
    ecmaVersion: "latest",
    preserveParens: true,
    allowImportExportEverywhere: true,
    allowReturnOutsideFunction: true, // as in an element's "onclick"
  } as const;
  try {
    return LeanParser.parse(source, { ...options, allowAwaitOutsideFunction: true });
  } catch {
    return LeanParser.parse(source, options); // old scripts may have a variable of that name
  }
}
