import v3File from "virtual:icons/v3/file.svg";
import v3Fill from "virtual:icons/v3/fill.svg";
import v3Line from "virtual:icons/v3/line.svg";
import v3Logo from "virtual:icons/v3/logo.svg";
import v3Other from "virtual:icons/v3/other.svg";
import v5Fill from "virtual:icons/v5/fill.svg";
import v5Icon from "virtual:icons/v5/icon.svg";
import v5Line from "virtual:icons/v5/line.svg";
import styles from "./Icon.module.css";
import type { IconName } from "./icons";

type FolderOf<Name> = Name extends `${infer Set}/${infer Kind}/${string}` ? `${Set}/${Kind}` : never;
type Folder = FolderOf<IconName>;

/** The file with the icons of each folder. */
const sprites: Readonly<Record<Folder, string>> = {
  "v3/file": v3File,
  "v3/fill": v3Fill,
  "v3/line": v3Line,
  "v3/logo": v3Logo,
  "v3/other": v3Other,
  "v5/fill": v5Fill,
  "v5/icon": v5Icon,
  "v5/line": v5Line,
};

/** These point along the line of text, so they turn round where it runs from right to left. */
const directional: ReadonlySet<IconName> = new Set<IconName>([
  "v3/line/arrow_forward",
  "v3/line/back",
  "v3/line/browser_back",
  "v3/line/browser_forward",
  "v3/line/nav_back",
  "v3/other/chatscreen_arrow_right",
  "v5/line/arrow_right",
  "v5/line/back",
  "v5/line/chevron-right",
  "v5/line/quote_indicator",
]);

interface IconProps {
  name: IconName;
  /** The width, and the height unless that is given too. */
  size: number;
  height?: number;
  className?: string;
}

/** An icon in the colour of the text around it. It says nothing to a screen reader: its button has the label. */
export function Icon({ name, size, height = size, className = "" }: IconProps) {
  const folder = name.split("/", 2).join("/") as Folder;
  const mirrors = directional.has(name) ? styles.directional : "";
  return (
    <svg className={`${styles.icon} ${mirrors} ${className}`} width={size} height={height} aria-hidden="true">
      <use href={`${sprites[folder]}#${name}`} />
    </svg>
  );
}
