import { Notifier } from "../../foundation/Notifier";
import { openEnum, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";
import { services } from "../../foundation/services";
import { commonHandleRespError } from "../../ui/commonHandleRespError";

/** What the code in an e-mail confirms. */
export const SendEmailVerifyCodeAuthCmdAction = {
  changeEmail: "change_email",
  changeNewEmail: "change_new_email",
  bindEmail: "bind_email",
  changeNotifyEmail: "change_notify_email",
  changeNewNotifyEmail: "change_new_notify_email",
  changePassword: "change_password",
  logoff: "logoff",
  verifyLogin: "verify_login",
  dissolveTeam: "dissolve_team",
} as const;

const sendEmailCode = serviceCall("POST", "/user/send_email_verify_code_with_auth", {
  fields: { email: text, action: openEnum(SendEmailVerifyCodeAuthCmdAction) },
});

/** In seconds */
const pauseBetweenCodes = 60;

const reasonKeys = ["reason1", "reason2", "reason3"] as const;
export type ReasonKey = (typeof reasonKeys)[number];

/** What the user fills in before their account is deleted. */
export class DeletionForm extends Notifier {
  /** The ticked reasons, in the user's language. */
  readonly reasons = new Map<ReasonKey, string>();
  code = "";
  /** Seconds until another code can be asked for; undefined when it can. */
  countdown: number | undefined;
  #timer: ReturnType<typeof setInterval> | undefined;

  /** Whether all that is needed is there. The user's own words alone aren't enough as a reason. */
  get canSubmit(): boolean {
    return this.code !== "" && this.reasons.size > 0;
  }

  /** The reasons, with the user's own, as the service takes them: a list of objects with one key each. */
  reasonText(customReason: string): string {
    const ticked = reasonKeys.map((key) => ({ [key]: this.reasons.get(key) ?? "" }));
    return JSON.stringify([...ticked, { customReason }]);
  }

  toggleReason(key: ReasonKey, label: string): void {
    if (!this.reasons.delete(key)) this.reasons.set(key, label);
    this.notifyListenersSafely();
  }

  enterCode(code: string): void {
    this.code = code;
    this.notifyListenersSafely();
  }

  /** Has the service send a code to the account's address. */
  async sendCode(): Promise<void> {
    if (this.countdown !== undefined) return;
    this.#count(pauseBetweenCodes);
    let lastTick = Date.now();
    this.#timer = setInterval(() => {
      // While the user looks for the code in another app, timers stand still. The phone's clock may be set back, too.
      const passed = Math.max(1, Math.round((Date.now() - lastTick) / 1000));
      lastTick = Date.now();
      this.#count(this.countdown ? Math.max(0, this.countdown - passed) : undefined);
    }, 1000);
    const { email = "" } = services.accountManager.userInfo;
    if (commonHandleRespError(await sendEmailCode({ email, action: SendEmailVerifyCodeAuthCmdAction.logoff })))
      this.#count(undefined);
  }

  override dispose(): void {
    clearInterval(this.#timer);
    super.dispose();
  }

  #count(seconds: number | undefined): void {
    this.countdown = seconds;
    if (seconds === undefined) clearInterval(this.#timer);
    this.notifyListenersSafely();
  }
}
