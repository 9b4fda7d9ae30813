import { Notifier } from "../foundation/Notifier";

/** The text field on the screen, as far as the view model moves its focus. */
export interface InputField {
  focus(): void;
  blur(): void;
}

/** What is typed into the input bar of a chat or of the home page. It belongs to the bar's `ChatInputHost`. */
export class VeskConversationInputViewModel extends Notifier {
  #text = "";
  #field?: InputField;
  #wantsFocus = false;

  get text(): string {
    return this.#text;
  }

  get isTextEmpty(): boolean {
    return this.#text === "";
  }

  setText(text: string): void {
    if (text === this.#text) return;
    this.#text = text;
    this.notifyListenersSafely();
  }

  /** The field registers itself while it is on the screen. Answers how it leaves. */
  readonly attachField = (field: InputField): (() => void) => {
    this.#field = field;
    if (this.#wantsFocus) this.tryShowKeyboard();
    return () => {
      if (this.#field === field) this.#field = undefined;
    };
  };

  /** Opens the keyboard, also when the field comes to the screen only afterwards. */
  tryShowKeyboard(): void {
    this.#wantsFocus = !this.#field;
    this.#field?.focus();
  }

  /** Closes the keyboard. */
  unfocusInput(): void {
    this.#wantsFocus = false;
    this.#field?.blur();
  }
}
