/**
 * Turns an entity into its character. Numeric ones are computed, named ones go through the HTML
 * parser once and are then kept in this map.
 */
const named = new Map<string, string>();

/** The character behind "&amp;", "&#38;" or "&#x26;". An unknown name stays as it is. */
export function decodeEntity(entity: string): string {
  const [, hexadecimal, decimal] = /^&#(?:x([0-9a-f]+)|([0-9]+));$/i.exec(entity) ?? [];
  if (hexadecimal || decimal) {
    const code = hexadecimal ? Number.parseInt(hexadecimal, 16) : Number(decimal);
    // Zero, halves of surrogate pairs and numbers beyond Unicode give the replacement character;
    // `fromCodePoint` would throw beyond 0x10ffff.
    const valid = code > 0 && code <= 0x10ffff && (code < 0xd800 || code > 0xdfff);
    return valid ? String.fromCodePoint(code) : "\uFFFD";
  }
  let text = named.get(entity);
  if (text === undefined) {
    text = new DOMParser().parseFromString(entity, "text/html").body.textContent;
    named.set(entity, text);
  }
  return text;
}
