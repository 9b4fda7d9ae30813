// Without https the browser keeps from the app what it stands on, so its modules may fail before they can say why.
if (!isSecureContext) {
  document.body.textContent = "Tessor needs a secure connection. Open it with an address that starts with https.";
  document.body.style.padding = "32px 24px";
}
