import { services } from "../foundation/services";
import { readSetting } from "../foundation/storage/readSetting";
import { AppThemeMode, darkTheme } from "../ui/theme/theme";

/** Tells the service once of each start, and in which appearance the user sees the app. */
export function reportAppStart(): void {
  const followsSystem = readSetting("systemMode") === AppThemeMode.followSystem;
  const colors = darkTheme.value ? "dark" : "light";
  services.eventTracker.reportEvent("app_start", { appearance: followsSystem ? `auto_${colors}` : colors });
}
