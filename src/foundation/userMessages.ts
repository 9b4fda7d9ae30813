import type { PermissionKind } from "../platform/permissions";

/** What the foundation has to tell the user. The UI kit, which has the texts and the dialogs, registers it. */
export interface UserMessages {
  /** A dialog that says how to allow in the browser's settings what the user has refused for good. */
  showPermissionSettings(kinds: readonly PermissionKind[]): void;
  showImageSaved(): void;
  showImageNotSaved(): void;
  showNetworkError(): void;
}

declare module "./services" {
  interface Services {
    userMessages: UserMessages;
  }
}
