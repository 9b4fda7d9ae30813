/*
 * Builds the table of functions that web pages in the app's frames may call. A handler takes the
 * page's data first and, where it needs them, the frame and the app's page around it second. The
 * data is untyped, so handlers check or convert fields before they hand them to services, dialogs
 * or requests. Several problems are told to the page as a returned object with a message, while
 * others are only logged or end the call quietly.
 */
import { createBotFromPage } from "../bots/editor/createBotFromPage";
import { VideoHighlight } from "../data/records/VideoHighlight";
import { logInfo, logWarning } from "../foundation/log/logger";
import { noteLatestPhoto } from "../foundation/pictures/latestPhoto";
import { isObject, list, mapOf, text as textOf } from "../foundation/record";
import { openUrlExternally, webAddress } from "../foundation/requests/webAddresses";
import { loadArea, registerService, services } from "../foundation/services";
import { startRecord } from "../foundation/startRecord";
import { text } from "../l10n/texts";
import { confirmDeleteNote } from "../notes/confirmDeleteNote";
import { showMemoShareSheet } from "../notes/page/showMemoShareSheet";
import { saveFile } from "../platform/shareSheet";
import { showToast } from "../ui/overlay/showToast";
import { fetchForPage } from "../ui/web/fetchForPage";
import type { PageFetch } from "../ui/web/frameMessages";
import { isServicePage } from "../ui/web/isServicePage";
import type { PageView } from "../ui/web/neighbours";

/**
 * What the service's own web pages can ask of the app, by the name of the object that they call. The app's page around
 * the frame adds the methods that need it.
 */
registerService("pageMethods", () => ({
  JSBridge: {
    saveSessionId,
    jumpBotInfo,
    // A missing `enable` counts as true, but any value other than true itself, such as 1, turns
    // the full screen off.
    fullScreen: ({ enable = true }, { frame }) => frame.fillScreen(enable === true),
    open: openPage,
    fetch: fetchText,
    report,
    popupPage: (_, { page }) => page.close(),
    copy: ({ content = "" }) => navigator.clipboard.writeText(String(content)),
    showTabBar: ({ show }) => logInfo("webview", `showTabBar ${show}`),
    contentLoaded: () => logInfo("webview", "contentLoaded"),
    // The result is dropped here, so a page that calls this way doesn't learn that the id was
    // empty; the same method in the other object tells it.
    openChat: ({ bot_id }) => void openChat(bot_id, "webview"),
  },
  TessorJSBridge: {
    getVersion: () => startRecord().version,
    fetch: fetchFromService,
    popupPage: (result, { page }) => page.close(result),
    showKeyboard: (_, { frame }) => frame.focus(),
    hideKeyboard: (_, { frame }) => frame.blur(),
    openChat: ({ bot_id }) => (openChat(bot_id, "NativeSDK") ? null : { msg: "bot id is empty" }),
    openInExternalBrowser,
    createBot: createBotFromPage,
    deleteMemo,
    shareMemo,
    memoContinueInChat,
    saveImageToGallery,
  },
}));

/**
 * Values stay unknown until a handler has narrowed them, because the page decides what it sends.
 */
type Data = Readonly<Record<string, unknown>>;
const textsOf = mapOf(textOf);

async function saveSessionId({ sessionId }: Data): Promise<unknown> {
  if (typeof sessionId !== "string" || !sessionId) return { code: -1, msg: "empty sessionId", data: null };
  return services.signInFlow.signInWithSession(sessionId);
}

/**
 * The editor's service belongs to the "bots" area, which the current page may not have loaded, so
 * the area has to be there before the service is used.
 */
async function jumpBotInfo({ uid }: Data): Promise<void> {
  if (typeof uid !== "string" || !uid) return showToast("invalid uid", { type: "error" });
  await loadArea("bots");
  void services.openBotEditor({ type: "bot-detail", bot: { uid, name: "" } });
}

function openPage({ url }: Data, { frame }: PageView): void {
  // A path such as "/a" takes its origin from the frame's present page. Without such a page it
  // goes on as it stands.
  const link = String(url);
  // The service's pages also name others of their own site by their paths.
  const address = webAddress(link.startsWith("/") && frame.page ? new URL(link, frame.page.address).href : link);
  // Only the value "1" sends the address out of the app. The mark is removed first:
  // "?tessor_external_open=1&b=2" opens as "?b=2".
  if (address?.searchParams.get("tessor_external_open") === "1") {
    address.searchParams.delete("tessor_external_open");
    openUrlExternally(address.href);
  } else if (address) frame.handlers?.openWindow(address.href);
}

async function fetchText({ url, headers }: Data): Promise<unknown> {
  if (typeof url !== "string" || !url) return { code: -1, msg: "empty url", data: null };
  const { status, body } = await fetchForPage({ url, method: "GET", headers: textsOf.read(headers ?? {}) });
  return status === 200 ? { code: 0, msg: null, data: { data: body } } : null;
}

/**
 * The address is checked before the request is built, and that order must stay, since the request
 * is marked as trusted. The method is compared in capitals, so "post" works too.
 */
