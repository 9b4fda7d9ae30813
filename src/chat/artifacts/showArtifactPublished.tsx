/*
 * Shows the link of an artifact that has been published, with one button to copy it and one to
 * open it. Copying leaves the sheet open, while opening closes it first.
 */
import { text } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { ButtonPair } from "../../ui/controls/ButtonPair";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { usePage } from "../../ui/pages/usePage";
import { copyText } from "../../ui/reply/copyText";
import { Icon } from "../../ui/theme/Icon";
import { openLink } from "../../ui/web/openLink";
import styles from "./showArtifactPublished.module.css";

/** Offers the link of a published artifact. */
export function showArtifactPublished(link: string): Promise<unknown> {
  // Not a component, so the title comes from the plain `text` and not from the hook. It is looked
  // up once, as the sheet opens.
  return showAppSheet(<ArtifactPublished link={link} />, { title: text("artifactReleased") });
}

function ArtifactPublished({ link }: { link: string }) {
  const texts = useTexts();
  const sheet = usePage();
  // The sheet is closed before the link opens, so it doesn't wait there when the user returns.
  function open() {
    sheet.close();
    openLink(link, "other");
  }
  // `bdi` keeps the link's characters in their own order within right-to-left text.
  return (
    <div className={styles.sheet}>
      <div className={styles.card}>
        <p className={styles.note}>
          <span className={styles.mark}>
            <Icon name="v5/line/checked_brand" size={20} />
          </span>
          {texts("artifactReleasedPublic")}
        </p>
        <p className={styles.explanation}>{texts("artifactReleasedExplanation")}</p>
        <p className={styles.link}>
          <Icon name="v3/line/link" size={16} />
          <bdi>{link}</bdi>
        </p>
      </div>
      <ButtonPair>
        <AppPillButton label={texts("copyLink")} size="large" type="secondary" onTap={() => copyText(link)} />
        <AppPillButton label={texts("viewNow")} size="large" onTap={open} />
      </ButtonPair>
    </div>
  );
}
