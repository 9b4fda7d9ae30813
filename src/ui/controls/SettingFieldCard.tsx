import styles from "./SettingFieldCard.module.css";
import { TextField, type TextFieldProps } from "./TextField";

interface SettingFieldCardProps extends TextFieldProps {
  title: string;
  hint: string;
}

/** A card with what is asked for, a hint, and the field for it. */
export function SettingFieldCard({ title, hint, ...input }: SettingFieldCardProps) {
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: the field is the text field in it
    <label className={styles.card}>
      <span className={styles.title}>{title}</span>
      <span className={styles.hint}>{hint}</span>
      <TextField {...input} className={styles.field} />
    </label>
  );
}
