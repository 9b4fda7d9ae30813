import type { MouseEvent } from "react";
import { Icon } from "../theme/Icon";
import type { IconName } from "../theme/icons";
import { Tappable } from "../touch/Tappable";
import type { Placing } from "./AnchoredPanel";
import styles from "./Menu.module.css";
import { showPopover } from "./showPopover";
import { useOverlay } from "./useOverlay";

export interface MenuLabel {
  label: string;
  icon?: IconName;
  /** A colour of the theme for the label and its icon. */
  color?: string;
  /** For the icon alone. */
  iconColor?: string;
  disabled?: boolean;
  /** For choices: whether this one counts. */
  checked?: boolean;
}

/** What a menu holds: actions, submenus, and between them a thin line or a gap. */
export type MenuItem =
  (MenuLabel & { onTap: () => void }) | (MenuLabel & { items: readonly MenuItem[] }) | "line" | "gap";

/** Its middle level with the entry that opens it, and a little over that. */
const besideTheEntry: Placing = { side: "right", shift: [-16, 0] };

interface MenuProps {
  items: readonly MenuItem[];
  /** On a card, as the menus of buttons are. */
  card?: boolean;
  /** Hears that the user has chosen something, before that happens. */
  onChosen?: () => void;
}

/** The actions of a popover or a long press. The menu closes before they act. */
export function Menu({ items, card = false, onChosen }: MenuProps) {
  const overlay = useOverlay();
  const close = () => {
    overlay.close();
    onChosen?.();
  };
  return (
    <div className={styles.menu} data-card={card || undefined}>
      {items.map((item, index) => {
        // biome-ignore lint/suspicious/noArrayIndexKey: a line has nothing else
        if (typeof item === "string") return <hr key={index} className={styles[item]} />;
        const icon = item.icon ?? ("items" in item ? "v5/line/magic_pen" : undefined);
        const onTap = (event: MouseEvent) => {
          if ("items" in item) {
            const submenu = <Menu items={item.items} onChosen={close} />;
            showPopover(event.currentTarget, submenu, { placing: besideTheEntry, label: item.label });
          } else {
            close();
            item.onTap();
          }
        };
        return (
          <Tappable
            key={item.label}
            className={styles.item}
            style={{ color: item.color }}
            disabled={item.disabled}
            aria-pressed={item.checked}
            onTap={onTap}
          >
            {icon && (
              <span className={styles.icon} style={{ color: item.iconColor }}>
                <Icon name={icon} size={24} />
              </span>
            )}
            <span className={styles.label}>{item.label}</span>
            {item.checked && (
              <span className={styles.check}>
                <Icon name="v3/line/check" size={20} />
              </span>
            )}
          </Tappable>
        );
      })}
    </div>
  );
}
