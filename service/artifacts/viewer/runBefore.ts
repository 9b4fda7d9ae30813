/**
 * Runs in an artifact's own frame before anything of the artifact does. It is handed there as text, so it uses nothing
 * from outside.
 */
export function runBefore(): void {
  /** As long as a script may keep everything else waiting, in ms. */
  const longestTurn = 1500;
  let turnBegan = 0;
  let rounds = 0;

  function round(): void {
    rounds += 1;
    if (turnBegan && rounds % 100) return;
    const now = performance.now();
    if (!turnBegan) {
      turnBegan = now;
      // Comes when the script lets go.
      setTimeout(() => {
        turnBegan = 0;
      });
    } else if (now - turnBegan > longestTurn) throw new Error("This loop has no end.");
  }

  /** Without an origin a frame has no storage, and many pages fail without any. */
  function memory(): Storage {
    const texts = new Map<string, string>();
    const storage = {
      getItem: (key: string) => texts.get(String(key)) ?? null,
      setItem: (key: string, value: string) => void texts.set(String(key), String(value)),
      removeItem: (key: string) => void texts.delete(String(key)),
      clear: () => texts.clear(),
      key: (index: number) => [...texts.keys()][index] ?? null,
    };
    return new Proxy(storage as Storage, {
      get: (_, name) =>
        name === "length" ? texts.size : name in storage ? Reflect.get(storage, name) : texts.get(String(name)),
      set: (_, name, value) => {
        storage.setItem(String(name), value);
        return true;
      },
      deleteProperty: (_, name) => {
        storage.removeItem(String(name));
        return true;
      },
    });
  }

  /** To a place in the page. Anywhere else the frame would only show that it was refused. */
  function go(isPlace: boolean, target: unknown): unknown {
    const address = String(target);
    if (isPlace || address.startsWith("#")) location.replace(`#${address.replace(/^#/, "")}`);
    return target;
  }

  const notice = document.createElement("dialog");
  notice.style.cssText =
    "max-width: 70vw; padding: 20px; border: 0; border-radius: 12px; white-space: pre-wrap; font: 16px/1.5 system-ui, sans-serif";
  notice.addEventListener("click", () => notice.close());

  /** Without a browser's dialogs nobody would learn who has won a game. */
  function tell(words: unknown = ""): void {
    notice.textContent = `${notice.open ? `${notice.textContent}\n` : ""}${words}`.slice(-1000);
    if (!notice.isConnected) document.documentElement.append(notice);
    if (!notice.open) notice.showModal();
  }

  Object.defineProperties(window, {
    $go: { value: go },
    $round: { value: round },
    alert: { value: tell, writable: true },
    localStorage: { value: memory() },
    sessionStorage: { value: memory() },
  });

  // "Back" belongs to the app.
  history.pushState = history.replaceState;

  // Links lead nowhere but to places in the page. Forms can't be sent, and so the browser doesn't tell the page either.
  addEventListener("click", (event) => {
    const target = event.target as Element;
    const link = target.closest?.("a[href]");
    if (link) {
      event.preventDefault();
      const place = link.getAttribute("href")!;
      if (place.length > 1 && place.startsWith("#")) document.getElementById(place.slice(1))?.scrollIntoView();
    }
    const button = target.closest?.<HTMLButtonElement | HTMLInputElement>("button, input[type=submit]");
    const { form } = button ?? {};
    if (!form || button!.type !== "submit" || event.defaultPrevented) return;
    event.preventDefault();
    if (!form.noValidate && !form.reportValidity()) return;
    form.dispatchEvent(new SubmitEvent("submit", { bubbles: true, cancelable: true, submitter: button! }));
  });
}
