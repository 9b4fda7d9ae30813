/** What a voice reads of a text: no Markdown signs, no accents, plain punctuation. */
export function speakable(text: string): string {
  return text
    .replace(/!?\[([^\]]*)\]\([^)]*\)/g, "$1")
    .replace(/https?:\/\/\S+/g, "")
    .replace(/^\s*(?:[-+*]|>+|#+)\s+/gm, "")
    .replace(/[*_`~#|\\^{}<>[\]]+|\$(?!\d)|-{2,}/g, " ")
    .replace(/[‘’]/g, "'")
    .replace(/[“”„«»"]/g, "")
    .replace(/[–—…]/g, ", ")
    .normalize("NFKD")
    .replace(/(?<=\p{Script=Latin})\p{M}+/gu, "")
    .normalize("NFC");
}
