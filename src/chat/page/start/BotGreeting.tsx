import type { ChatBot } from "../../../data/records/ChatBot";
import { ExampleList } from "./ExampleList";
import styles from "./Greeting.module.css";

/** The bot's first words, and what one could ask it. */
export function BotGreeting({ bot }: { bot: ChatBot }) {
  const { welcomeMessage, exampleList = [], enableExample = true } = bot;
  return (
    <>
      {welcomeMessage && (
        <p className={styles.words} dir="auto">
          {welcomeMessage}
        </p>
      )}
      {enableExample && <ExampleList examples={exampleList} />}
    </>
  );
}
