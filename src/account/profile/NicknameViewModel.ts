import { UnsentText } from "../../data/UnsentText";
import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import { type PlainMessageKey, successText, text } from "../../l10n/texts";
import { hideLoading, showLoading } from "../../ui/overlay/showLoading";
import { showToast } from "../../ui/overlay/showToast";
import { saveProfile } from "./saveProfile";

const longestName = 20;

/** The name that the user is typing. */
export class NicknameViewModel extends Notifier {
  readonly #former = services.accountManager.userInfo.name ?? "";
  readonly #name = new UnsentText("nickname", this.#former.trim());
  #fault: PlainMessageKey | undefined;

  constructor() {
    super();
    this.onDispose(() => this.#name.forget());
  }

  get name(): string {
    return this.#name.value;
  }

  get canSave(): boolean {
    const name = this.name.trim();
    return name !== this.#former && !faultOf(name);
  }

  /** Removes pasted line breaks, and blanks before the name. Tells the user of a fault once, when it comes up. */
  type(typed: string): void {
    this.#name.set(typed.trimStart().replace(/[\r\n]/g, ""));
    const fault = faultOf(this.name.trim());
    if (fault && fault !== this.#fault) showToast(text(fault), { type: "error" });
    this.#fault = fault;
    this.notifyListenersSafely();
  }

  /** Returns whether the service has taken the name. */
  async save(): Promise<boolean> {
    if (!this.canSave) return false;
    showLoading();
    try {
      if (!(await saveProfile({ name: this.name.trim() }))) return false;
      services.eventTracker.reportEvent("settings_profile_edit_nickname_success");
      showToast(successText());
      return true;
    } finally {
      hideLoading();
    }
  }
}

function faultOf(name: string): PlainMessageKey | undefined {
  if (!name) return "nameEmpty";
  return name.length > longestName ? "nameTooLong" : undefined;
}
