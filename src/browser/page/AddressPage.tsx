/*
 * Shows a field that starts with the current address and closes the page with what was entered.
 * Whoever opened the page gets the text as its result and decides what to do with it.
 */
import { type FormEvent, useState } from "react";
import { useTexts } from "../../l10n/useTexts";
import { BackButton } from "../../ui/controls/page/BackButton";
import { PageFrame } from "../../ui/controls/page/PageFrame";
import { SearchField } from "../../ui/controls/SearchField";
import type { ParametersOf } from "../../ui/pages/routes";
import { usePage } from "../../ui/pages/usePage";
import styles from "./AddressPage.module.css";

/** A field for an address or a question. */
export default function AddressPage({ currentUrl = "" }: ParametersOf<"/browser/search">) {
  const text = useTexts();
  const page = usePage();
  const [typed, setTyped] = useState(currentUrl);

  function submit(event: FormEvent) {
    event.preventDefault();
    // Blank input leaves the page open. Otherwise the text goes back without spaces around it: "
    // a.test " becomes "a.test".
    if (typed.trim()) page.close(typed.trim());
  }
  // Focus selects the whole text, so typing replaces the current address at once.
  return (
    <PageFrame background="var(--colorPair_FFFFFF_1B1C1D)">
      <form className={styles.form} onSubmit={submit}>
        <BackButton />
        <SearchField
          autoFocus
          value={typed}
          placeholder={text("searchOrEnterAddress")}
          enterKeyHint="go"
          autoCapitalize="off"
          autoCorrect="off"
          dir="auto"
          onFocus={(event) => event.currentTarget.select()}
          onChange={setTyped}
        />
      </form>
    </PageFrame>
  );
}
