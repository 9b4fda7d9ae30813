/*
 * Shows a tab's snapshot, or the children as long as there is none. The picture's name comes from
 * the tab state and its address from the account's pictures: at once if it is known there,
 * otherwise through an effect that loads it and redraws.
 */
import { type ReactNode, useEffect, useState } from "react";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { Flying } from "../../ui/flying/Flying";
import { homePicture } from "./BrowserTabManager";
import styles from "./TabPicture.module.css";

interface TabPictureProps {
  tabId: number;
  className?: string;
  /** In place of a picture. */
  children?: ReactNode;
}

/** What a tab looked like when it was last seen. Between the tab's card and its page it flies. */
export function TabPicture({ tabId, className = "", children }: TabPictureProps) {
  const { pictures, state } = services.browserTabs;
  const name = useNotifier(state, ({ value: { tabs } }) => {
    const tab = tabs.find(({ id }) => id === tabId);
    // A tab without snapshot and pages gets the home picture. One that has pages but no snapshot,
    // or is gone from the list, gets none.
    return tab?.snapshotFilePath ?? (tab?.pages.length === 0 ? homePicture : undefined);
  });
  const [loaded, setLoaded] = useState<string>();
  useEffect(() => {
    // An answer that comes after the name has changed or the card has gone must not replace the
    // newer address.
    let wanted = true;
    if (name) void pictures.addressOf(name).then((address) => wanted && setLoaded(address));
    return () => {
      wanted = false;
    };
  }, [name, pictures]);
  const address = name && (pictures.known(name) ?? loaded);
  return (
    <Flying name={`tab_${tabId}`} className={`${styles.box} ${className}`}>
      {address ? <img className={styles.picture} src={address} alt="" /> : children}
    </Flying>
  );
}
