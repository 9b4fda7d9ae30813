import { textsOf } from "../l10n/texts";

/** Without https the browser keeps from the app what it stands on, so the app doesn't begin. */
if (!isSecureContext) {
  const { body } = document;
  body.style.padding = "32px 24px";
  body.dir = "auto";
  textsOf(navigator.language).then((text) => {
    body.textContent = text("secureConnectionNeeded");
  });
}
