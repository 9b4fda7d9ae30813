import { useState } from "react";
import { ValueStream } from "../../platform/ValueStream";
import { ClearableTextField } from "../controls/ClearableTextField";
import { closeKeyboard } from "../viewport";
import styles from "./askText.module.css";
import { showConfirmDialog } from "./showConfirmDialog";

interface AskTextOptions {
  readonly title: string;
  /** In the empty field. */
  readonly hint: string;
  /** What the text replaces. */
  readonly former: string;
  readonly maxLength: number;
}

/** Asks for a text in place of a former one and returns it as it was typed. A blank one, or the same, can't be confirmed. */
export async function askText({ title, former, ...field }: AskTextOptions): Promise<string | undefined> {
  let typed = former;
  const isNew = new ValueStream(false);
  const onChange = (latest: string) => {
    typed = latest;
    isNew.set(!["", former.trim()].includes(latest.trim()));
  };
  const isConfirmed = await showConfirmDialog({
    title,
    children: <AskedText {...field} former={former} onChange={onChange} />,
    confirmColor: "var(--colorBrandFill)",
    confirmEnabled: isNew,
  });
  return isConfirmed && typed;
}

interface AskedTextProps extends Omit<AskTextOptions, "title"> {
  readonly onChange: (typed: string) => void;
}

function AskedText({ hint, former, maxLength, onChange }: AskedTextProps) {
  const [typed, setTyped] = useState(former);
  return (
    <ClearableTextField
      className={styles.field}
      value={typed}
      maxLength={maxLength}
      placeholder={hint}
      enterKeyHint="done"
      autoFocus
      onFocus={({ currentTarget }) => currentTarget.select()}
      onSubmit={closeKeyboard}
      onChange={(latest) => {
        setTyped(latest);
        onChange(latest);
      }}
    />
  );
}
