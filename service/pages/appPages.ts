/*
 * Serves the static pages that stand in for those of the real service. The messaging page has one
 * route for each language code, built from the list above the handlers; all of them share one
 * function and show the same English text.
 */
import type { Calls } from "../Call";
import { Html, html } from "./html";
import { pageLayout } from "./pageLayout";

/** As the app names them in addresses. */
const languages = "en zh_CN zh_HK zh_TW ja ko cs de es es_419 fr id it nl pl pt_PT pt_BR ru tr uk vi ar fa th hi".split(
  " ",
);

/**
 * Stops the browser from sending the form and puts thanks in its place, so the message goes
 * nowhere. It relies on the layout having a main element.
 */
const sendScript = new Html(`<script>
  addEventListener("submit", (event) => {
    event.preventDefault();
    document.querySelector("main").innerHTML = "<h1>Thank you</h1><p>The local service has nobody to read it.</p>";
  });
</script>`);

/**
 * A function rather than a finished text, since it serves as the handler itself. It needs nothing
 * from the call.
 */
const messagingPage = () =>
  pageLayout(
    "Tessor in your messaging apps",
    html`
      <p>Write to Tessor where you write to your friends.</p>
      <h2>How it begins</h2>
      <p>With the real service, this page leads you through the steps for each app.</p>`,
    "reading",
  );

/** The pages that the app's settings lead to. */
export const appPageCalls: Calls = {
  "GET /feedback": () =>
    pageLayout(
      "How can we help?",
      html`
        <p>Tell us what went wrong, or what you miss.</p>
        <form>
          <label>Your message <textarea name="message" rows="5" required></textarea></label>
          <button>Send</button>
        </form>
        ${sendScript}`,
    ),

  "GET /download": () =>
    pageLayout("Get Tessor", html`<p>Open Tessor in your phone's browser and add it to the home screen.</p>`),

  ...Object.fromEntries(languages.map((language) => [`GET /${language}/messaging-integration`, messagingPage])),
};
