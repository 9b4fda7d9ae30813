/** How people begin a question before they come to its subject. */
const openings = new RegExp(
  `^(?:(?:${[
    "who are you|what are you|what can you do",
    "hi|hey|hello|good (?:morning|evening|day)|please|thanks|thank you|ok|so|and|but|more",
    "(?:can|could|would|will) you|i(?:'d| would) like to know|i (?:want|need)(?: to know)?|i wonder",
    "tell me|show me|give me|help me|explain|describe|write|search for|search|find",
    "what do you (?:think|know) (?:of|about)",
    "what(?:'s| is| are| was| were| does| do| about)?|how (?:do|does|can|should|would) (?:i|we|you)|how to|how",
    "why (?:do|does|did|is|are)|why|who(?:'s| is| are)?|when|where(?:'s| is| are)?|which|is there|are there",
    "me|to|about|a|an|the|some|with|if",
  ].join("|")})\\b[\\s,.!:]*)+`,
  "i",
);

/** The first words of a text, also in scripts that write no blanks. */
function firstWords(text: string, count: number): string {
  const segments = [...new Intl.Segmenter(undefined, { granularity: "word" }).segment(text)];
  const next = segments.filter(({ isWordLike }) => isWordLike)[count];
  return text.slice(0, next?.index).trim();
}

/** What a question is about, in its own words. Empty when it is only a greeting. */
export function topicOf(question: string): string {
  const sentences = question.split(/[\n?!。？！]|\.\s/u).map((sentence) => sentence.trim().replace(openings, ""));
  const subject = sentences.find((sentence) => /[\p{L}\p{N}]/u.test(sentence)) ?? "";
  return firstWords(subject, 15).replace(/[\s.,;:]+$/u, "");
}

export function titleOf(question: string): string {
  const title = firstWords(topicOf(question) || question.trim() || "New chat", 6);
  return title.charAt(0).toUpperCase() + title.slice(1);
}
