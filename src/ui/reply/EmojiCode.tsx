import { lazy, Suspense } from "react";

const Emoji = lazy(async () => {
  const { nameToEmoji } = await import("gemoji").catch(() => ({ nameToEmoji: {} as Record<string, string> }));
  return {
    default: ({ name }: { name: string }) => (Object.hasOwn(nameToEmoji, name) ? nameToEmoji[name] : `:${name}:`),
  };
});

/** The emoji of a code such as ":smile:". The table of their names loads with the first one. */
export function EmojiCode({ name }: { name: string }) {
  return (
    <Suspense fallback={null}>
      <Emoji name={name} />
    </Suspense>
  );
}
