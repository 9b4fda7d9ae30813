/*
 * Draws the list of notes either in bare DOM or through the app's page stack, as the hash of the
 * address says, and puts a function on `window` that opens and closes a sheet of either kind. That
 * function is set before anything is drawn, so a caller who sees a row can already call it. The
 * kit's sheet closes by a step back in the page stack, which is started only without `#bare`.
 */
import type { ComponentType } from "react";
import { createRoot } from "react-dom/client";
import "../../../src/ui/theme/base.css";
import { KeyedList } from "../../../src/ui/controls/lists/KeyedList";
import { AppPageFrame } from "../../../src/ui/controls/page/AppPageFrame";
import { PageStackView } from "../../../src/ui/pages/PageStackView";
import { pages } from "../../../src/ui/pages/pages";
import type { Route, RouteTable } from "../../../src/ui/pages/routes";
import { showAppSheet } from "../../../src/ui/pages/showAppSheet";
import { showBareList, showBareSheet } from "./bare";
import styles from "./bare.module.css";
import { notes, titles } from "./notes";

function NotesPage() {
  return (
    <AppPageFrame>
      <KeyedList items={notes} keyOf={({ title }) => title}>
        {({ title, text }) => (
          <div className={styles.row}>
            <b>{title}</b>
            <p>{text}</p>
          </div>
        )}
      </KeyedList>
    </AppPageFrame>
  );
}

function showKitSheet(): () => void {
  const lines = titles.map((title) => <p key={title}>{title}</p>);
  // The result isn't awaited, because the caller needs the closing function at once.
  void showAppSheet(lines, { title: "Notes" });
  return () => pages.back();
}

/**
 * Follows both the opening and the closing. The bare sheet leaves the document 250 ms after it is
 * closed, so it has gone before the promise resolves.
 */
const pause = () => new Promise((resolve) => setTimeout(resolve, 500));
const sheets = { kit: showKitSheet, bare: showBareSheet };

declare global {
  interface Window {
    openAndCloseSheet(kind: keyof typeof sheets): Promise<void>;
  }
}
window.openAndCloseSheet = async (kind) => {
  const close = sheets[kind]();
  await pause();
  close();
  await pause();
};

if (location.hash === "#bare") {
  showBareList();
} else {
  const routes: RouteTable = {
    "/home": { page: async () => ({ default: NotesPage as ComponentType }) } as Route<"/home">,
  };
  createRoot(document.getElementById("root")!).render(<PageStackView />);
  await pages.start(routes);
}
