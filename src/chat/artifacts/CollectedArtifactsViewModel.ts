/*
 * Keeps the starred artifacts as a paged list, with `uid` as the key of each row. The base class
 * asks for rows by offset, which `#listFrom` turns into the service's page numbers. Changes reach
 * the rows through `#put`, from this list's own unstarring as well as from `changedArtifact`.
 */
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { type ServicePage, ServicePages } from "../../ui/controls/lists/ServicePages";
import { type Artifact, changedArtifact, listArtifactSnapshots, updateArtifactStatus } from "./artifactCalls";

const limit = 30;

/** The starred artifacts of all chats. */
export class CollectedArtifactsViewModel extends ServicePages<Artifact> {
  constructor() {
    // `this` may be used in here only once `super` has returned, so the first load starts at the
    // end of the constructor.
    super({ load: (offset) => this.#listFrom(offset), keyOf: ({ uid }) => uid });
    this.onDispose(changedArtifact.subscribe((changed) => this.#put(changed!)));
    void this.loadCollectedArtifacts();
  }

  /** Those whose star hasn't been taken away since they were listed. */
  get starred(): readonly Artifact[] | undefined {
    return this.rows?.filter(({ isFavorite }) => isFavorite !== false);
  }

  loadCollectedArtifacts(loadMore = false): Promise<void> {
    return loadMore ? this.loadMore() : this.refresh();
  }

  async unstarCollectedArtifact(uid: string): Promise<void> {
    const reply = await updateArtifactStatus({ isFavorite: false, uid });
    if (!commonHandleRespError(reply)) this.#put({ uid, isFavorite: false });
  }

  /** The service counts in whole pages. */
  async #listFrom(offset: number): Promise<ServicePage<Artifact> | undefined> {
    // An offset within a page reads that whole page again: 29 gives page 0, 30 gives page 1.
    const page = Math.floor(offset / limit);
    const reply = await listArtifactSnapshots({ isFavorite: true, limit, offset: page });
    if (commonHandleRespError(reply, this.rows !== undefined && offset === 0)) return undefined;
    const { data: rows = [], sentCount } = reply.data;
    // Counts what was sent, not what could be read: 30 sent with one unreadable leave 29 rows, yet
    // more may follow.
    return { rows, next: sentCount < limit ? undefined : (page + 1) * limit };
  }

  #put(changed: Artifact): void {
    const rows = this.rows?.map((each) => (each.uid === changed.uid ? { ...each, ...changed } : each));
    this.change(rows, changed.isFavorite === false ? 1 : 0);
  }
}
