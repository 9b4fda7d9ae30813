/*
 * Ties a browser tab to a run of the search agent. `uriChanged` takes up an address, `load`
 * fetches its run, and `#show` subscribes to it, while `#replace` sends the tab to a page of
 * answers if the run is missing. The views read `createStatus`, `agent` and `isShown` from here
 * and are told of changes through the notifier. Everything that belongs to one address is cleared
 * together in `#reset`, which has to run before the next address is set.
 */
import { type ComponentType, lazy, Suspense } from "react";
import { loggedBody } from "../../foundation/log/loggedBody";
import { logError, logInfo } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import type { ApiFailure } from "../../foundation/requests/ApiResult";
import { isLost, RequestError } from "../../foundation/requests/RequestError";
import { webAddress } from "../../foundation/requests/webAddresses";
import { services } from "../../foundation/services";
import { readSetting } from "../../foundation/storage/readSetting";
import { useNotifier } from "../../foundation/useNotifier";
import { text } from "../../l10n/texts";
import { isOnline } from "../../platform/connectivity";
import { hapticImpact } from "../../platform/haptics";
import { showToast } from "../../ui/overlay/showToast";
import {
  isSearchAgentAddress,
  isSharedSearchLink,
  mapSearchShareLink,
  searchAnswersUrl,
  taskIdOf,
} from "../../ui/web/searchAddresses";
import type { BrowserPageComponent } from "../page/BrowserPageComponent";
import type { BrowserViewModel } from "../page/BrowserViewModel";
import { pageQueryOf } from "../page/pageQueryOf";
import type { AgentSource } from "./agentMessages";
import { captureView } from "./captureView";
import { openSearchAgentShareSheet } from "./openSearchAgentShareSheet";
import { SearchAgent } from "./SearchAgent";
import { isAtWork } from "./SearchAgentProcess";

const tag = "SearchAgentViewModel";
const SearchAgentPage = lazy(() => import("./SearchAgentPage"));
const SearchAgentInputBar = lazy(() => import("./SearchAgentInputBar"));

type SearchAgentCreateStatus = "empty" | "creating" | "created" | "failed";

/** Shows a run of the search agent where a web page would be, for the addresses that name one. */
export class SearchAgentViewModel extends Notifier implements BrowserPageComponent {
  readonly views = {
    inPlaceOfPage: () => <Later search={this} Part={SearchAgentPage} />,
    aboveToolbar: () => <Later search={this} Part={SearchAgentInputBar} />,
  };
  createStatus: SearchAgentCreateStatus = "empty";
  createError: string | undefined;
  agent: SearchAgent | undefined;
  /** What scrolls. */
  list: HTMLElement | undefined;
  readonly #browser: BrowserViewModel;
  /**
   * Set only while the tab is at a run's address, so it also decides `isShown`. `load` compares it
   * after waiting, to notice that the tab has moved on.
   */
  #address: string | undefined;
  /**
   * Ends the subscription and the hold on the agent that is shown. It does nothing while there is
   * none, so it can be called at any time.
   */
  #letGo = () => {};
  #hasAsked = false;
  /** The page that takes the place of a run that the service doesn't know. */
  #replacement: string | undefined;

  constructor(browser: BrowserViewModel) {
    super();
    this.#browser = browser;
  }

  get isShown(): boolean {
    return this.#address !== undefined;
  }

  get isShared(): boolean {
    return this.#address !== undefined && isSharedSearchLink(this.#address);
  }

  replaceAddress(address: string): string | undefined {
    return mapSearchShareLink(address);
  }

