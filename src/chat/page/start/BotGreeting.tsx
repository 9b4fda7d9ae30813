/*
 * Shows a welcome message with a button to read it aloud, then the example questions; either part
 * can be absent.
 */
import type { ChatBot } from "../../../data/records/ChatBot";
import { ReadAloudButton } from "../ReadAloudButton";
import { ExampleList } from "./ExampleList";
import styles from "./Greeting.module.css";

interface BotGreetingProps {
  /**
   * Three fields are enough, so `PersonaGreeting` can pass a plain object without a bot record.
   */
  bot: Pick<ChatBot, "welcomeMessage" | "exampleList" | "enableExample">;
}

/** The bot's first words, and what one could ask it. */
export function BotGreeting({ bot }: BotGreetingProps) {
  // Only undefined takes these defaults: a bot that says nothing about `enableExample` shows its
  // examples.
  const { welcomeMessage, exampleList = [], enableExample = true } = bot;
  return (
    <>
      {welcomeMessage && (
        <>
          <p className={styles.words} dir="auto">
            {welcomeMessage}
          </p>
          <ReadAloudButton className={styles.read} itemId="greeting" words={welcomeMessage} iconSize={16} />
        </>
      )}
      {enableExample && <ExampleList examples={exampleList} />}
    </>
  );
}
