/*
 * Draws sample buttons in their sizes, colours and states, and opens a sample sheet, so that the
 * look of the controls can be checked on a device. Apart from the sheet button, the samples do
 * nothing when tapped. Nothing is stored or loaded, and the labels are fixed English text.
 */
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { CardColumn } from "../../ui/controls/settings/CardColumn";
import { SectionHeading } from "../../ui/controls/settings/SectionHeading";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { Icon } from "../../ui/theme/Icon";
import styles from "./UiKitDemoPage.module.css";

/**
 * Gives enabled samples a handler, so they can be pressed without an effect. The disabled sample
 * gets none.
 */
const nothing = () => {};

/** Shows the buttons and the sheet of the UI kit. */
export default function UiKitDemoPage() {
  // The samples labelled Medium and Black pass no size or type and so show the defaults of
  // AppPillButton. The lower-case labels name size, colour and state in that order; a changed
  // default would make them wrong.
  return (
    <AppPageFrame top={<TopBar />}>
      <CardColumn>
        <SectionHeading text="Button" large />
        <SectionHeading text="Size" />
        <div className={styles.buttons}>
          <AppPillButton label="Small" size="small" onTap={nothing} />
          <AppPillButton label="Medium" onTap={nothing} />
          <AppPillButton label="Large" size="large" onTap={nothing} />
        </div>
        <SectionHeading text="Color" />
        <div className={styles.buttons}>
          <AppPillButton label="Black" onTap={nothing} />
          <AppPillButton label="Secondary" type="secondary" onTap={nothing} />
          <AppPillButton label="Error" type="error" onTap={nothing} />
          <AppPillButton label="White" type="white" onTap={nothing} />
        </div>
        <SectionHeading text="Icon" />
        <div className={styles.buttons}>
          <AppPillButton label="Icon Left" icon={<Icon name="v3/fill/checked" size={16} />} onTap={nothing} />
        </div>
        <div className={styles.buttons}>
          <AppPillButton label="small-black-normal" size="small" onTap={nothing} />
          <AppPillButton label="medium-secondary-normal" type="secondary" onTap={nothing} />
          <AppPillButton label="large-error-disabled" size="large" type="error" disabled />
        </div>
        <SectionHeading text="Bottom Sheet" large />
        <div className={styles.buttons}>
          <AppPillButton label="Show Bottom Sheet" onTap={showSampleSheet} />
        </div>
      </CardColumn>
    </AppPageFrame>
  );
}

/**
 * The long title shows how the sheet's heading copes with little room. The returned promise is
 * dropped, as nothing depends on when the sheet closes.
 */
function showSampleSheet(): void {
  void showAppSheet(<div className={styles.sample} />, { title: "Title Long long long long" });
}
