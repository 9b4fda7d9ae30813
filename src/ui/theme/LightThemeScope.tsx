import { createContext, type ReactNode, use } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import styles from "./LightThemeScope.module.css";
import { darkTheme } from "./theme";

const InLightTheme = createContext(false);

/** Everything in it has the light colours, whatever the app's theme is. */
export function LightThemeScope({ children }: { children: ReactNode }) {
  return (
    <InLightTheme value={true}>
      <div className={styles.scope}>{children}</div>
    </InLightTheme>
  );
}

/** For drawings that come in two files. Colours follow the theme by themselves. */
export function useDarkTheme(): boolean {
  const dark = useNotifier(darkTheme);
  return !use(InLightTheme) && dark;
}
