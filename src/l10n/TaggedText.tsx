import { Fragment, type ReactNode } from "react";
import { useNotifier } from "../foundation/useNotifier";
import type { en } from "./en";
import { currentTexts, insertValues, type MessageKey, type TextArguments, type TextValues } from "./texts";

type TagName<Text extends string> = Text extends `${string}</${infer Name}>${infer Rest}`
  ? Name | TagName<Rest>
  : never;

type TaggedTextProps<Key extends MessageKey> = {
  message: Key;
  /** Draws the words between `<name>` and `</name>`. */
  tags: Readonly<Record<TagName<(typeof en)[Key]>, (words: string) => ReactNode>>;
} & (TextArguments<Key> extends [infer Values extends TextValues] ? { values: Values } : { values?: undefined });

/** A text with tags of its own. It is split before the values go in, so a tag inside a value is plain text. */
export function TaggedText<Key extends MessageKey>({ message, tags, values }: TaggedTextProps<Key>): ReactNode {
  const { patternOf } = useNotifier(currentTexts);
  const draw: Readonly<Record<string, (words: string) => ReactNode>> = tags;
  // Every third piece is plain, the name of a tag and the words inside it follow.
  const pieces = patternOf(message).split(/<(\w+)>(.*?)<\/\1>/s);
  return pieces.map((piece, index) => {
    if (index % 3 === 1) return null;
    const words = insertValues(piece, values);
    const drawn = index % 3 === 2 ? draw[pieces[index - 1]!] : undefined;
    // biome-ignore lint/suspicious/noArrayIndexKey: the pieces of a text never move
    return <Fragment key={index}>{drawn ? drawn(words) : words}</Fragment>;
  });
}
