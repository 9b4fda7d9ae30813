/*
 * Shows a notice at the top that asks for a rating; tapping its button opens the app's store
 * listing.
 */
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { showTopNotice } from "../../ui/overlay/showTopNotice";

export function showReviewPrompt(): void {
  const onTap = () => services.reviewPromptManager.openStoreListing();
  showTopNotice({ icon: "v5/line/heart", message: text("rateQuestion"), action: { label: text("rateUs"), onTap } });
}
