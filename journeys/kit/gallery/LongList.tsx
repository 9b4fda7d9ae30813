/*
 * Tries a keyed list with rows of uneven height, growth at both ends and jumps to a key or to the
 * end. The buttons either change the array in state or call the list through its handle. Once a
 * newer note has been added, each resize moves the scroller to the bottom.
 */
import { memo, useRef, useState } from "react";
import { AppPillButton } from "../../../src/ui/controls/AppPillButton";
import { KeyedList, type KeyedListHandle } from "../../../src/ui/controls/lists/KeyedList";
import { AppPageFrame } from "../../../src/ui/controls/page/AppPageFrame";
import { TopBar } from "../../../src/ui/controls/page/TopBar";

/**
 * Note repeats this 1 + ((id * id + 1000) % 7) times: seven times for id 0, once for id 1, four
 * times for id 2. Squaring keeps the count positive for the negative ids that Older brings.
 */
const sentence = "The sea was calm while we waited for the boat. ";
const makeNotes = (from: number, to: number) => Array.from({ length: to - from }, (_, offset) => from + offset);

/** Heights that nobody could guess. */
const Note = memo(({ id }: { id: number }) => (
  <div style={{ padding: 16, borderBottom: "1px solid var(--colorPair_4F5966a12_56565Fa32)" }}>
    <b>Note {id}</b>
    <p>{sentence.repeat(1 + ((id * id + 1000) % 7))}</p>
  </div>
));

/** A long list that opens at its end, as a conversation does. One note stands in it twice. */
export function LongList() {
  // Puts a second 950 between 954 and 955, so two rows share the key "950".
  const [notes, setNotes] = useState(() => makeNotes(0, 1000).toSpliced(955, 0, 950));
  const list = useRef<KeyedListHandle>(null);
  const follows = useRef(false);
  // The ref is set before the state, so it is already true when the new row changes the height.
  const addNewer = () => {
    follows.current = true;
    setNotes([...notes, notes.at(-1)! + 1]);
  };
  // Counts down from the first note: 0 brings -30 to -1, in rising order.
  const addOlder = () => setNotes([...makeNotes(notes[0]! - 30, notes[0]!), ...notes]);
  return (
    <AppPageFrame top={<TopBar title="Long list" />}>
      <div style={{ display: "flex", gap: 8, padding: 8 }}>
        <AppPillButton size="small" label="Older" onTap={addOlder} />
        <AppPillButton size="small" label="Newer" onTap={addNewer} />
        <AppPillButton size="small" label="Note 500" onTap={() => list.current?.scrollToKey("500")} />
        <AppPillButton size="small" label="End" onTap={() => list.current?.scrollToEnd()} />
      </div>
      <KeyedList
        ref={list}
        items={notes}
        keyOf={String}
        startsAtEnd
        ariaLabel="Notes"
        onResize={(scroller) => {
          // The browser limits scrollTop to the largest possible offset, so the full height means
          // the very bottom.
          if (follows.current) scroller.scrollTop = scroller.scrollHeight;
        }}
      >
        {(id) => <Note id={id} />}
      </KeyedList>
    </AppPageFrame>
  );
}
