/*
 * Asks in a sheet what artifact to make, and resolves with the wish, with "favoriteList", or with
 * undefined when the sheet is left without a choice. The header and the body are separate
 * components that share no state; each reaches the sheet through `usePage` and ends it with its
 * own kind of result. The caller decides what follows, as nothing is sent or opened from here.
 */
import { useTexts } from "../../l10n/useTexts";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { GrowingTextField } from "../../ui/controls/GrowingTextField";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { usePage } from "../../ui/pages/usePage";
import { Icon } from "../../ui/theme/Icon";
import { useUnsentText } from "../../ui/useUnsentText";
import styles from "./showArtifactHomeSheet.module.css";

/** What is to be made, or a wish to see what is starred. */
type ArtifactHomeSheetResult = { readonly type: "create"; readonly text: string } | { readonly type: "favoriteList" };

/** Lets the user say which artifact they want. */
export function showArtifactHomeSheet(): Promise<ArtifactHomeSheetResult | undefined> {
  // `SheetHeader` has its own close button, so the sheet's is turned off.
  return showAppSheet<ArtifactHomeSheetResult>(<ArtifactHomeSheet />, { header: <SheetHeader />, showClose: false });
}

function SheetHeader() {
  const texts = useTexts();
  const sheet = usePage();
  // The star closes the sheet with a result, while the cross goes back without one. `satisfies`
  // has the compiler check the value against the type that `showArtifactHomeSheet` promises.
  return (
    <div className={styles.header}>
      <h2>{texts("artifactsCraft")}</h2>
      <SizedAssetIcon
        name="v3/line/favorite"
        ariaLabel={texts("artifactsStarred")}
        iconSize={20}
        boxSize={44}
        onTap={() => sheet.close({ type: "favoriteList" } satisfies ArtifactHomeSheetResult)}
      />
      <SizedAssetIcon
        name="v3/line/close"
        ariaLabel={texts("commonClose")}
        iconSize={20}
        boxSize={44}
        onTap={() => sheet.back()}
      />
    </div>
  );
}

function ArtifactHomeSheet() {
  const texts = useTexts();
  const sheet = usePage();
  const [wish, setWish] = useUnsentText("artifact");
  // The texts serve as React keys below, so the two must differ in each language.
  const examples = [texts("artifactsExampleWebpage"), texts("artifactsExampleMindMap")];
  // Tapping an example replaces the whole wish but doesn't send it, so it can still be edited. A
  // wish of nothing but spaces keeps the button disabled; any other is handed over as typed, with
  // the spaces around it.
  return (
    <div className={styles.sheet}>
      <p className={styles.explanation}>{texts("artifactsKinds")}</p>
      <p className={styles.label}>{texts("example")}:</p>
      <div className={styles.examples}>
        {examples.map((example) => (
          <TapOpacity key={example} className={styles.example} onTap={() => setWish(example)}>
            {example}
          </TapOpacity>
        ))}
      </div>
      <GrowingTextField
        value={wish}
        onChange={setWish}
        minLines={4}
        maxLines={4}
        aria-label={texts("artifactsCraft")}
        placeholder={texts("artifactsInvite")}
      />
      <AppPillButton
        label={texts("artifactsCreate")}
        icon={<Icon name="v5/line/little_star" size={16} />}
        size="large"
        width="100%"
        disabled={wish.trim() === ""}
        onTap={() => sheet.close({ type: "create", text: wish } satisfies ArtifactHomeSheetResult)}
      />
    </div>
  );
}
