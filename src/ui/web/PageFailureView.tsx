/*
 * Shows the reason for a page's failure as a translated text. Retrying is left to the caller's
 * `onRetry`, while the button hands the same address to the browser outside the app.
 */
import { openUrlExternally } from "../../foundation/requests/webAddresses";
import type { PlainMessageKey } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { AppPillButton } from "../controls/AppPillButton";
import { FailureView } from "../controls/FailureView";
import type { FrameFailure } from "./frameRequests";

/**
 * The type demands a text for each `FrameFailure`, so a new reason doesn't compile until it has
 * one here. Reasons may share a text, as `forbidden` and `cookies` do.
 */
const reasons: Readonly<Record<FrameFailure, PlainMessageKey>> = {
  silent: "siteSilent",
  unreachable: "siteUnreachable",
  certificate: "siteUnproven",
  private: "sitePrivate",
  forbidden: "siteNotShown",
  cookies: "siteNotShown",
  offline: "networkErrorCheckConnection",
  stopped: "pageStopped",
};

interface PageFailureViewProps {
  reason: FrameFailure;
  address: string;
  onRetry: () => void;
}

/** Why there is no page, and the ways on. */
export function PageFailureView({ reason, address, onRetry }: PageFailureViewProps) {
  const text = useTexts();
  return (
    <FailureView text={text(reasons[reason])} onRetry={onRetry}>
      <AppPillButton label={text("openInBrowser")} type="secondary" onTap={() => openUrlExternally(address)} />
    </FailureView>
  );
}
