import type { ReactNode } from "react";
import { openUrlExternally } from "../../foundation/requests/webAddresses";
import { services } from "../../foundation/services";
import { startRecord } from "../../foundation/startRecord";
import { TaggedText } from "../../l10n/TaggedText";
import { useTexts } from "../../l10n/useTexts";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { copyText } from "../../ui/reply/copyText";
import { Icon } from "../../ui/theme/Icon";
import { GuideCard, MockSettingsRow } from "./GuideCard";
import styles from "./ScreenshotGuideSteps.module.css";

const bold = { b: (words: string) => <b>{words}</b> };

/** How to install the shortcut, and how to have the phone start it. */
export function ScreenshotGuideSteps() {
  const text = useTexts();
  const keyword = text("backTap");
  const { shortcutAddress } = startRecord();
  function addShortcut() {
    services.eventTracker.reportEvent("chat_screenshot_guide_add_click");
    openUrlExternally(shortcutAddress!);
  }
  function copyKeyword() {
    services.eventTracker.reportEvent("chat_screenshot_guide_copy_click");
    return copyText(keyword);
  }
  return (
    <ol className={styles.steps}>
      <Step mark="1" title={text("chatScreenshotInstall")}>
        {shortcutAddress && <AppPillButton label={text("chatScreenshotAddTitle")} onTap={addShortcut} />}
      </Step>
      <Step mark="2" title={text("chatScreenshotSetUp")} subtitle={text("chatScreenshotActivation")}>
        <ul className={styles.parts}>
          <li>
            <p>
              {text("goTo")} <Icon name="v3/other/chat_screen_settings" size={24} className={styles.inline} />
              <TaggedText message="settingsThenSearch" tags={bold} values={{ setting: keyword }} />
            </p>
            <TapOpacity className={styles.copy} onTap={copyKeyword}>
              <Icon name="v3/line/copy" size={20} />
              {text("copy")} {keyword}
            </TapOpacity>
            <GuideCard isTapped>
              <div className={styles.search}>
                <span className={styles.field}>
                  <Icon name="v3/other/chatscreen_search" size={16} />
                  {keyword}
                  <Icon name="v3/fill/close_circle" size={16} className={styles.clear} />
                </span>
                <span className={styles.cancel}>{text("cancel")}</span>
              </div>
              <div className={styles.found}>
                <Icon name="v3/other/chatscreen_a11y" size={36} />
                <span>
                  {keyword}
                  <span className={styles.path}>
                    {text("accessibility")}
                    <Icon name="v3/other/chatscreen_arrow_right" size={12} />
                    {text("touch")}
                    <Icon name="v3/other/chatscreen_arrow_right" size={12} />
                    {keyword}
                  </span>
                </span>
              </div>
            </GuideCard>
          </li>
          <li>
            <p>
              <TaggedText message="turnOnFeature" tags={bold} values={{ feature: keyword }} />
            </p>
            <GuideCard isTapped>
              <MockSettingsRow label={keyword} value={text("off")} />
              <p className={styles.note}>{text("chatScreenshotBackTapExplanation")}</p>
            </GuideCard>
          </li>
          <li>
            <p>
              <TaggedText message="selectTapThenChatScreenshot" tags={bold} />
            </p>
            <GuideCard>
              <MockSettingsRow label={text("doubleTap")} />
              <MockSettingsRow label={text("tripleTap")} />
            </GuideCard>
            <GuideCard isTapped>
              <p className={styles.note}>{text("shortcut")}</p>
              <MockSettingsRow label="Tessor ChatScreenshot" isChosen />
            </GuideCard>
          </li>
        </ul>
      </Step>
      <Step mark={<Icon name="v3/line/check" size={14} />} title={text("allSet")} />
    </ol>
  );
}

interface StepProps {
  /** In the circle before the title. */
  mark: ReactNode;
  title: string;
  subtitle?: string;
  children?: ReactNode;
}

function Step({ mark, title, subtitle, children }: StepProps) {
  return (
    <li className={styles.step}>
      <span className={styles.mark} aria-hidden="true">
        {mark}
      </span>
      <h2 className={styles.title}>{title}</h2>
      {subtitle && <p className={styles.subtitle}>{subtitle}</p>}
      {children}
    </li>
  );
}
