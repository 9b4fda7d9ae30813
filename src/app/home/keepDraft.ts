import type { ChatInput } from "../../chat/input/ChatInput";
import type { VeskConversationInputViewModel } from "../../chat/input/VeskConversationInputViewModel";
import { currentAccount } from "../../foundation/account";
import { deepEquals } from "../../foundation/deepEquals";
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { lifeCycle } from "../../platform/lifeCycle";
import { showToast } from "../../ui/overlay/showToast";

const key = "home_draft";

interface KeptDraft {
  readonly uid: string;
  readonly draft: ChatInput;
  /** The names of files that hadn't gone up yet. They are lost, and the user is told. Older versions don't name them. */
  readonly lost?: readonly string[];
}

/**
 * Whatever is shared into the app loads its page anew. The half-written question then stands in the home page's input
 * again, unless another account is signed in.
 */
export function keepDraft(input: VeskConversationInputViewModel): void {
  const { uid } = currentAccount.value;
  const stored = sessionStorage.getItem(key);
  const kept = stored ? (JSON.parse(stored) as KeptDraft) : undefined;
  sessionStorage.removeItem(key);
  if (kept?.uid === uid) {
    input.giveBack(kept.draft);
    const lost = kept.lost?.map((name) => `${name}: ${text("uploadIncomplete")}`);
    if (lost?.length) showToast(lost.join("\n"), { type: "warning" });
  }

  const keep = () => {
    const draft = withSpokenWords(input);
    const lost = input.attachments.tasks.flatMap(({ state: { value } }) =>
      value.status === "success" ? [] : (value.file.fileName ?? []),
    );
    const isEmpty = (deepEquals(draft, { text: "" }) && !lost.length) || services.temporaryChat.isOn;
    if (lifeCycle.state.value === "resumed" || isEmpty) sessionStorage.removeItem(key);
    else sessionStorage.setItem(key, JSON.stringify({ uid, draft, lost } satisfies KeptDraft));
  };
  const stop = lifeCycle.state.subscribe(keep);
  input.subscribe(() => lifeCycle.state.value !== "resumed" && keep()); // the last spoken words come a little later
  input.lifetime.addEventListener("abort", () => {
    stop();
    sessionStorage.removeItem(key);
  });
}

/** The draft with what is just being dictated. */
function withSpokenWords({ draft, dictation }: VeskConversationInputViewModel): ChatInput {
  return dictation?.words ? { ...draft, text: [draft.text, dictation.words].filter(Boolean).join(" ") } : draft;
}
