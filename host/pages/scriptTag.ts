const escapes: Readonly<Record<string, string>> = { "&": "&amp;", "<": "&lt;", '"': "&quot;" };
export const escapeHtml = (text: string) => text.replace(/[&<"]/g, (character) => escapes[character]!);

/** A script with what it reads from its own tag. In ASCII, so that it's the same in every encoding. */
export function scriptTag(script: string, data: Readonly<Record<string, string>>, nonce = ""): string {
  const attributes = Object.entries(data).map(([name, value]) => ` data-${name}="${escapeHtml(value)}"`);
  const tag = `<script${nonce && ` nonce="${nonce}"`}${attributes.join("")}>${script.trim()}</script>`;
  return tag.replace(/[^\0-\x7f]/gu, (character) => `&#${character.codePointAt(0)};`);
}

/** The attributes of a whole tag: the name, and the value in double quotes, in single ones or without. */
export const attributes = /([^\s/>][^\s/>=]*)(?:\s*=\s*(?:"([^"]*)"|'([^']*)'|([^\s"'>][^\s>]*)))?/g;

/** What an attribute of a tag says, empty when it isn't there. */
export function attributeIn(tag: string, name: string): string {
  const found = [...tag.matchAll(attributes)].find(([, each]) => each!.toLowerCase() === name);
  return found?.slice(2).find(Boolean)?.replaceAll("&amp;", "&") ?? "";
}
