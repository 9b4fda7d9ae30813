import type { PlainMessageKey } from "../../../l10n/texts";

export interface MakeItMoreInputSuggestion {
  /** The example's English text, by which the service knows it. */
  readonly slug: string;
  readonly textKey: PlainMessageKey;
  /** The example's place in its chain, from 0. */
  readonly index: number;
}

const chain = (...steps: readonly (readonly [slug: string, textKey: PlainMessageKey])[]) =>
  steps.map(([slug, textKey], index): MakeItMoreInputSuggestion => ({ slug, textKey, index }));

/** Each example leads to the next one of its chain. */
const chains = [
  chain(
    ["Create a goblin", "moreGoblin1"],
    ["It learned magic", "moreGoblin2"],
    ["It's getting powerful", "moreGoblin3"],
    ["More Powerful!!!", "moreGoblin4"],
  ),
  chain(
    ["Create a bull", "moreBull1"],
    ["Make it angrier!", "moreBull2"],
    ["Be more angry!", "moreBull3"],
    ["MOREEEEE!!!", "moreBull4"],
  ),
  chain(
    ["A free omelette", "moreOmelette1"],
    ["A $10 omelette", "moreOmelette2"],
    ["A $1,000 omelette!", "moreOmelette3"],
    ["Invaluable omelette!!!", "moreOmelette4"],
  ),
  chain(
    ["A man eating pizza", "morePizza1"],
    ["Pizza gets bigger", "morePizza2"],
    ["It's even bigger!", "morePizza3"],
    ["Bigger than the city!!", "morePizza4"],
  ),
];

/** The examples that begin a conversation, in another order each time. */
export function openingSuggestions(): readonly MakeItMoreInputSuggestion[] {
  const openers = chains.map((steps) => ({ step: steps[0]!, place: Math.random() }));
  return openers.sort((one, other) => one.place - other.place).map(({ step }) => step);
}

/** Returns the example that follows one, if there is any. After typed words there is none. */
export function suggestionsAfter(slug: string | undefined): readonly MakeItMoreInputSuggestion[] {
  const steps = chains.find((each) => each.some((step) => step.slug === slug)) ?? [];
  const index = steps.findIndex((step) => step.slug === slug);
  return steps.slice(index + 1, index + 2);
}
