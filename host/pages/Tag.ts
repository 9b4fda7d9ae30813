/** A tag that begins an element, as browsers read it. */
export interface Tag {
  readonly name: string;
  readonly attributes: ReadonlyMap<string, string>;
}

const escapes: Readonly<Record<string, string>> = { "&": "&amp;", "<": "&lt;", ">": "&gt;", '"': "&quot;" };
export const escapeHtml = (text: string) => text.replace(/[&<>"]/g, (character) => escapes[character]!);

/** Markup that is the same in every encoding. */
export const inAscii = (markup: string) =>
  markup.replace(/[^\0-\x7f]/gu, (character) => `&#${character.codePointAt(0)};`);

export function writeTag({ name, attributes }: Tag): string {
  const written = [...attributes].map(([attribute, value]) => ` ${attribute}="${escapeHtml(value)}"`);
  return inAscii(`<${name}${written.join("")}>`);
}

/** A script in ASCII with what it reads from its own tag. */
export function scriptTag(script: string, data: Readonly<Record<string, string>>, nonce = ""): string {
  const told = Object.entries(data).map(([name, value]) => [`data-${name}`, value] as const);
  const attributes = new Map([...(nonce ? [["nonce", nonce] as const] : []), ...told]);
  return `${writeTag({ name: "script", attributes })}${script.trim()}</script>`;
}
