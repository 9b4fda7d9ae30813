/*
 * Renders a button that opens a popover with the options and reports the one picked. The button
 * hands the label, the options and the chosen label to the list; a tap there closes the overlay
 * with that option, which comes back as the result of the awaited popover call. The choice is held
 * by the parent, so nothing here remembers it.
 */
import { type ReactNode, useRef } from "react";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { showPopover } from "../../ui/overlay/showPopover";
import { useOverlay } from "../../ui/overlay/useOverlay";
import { Icon } from "../../ui/theme/Icon";
import styles from "./OptionDropdown.module.css";

interface DropdownOption<T> {
  readonly value: T;
  readonly label: string;
  /** At the end of its row. */
  readonly trailing?: ReactNode;
}

interface OptionDropdownProps<T> {
  /** What is chosen, with its name. */
  label: string;
  /**
   * Labels must differ within one list: the label is both the React key and what is compared with
   * chosen, so two equal ones would both be checked.
   */
  options: readonly DropdownOption<T>[];
  /** The label of the chosen one. */
  chosen: string;
  onChoose: (value: T) => void;
}

/** A value with its name, and a tap lets one choose another. */
export function OptionDropdown<T>({ label, options, chosen, onChoose }: OptionDropdownProps<T>) {
  const button = useRef<HTMLButtonElement>(null);
  const choose = async () => {
    const option = await showPopover<DropdownOption<T>>(
      button.current!,
      <Options label={label} options={options} chosen={chosen} />,
      { label },
    );
    // Tests the option object and not its value, so a value such as 0 or "" is still reported.
    // Without an option the parent hears nothing.
    if (option) onChoose(option.value);
  };
  return (
    <TapOpacity ref={button} className={styles.field} aria-haspopup="listbox" onTap={choose}>
      {label}
      <Icon name="v5/line/litte_arrow_down" size={12} />
    </TapOpacity>
  );
}

function Options<T>({ label, options, chosen }: Omit<OptionDropdownProps<T>, "onChoose">) {
  const overlay = useOverlay();
  return (
    <div className={styles.options} role="radiogroup" aria-label={label}>
      {options.map((option) => (
        <TapOpacity
          key={option.label}
          role="radio"
          aria-checked={option.label === chosen}
          className={styles.option}
          onTap={() => overlay.close(option)}
        >
          <Icon name="v3/line/check" size={20} className={styles.check} />
          <span className={styles.name}>{option.label}</span>
          {option.trailing}
        </TapOpacity>
      ))}
    </div>
  );
}
