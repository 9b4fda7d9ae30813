/*
 * Shows one text of the bot as a titled card and writes what the user types back into the editor.
 * The text comes from `editor.form`, and typing goes through `editor.edit`, which rebuilds the
 * form and notifies, so the field holds no copy of its own. Depending on the editor's state and on
 * `fixed`, the card shows a shimmer, plain words or an input.
 */
import type { ReactNode } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { GrowingTextField } from "../../ui/controls/GrowingTextField";
import { ShimmerBox } from "../../ui/controls/ShimmerBox";
import { TextField } from "../../ui/controls/TextField";
import type { CreateBotViewModel } from "./CreateBotViewModel";
import styles from "./TextCard.module.css";

interface TextCardProps {
  editor: CreateBotViewModel;
  field: "name" | "prompt" | "description" | "welcomeMessage";
  title: string;
  hint?: string;
  /** Makes the field one of several lines. */
  minLines?: number;
  maxLines?: number;
  /** The user can't change the text. Without a text there is no card. */
  fixed?: boolean;
  /** Stands below the text. */
  children?: ReactNode;
}

/** One of the bot's texts, under its title. */
export function TextCard({ editor, field, title, hint, minLines, maxLines, fixed, children }: TextCardProps) {
  const text = useTexts();
  const value = useNotifier(editor, ({ form }) => form[field] ?? "");
  // A field shimmers until its value is known. The prompt also does so while the service writes
  // it, which keeps the user from typing into it meanwhile.
  const isWaiting = useNotifier(editor, (each) => !each.isKnown(field) || (field === "prompt" && each.isWriting));
  // Has to stay below the hooks, which must run in the same order at each render. A card that is
  // still waiting isn't dropped, since its text may yet arrive.
  if (fixed && !value && !isWaiting) return null;
  const input = {
    value,
    placeholder: hint,
    onChange: (typed: string) => editor.edit({ [field]: typed }),
  };

  function draw() {
    // Comes before `fixed`, so a fixed text that is still loading shimmers as well.
    if (isWaiting) {
      return (
        <div className={styles.waiting} role="status" aria-label={text("loading")}>
          <ShimmerBox height={14} />
          {minLines && <ShimmerBox height={14} />}
          {minLines && <ShimmerBox width="66%" height={14} />}
        </div>
      );
    }
    if (fixed) {
      return (
        <p className={styles.words} dir="auto">
          {value}
        </p>
      );
    }
    return minLines ? (
      <GrowingTextField {...input} minLines={minLines} maxLines={maxLines} />
    ) : (
      <TextField {...input} />
    );
  }
  return (
    <div className={styles.card}>
      {/* biome-ignore lint/a11y/noLabelWithoutControl: the text field stands inside it */}
      <label className={styles.field}>
        <span className={styles.title}>{title}</span>
        {draw()}
      </label>
      {children}
    </div>
  );
}
