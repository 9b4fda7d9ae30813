// Runs first in every web page that the app shows in a frame, in the page's own world.
// A page calls the app with `await JSBridge.call("saveSessionId", { sessionId })`.
(() => {
  const { app: appOrigin, failed } = document.currentScript.dataset;
  const tellState = (state) => parent.postMessage({ bridge: "JSBridge", state }, appOrigin);
  if (failed === undefined) addEventListener("DOMContentLoaded", () => tellState("finished"));
  else tellState("failed"); // the host has nothing else to show

  // Browsers keep a frame's cookies only with these attributes.
  const { get, set } = Object.getOwnPropertyDescriptor(Document.prototype, "cookie");
  Object.defineProperty(document, "cookie", {
    configurable: true,
    get,
    set(text) {
      const [pair, ...attributes] = String(text).split(";");
      const kept = attributes.filter((attribute) => !/^\s*(domain|samesite|secure|partitioned)\b/i.test(attribute));
      set.call(document, [pair, ...kept, "SameSite=None", "Secure", "Partitioned"].join(";"));
    },
  });

  const waiting = new Map();
  let calls = 0;

  addEventListener("message", ({ source, origin, data }) => {
    if (source !== parent || origin !== appOrigin || data?.bridge !== "JSBridge") return;
    waiting.get(data.call)?.(data.reply);
    waiting.delete(data.call);
  });

  window.JSBridge = {
    call(apiName, data) {
      calls += 1;
      parent.postMessage({ bridge: "JSBridge", call: calls, request: JSON.stringify({ apiName, data }) }, appOrigin);
      return new Promise((resolve) => waiting.set(calls, resolve));
    },
  };
})();
