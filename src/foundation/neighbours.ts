import type { PermissionKind } from "../platform/permissions";
import type { ValueStream } from "../platform/ValueStream";

/** What the foundation asks of the account area, which registers itself under this name. */
export interface AccountSession {
  /** The signed-in user's uid, or an empty text. Account-aware keys carry it, so it is asked at every read. */
  readonly activeUserUid: string;
  /** The mark that names the current session to the host, or undefined. The session itself never reaches the page. */
  readonly sessionMark: string | undefined;
  /** Publishes every new mark. */
  readonly sessionMarks: ValueStream<string | undefined>;
  /** A reply handed over a new session, which becomes the current one. */
  saveSessionMark(mark: string): void;
  /** The service refused the session with this code. Does nothing when nobody is signed in. */
  forceLogout(code: number): Promise<void>;
}

export type ToastType = "success" | "warning" | "error";

/** What the foundation asks of the UI kit. */
export interface ToastService {
  showTypedToast(message: string, type?: ToastType): void;
}

/** What the foundation has to tell the user. The UI kit has the texts and the dialogs. */
export interface UserMessages {
  /** A dialog that says how to allow in the browser's settings what the user has refused for good. */
  showPermissionSettings(kinds: readonly PermissionKind[]): void;
  showImageSaved(): void;
  showImageNotSaved(): void;
  showNetworkError(): void;
}

declare module "./services" {
  interface Services {
    accountSession: AccountSession;
    toasts: ToastService;
    userMessages: UserMessages;
  }
}
