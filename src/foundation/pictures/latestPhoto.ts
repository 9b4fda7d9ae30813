import { ValueStream } from "../../platform/ValueStream";
import { currentAccount } from "../account";

interface LatestPhoto {
  readonly file: File;
  /** In ms since the epoch. */
  readonly savedAt: number;
}

/**
 * The newest picture that the app saw the user take up: saved from the app, or pasted into it. A browser doesn't show
 * the phone's own photos. What offers it also removes it, so that it is offered once.
 */
export const latestPhoto = new ValueStream<LatestPhoto | undefined>(undefined);

currentAccount.subscribe(() => latestPhoto.set(undefined));

export function noteLatestPhoto(file: File): void {
  latestPhoto.set({ file, savedAt: Date.now() });
}
