import type { Calls } from "../Call";
import { text, texts } from "../fields";

const codes = ["ar", "cs", "de", "en", "es", "fa", "fr", "hi", "id", "it", "ja", "ko", "nl", "pl", "pt", "ru", "th"];

/** A translator, which is really another server. This one only puts the language's code before each text. */
export const translatorCalls: Calls = {
  "GET /languages": () => [...codes, "tr", "uk", "vi", "zh"].map((code) => ({ code, name: code })),
  "POST /translate": ({ body }) => {
    const target = text(body, "target");
    return { translatedText: texts(body, "q").map((each) => `[${target}] ${each}`) };
  },
};
