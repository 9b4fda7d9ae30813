/*
 * Asks for a topic in a sheet and opens a chat in which the mind map skill receives it. The sheet
 * closes with the topic as its result, and askForMindMap picks it up from there. A link in the
 * sheet leads to the assistant's form instead, which opens above and leaves the sheet and its text
 * in place.
 */
import { useEffect, useRef } from "react";
import { AppBotUid } from "../../foundation/enumerations";
import { loadArea, services } from "../../foundation/services";
import { text as appText } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { TextField } from "../../ui/controls/TextField";
import { coverWhile } from "../../ui/overlay/showLoading";
import { pages } from "../../ui/pages/pages";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { usePage } from "../../ui/pages/usePage";
import { Icon } from "../../ui/theme/Icon";
import { useUnsentText } from "../../ui/useUnsentText";
import styles from "./askForMindMap.module.css";

/** Asks for a topic and has the assistant draw its mind map, in a new chat. */
export async function askForMindMap(): Promise<void> {
  // Without a topic as its result, nothing is opened.
  const topic = await showAppSheet<string>(<MindMapTopicSheet />, { title: appText("mindMap") });
  if (topic) void services.openChat({ botUid: AppBotUid.persona, initialInput: { text: topic, skill: "mind_map" } });
}

function MindMapTopicSheet() {
  const text = useTexts();
  const sheet = usePage();
  const [topic, setTopic] = useUnsentText("mind map");
  const field = useRef<HTMLInputElement>(null);
  useEffect(() => field.current?.focus(), []); // after the sheet has taken the focus
  // Only spaces count as blank, but a topic that has other characters is passed on untrimmed.
  const isBlank = topic.trim() === "";
  // The disabled button can't start with a blank topic, but the field's onSubmit also leads here,
  // so the check has to be repeated.
  const start = () => isBlank || sheet.close(topic);
  return (
    <div className={styles.sheet}>
      <p className={styles.description}>{text("mindMapEnterIdeas")}</p>
      <TextField
        ref={field}
        className={styles.field}
        value={topic}
        onChange={setTopic}
        onSubmit={start}
        placeholder={text("mindMapHint")}
        enterKeyHint="go"
      />
      <AppPillButton label={text("mindMapStart")} size="large" width="100%" disabled={isBlank} onTap={start} />
      <TapOpacity className={styles.link} onTap={editDefaultBot}>
        {text("mindMapToggle")}
        <Icon name="v5/line/arrow_right" size={16} />
      </TapOpacity>
    </div>
  );
}

/** Opens the assistant's form with its capabilities, above the sheet. */
async function editDefaultBot(): Promise<void> {
  // Is remembered before the first await, to be compared once the bot has been found.
  const sheet = pages.top;
  await loadArea("bots");
  const bot = await coverWhile(services.userBotsManager.findChatBotByUid(AppBotUid.persona));
  // During the wait the user may have closed the sheet or gone elsewhere; the form must not then
  // open over another page. It isn't opened without a bot either.
  if (bot && pages.top === sheet) {
    void services.openBotEditor({ type: "edit-bot", from: "chat-page", bot, showsCapabilities: true });
  }
}
