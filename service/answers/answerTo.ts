import { type Answer, streamed } from "../Answer";
import type { Character } from "../bots/characterOf";
import { pictureAddress } from "../drawings/pictures";
import { Refusal } from "../envelope";
import { generalAnswers, greeting, hint } from "./generalAnswers";
import { code, everything, formula, list, longRead, table } from "./samples";
import { searchSteps } from "./searchSteps";
import { drawingSteps, readingSteps, step, thinkingAnswer } from "./steps";
import { topicOf } from "./topic";

interface Circumstances {
  readonly earlierReplies: number;
  readonly appOrigin: string;
  /** Where pictures within a text come from. */
  readonly pictureOrigin?: string;
  /** The answer is to be looked up, whatever the question says. */
  readonly searches?: boolean;
  readonly character?: Character | undefined;
  /** The question told something that can be remembered. */
  readonly learns?: boolean;
}

/** The script: the question's words choose the answer. */
export function answerTo(
  question: string,
  { earlierReplies, appOrigin, pictureOrigin = appOrigin, searches = false, character, learns }: Circumstances,
): Answer {
  const asksFor = (words: string) => new RegExp(`\\b(?:${words})\\b`, "i").test(question);
  const topic = topicOf(question);

  if (asksFor("refuse")) throw new Refusal(10002, "I would rather not answer that. Please ask me something else.");
  if (asksFor("error")) {
    const error = { code: 30502, msg: "Too many people are asking right now. Please try again in a moment." };
    return { parts: [{ pause: 20 }, { text: "", error }] };
  }
  if (asksFor("broken")) {
    return { parts: streamed("This reply begins well, but in the middle of its second sentence the"), ending: "cut" };
  }
  const seconds = /\bthink\b.*?\b(\d+) ?s/i.exec(question)?.[1];
  if (seconds) return thinkingAnswer(Number(seconds), topic);
  if (asksFor("silence")) return { parts: streamed("One moment, I have to think about"), ending: "silence" };

  const sections = [
    asksFor("markdown") && everything(pictureAddress(pictureOrigin, "Tessor Picture")),
    asksFor("tables?") && table,
    asksFor("maths?|formulas?|equations?") && formula,
    asksFor("code") && code,
    asksFor("lists?") && list,
    asksFor("long") && longRead,
    character?.known !== undefined &&
      asksFor("about me|who am I|know me") &&
      `This is what I know about you:\n\n${character.known || "Nothing yet."}`,
  ].filter((section) => section !== false);

  const [instruction] = character?.instructions.trim().split("\n") ?? [];
  const opening = instruction ? `*I keep to what I was told: “${instruction}”*\n\n` : "";
  const isDrawing = asksFor("draw|drawing") && character?.canDraw !== false;
  if (asksFor("draw|drawing") && !isDrawing) sections.unshift("I can't draw, since that skill is switched off.");
  const before = [
    ...(learns ? [step("update_memory", "")] : []),
    ...readingSteps(question),
    ...(isDrawing ? drawingSteps(topic, appOrigin) : []),
  ];
  const parts: Answer["parts"] =
    searches || asksFor("steps?|search")
      ? [...searchSteps(topic || question.trim()), ...streamed(["", opening, ...sections].join("\n\n"))]
      : [{ pause: 15 }, ...streamed(opening + (sections.join("\n\n") || generalAnswer(topic, earlierReplies)))];
  const suggestions = ["Show me a table", "Search for more", "Explain it with a formula"];
  return {
    parts: [...before, ...parts, { text: "", finished: true, suggestions }],
    pace: asksFor("slow") ? 4 : undefined,
  };
}

function generalAnswer(topic: string, earlierReplies: number): string {
  const answer = topic ? generalAnswers[earlierReplies % generalAnswers.length]!(topic) : greeting;
  return earlierReplies === 0 ? answer + hint : answer;
}
