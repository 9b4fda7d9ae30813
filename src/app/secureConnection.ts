import { textsOf } from "../l10n/texts";

/** Without https browsers withhold storage and more that the app needs. So it doesn't start, and this says why. */
if (!isSecureContext) {
  const { body } = document;
  body.style.padding = "32px 24px";
  body.dir = "auto";
  textsOf(navigator.language).then((text) => {
    body.textContent = text("secureConnectionNeeded");
  });
}