async function fetchFromService({ path, method, headers, body }: Data): Promise<unknown> {
  const url = webAddress(textOf.read(path));
  const kind = textOf.read(method).toUpperCase();
  if (!url || !isServicePage(url)) {
    logWarning("NativeSDK", "Blocked native.fetch request"); // the address may hold a secret
    return { code: 403, data: null, msg: "request url not allowed" };
  }
  if (kind !== "GET" && kind !== "POST") return { code: -1, data: null, msg: `${kind} not supported` };
  // A text body is sent unchanged, anything else as JSON. The JSON content type comes before the
  // page's headers, so a header with the same key replaces it. A POST without a body sends "null",
  // as `JSON.stringify(undefined)` would give no text.
  const isText = typeof body === "string";
  const question: PageFetch = {
    url: url.href,
    method: kind,
    headers: { ...(!isText && { "content-type": "application/json" }), ...textsOf.read(headers ?? {}) },
    ...(kind === "POST" && { body: isText ? body : JSON.stringify(body ?? null) }),
    trusted: true,
  };
  // The parsing is inside the `try` as well: an answer labelled as JSON that can't be parsed gives
  // code -1 instead of a rejected promise.
  try {
    const answer = await fetchForPage(question);
    // Any status but 200 counts as a failure, even 204. A status of 0 becomes -1, so a failure
    // never carries code 0.
    if (answer.status !== 200) return { code: answer.status || -1, data: null, msg: answer.statusText };
    return { code: 200, data: answer.type.includes("json") ? JSON.parse(answer.body) : answer.body, msg: null };
  } catch (error) {
    return { code: -1, data: null, msg: String(error) }; // the page waits for an answer in this form without a network, too
  }
}

/**
 * Only text values are passed on: `{ a: "x", n: 3 }` is reported as `{ a: "x" }`.
 */
function report({ eventName, extra }: Data): void {
  if (typeof eventName !== "string") return;
  const texts = Object.entries(isObject(extra) ? extra : {}).filter(([, value]) => typeof value === "string");
  services.eventTracker.reportEvent(eventName, Object.fromEntries(texts) as Record<string, string>);
}

/** Returns false when the page names no bot. */
function openChat(botUid: unknown, tag: string): boolean {
  if (typeof botUid !== "string" || !botUid) {
    logInfo(tag, "openChat: bot id is empty");
    return false;
  }
  services.eventTracker.reportEvent("chat_open_from_link_or_js", { bot_id: botUid });
  void services.openChat({ botUid });
  // True means only that an id was given. The chat is still opening, and nobody waits for it here.
  return true;
}

function openInExternalBrowser({ url }: Data): void {
  if (!url) logInfo("NativeSDK", "openInExternalBrowser: url is empty");
  else if (!openUrlExternally(String(url))) logInfo("NativeSDK", "openInExternalBrowser: url is invalid");
}

/** Deletes a note when the user confirms it, and closes the page that shows it. */
async function deleteMemo({ id }: Data, { page }: PageView): Promise<void> {
  // The question comes up only for a usable id, and the page stays open unless the user confirms.
  if (typeof id === "string" && id && (await confirmDeleteNote(id))) page.close({ deleted: true });
}

/**
 * A note counts as public only if the page says exactly true; a missing value means it isn't.
 */
function shareMemo({ id, isPublic }: Data): void {
  if (typeof id === "string" && id) showMemoShareSheet({ uid: id, isPublic: isPublic === true });
}

/** Opens a chat that continues the page's summary, or its answer to a search. */
async function memoContinueInChat(data: Data): Promise<void> {
  // Reads a field as text, and gives an empty text for a missing field or one of another type.
  const given = (name: string) => (typeof data[name] === "string" ? data[name] : "");
  const kind = given("type");
  const isSearch = kind === "searchEnhance";
  const { continueSummaryInChat } = await import("../chat/replies/page/continueSummaryInChat");
  await continueSummaryInChat({
    kind,
    title: given("originalTitle"),
    url: given("originalUrl"),
    summary: given(isSearch ? "answer" : "summary"),
    highlights: kind === "videoSummary" ? list(VideoHighlight).read(data.highlights ?? []) : [],
    question: isSearch ? given("question") : "",
  });
}

async function saveImageToGallery({ data }: Data): Promise<void> {
  if (typeof data !== "string" || !data) return;
  // Takes the picture with or without its prefix: "data:image/png;base64,AAAA" splits into an
  // empty text and "AAAA", while a bare "AAAA" leaves `picture` undefined, so `data` itself is
  // used.
  const [, picture] = data.split("data:image/png;base64,");
  // Fetching a data address lets the browser decode the base64. If that fails, the promise rejects
  // before anything is saved or the toast appears.
  const bytes = await (await fetch(`data:image/png;base64,${picture ?? data}`)).blob();
  const file = new File([bytes], `tessor_mind_map_${Math.floor(Date.now() / 1000)}.png`, { type: "image/png" });
  saveFile(file);
  noteLatestPhoto(file);
  showToast(text("savedToDevice"));
}
