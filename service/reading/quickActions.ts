import { plainAnswer } from "../Answer";
import { Refusal, refusalCode } from "../envelope";
import { object, text } from "../fields";
import type { Generations } from "../generate";

/** What a reader wants to know of some words on a page. */
export const quickActionGenerations: Generations = {
  quick_action: ({ body }) => {
    const data = object(body, "data");
    const [language, words] = [text(data, "action_lang"), text(data, "reference")];
    for (const name of [text(body, "language"), language]) {
      // Names of languages, such as "Deutsch", and no codes.
      if (/^[a-z]{2}([_-]\w+)?$/.test(name))
        throw new Refusal(refusalCode.badRequest, `"${name}" is no language's name`);
    }
    if (text(data, "action_type") !== "selection")
      throw new Refusal(refusalCode.badRequest, "Only a selection is read");
    // Of the instructions, which come in the app's language, only this one names a language.
    return text(data, "action_prompt").includes(language)
      ? plainAnswer(`[${language}] ${words}`)
      : plainAnswer(
          `“${words}” are ${words.trim().split(/\s+/).length} words from the page. This is told in ${language}.`,
        );
  },
};
