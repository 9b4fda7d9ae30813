import { here, ownAddress, pathOf, realAddress } from "./addresses";
import { takeWritten } from "./cookies";
import { facts } from "./facts";
import { changedAddress } from "./madeCode";
import { tell, tellLeaving } from "./tell";

interface Leaving {
  readonly replace?: boolean;
  /** The number of a frame in this page that is to go there. */
  readonly embedded?: number;
  readonly form?: FormData | URLSearchParams;
  readonly download?: string | undefined;
}

/** The app moves the frame, also one within this page: the address that leads there gives access, so no page sees it. */
export async function leaveFor(address: string | URL, { form, replace = false, ...more }: Leaving = {}): Promise<void> {
  const to = realAddress(address);
  if (!/^https?:$/.test(to.protocol)) {
    tell({ type: "outside", address: to.href });
    return;
  }
  const message = { type: "leave", address: to.href, replace, path: pathOf(location), ...more } as const;
  if (!form) {
    tellLeaving({ ...message, cookies: takeWritten() });
    return;
  }
  tell({ type: "leaving" });
  const sent = fetch(`${here}/_host/form?${encodeURIComponent(to.href)}`, { method: "POST", body: form });
  const id = await sent.then((answer) => (answer.ok ? answer.text() : "")).catch(() => "");
  // Without an id the app would ask for the address alone. So the page stays, with all that was entered.
  if (id) tellLeaving({ ...message, form: id });
  else tell({ type: "unsent" });
}

function formOf({ formData, sourceElement }: NavigateEvent): Leaving["form"] {
  if (!formData) return undefined;
  const button = sourceElement as HTMLButtonElement | HTMLFormElement | null;
  const form = (button as HTMLButtonElement | null)?.form ?? button;
  const type = (button as HTMLButtonElement | null)?.formEnctype || (form as HTMLFormElement | null)?.enctype;
  const hasFiles = [...formData.values()].some((value) => value instanceof File);
  if (type ? type === "multipart/form-data" : hasFiles) return formData;
  return new URLSearchParams([...formData].map(([name, value]) => [name, value instanceof File ? value.name : value]));
}

// This event tells of every way out before it happens: links, forms, `location =`, refreshes, "market:".
navigation.addEventListener("navigate", (event) => {
  const { destination, navigationType, downloadRequest } = event;
  if (!event.cancelable || navigationType === "reload" || /^(blob|data|about):/.test(destination.url)) return;
  const replace = navigationType !== "push";
  if (destination.sameDocument) {
    if (replace) return;
    event.preventDefault();
    location.replace(ownAddress(destination.url));
    tell({ type: "pushed", path: pathOf(location), state: null });
    return;
  }
  event.preventDefault();
  const form = formOf(event);
  const to = realAddress(destination.url);
  // Other sites' files are saved only when these say so.
  const isSaved = downloadRequest !== null && to.origin === facts.origin;
  const download = isSaved ? downloadRequest || to.pathname.split("/").at(-1) || to.hostname : undefined;
  void leaveFor(to, { replace, ...(form && { form }), ...(download && { download }) });
});

/** Whether a link or a form leads to another window: the app's own, or one that isn't there. */
function opensElsewhere(target = ""): boolean {
  const name = target || document.querySelector<HTMLBaseElement>("base[target]")?.target || "_self";
  return name.toLowerCase() !== "_self" && !document.querySelector(`iframe[name="${CSS.escape(name)}"]`);
}

// These would need pop-ups or the app's own window, so the event above doesn't tell of them.
addEventListener("click", (event) => {
  const link = linkIn(event);
  if (!link || event.defaultPrevented) return;
  const isCode = link.protocol === "javascript:";
  if (!isCode && !opensElsewhere(link.target)) return;
  event.preventDefault();
  if (isCode) location.href = changedAddress(link.href);
  else if (/^_(top|parent)$/i.test(link.target)) void leaveFor(link.href);
  else tell({ type: "window", address: realAddress(link.href).href });
});
addEventListener("submit", ({ target, submitter }) => {
  const form = target as HTMLFormElement;
  const button = submitter as HTMLButtonElement | null;
  if (opensElsewhere(button?.formTarget || form.target))
    for (const it of [form, button]) it?.setAttribute("target", "_self");
  if (button?.formTarget) button.formTarget = "_self";
});

/** Many pages open an empty window first and then say where it leads. */
window.open = (address = "") => {
  const show = (to: string | URL) => tell({ type: "window", address: realAddress(to).href });
  if (address && address !== "about:blank") show(address);
  const place = {
    assign: show,
    replace: show,
    set href(to: string) {
      show(to);
    },
  };
  const opened = { closed: false, close() {}, focus() {}, blur() {}, postMessage() {}, opener: null };
  return Object.defineProperty(opened, "location", { get: () => place, set: show }) as unknown as Window;
};

function linkIn(event: Event): HTMLAnchorElement | undefined {
  const isLink = (it: EventTarget) => it instanceof Element && it.matches("a[href], area[href]");
  return event.composedPath().find(isLink) as HTMLAnchorElement | undefined;
}

// A link that is copied or dragged away has its real address.
for (const type of ["contextmenu", "dragstart", "copy"]) {
  addEventListener(
    type,
    (event) => {
      const chosen =
        type === "copy" ? [...document.links].filter((it) => getSelection()?.containsNode(it, true)) : [linkIn(event)];
      for (const link of chosen) {
        const given = link?.getAttribute("href");
        if (!link || !given || !/^https?:$/.test(link.protocol)) continue;
        link.setAttribute("href", realAddress(link.href).href);
        setTimeout(() => link.setAttribute("href", given));
      }
    },
    true,
  );
}
