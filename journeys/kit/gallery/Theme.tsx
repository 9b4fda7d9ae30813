/*
 * Draws the theme from its own sources: text styles and colours come from the style sheets loaded
 * in the document, icons from the `icons` table. A new entry in either shows up here without a
 * change to this code.
 */
import "../../../src/ui/theme/base.css";
import { Icon } from "../../../src/ui/theme/Icon";
import { type IconName, icons } from "../../../src/ui/theme/icons";
import { Group, Piece } from "./Piece";
import styles from "./Theme.module.css";

/** The custom properties of the root whose names begin like this. */
function propertiesOf(prefix: string): string[] {
  const rules = [...document.styleSheets].flatMap((sheet) => [...sheet.cssRules]);
  // Spreading a style declaration yields the names of its properties, custom ones included.
  const names = rules.flatMap((rule) => (rule instanceof CSSStyleRule ? [...rule.style] : []));
  // A name declared in several rules comes out once, as the names serve as React keys.
  return [...new Set(names.filter((name) => name.startsWith(prefix)))];
}

export function Theme() {
  return (
    <Group title="Theme">
      <Piece title="Text styles">
        {propertiesOf("--size").map((name) => (
          <p key={name} style={{ font: `var(${name})` }}>
            {name.slice(2)}
          </p>
        ))}
      </Piece>
      <Piece title="Icons" inRow>
        {Object.keys(icons).map((name) => (
          <figure key={name} className={styles.icon}>
            <Icon name={name as IconName} size={24} />
            <figcaption>{name.split("/").at(-1)}</figcaption>
          </figure>
        ))}
      </Piece>
      <Piece title="Colours">
        {propertiesOf("--color").map((name) => (
          <p key={name} className={styles.color} style={{ borderColor: `var(${name})` }}>
            {name.slice(2)}
          </p>
        ))}
      </Piece>
    </Group>
  );
}
