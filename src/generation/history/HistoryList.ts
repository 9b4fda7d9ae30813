import { ImageModelCapabilityEnum } from "../../data/records/config/generationOptions";
import { logInfo } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { RefreshController } from "../../ui/controls/lists/RefreshController";
import { type GenerationHistoryItem, runningCode } from "../engine/GenerationRecord";
import { isTaskFinished } from "../engine/generationStatus";
import type { ImageGenerationTask } from "../engine/ImageGenerationTask";
import { getHistoryList, type HistoryPage } from "../engine/imageToolsRequests";
import { GenerationHistoryType } from "./GenerationHistoryType";

/** How many runs the service is asked for at once. */
const limit = 20;
/** Any code that says neither "done" nor "under way". */
const failed = 1;

const taskTypes = { ...ImageModelCapabilityEnum, workflow: "workflow" } as const;

/** One of the lists of the history: what the service has, page by page, and what is under way. */
export class HistoryList extends Notifier {
  readonly type: GenerationHistoryType;
  readonly paging = new RefreshController();
  readonly #manager = services.imageGenerationTaskManager;
  readonly #watched = new Set<ImageGenerationTask>();
  /** As far as the service has listed them, the newest first. Undefined until it has answered. */
  #records: readonly GenerationHistoryItem[] | undefined;
  /** Each refresh begins the list anew. What was asked for before it counts no more. */
  #refreshes = 0;
  /** What is shown. */
  runs: readonly GenerationHistoryItem[] = [];
  state: "loading" | "failed" | "ready" = "loading";

