/*
 * Opens one overlay of each sort from a plain button and writes what came back into the line
 * "Answer". The functions that show a dialog or a general overlay give a promise, so their
 * handlers wait for it and put its result into state as text. Toasts and the loading overlay leave
 * that line alone. One list of items feeds both the long-press menu and the popover.
 */
import { useRef, useState } from "react";
import { LongPressMenuFrame } from "../../../src/ui/overlay/LongPressMenuFrame";
import { Menu, type MenuItem } from "../../../src/ui/overlay/Menu";
import { showConfirmDialog } from "../../../src/ui/overlay/showConfirmDialog";
import { hideLoading, showLoading } from "../../../src/ui/overlay/showLoading";
import { showMessageDialog } from "../../../src/ui/overlay/showMessageDialog";
import { dismissOverlay, showOverlay } from "../../../src/ui/overlay/showOverlay";
import { showPopover } from "../../../src/ui/overlay/showPopover";
import { showToast } from "../../../src/ui/overlay/showToast";
import { pages } from "../../../src/ui/pages/pages";
import { Button, SamplePage } from "./samplePages";
import styles from "./samplePages.module.css";

/**
 * Entries are either objects or the bare words "line" and "gap". "Adjust" has `items` of its own
 * instead of an `onTap`.
 */
const items: readonly MenuItem[] = [
  { label: "Copy", icon: "v5/line/copy", onTap: () => showToast("Copied") },
  "line",
  { label: "Edit", icon: "v5/line/edit", onTap: () => pages.push("/kit/list") },
  "gap",
  { label: "Adjust", icon: "v5/line/magic_pen", items: [{ label: "Shorter", onTap: () => showToast("Shorter") }] },
  "line",
  { label: "Delete", icon: "v3/line/circle_close", color: "var(--colorPair_FF4747_BC4341)", onTap: () => {} },
];

export function OverlaysPage() {
  const [answer, setAnswer] = useState("none");
  // Filled when the corner is mounted, which is before its button can be tapped; the `!` at the
  // popover relies on that.
  const corner = useRef<HTMLDivElement>(null);
  const confirm = async () => {
    const title = "Delete the conversation?";
    // `String` makes any result visible, even `undefined` or a boolean, which React would render
    // as nothing.
    setAnswer(String(await showConfirmDialog({ title, content: "It can't be undone.", onConfirm: () => {} })));
  };
  const general = async () => {
    const content = <p className={styles.card}>General</p>;
    // The tag is the handle by which `generalFromOutside` closes this overlay.
    setAnswer(String(await showOverlay(content, { tag: "general" })));
  };
  const generalFromOutside = () => {
    // The timer has to be set first, since the promise of `general` stays open while the overlay
    // does. Half a second later the overlay is dismissed by its tag with "outside".
    setTimeout(() => dismissOverlay("general", "outside"), 500);
    return general();
  };
  const load = () => {
    showLoading();
    // Nothing waits here: the handler returns at once and the timer ends the loading a second
    // later.
    setTimeout(hideLoading, 1000);
  };
  const tellThree = () => {
    showToast("First");
    showToast("Second", { type: "warning" });
    showToast("Third, with a text that is much longer than one line of the screen can hold.", { type: "error" });
  };
  // The first action is an empty object and so brings no handler; of the two, just the second sets
  // the answer, to "ok".
  const tell = () =>
    showMessageDialog({
      tag: "notice",
      title: "Signed out",
      content: "Your account was signed in on another device.",
      actions: [{}, { onTap: () => setAnswer("ok") }],
    });
  return (
    <SamplePage title="Overlays">
      <p>Answer: {answer}</p>
      <Button label="Toasts" onTap={tellThree} />
      <Button label="Confirm" onTap={confirm} />
      <Button label="Message" onTap={tell} />
      <Button label="Loading" onTap={load} />
      <Button label="General" onTap={general} />
      <Button label="General, closed from outside" onTap={generalFromOutside} />
      <LongPressMenuFrame items={items}>
        <p className={styles.card}>Hold this answer to see its menu. It has a second line of text.</p>
      </LongPressMenuFrame>
      <div ref={corner} className={styles.corner}>
        <Button label="Menu" onTap={() => showPopover(corner.current!, <Menu items={items} />)} />
      </div>
    </SamplePage>
  );
}
