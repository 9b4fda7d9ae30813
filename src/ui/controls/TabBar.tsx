import type { CSSProperties, KeyboardEvent } from "react";
import { Tappable } from "../touch/Tappable";
import styles from "./TabBar.module.css";

interface TabBarProps {
  labels: readonly string[];
  selected: number;
  onSelect: (index: number) => void;
}

export function TabBar({ labels, selected, onSelect }: TabBarProps) {
  function onKeyDown(event: KeyboardEvent<HTMLElement>) {
    const forward = getComputedStyle(event.currentTarget).direction === "rtl" ? "ArrowLeft" : "ArrowRight";
    if (event.key !== "ArrowLeft" && event.key !== "ArrowRight") return;
    const next = (selected + (event.key === forward ? 1 : labels.length - 1)) % labels.length;
    event.currentTarget.querySelectorAll("button")[next]?.focus();
    onSelect(next);
  }
  return (
    <div
      role="tablist"
      className={styles.bar}
      style={{ "--count": labels.length, "--selected": selected } as CSSProperties}
      onKeyDown={onKeyDown}
    >
      {labels.map((label, index) => (
        <Tappable
          key={label}
          role="tab"
          aria-selected={index === selected}
          tabIndex={index === selected ? 0 : -1}
          className={styles.tab}
          onTap={() => onSelect(index)}
        >
          {label}
        </Tappable>
      ))}
    </div>
  );
}
