import drawings from "virtual:icons/sign-in.json";
import { createElement } from "react";
import styles from "../ui/theme/Icon.module.css";
import type { SignInIconName } from "./signInIcons";

interface SignInIconProps {
  name: SignInIconName;
  size: number;
}

/** Looks as `Icon`, but needs no file: the icons are there as soon as the page is. */
export function SignInIcon({ name, size }: SignInIconProps) {
  return (
    <svg className={styles.icon} width={size} height={size} viewBox="0 0 24 24" fill="none" aria-hidden="true">
      {drawings[name].map(([tag, attributes], index) => createElement(tag, { key: index, ...attributes }))}
    </svg>
  );
}
