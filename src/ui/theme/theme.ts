import { ValueStream } from "../../platform/ValueStream";

/** The values of the preference `systemMode`. */
export const AppThemeMode = { followSystem: 0, lightMode: 1, darkMode: 2 } as const;
export type AppThemeMode = (typeof AppThemeMode)[keyof typeof AppThemeMode];

/** The styles follow the system by themselves. To say so once more would style the whole page anew. */
const colorSchemes = ["", "light", "dark"];
const systemIsDark = typeof matchMedia === "undefined" ? undefined : matchMedia("(prefers-color-scheme: dark)");
let themeMode: number = AppThemeMode.followSystem;

/** Whether the app shows its dark colours. Styles don't need it; drawings that come in two files do. */
export const darkTheme = new ValueStream(isDark());

function isDark(): boolean {
  return themeMode === AppThemeMode.followSystem ? systemIsDark?.matches === true : themeMode === AppThemeMode.darkMode;
}

systemIsDark?.addEventListener("change", () => darkTheme.set(isDark()));

/** Takes the preference as it is stored. */
export function applyThemeMode(mode: number): void {
  themeMode = mode;
  document.documentElement.style.colorScheme = colorSchemes[mode] ?? "";
  darkTheme.set(isDark());
}
