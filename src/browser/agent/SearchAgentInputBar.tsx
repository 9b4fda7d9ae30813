/*
 * Draws the field for a further question below a run, with one button beside it whose icon and
 * action follow the run's status. The typed text is held by the agent as its draft and not by the
 * component: typing goes through `setDraft` and comes back through the subscription. Enter and the
 * send button both end in `search.askQuestion()`, which reads the draft from the agent itself.
 */
import type { KeyboardEvent } from "react";
import { useSetting } from "../../foundation/storage/readSetting";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { GrowingTextField } from "../../ui/controls/GrowingTextField";
import { isEnter } from "../../ui/controls/isEnter";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import type { SearchAgent } from "./SearchAgent";
import styles from "./SearchAgentInputBar.module.css";
import type { SearchAgentViewModel } from "./SearchAgentViewModel";

/** Below the user's own run: a further question, or the way to stop. */
export default function SearchAgentInputBar({ search }: { search: SearchAgentViewModel }) {
  const agent = useNotifier(search, ({ agent }) => agent);
  // The inner component starts only once there is an agent, so its hooks have something to
  // subscribe to. A shared run gets no field at all.
  return agent && !agent.isShared && <InputBar search={search} agent={agent} />;
}

function InputBar({ search, agent }: { search: SearchAgentViewModel; agent: SearchAgent }) {
  const text = useTexts();
  const draft = useNotifier(agent, ({ draft }) => draft);
  const isAtWork = useNotifier(agent, ({ status }) => status === "running" || status === "waiting");
  const sendsByEnter = useSetting("sendByEnter");

  function onKeyDown(event: KeyboardEvent) {
    // Shift+Enter stays a line break even when Enter sends. Without `preventDefault`, the Enter
    // that sends would put a line break into the draft as well.
    if (!sendsByEnter || !isEnter(event) || event.shiftKey) return;
    event.preventDefault();
    search.askQuestion();
  }
  return (
    <div className={styles.bar}>
      <GrowingTextField
        className={styles.field}
        value={draft}
        maxLines={5}
        placeholder={text("continueToAsk")}
        enterKeyHint={sendsByEnter ? "send" : "enter"}
        onChange={(typed) => agent.setDraft(typed)}
        onKeyDown={onKeyDown}
      />
      {isAtWork ? (
        <SizedAssetIcon
          name="v5/line/pause"
          ariaLabel={text("stopAnswer")}
          iconSize={24}
          boxSize={44}
          className={styles.stop!}
          onTap={() => search.stopRun()}
        />
      ) : (
        <SizedAssetIcon
          name="v5/fill/chat_send"
          ariaLabel={text("sendMessage")}
          iconSize={32}
          boxSize={44}
          className={draft.trim() ? styles.send! : styles.empty!}
          onTap={() => search.askQuestion()}
        />
      )}
    </div>
  );
}
