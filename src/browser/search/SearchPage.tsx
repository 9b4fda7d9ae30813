/*
 * Draws the page where an address or question is typed, with suggestions above the field. The text
 * lives in the view model, which the field and the suggestion list share, and each change goes
 * through its type method. Entering, by key or button, goes to the model's enter method. The page
 * also begins to load the browser page, so that it is at hand for what is entered.
 */
import { type KeyboardEvent, useEffect, useRef } from "react";
import { useSetting } from "../../foundation/storage/readSetting";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { afterFrame } from "../../platform/frames";
import { GrowingTextField } from "../../ui/controls/GrowingTextField";
import { isEnter } from "../../ui/controls/isEnter";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import type { ParametersOf } from "../../ui/pages/routes";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { ProSearchChip } from "./ProSearchChip";
import styles from "./SearchPage.module.css";
import { SearchPageViewModel } from "./SearchPageViewModel";
import { SuggestionList } from "./SuggestionList";

export const model = (parameters: ParametersOf<"/browser/search">, page: PageHandle) => {
  const { currentUrl = "", typed = currentUrl, isAwaited = false } = parameters;
  return new SearchPageViewModel(typed, page, isAwaited);
};

/** A field for an address or a question, and above it what it may be. */
export default function SearchPage({ model: search }: { model: SearchPageViewModel }) {
  const text = useTexts();
  const typed = useNotifier(search, ({ typed }) => typed);
  // Decides both what the Enter key does and which label the on-screen keyboard shows for it.
  const sendsByEnter = useSetting("sendByEnter");
  const field = useRef<HTMLTextAreaElement>(null);
  // What stood there is typed over.
  useEffect(() => {
    // Focusing would normally scroll the field into view, which could disturb the page while it is
    // still rising into place. The focus is set once, when the page opens, and not at later
    // redraws.
    field.current?.focus({ preventScroll: true });
    field.current?.select();
  }, []);
  // Waits for a frame, so that loading the other page doesn't hold up the first drawing of this
  // one. A failure is ignored, since the browser's route imports the module again when it is
  // needed.
  useEffect(() => afterFrame(() => import("../page/BrowserPage").catch(() => {})), []); // what is entered finds it ready

  function onKeyDown(event: KeyboardEvent) {
    // With the setting off, or with Shift held, the key keeps its usual effect in a text area and
    // begins a new line.
    if (!sendsByEnter || !isEnter(event) || event.shiftKey) return;
    // Keeps the line break out of the text that is about to be entered.
    event.preventDefault();
    search.enter();
  }
  // The clear button is drawn only while there is text, so it vanishes with this tap. Focus goes
  // back to the field, and the user can type on.
  function clear() {
    search.type("");
    field.current?.focus();
  }
  return (
    <AppPageFrame background="var(--colorPair_FFFFFF_1B1C1D)">
      <div className={styles.page}>
        <SuggestionList search={search} />
        <div className={styles.panel} data-lower-bar>
          <div className={styles.input}>
            <SizedAssetIcon
              name="v3/line/nav_back"
              ariaLabel={text("commonBack")}
              iconSize={24}
              boxSize={44}
              onTap={() => search.back()}
            />
            <GrowingTextField
              ref={field}
              className={styles.field}
              value={typed}
              maxLines={4}
              placeholder={text("searchOrEnterAddress")}
              enterKeyHint={sendsByEnter ? "search" : "enter"}
              autoCapitalize="none"
              autoCorrect="off"
              spellCheck={false}
              onChange={(changed) => search.type(changed)}
              onKeyDown={onKeyDown}
            />
            {typed && (
              <>
                <SizedAssetIcon
                  name="v3/fill/close_circle"
                  ariaLabel={text("clearInput")}
                  iconSize={18}
                  className={styles.clear!}
                  onTap={clear}
                />
                <SizedAssetIcon
                  name="v5/fill/chat_send"
                  ariaLabel={text("search")}
                  iconSize={36}
                  className={styles.send!}
                  onTap={() => search.enter()}
                />
              </>
            )}
          </div>
          <ProSearchChip onTap={() => search.togglePro()} />
        </div>
      </div>
    </AppPageFrame>
  );
}
