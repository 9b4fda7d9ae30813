import { useTexts } from "../../../l10n/useTexts";
import { pages } from "../../pages/pages";
import { SizedAssetIcon } from "../SizedAssetIcon";

/** "Back", as the phone's own, unless the page wants something else. */
export function BackButton({ onBack = () => pages.back() }: { onBack?: () => void }) {
  const text = useTexts();
  return (
    <SizedAssetIcon name="v3/line/nav_back" ariaLabel={text("commonBack")} iconSize={24} boxSize={44} onTap={onBack} />
  );
}
