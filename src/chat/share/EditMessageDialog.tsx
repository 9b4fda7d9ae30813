import { useState } from "react";
import { text } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { ValueStream } from "../../platform/ValueStream";
import { GrowingTextField } from "../../ui/controls/GrowingTextField";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { showConfirmDialog } from "../../ui/overlay/showConfirmDialog";
import styles from "./EditMessageDialog.module.css";

/** Asks for other words for a message. Returns undefined when there shall be none. */
export async function showEditMessageDialog(message: string): Promise<string | undefined> {
  let edited = message;
  const canConfirm = new ValueStream(message !== "");
  const onChange = (latest: string) => {
    edited = latest;
    canConfirm.set(latest !== "");
  };
  const isConfirmed = await showConfirmDialog({
    title: text("editMenuItem"),
    children: <EditMessageDialog message={message} onChange={onChange} />,
    confirmColor: "var(--colorBrandFill)",
    confirmEnabled: canConfirm,
  });
  return isConfirmed && edited;
}

interface EditMessageDialogProps {
  message: string;
  onChange: (edited: string) => void;
}

function EditMessageDialog({ message, onChange }: EditMessageDialogProps) {
  const text = useTexts();
  const [edited, setEdited] = useState(message);
  const change = (latest: string) => {
    setEdited(latest);
    onChange(latest);
  };
  return (
    <div className={styles.box}>
      <GrowingTextField
        className={styles.field}
        value={edited}
        aria-label={text("message")}
        autoFocus
        onFocus={({ currentTarget }) => currentTarget.select()}
        onChange={change}
      />
      {edited && (
        <SizedAssetIcon
          name="v3/fill/close_circle"
          ariaLabel={text("commonClear")}
          iconSize={24}
          onTap={() => change("")}
        />
      )}
    </div>
  );
}
