/*
 * Draws three prompts at random and passes them with a fixed welcome text to `BotGreeting`, in the
 * same form as a bot's own examples.
 */
import { useState } from "react";
import type { PlainMessageKey } from "../../../l10n/texts";
import { useTexts } from "../../../l10n/useTexts";
import { BotGreeting } from "./BotGreeting";

const prompts = [
  "promptBarbecue",
  "promptExplainAi",
  "promptTripTokyo",
  "promptPizzaNames",
  "promptPetHospital",
  "promptProductProposal",
  "promptSickLeave",
  "promptOnlineSales",
  "promptWeddingSong",
  "promptBirthdayPlaylist",
] as const satisfies readonly PlainMessageKey[];

/** The app's own assistant greets with three questions of many. They stay as long as they are in sight. */
export function PersonaGreeting() {
  const text = useTexts();
  // The initializer runs once for each mount. Message keys are kept rather than texts, so after a
  // change of language the same three questions appear translated.
  const [chosen] = useState(() => drawAtRandom(prompts, 3));
  const exampleList = chosen.map((prompt) => ({ content: text(prompt) }));
  return <BotGreeting bot={{ welcomeMessage: text("greetingAssistant"), exampleList }} />;
}

function drawAtRandom<T>(items: readonly T[], count: number): T[] {
  const left = [...items];
  // Each draw takes an item out of the copy, so no position is drawn twice. `count` must not
  // exceed the number of items: from an empty copy `splice` gives no element, and the result would
  // hold undefined.
  return Array.from({ length: count }, () => left.splice(Math.floor(Math.random() * left.length), 1)[0]!);
}
