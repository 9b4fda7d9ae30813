/*
 * Shows a bundled sample text, imported raw as a string, through ReplyText inside the usual page
 * frame. The large style follows the chat's font size setting, and any value but "large" keeps the
 * base style.
 */
import { useSetting } from "../../foundation/storage/readSetting";
import { AppPageFrame } from "../controls/page/AppPageFrame";
import { TopBar } from "../controls/page/TopBar";
import sample from "./answers/learning.txt?raw";
import styles from "./MarkdownPreviewPage.module.css";
import { ReplyText } from "./ReplyText";

/** For developers: a reply that has every kind of block. */
export function MarkdownPreviewPage() {
  const isLarge = useSetting("chatFontSize") === "large";
  return (
    <AppPageFrame top={<TopBar />}>
      <div className={`${styles.text} ${isLarge ? styles.large : ""}`}>
        <ReplyText text={sample} hideCitations />
      </div>
    </AppPageFrame>
  );
}
