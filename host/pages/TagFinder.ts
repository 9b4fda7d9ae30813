/** By what each place in a page ends, much as browsers read it. */
const ends = {
  text: /<(?:!--|!(?!-?$)|\?|\/?[a-z][^\s/>]{0,30}|\/(?!$))/gi,
  comment: /--!?>/g,
  declaration: />/g,
  tag: />|=\s*["']/g,
  '"': /"/g,
  "'": /'/g,
  /** One that holds nothing but text. */
  element: /<\/([a-z]+)(?=[\s/>])/gi,
} as const;

/** May become such an end with the next piece. */
const unfinished = /(?:<[^\s>]*|=\s*|--?!?)$/;
const longestUnfinished = 40;
const unfinishedName = /^<\/?[a-z].{0,29}$/i;

const changedName = /^<(?:link|meta|script)$/i;
const textName = /^<(?:iframe|noembed|noframes|noscript|script|style|textarea|title|xmp)$/i;
const longestTag = 20_000;

/**
 * Finds the tags that the host may change in a page that comes in pieces. What stands in an attribute or a comment only
 * looks like one: changed, it would end the attribute, and somebody else's words would become a part of the page.
 */
export class TagFinder {
  #place: keyof typeof ends = "text";
  /** All before is read. */
  #at = 0;
  /** Of the present tag, with its "<". */
  #name = "";
  /** Where the present tag begins, if it may have to change. */
  #start: number | undefined;

  /** Where the next tag stands. Without an end it isn't there yet: all from `start` on comes again, with more. */
  find(text: string): { readonly start: number; readonly end?: number } {
    for (let found = this.#next(text); found; found = this.#next(text)) {
      const [letters, element = ""] = found;
      const { index } = found;
      this.#at = index + letters.length;
      if (this.#place === "text") this.#enter(letters, index);
      else if (this.#place === '"' || this.#place === "'") this.#place = "tag";
      else if (this.#place === "comment" || this.#place === "declaration") this.#place = "text";
      else if (this.#place === "element") {
        if (`<${element}`.toLowerCase() === this.#name.toLowerCase()) this.#place = "text";
      } else if (letters !== ">") this.#place = letters.at(-1) as '"' | "'";
      else if (this.#start === undefined) {
        this.#place = textName.test(this.#name) && text[index - 1] !== "/" ? "element" : "text";
      } else {
        const place = { start: this.#start, end: this.#at };
        [this.#place, this.#at, this.#start] = ["text", 0, undefined];
        return place;
      }
    }
    return { start: this.#rest(text) };
  }

  #next(text: string): RegExpExecArray | undefined {
    const end = ends[this.#place];
    end.lastIndex = this.#at;
    const found = end.exec(text);
    const mayGoOn = this.#place === "text" && end.lastIndex === text.length && unfinishedName.test(found?.[0] ?? "");
    return found && !mayGoOn ? found : undefined;
  }

  #enter(letters: string, index: number): void {
    this.#name = letters;
    if (letters === "<!--")
      [this.#place, this.#at] = ["comment", index + 2]; // "<!-->" is a whole one
    else if (!/[a-z]/i.test(letters)) this.#place = "declaration";
    else {
      this.#place = "tag";
      if (changedName.test(letters)) this.#start = index;
    }
  }

  /** What comes next begins with what isn't read yet, or with a tag that may change. */
  #rest(text: string): number {
    const last = text.slice(-longestUnfinished);
    const open = last.search(unfinished);
    this.#at = Math.max(this.#at, text.length - (open < 0 ? 0 : last.length - open));
    if (text.length - (this.#start ?? text.length) > longestTag) this.#start = undefined;
    const start = this.#start ?? this.#at;
    this.#at -= start;
    if (this.#start !== undefined) this.#start = 0;
    return start;
  }
}
