/*
 * Shows the memory page: a banner for open suggestions, switches for two of the persona's skills,
 * the way to the remembered items, and editors for the two texts. Opening the page starts
 * `refresh`, which fetches the memory and the persona side by side. The components keep no copy of
 * that data; they read it from the shared services through `useNotifier` and are drawn again when
 * it changes. Changes go back the same way, through `changePersona` or the texts' own `write`.
 */
import { withSkill } from "../../data/records/withSkill";
import { AppBotUid, SysSkillUidEnum } from "../../foundation/enumerations";
import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { FailureView } from "../../ui/controls/FailureView";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { CardColumn } from "../../ui/controls/settings/CardColumn";
import { SettingsCard } from "../../ui/controls/settings/SettingsCard";
import { SettingsRow } from "../../ui/controls/settings/SettingsRow";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { Icon } from "../../ui/theme/Icon";
import type { IconName } from "../../ui/theme/icons";
import styles from "./MemoryPage.module.css";
import { MemoryTextEditor } from "./MemoryTextEditor";
import { showMemoryGuide, showMemoryGuideOnce } from "./showMemoryGuide";
import { showMemoryItems } from "./showMemoryItems";
import { showMemorySuggestions } from "./showMemorySuggestions";

/** Brings everything on the page up to date when it opens. */
export function model(_: unknown, page: PageHandle): Notifier {
  services.eventTracker.reportEvent("tessor_memory_show");
  // Nobody waits for this, so the page opens at once with whatever the services already hold.
  void refresh();
  // A function is passed, not the value, so that the guide can ask whether the page is on top at
  // the time it needs to know.
  showMemoryGuideOnce(() => page.onTop.value);
  // The page's state lives in the services, so its own notifier has nothing to tell.
  return new Notifier();
}

/** The memory, and the assistant's settings for it. */
function refresh(): Promise<unknown> {
  const { tessorMemory, userBotsManager } = services;
  // The persona is fetched because the switches can't be used until its `toolData` is there. The
  // retry button runs this too, so it brings back both halves.
  return Promise.all([tessorMemory.refresh(), userBotsManager.findChatBotByUid(AppBotUid.persona)]);
}

/** What the assistant remembers about the user, and how it is to answer. */
export default function MemoryPage() {
  const text = useTexts();
  const memory = services.tessorMemory;
  // A failed load replaces the page only if there has never been a list. An empty list is truthy,
  // so an account without memories still gets the page, and after a failed reload the older
  // content stays.
  const isMissing = useNotifier(memory, ({ hasFailed, items }) => hasFailed && !items.all);
  // Undefined means that the list isn't known yet, and then the row shows no number. An empty list
  // gives 0, which is shown.
  const count = useNotifier(memory.items, ({ all }) => all?.length);
  const help = (
    <SizedAssetIcon
      name="v3/line/message_ask"
      ariaLabel={text("help")}
      iconSize={24}
      boxSize={44}
      onTap={showMemoryGuide}
    />
  );
  return (
    <AppPageFrame top={<TopBar title={text("memoryTitle")} actions={help} />}>
      {isMissing ? (
        <FailureView text={text("networkErrorCheckConnection")} onRetry={refresh} />
      ) : (
        <CardColumn>
          <p className={styles.explanation}>{text("memoryPageExplanation")}</p>
          <SuggestionBanner />
          <SettingsCard>
            <SkillSwitch
              skill={SysSkillUidEnum.memory}
              icon="v5/line/light"
              title={text("memoryLearnFromChat")}
              detail={text("memoryLearnFromChatExplanation")}
            />
            <SettingsRow
              title={text("memoryManageTitle")}
              icon="v5/line/settings"
              iconInBox
              value={count === undefined ? undefined : text("itemCount", { count })}
              onTap={showMemoryItems}
            />
          </SettingsCard>
          <SettingsCard>
            <SkillSwitch
              skill={SysSkillUidEnum.useCustomMemory}
              title={text("personalized")}
              detail={text("memoryPersonalizedExplanation")}
            />
            <div className={styles.texts}>
              <MemoryTextEditor
                memory={memory.instruction}
                title={text("memoryAboutYouLabel")}
                explanation={text("memoryAboutYouExplanation")}
                hint={text("memoryAboutYouPrompts")}
              />
              <MemoryTextEditor
                memory={memory.response}
                title={text("memoryResponseLabel")}
                explanation={text("memoryPersonalizeExplanation")}
                hint={text("memoryResponsePrompts")}
              />
            </div>
          </SettingsCard>
        </CardColumn>
      )}
    </AppPageFrame>
  );
}

function SuggestionBanner() {
  const text = useTexts();
  const total = useNotifier(services.tessorMemory.suggestions, ({ total }) => total);
  // Hides the banner both while the number is unknown and when it is 0.
  if (!total) return null;
  return (
    <TapOpacity className={styles.banner} onTap={showMemorySuggestions}>
      <Icon name="v5/line/memory_suggestion" size={20} />
      {text("memorySuggestion")}
      <span className={styles.count}>
        {text("newBadge")} {total}
      </span>
      <span className={styles.view}>
        {text("view")}
        <Icon name="v5/line/arrow_right" size={14} />
      </span>
    </TapOpacity>
  );
}

interface SkillSwitchProps {
  skill: SysSkillUidEnum;
  icon?: IconName;
  title: string;
  detail: string;
}

/** One of the persona's skills. It shows what the service has, and waits until that is known. */
function SkillSwitch({ skill, icon, title, detail }: SkillSwitchProps) {
  const { userBotsManager, eventTracker, tessorMemory } = services;
  // Undefined as long as the persona isn't among the known bots.
  const toolData = useNotifier(
    userBotsManager.userBots,
    ({ value }) => value.botsByUid.get(AppBotUid.persona)?.toolData,
  );
  function turn(on: boolean) {
    // The new list is built from the one that `changePersona` hands in, not from the one this
    // component was last drawn with.
    void userBotsManager.changePersona(({ sysSkillList }) => ({ sysSkillList: withSkill(sysSkillList, skill, on) }));
    // The rest concerns the memory skill alone; the switch for the custom texts is done here.
    if (skill !== SysSkillUidEnum.memory) return;
    // Turning it on fetches the memory again. Turning it off leaves the loaded items as they are.
    if (on) void tessorMemory.load();
    eventTracker.reportEvent("tessor_memory_switch_click", { enable: on ? "on" : "off" });
  }
  // A missing list, a missing entry and an entry without `enable` all count as off.
  const on = toolData?.sysSkillList?.some(({ uid, enable }) => uid === skill && enable === true) ?? false;
  // Without `toolData` there is no handler, so a tap can't change settings that haven't arrived.
  return <SettingsRow title={title} icon={icon} iconInBox detail={detail} on={on} onChange={toolData && turn} />;
}
