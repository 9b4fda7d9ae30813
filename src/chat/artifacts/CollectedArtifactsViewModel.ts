import { Notifier } from "../../foundation/Notifier";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { RefreshController } from "../../ui/controls/lists/RefreshController";
import { type Artifact, changedArtifact, listArtifactSnapshots, updateArtifactStatus } from "./artifactCalls";

const pageLength = 30;

/** The starred artifacts of all chats, as the service lists them. */
export class CollectedArtifactsViewModel extends Notifier {
  readonly paging = new RefreshController();
  /** The load whose answer counts. */
  #load: object | undefined;
  #page = 0;
  /** Undefined until the first page is there. */
  artifacts: readonly Artifact[] | undefined;
  hasFailed = false;

  constructor() {
    super();
    this.lifetime.addEventListener(
      "abort",
      changedArtifact.subscribe((changed) => this.#put(changed!)),
    );
    void this.loadCollectedArtifacts();
  }

  /** Those whose star hasn't been taken away since they were listed. */
  get starred(): readonly Artifact[] | undefined {
    return this.artifacts?.filter(({ isFavorite }) => isFavorite !== false);
  }

  async loadCollectedArtifacts(loadMore = false): Promise<void> {
    if (loadMore && this.#load) return;
    const load = {};
    this.#load = load;
    const page = loadMore ? this.#page + 1 : 0;
    if (loadMore) this.paging.setFooter("loading");
    const reply = await listArtifactSnapshots({ isFavorite: true, limit: pageLength, offset: page });
    if (this.#load !== load) return;
    this.#load = undefined;
    const hasFailed = commonHandleRespError(reply, this.artifacts !== undefined && !loadMore);
    this.hasFailed = hasFailed;
    if (hasFailed) {
      this.paging.refreshFailed();
      if (loadMore) this.paging.loadFailed();
    } else {
      const listed = reply.data.data ?? [];
      const before = loadMore ? (this.artifacts ?? []) : [];
      // One that was starred meanwhile has pushed the others on.
      const isNew = ({ uid }: Artifact) => !before.some((each) => each.uid === uid);
      this.artifacts = [...before, ...listed.filter(isNew)];
      this.#page = page;
      this.paging.refreshCompleted();
      if (listed.length < pageLength) this.paging.loadNoData();
      else this.paging.loadComplete();
    }
    this.notifyListenersSafely();
  }

  async unstarCollectedArtifact(uid: string): Promise<void> {
    const reply = await updateArtifactStatus({ isFavorite: false, uid });
    if (!commonHandleRespError(reply)) this.#put({ uid, isFavorite: false });
  }

  #put(changed: Artifact): void {
    this.artifacts = this.artifacts?.map((each) => (each.uid === changed.uid ? { ...each, ...changed } : each));
    // What stood on the next page has moved up to the last one.
    if (changed.isFavorite === false) this.#page = Math.max(this.#page - 1, -1);
    this.notifyListenersSafely();
  }
}
