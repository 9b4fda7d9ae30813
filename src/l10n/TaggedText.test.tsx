// @vitest-environment happy-dom
import { act } from "react";
import { createRoot } from "react-dom/client";
import { afterEach, expect, test } from "vitest";
import { en } from "./en";
import { TaggedText } from "./TaggedText";
import { catalogues, loadTexts } from "./texts";
import { useTexts } from "./useTexts";

/**
 * Uses both ways to a text, the hook and the component. The value holds a tag and `$&`, which a
 * plain string replacement would expand to the matched text.
 */
function Screen() {
  const text = useTexts();
  return (
    <>
      {text("commonShare")}:{" "}
      <TaggedText
        message="turnOnFeature"
        values={{ feature: "<b>$& Tap</b>" }}
        tags={{ b: (words) => <i>{words}</i> }}
      />
    </>
  );
}

/**
 * The test overwrites this entry of a shared table, so the original is kept for the cleanup.
 */
const german = catalogues.de;
afterEach(() => {
  catalogues.de = german;
});

test("an open screen changes with the language, and a value with a tag in it stays plain text", async () => {
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });
  const page = document.createElement("div");
  const root = createRoot(page);
  await act(() => root.render(<Screen />));
  // The message's own `<b>` was drawn as `<i>`; the one inside the value is escaped.
  expect(page.innerHTML).toBe("Share: Turn on <i>&lt;b&gt;$&amp; Tap&lt;/b&gt;</i>");

  // Here the tagged words come first, so the order must follow the translation.
  catalogues.de = async () => ({ ...en, commonShare: "Teilen", turnOnFeature: "<b>{feature}</b> einschalten" });
  await act(() => loadTexts("de"));
  expect(page.innerHTML).toBe("Teilen: <i>&lt;b&gt;$&amp; Tap&lt;/b&gt;</i> einschalten");
  await act(() => root.unmount());
});
