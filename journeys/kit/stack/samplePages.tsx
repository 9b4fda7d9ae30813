/*
 * Holds the simple pages among which one can move forth and back, and the frame and button that
 * the other samples build on. The home page pushes paths or opens a sheet, and waits for a result
 * where there is one. The page or sheet on top gets hold of itself with `usePage` and closes with
 * a value, which then appears on the home page.
 */
import { type ReactNode, useEffect, useState } from "react";
import { showConfirmDialog } from "../../../src/ui/overlay/showConfirmDialog";
import { pages } from "../../../src/ui/pages/pages";
import { showAppSheet } from "../../../src/ui/pages/showAppSheet";
import { useBackHandler, usePage } from "../../../src/ui/pages/usePage";
import { LightThemeScope } from "../../../src/ui/theme/LightThemeScope";
import { Tappable } from "../../../src/ui/touch/Tappable";
import styles from "./samplePages.module.css";

/**
 * Counts from zero: `numbers(3)` gives 0, 1 and 2.
 */
const numbers = (count: number) => [...Array(count).keys()];

export function SamplePage({ title, children }: { title: string; children: ReactNode }) {
  return (
    <main className={styles.page}>
      <h1>{title}</h1>
      {children}
    </main>
  );
}

/**
 * With `unknown` as its result, `onTap` may also be an async function or one that returns what
 * `pages.push` gives.
 */
export function Button({ label, onTap }: { label: string; onTap: () => unknown }) {
  return (
    <Tappable className={styles.button} onTap={onTap}>
      {label}
    </Tappable>
  );
}

export function HomePage() {
  const [result, setResult] = useState("none");
  // The promise stays open while the picker does. "Apple" closes it with "apple", and the line
  // then reads "Result: apple".
  const pick = async () => setResult(String(await pages.push("/kit/picker", { title: "Pick one" })));
  // The same for a sheet, whose button "Choose" gives "chosen".
  const openSheet = async () => setResult(String(await showAppSheet(<SheetContent />, { title: "Sheet" })));
  return (
    <SamplePage title="Home">
      <p>Result: {result}</p>
      <Button label="List" onTap={() => pages.push("/kit/list")} />
      <Button label="Pick" onTap={pick} />
      <Button label="Note" onTap={() => pages.push("/kit/note", { id: 7 })} />
      <Button label="Frame" onTap={() => pages.push("/kit/frame")} />
      <Button label="Guarded" onTap={() => pages.push("/kit/guarded")} />
      <Button label="Touch" onTap={() => pages.push("/kit/touch")} />
      <Button label="Overlays" onTap={() => pages.push("/kit/overlays")} />
      <Button label="Sheets" onTap={() => pages.push("/kit/sheets")} />
      <Button label="Sheet" onTap={openSheet} />
      <LightThemeScope>
        <p>Always light</p>
      </LightThemeScope>
    </SamplePage>
  );
}

/**
 * Sixty notes, 0 to 59, make the page long enough to scroll. "Replace" puts the frame in this
 * page's place instead of above it.
 */
export function ListPage() {
  return (
    <SamplePage title="List">
      <Button label="Back" onTap={() => pages.back()} />
      <Button label="Replace" onTap={() => pages.replace("/kit/frame")} />
      {numbers(60).map((id) => (
        <Button key={id} label={`Note ${id}`} onTap={() => pages.push("/kit/note", { id })} />
      ))}
    </SamplePage>
  );
}

export function NotePage({ id }: { id: number }) {
  const page = usePage();
  const [unsaved, setUnsaved] = useState(false);
  // Runs again when the id changes, so that the number kept is the one shown. The route's
  // `restore` makes the parameters from it.
  useEffect(() => page.keep(id), [page, id]);
  // `unsaved` is the value of the last render, which the setter above the `return` doesn't change.
  // After "Change" the first call therefore returns true and clears the state; once that is
  // rendered, the next one returns false.
  useBackHandler(() => {
    setUnsaved(false);
    return unsaved;
  });
  return (
    <SamplePage title={`Note ${id}`}>
      <p>{unsaved ? "Unsaved" : "Saved"}</p>
      <Button label="Change" onTap={() => setUnsaved(true)} />
      <Button label="Home" onTap={() => pages.goLocation("/home")} />
    </SamplePage>
  );
}

/**
 * Closing with a string is what settles the promise of whoever pushed this page. The title comes
 * from the address, as the route reads it from the query.
 */
export function PickerPage({ title }: { title: string }) {
  const page = usePage();
  return (
    <SamplePage title={title}>
      <Button label="Apple" onTap={() => page.close("apple")} />
      <input aria-label="Text" />
    </SamplePage>
  );
}

/**
 * The iframe has a document of its own, and "Above" puts another page over it.
 */
export function FrameEntry() {
  return (
    <SamplePage title="Frame">
      <Button label="Back" onTap={() => pages.back()} />
      <Button label="Above" onTap={() => pages.push("/kit/list")} />
      <iframe title="Foreign page" src="/frame.html" />
    </SamplePage>
  );
}

function SheetContent() {
  // Inside a sheet `usePage` gives the sheet, so `close` ends it and not the page below.
  const sheet = usePage();
  return (
    <div className={styles.sheet}>
      <Button label="Choose" onTap={() => sheet.close("chosen")} />
      <Button label="Open list" onTap={() => pages.push("/kit/list")} />
      <Button label="Ask" onTap={() => showConfirmDialog({ title: "Sure?", onConfirm: () => {} })} />
      {numbers(30).map((line) => (
        <p key={line}>Line {line}</p>
      ))}
    </div>
  );
}
