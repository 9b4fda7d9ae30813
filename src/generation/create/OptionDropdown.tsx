/*
 * Shows the current choice as a button and opens a popover with the options as a radio group. A
 * tap on an option closes the overlay with it, which settles the promise that the button's handler
 * awaits, and then onChoose gets its value. The choice isn't kept here: the caller has to pass a
 * new label and chosen.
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
  /** Stands before the label. */
  leading?: ReactNode;
  /** Takes the whole width. */
  wide?: boolean;
  options: readonly DropdownOption<T>[];
  /** The label of the chosen one. */
  chosen: string;
  onChoose: (value: T) => void;
}

/** A value with its name, and a tap lets one choose another. */
export function OptionDropdown<T>({ label, leading, wide = false, options, chosen, onChoose }: OptionDropdownProps<T>) {
  const button = useRef<HTMLButtonElement>(null);
  const choose = async () => {
    // The ref is set by the time a tap can arrive, since it belongs to the button that is tapped.
    const option = await showPopover<DropdownOption<T>>(
      button.current!,
      <Options label={label} options={options} chosen={chosen} />,
      { label },
    );
    // The whole option comes back and not its value, so a value such as 0 or false still counts as
    // a choice. Closing without one changes nothing.
    if (option) onChoose(option.value);
  };
  return (
    <TapOpacity
      ref={button}
      className={styles.field}
      data-wide={wide || undefined}
      aria-haspopup="listbox"
      onTap={choose}
    >
      {leading}
      <span className={styles.chosen}>{label}</span>
      <Icon name="v5/line/litte_arrow_down" size={12} />
    </TapOpacity>
  );
}

/**
 * Labels serve as React keys and decide which row is checked, so they must differ within a list:
 * two equal ones would both appear chosen.
 */
function Options<T>({ label, options, chosen }: Pick<OptionDropdownProps<T>, "label" | "options" | "chosen">) {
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
