import { useState } from "react";
import type { PlainMessageKey } from "../../../l10n/texts";
import { useTexts } from "../../../l10n/useTexts";
import { ExampleList } from "./ExampleList";
import styles from "./Greeting.module.css";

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
  const [chosen] = useState(() => drawAtRandom(prompts, 3));
  return (
    <>
      <p className={styles.words}>{text("greetingAssistant")}</p>
      <ExampleList examples={chosen.map((prompt) => ({ content: text(prompt) }))} />
    </>
  );
}

function drawAtRandom<T>(items: readonly T[], count: number): T[] {
  const left = [...items];
  return Array.from({ length: count }, () => left.splice(Math.floor(Math.random() * left.length), 1)[0]!);
}
