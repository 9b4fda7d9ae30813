/**
 * A host's names are each in one script, so that it ends where Chinese words go on behind it. Behind the host an address
 * may hold any character but blanks, quotation marks and what turns a text around.
 */
const hostName = "(?:[\\p{sc=Latin}\\d_-]+|(?:(?!\\p{sc=Latin})[\\p{L}\\p{M}\\d-])+)";
const afterHost = "(?::\\d+)?(?:[/?#][^\\s<\u00AB\u00BB\u2018-\u202E\u3000-\u303F\uFF00-\uFFEF]*)?";

/** An address as people write it into a text, with the punctuation behind it. */
export const writtenAddress = new RegExp(
  `(?<![a-z0-9])(?:https?://(?:[\\w.:%+-]+@)?|www\\.)${hostName}(?:\\.${hostName})*${afterHost}`,
  "giu",
);

/** The punctuation behind an address belongs to the sentence, and so does a bracket that the address didn't open. */
export function trimAddress(address: string): string {
  let unopened = address.split(")").length - address.split("(").length;
  let end = address.length;
  while (/[?!.,:;*_~'"\]]/.test(address[end - 1]!) || (address[end - 1] === ")" && unopened-- > 0)) end--;
  return address.slice(0, end);
}