  titleOf(address: string): string | undefined {
    // `||` lets the general name stand in for an empty query as well as for a missing one.
    return isSearchAgentAddress(address)
      ? pageQueryOf(address, this.#browser.title) || text("tessorSearch")
      : undefined;
  }

  async capture(): Promise<Blob> {
    // The page sets `list` only while a run is mounted, so a capture during loading or after a
    // failure rejects.
    if (!this.list) throw new Error("There is nothing to see yet.");
    return captureView(this.list);
  }

  /** Somebody else's run goes on by the link that it came by. */
  share(address: string): boolean {
    return !isSharedSearchLink(address) && openSearchAgentShareSheet(address);
  }

  refresh(): boolean {
    // A run that is held is read again in place and keeps its draft and scroll offset. Without
    // one, as after a failure, the whole loading starts over.
    if (this.agent) void this.agent.read();
    else if (this.isShown) void this.load();
    return this.isShown;
  }

  uriChanged(from: string, to: string): void {
    // The same address can be reported more than once. Going on would drop the run that is shown
    // and load it again.
    if (to === this.#address) return;
    logInfo(tag, "uri changed");
    // Only a question that has got somewhere leaves its field.
    if (this.#hasAsked && this.agent && !this.#browser.frame?.failure) this.agent.setDraft("");
    // This has to come after the draft is cleared, as it forgets both the agent and `#hasAsked`.
    if (from !== to || this.isShown) this.#reset();
    if (!isSearchAgentAddress(to)) return;
    // Listeners need no notice here: `load` tells them before it first waits, be it of "creating"
    // or of a failure.
    this.#address = to;
    void this.load();
  }

  progressChanged(progress: number): void {
    // `#replacement` stays set until `load` or `#reset` clears it, so until then each finished
    // page load tries again.
    if (progress !== 100 || !this.#replacement) return;
    if (this.#browser.frame?.failure) this.#fail(text("networkErrorCheckConnection"));
    else this.#replace(this.#replacement);
  }

  async load(): Promise<void> {
    // Needs an address, so callers check `isShown` or have just set one. The copy is what the
    // result is measured against later.
    const address = this.#address!;
    const taskId = taskIdOf(address);
    if (!taskId) {
      this.#fail(undefined);
      return;
    }
    this.createStatus = "creating";
    this.#replacement = undefined;
    this.notifyListenersSafely();
    const outcome = await services.searchQueryService.openTask(taskId, this.isShared);
    // If the tab went from run A to run B during the wait, A's result arrives here with another
    // address set and is dropped.
    if (this.disposed || this.#address !== address) return;
    // A run counts as missing in two forms: an agent without any process that isn't at work, or a
    // failure with code 404. An empty run that is still running is merely young and gets shown.
    const isAgent = outcome instanceof SearchAgent;
    // The service may say it by the answer's status, too.
    const isMissing = isAgent ? outcome.processes.length === 0 && !isAtWork(outcome.status) : outcome.code === 404;
    const query = pageQueryOf(address);
    // A replacement needs the question from the address. Without one, or for a shared run, the
    // outcome is shown as it is: an empty agent by `#show`, a 404 by `#fail`.
    if (isMissing && query && !this.isShared) this.#replace(answersFor(query));
    else if (isAgent) this.#show(outcome);
    else this.#fail(this.#reasonOf(outcome));
  }

  /** Nothing can be asked through the agent any more, so the page with answers takes a new question. */
  askQuestion(): void {
    // A draft of "  owls " asks for "owls", and one of blanks alone asks for nothing.
    const question = this.agent?.draft.trim();
    if (!question || isAtWork(this.agent!.status)) return;
    if (!isOnline()) {
      showToast(text("noInternetConnection"), { type: "error" });
      return;
    }
    hapticImpact("medium");
    // The draft isn't cleared yet. `uriChanged` does that when the tab really gets to a new
    // address, so a question that fails to load is still in its field.
    this.#hasAsked = true;
    this.#browser.load(answersFor(question));
  }

  stopRun(): void {
    showToast(text("searchNotStopped"), { type: "warning" });
  }

  /** Also for "Skip". What was entered stays. */
  answerForm(): void {
    showToast(text("searchAnswerNotSent"), { type: "warning" });
  }

  onTapReference(number: string): void {
    // Indexes are compared as text, so a tapped " 3 " finds the source with index 3. A number
    // without a source does nothing.
    const source = this.agent?.sources.find(({ idx }) => String(idx) === number.trim());
    logInfo(tag, `onTapReference: ${number} ${source?.url && loggedBody(source.url)}`);
    if (source) this.openSource(source);
  }

  openSource({ url }: AgentSource): void {
    if (url) this.openUrl(url);
  }

  /** Whatever an answer says, only pages of the web open. */
  openUrl(address: string): void {
    if (webAddress(address)) this.#browser.load(address);
  }

  onListScrolled(): void {
    if (!this.list || !this.agent) return;
    const { scrollTop, scrollHeight, clientHeight } = this.list;
    // Kept on the agent, from where the page restores it when the list is mounted again.
    this.agent.scrollOffset = scrollTop;
    this.#tellOfScroll(scrollTop, scrollHeight > clientHeight);
  }

  override dispose(): void {
    // The log line comes first because `#reset` forgets the agent.
    logInfo(tag, `dispose search agent: ${this.agent?.taskId}`);
    this.#reset();
    super.dispose();
  }

  #show(agent: SearchAgent): void {
    // Lets go of the run shown before, if there is one, so that no listener or hold of it is left
    // behind.
    this.#letGo();
    const release = agent.hold();
    // Starting from the process that is already there keeps earlier stages and errors from being
    // felt or logged as new.
    let seen = agent.processes.at(-1);
    const stopListening = agent.subscribe(() => {
      const last = agent.processes.at(-1);
      if (last === seen) return;
      // Only a changed number of stages within the same question counts. Going from two stages to
      // three gives a tap while the run is at work; a new question has another id and gives none.
      const isLonger = last?.id === seen?.id && last?.stages.length !== seen?.stages.length;
      if (isLonger && isAtWork(agent.status)) hapticImpact("medium");
      if (last?.error && !seen?.error) logError(tag, `receive error: ${last.error.data.name}`);
      // A change of status alters the picture without any scrolling, so the components are told as
      // if the list had moved.
      if (last?.status !== seen?.status) this.#tellOfScroll(agent.scrollOffset, true);
      seen = last;
    });
    this.#letGo = () => {
      stopListening();
      release();
    };
    const { tabId, address } = this.#browser;
    if (agent.title) void services.browserTabs.notePage(tabId, address, { title: agent.title });
    this.agent = agent;
    this.createStatus = "created";
    this.notifyListenersSafely();
    this.#browser.notifyListenersSafely(); // the address field has a title now
  }

  /** The tab may not be known yet. Then `progressChanged` comes back to it. */
  #replace(address: string): void {
    this.#replacement = address;
    this.#browser.frame?.loadInPlace(address);
  }

  #fail(reason: string | undefined): void {
    this.createStatus = "failed";
    this.createError = reason;
    this.notifyListenersSafely();
  }

  #reasonOf({ error, msg }: ApiFailure): string | undefined {
    // The first match decides. The service's own message is used only for the user's own run and
    // when neither kind of request error applies; an empty one becomes `undefined`.
    if (isLost(error)) return text("networkErrorCheckConnection");
    if (error instanceof RequestError) return text("serviceError");
    return this.isShared ? text("searchUnavailable") : msg || undefined;
  }

  /** The tab's picture follows what is to be seen. */
  #tellOfScroll(y: number, canScroll: boolean): void {
    for (const component of this.#browser.components) component.scrolled?.({ y, canScroll });
  }

  #reset(): void {
    this.#letGo();
    // Without this, a second reset would release the same agent twice.
    this.#letGo = () => {};
    this.#hasAsked = false;
    this.#replacement = undefined;
    this.#address = undefined;
    this.agent = undefined;
    this.createStatus = "empty";
    this.createError = undefined;
    this.notifyListenersSafely();
  }
}

interface LaterProps {
  search: SearchAgentViewModel;
  Part: ComponentType<{ search: SearchAgentViewModel }>;
}

/** Most pages of the browser show no run: its code would only hold up theirs. */
function Later({ search, Part }: LaterProps) {
  // `Part` is lazy, so its import starts with the first render in which a run is shown. Until it
  // has arrived, `Suspense` has no fallback and draws nothing.
  const isShown = useNotifier(search, ({ isShown }) => isShown);
  return (
    isShown && (
      <Suspense>
        <Part search={search} />
      </Suspense>
    )
  );
}

/**
 * The setting is read at each call, so a change applies from the next question on.
 */
const answersFor = (question: string) => searchAnswersUrl(question, { pro: readSetting("enableProSearch") });
