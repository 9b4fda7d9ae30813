import type { PlainMessageKey } from "../../l10n/texts";
import { AppThemeMode } from "../../ui/theme/theme";

interface ThemeMode {
  readonly mode: AppThemeMode;
  readonly label: PlainMessageKey;
  /** In usage events */
  readonly name: string;
}

const followSystem: ThemeMode = { mode: AppThemeMode.followSystem, label: "colorSchemeSystem", name: "auto" };

/** In the order in which they are offered. */
export const themeModes: readonly ThemeMode[] = [
  followSystem,
  { mode: AppThemeMode.lightMode, label: "colorSchemeLight", name: "light" },
  { mode: AppThemeMode.darkMode, label: "colorSchemeDark", name: "dark" },
];

/** Any other stored value means that the app follows the system. */
export function themeModeOf(stored: number): ThemeMode {
  return themeModes.find(({ mode }) => mode === stored) ?? followSystem;
}
