import { type Answer, streamed } from "../Answer";
import type { Character } from "../bots/characterOf";
import { pictureAddress } from "../drawings/pictures";
import { Refusal } from "../envelope";
import { drawn, generalAnswers, greeting, hint, learned, thanked } from "./generalAnswers";
import { code, everything, formula, joke, list, longRead, poem, table } from "./samples";
import { searchSteps } from "./searchSteps";
import { drawingSteps, readingSteps, step, thinkingAnswer } from "./steps";
import { topicOf } from "./topic";

interface Circumstances {
  readonly earlierReplies: number;
  /** Of the same conversation, oldest first. */
  readonly earlierQuestions?: readonly string[];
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
  {
    earlierReplies,
    earlierQuestions = [],
    appOrigin,
    pictureOrigin = appOrigin,
    searches = false,
    character,
    learns,
  }: Circumstances,
): Answer {
  const asksFor = (words: string) => new RegExp(`\\b(?:${words})\\b`, "i").test(question);
  const topic = topicOf(question) || (asksFor("more") && earlierQuestions.map(topicOf).findLast(Boolean)) || "";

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
    asksFor("poems?") && poem,
    asksFor("jokes?") && joke,
    asksFor("notify me") && "Gladly. Close the app and wait. I can reach you wherever you have allowed notifications.",
    character?.known !== undefined &&
      asksFor("about me|who am I|know me") &&
      `This is what I know about you:\n\n${character.known || "Nothing yet."}`,
  ].filter((section) => section !== false);

  const [instruction] = character?.instructions.trim().split("\n") ?? [];
  const opening = instruction ? `*I keep to what I was told: “${instruction}”*\n\n` : "";
  const isDrawing = asksFor("draw|drawing") && character?.canDraw !== false;
  if (asksFor("draw|drawing") && !isDrawing) sections.unshift("I can't draw, since that skill is switched off.");
  if (sections.length === 0 && isDrawing) sections.push(drawn);
  if (sections.length === 0 && learns && !question.includes("?")) sections.push(learned);
  const before = [
    ...(learns ? [step("update_memory", "")] : []),
    ...readingSteps(question),
    ...(isDrawing ? drawingSteps(wishOf([...earlierQuestions, question]), appOrigin) : []),
  ];
  const parts: Answer["parts"] =
    searches || asksFor("steps?|search")
      ? [...searchSteps(topic || question.trim()), ...streamed(["", opening, ...sections].join("\n\n"))]
      : [
          { pause: 15 },
          ...streamed(opening + (sections.join("\n\n") || generalAnswer(question, topic, earlierReplies))),
        ];
  const ideas = [topic && "Search for more", "Show me a table", "Draw an owl", "Explain it with a formula"];
  const suggestions = ideas.filter((idea) => idea && idea !== question).slice(0, 3);
  return {
    parts: [...before, ...parts, { text: "", finished: true, suggestions }],
    pace: asksFor("slow") ? 4 : undefined,
  };
}

/** What to draw. A question for the last picture "again" says only what is to change. */
function wishOf(questions: readonly string[]): string {
  const wishes = questions.filter((question) => /\bdraw/i.test(question));
  const first = wishes.findLastIndex((wish) => !/\bagain\b/i.test(wish));
  return wishes.slice(Math.max(first, 0)).map(topicOf).join(", ");
}

function generalAnswer(question: string, topic: string, earlierReplies: number): string {
  if (!topic) return /\bthank/i.test(question) ? thanked : greeting + hint;
  const answer = generalAnswers[earlierReplies % generalAnswers.length]!(topic);
  return earlierReplies === 0 ? answer + hint : answer;
}
