/*
 * Draws the groups as a strip of chips and keeps the selected one in view. The caller owns the
 * selection: a tap is reported and passed up as an index, and the changed `selected` then marks
 * the chip and scrolls to it.
 */
import { useLayoutEffect, useRef } from "react";
import { services } from "../../foundation/services";
import { Chip } from "../../ui/controls/Chip";
import type { BotGroup } from "../botRequests";
import styles from "./GroupChips.module.css";

interface GroupChipsProps {
  groups: readonly BotGroup[];
  selected: number;
  onSelect: (index: number) => void;
}

/** Chooses the group of bots that a page shows. With one group there is nothing to choose. */
export function GroupChips({ groups, selected, onSelect }: GroupChipsProps) {
  const strip = useRef<HTMLDivElement>(null);
  // Stands before the early return because hooks must run on each draw. Without a strip, the
  // optional chaining makes it do nothing.
  useLayoutEffect(() => {
    strip.current?.children[selected]?.scrollIntoView({ block: "nearest", inline: "center", behavior: "smooth" });
  }, [selected]);
  if (groups.length < 2) return null;

  function select(index: number, name: string) {
    services.eventTracker.reportEvent("bots_explore_tag_click", { name });
    onSelect(index);
  }
  return (
    <div ref={strip} role="tablist" className={styles.chips}>
      {groups.map(({ uid, name }, index) => (
        <Chip key={uid} role="tab" aria-selected={index === selected} onTap={() => select(index, name)}>
          {name}
        </Chip>
      ))}
    </div>
  );
}
