import { createRoot } from "react-dom/client";
import "../../../src/ui/theme/base.css";
import { KeyedList } from "../../../src/ui/controls/lists/KeyedList";
import { PageStackView } from "../../../src/ui/pages/PageStackView";
import { pages } from "../../../src/ui/pages/pages";
import type { RouteTable } from "../../../src/ui/pages/routes";
import { showAppSheet } from "../../../src/ui/pages/showAppSheet";
import styles from "./main.module.css";

const rows = Array.from({ length: 1000 }, (_, index) => ({
  key: String(index),
  title: `Note ${index}`,
  text: "The sea was calm while we waited for the boat. ".repeat(1 + (index % 3)),
}));

function KitList() {
  return (
    <KeyedList items={rows} keyOf={({ key }) => key} ariaLabel="Notes">
      {({ title, text }) => (
        <div className={styles.row}>
          <b>{title}</b>
          <p>{text}</p>
        </div>
      )}
    </KeyedList>
  );
}

function Home() {
  return (
    <main className={styles.page}>
      <KitList />
    </main>
  );
}

const sheetLines = rows.slice(0, 20);

window.openKitSheet = () => {
  const lines = sheetLines.map(({ key, title }) => <p key={key}>{title}</p>);
  void showAppSheet(<div className={styles.lines}>{lines}</div>, { title: "A sheet" });
};
window.closeKitSheet = () => pages.back();

/** The same list without the kit. */
function buildBareList(): void {
  const list = document.createElement("div");
  list.className = styles.bareList!;
  for (const { title, text } of rows) {
    const row = document.createElement("div");
    row.className = styles.row!;
    row.append(Object.assign(document.createElement("b"), { textContent: title }));
    row.append(Object.assign(document.createElement("p"), { textContent: text }));
    list.append(row);
  }
  document.getElementById("root")!.append(list);
}

let bareSheet: HTMLElement | undefined;
window.openBareSheet = () => {
  bareSheet = document.createElement("div");
  bareSheet.className = styles.bareSheet!;
  const barrier = document.createElement("div");
  const surface = document.createElement("div");
  const title = Object.assign(document.createElement("h2"), { textContent: "A sheet" });
  const lines = document.createElement("div");
  lines.className = styles.lines!;
  for (const line of sheetLines) lines.append(Object.assign(document.createElement("p"), { textContent: line.title }));
  surface.append(title, lines);
  bareSheet.append(barrier, surface);
  document.getElementById("root")!.append(bareSheet);
};
window.closeBareSheet = () => {
  const sheet = bareSheet!;
  sheet.dataset.closed = "";
  setTimeout(() => sheet.remove(), 250);
};

declare global {
  interface Window {
    openKitSheet(): void;
    closeKitSheet(): void;
    openBareSheet(): void;
    closeBareSheet(): void;
  }
}

if (location.hash === "#bare") buildBareList();
else {
  const routes: RouteTable & Record<"/home", unknown> = { "/home": { page: async () => Home } };
  createRoot(document.getElementById("root")!).render(<PageStackView />);
  await pages.start(routes);
}
