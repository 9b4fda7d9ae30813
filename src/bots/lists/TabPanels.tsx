import { Children, type ReactNode } from "react";
import styles from "./TabPanels.module.css";

interface TabPanelsProps {
  selected: number;
  children: ReactNode;
}

/** Lays several lists over one another and shows one of them. Each keeps its scroll position. */
export function TabPanels({ selected, children }: TabPanelsProps) {
  return (
    <div className={styles.panels}>
      {Children.toArray(children).map((panel, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the panels stay where they are
        <div key={index} role="tabpanel" className={styles.panel} inert={index !== selected}>
          {panel}
        </div>
      ))}
    </div>
  );
}
