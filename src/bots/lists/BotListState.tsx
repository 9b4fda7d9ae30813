import type { ReactNode } from "react";
import { useTexts } from "../../l10n/useTexts";
import { EmptyStateView } from "../../ui/controls/EmptyStateView";
import { FailureView } from "../../ui/controls/FailureView";
import type { IconName } from "../../ui/theme/icons";
import type { LoadState } from "../SharedLoad";
import { BotListSkeleton } from "./BotListSkeleton";

interface BotListStateProps {
  /** There are bots to show, however the latest load went. */
  hasBots: boolean;
  state: LoadState;
  onRetry: () => unknown;
  /** Shown when the service has no bots. */
  emptyText?: string;
  emptyPicture?: IconName | undefined;
  /** The bots stand on cards, below a row of groups. */
  onCards?: boolean;
  children: ReactNode;
}

/** A list of bots, or what stands in its place while it loads, when it can't be loaded, and when it's empty. */
export function BotListState(props: BotListStateProps) {
  const { hasBots, state, onRetry, emptyText = "", emptyPicture, onCards, children } = props;
  const text = useTexts();
  if (hasBots) return children;
  if (state === "loading") return <BotListSkeleton onCards={onCards} />;
  if (state === "failed") return <FailureView text={text("networkErrorCheckConnection")} onRetry={onRetry} />;
  return <EmptyStateView text={emptyText} picture={emptyPicture} />;
}
