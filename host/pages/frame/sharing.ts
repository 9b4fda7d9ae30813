import { realAddress } from "./addresses";
import { facts } from "./facts";
import { tell } from "./tell";

/** Not all code of a page can be changed, so some still finds the page's name here. */
const withRealOrigin = (text: string) => text.replaceAll(location.origin, facts.origin);

addEventListener("copy", (event) => {
  const field = document.activeElement as HTMLInputElement | null;
  const selected = field?.value?.slice(field.selectionStart ?? 0, field.selectionEnd ?? 0) || String(getSelection());
  if (event.defaultPrevented || !selected.includes(location.origin)) return;
  event.preventDefault();
  event.clipboardData?.setData("text/plain", withRealOrigin(selected));
});

// Frames may copy only what somebody has selected, which a page can also say by itself.
Object.defineProperty(Clipboard.prototype, "writeText", {
  configurable: true,
  async value(text: string) {
    const fill = (event: ClipboardEvent) => {
      event.preventDefault();
      event.stopImmediatePropagation();
      event.clipboardData?.setData("text/plain", withRealOrigin(String(text)));
    };
    addEventListener("copy", fill, { capture: true, once: true });
    const isCopied = document.execCommand("copy");
    removeEventListener("copy", fill, { capture: true });
    if (!isCopied) throw new DOMException("The page may not copy now", "NotAllowedError");
  },
});

// Frames may not open the phone's share sheet, so the app does.
const canShare = (data?: ShareData) => !!data && !data.files?.length;
Object.defineProperties(Navigator.prototype, {
  canShare: { configurable: true, value: canShare },
  share: {
    configurable: true,
    async value({ title = "", text = "", url }: ShareData) {
      tell({ type: "share", title, text, ...(url !== undefined && { url: realAddress(url).href }) });
    },
  },
});
