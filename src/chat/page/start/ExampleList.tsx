/*
 * Lists example questions as buttons that send their text to the current chat, and draws nothing
 * for an empty list.
 */
import type { ChatBot } from "../../../data/records/ChatBot";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { useChat } from "../CurrentChat";
import styles from "./ExampleList.module.css";

type Example = NonNullable<ChatBot["exampleList"]>[number];

/** Questions that a tap asks. */
export function ExampleList({ examples }: { examples: readonly Example[] }) {
  const chat = useChat();
  if (examples.length === 0) return null;
  return (
    <ul className={styles.examples}>
      {examples.map(({ label, content = "" }, index) => {
        const title = label === content ? undefined : label; // some write the same into both
        // Label `Trip` with content `Plan a week` sends `Trip Plan a week`. When both are `Plan a
        // week`, the title is dropped and the text is sent once. An example without content sends
        // its label alone, as the empty string is filtered out.
        const question = [title, content].filter(Boolean).join(" ");
        return (
          // biome-ignore lint/suspicious/noArrayIndexKey: two can be the same
          <li key={index}>
            <TapOpacity className={styles.example} onTap={() => chat.sendOfferedText(question)}>
              {title && (
                <span className={styles.title} dir="auto">
                  {title}
                </span>
              )}
              <span dir="auto">{content}</span>
            </TapOpacity>
          </li>
        );
      })}
    </ul>
  );
}
