import { useTexts } from "../../../l10n/useTexts";
import { pages } from "../../pages/pages";
import type { IconName } from "../../theme/icons";
import { SizedAssetIcon } from "../SizedAssetIcon";

interface BackButtonProps {
  onBack?: () => void;
  /** The pages of the browser have an arrow of their own, `v3/line/browser_back` at 30. */
  icon?: IconName;
  iconSize?: number;
}

/** "Back", as the phone's own, unless the page wants something else. */
export function BackButton({ onBack = () => pages.back(), icon = "v3/line/nav_back", iconSize = 24 }: BackButtonProps) {
  const text = useTexts();
  return <SizedAssetIcon name={icon} ariaLabel={text("commonBack")} iconSize={iconSize} boxSize={44} onTap={onBack} />;
}