  constructor(type: GenerationHistoryType) {
    super();
    this.type = type;
    this.onDispose(this.#manager.removed.subscribe(() => this.#show()));
  }

  /** Begins the list anew. */
  async refresh(): Promise<void> {
    const refresh = ++this.#refreshes;
    if (this.runs.length === 0) this.#show("loading");
    const page = await this.#ask(0);
    if (refresh !== this.#refreshes || this.disposed) return;
    if (!page) {
      this.paging.refreshFailed();
      return this.#show(this.#records ? "ready" : "failed");
    }
    this.#records = page.runs;
    this.paging.refreshCompleted();
    this.paging.setFooter(page.count > 0 ? "idle" : "noMore");
    this.#show("ready");
  }

  /** Learns what has come, changed or gone meanwhile. What lies below stays, and so does the place in the list. */
  async lookAgain(): Promise<void> {
    if (!this.#records) return this.refresh();
    const refresh = this.#refreshes;
    const page = await this.#ask(0);
    if (!page || refresh !== this.#refreshes || this.disposed) return;
    const known = new Set(this.#records.map(({ id }) => id));
    const oldest = page.runs.at(-1);
    const older = this.#records.filter(({ createdAt }) => oldest && createdAt <= oldest.createdAt);
    // With a gap in between, or without older ones, the list begins anew. Only an empty page says that there are none.
    let goesOn = page.runs.some(({ id }) => known.has(id));
    if (goesOn && page.count < limit && older.length > 1) goesOn = (await this.#ask(page.count))?.count !== 0;
    if (refresh !== this.#refreshes || this.disposed) return;
    if (goesOn) {
      this.#records = onceEach([...page.runs, ...older]);
    } else {
      this.#refreshes += 1;
      this.#records = page.runs;
      this.paging.refreshCompleted(); // one that is under way counts no more
      this.paging.setFooter(page.count > 0 ? "idle" : "noMore");
    }
    this.#show("ready");
  }

  /**
   * The service counts from the newest run, so what comes or goes elsewhere moves all others. Each page therefore begins
   * with the last run that is known. Where only older ones stand some have gone, and the page before is needed too.
   */
  async loadMore(): Promise<void> {
    const refresh = this.#refreshes;
    const records = this.#records ?? [];
    const known = new Set(records.map(({ id }) => id));
    const last = records.at(-1);
    const isNext = ({ id, createdAt }: GenerationHistoryItem) =>
      !known.has(id) && (last === undefined || createdAt <= last.createdAt);
    let found: readonly GenerationHistoryItem[];
    let joins = false;
    let former: string | undefined;
    for (let offset = Math.max(0, records.length - 1); ; ) {
      const page = await this.#ask(offset);
      if (this.disposed) return;
      if (refresh !== this.#refreshes) return this.paging.loadComplete();
      if (!page) return this.paging.loadFailed();
      found = page.runs.filter(isNext);
      joins ||= offset === 0 || found.length < page.runs.length;
      const first = page.runs[0]?.id;
      const isRepeated = first !== undefined && first === former;
      former = first;
      if (!joins) offset = Math.max(0, offset - limit);
      else if (found.length === 0 && page.count > 0 && !isRepeated) offset += page.count;
      else break;
    }
    this.#records = onceEach([...(this.#records ?? []), ...found]);
    if (found.length > 0) this.paging.loadComplete();
    else this.paging.loadNoData();
    this.#show();
  }

  async #ask(offset: number): Promise<HistoryPage | undefined> {
    logInfo("GenerationHistoryViewModel", `_fetchHistory: offset: ${offset}, type: ${this.type}`);
    const reply = await getHistoryList({ category: this.type, limit, offset });
    return commonHandleRespError(reply, false) ? undefined : reply.data;
  }

  #show(state = this.state): void {
    const { removed } = this.#manager;
    const records = this.#records ?? [];
    this.#watch(records);
    const listed = new Set(records.map(({ createInfo }) => createInfo?.taskUid));
    // The service doesn't know them yet, or they are older than what it has listed so far.
    const others = [...this.#watched]
      .filter(({ taskId, state }) => !listed.has(taskId) && !isTaskFinished(state.value.status))
      .map(asRecord);
    this.runs = [...others, ...records.map((record) => this.#asItStands(record))].filter(
      ({ id }) => !removed.value.has(id),
    );
    this.state = state;
    this.notifyListenersSafely();
  }

  /** The end of a run is known here before the service lists it. */
  #asItStands(record: GenerationHistoryItem): GenerationHistoryItem {
    if (record.resultCode !== runningCode) return record;
    const status = this.#manager.tasks.get(record.createInfo?.taskUid ?? "")?.state.value.status;
    if (status?.kind === "completed") return { ...record, ...status.result };
    // Where the app only couldn't ask any more, the service knows better.
    const hasFailed = status?.kind === "failed" && status.errorType !== "networkError";
    return hasFailed ? { ...record, resultCode: failed } : record;
  }

  /** Follows what is under way, wherever it began. */
  #watch(records: readonly GenerationHistoryItem[]): void {
    for (const record of records) {
      const known = this.#manager.tasks.get(record.createInfo?.taskUid ?? "");
      if (record.resultCode === 0) known?.catchUp(record); // for the page that shows it
      if (record.resultCode !== runningCode || known) continue;
      void this.#manager.taskForHistoryItem(record).then((task) => task && !this.disposed && this.#watchTask(task));
    }
    for (const task of this.#manager.tasks.values()) this.#watchTask(task);
  }

  #watchTask(task: ImageGenerationTask): void {
    const { args, status } = task.state.value;
    const isWanted = this.type === GenerationHistoryType.all || this.type === categoryOf(args.kind);
    if (!isWanted || isTaskFinished(status) || this.#watched.has(task)) return;
    this.#watched.add(task);
    this.onDispose(task.state.subscribe(() => this.#takeProgress(task)));
  }

  #takeProgress({ taskId, state }: ImageGenerationTask): void {
    const { status } = state.value;
    const isListed = this.#records?.some(({ createInfo }) => createInfo?.taskUid === taskId);
    const isBegun = status.kind !== "pending" && status.kind !== "started";
    if (isBegun && !isListed) void this.lookAgain();
    else this.#show();
  }
}

/** The newest first. Where one stands twice, the first counts. */
function onceEach(records: readonly GenerationHistoryItem[]): GenerationHistoryItem[] {
  const seen = new Set<string>();
  const each = records.filter(({ id }) => !seen.has(id) && seen.add(id));
  return each.sort(({ createdAt: left }, { createdAt: right }) => (left === right ? 0 : left < right ? 1 : -1));
}

const categoryOf = (kind: keyof typeof taskTypes) =>
  kind.endsWith("ToVideo") ? GenerationHistoryType.video : GenerationHistoryType.image;

/** A run as the service will list it. */
function asRecord({ taskId, state }: ImageGenerationTask): GenerationHistoryItem {
  const { args, imageToolsId, startedAt } = state.value;
  return {
    id: imageToolsId === undefined ? taskId : String(imageToolsId),
    category: categoryOf(args.kind),
    createInfo: { taskUid: taskId },
    createdAt: new Date(startedAt).toISOString(),
    updatedAt: "",
    taskType: taskTypes[args.kind],
    resultCode: runningCode,
    userId: 0,
  };
}
