import { currentAccount } from "../../foundation/account";
import { logError } from "../../foundation/log/logger";
import { UploadModule, uploadFile } from "../../foundation/requests/uploadFile";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import type { OpenConversation } from "../OpenConversation";
import type { ArtifactBlock } from "./ArtifactBlock";
import { type Artifact, createArtifact, listArtifactSnapshots, updateArtifact } from "./artifactCalls";

/** The model's own words may hold anything. */
const inFileName = (words: string) => words.replace(/[\p{Cc}/\\]/gu, "_");

const versionOf = ({ versionName = "" }: Artifact) => (/^\d+$/.test(versionName) ? Number(versionName) : 1);

/** What the service keeps of a conversation's artifacts. Each finished one goes there once, as it comes on the screen. */
export class ConversationArtifacts {
  readonly #account = currentAccount.value;
  readonly #conversation: OpenConversation;
  /** Undefined until the service has told. */
  #snapshots: readonly Artifact[] | undefined;
  /** They take turns, since each version has the next number. */
  #turn: Promise<unknown> = Promise.resolve();
  readonly #runs = new Map<string, Promise<Artifact | undefined>>();

  constructor(conversation: OpenConversation) {
    this.#conversation = conversation;
  }

  /** Nothing of a temporary chat stays at the service. */
  get canKeep(): boolean {
    return !this.#conversation.record.isIncognito;
  }

  find({ id, row }: ArtifactBlock): Artifact | undefined {
    return this.#snapshots?.find(({ artifactId, chatItemId }) => artifactId === id && chatItemId === row.id);
  }

  /** Takes over what has become of a version. */
  put(changed: Artifact): void {
    this.#snapshots = this.#snapshots?.map((each) => (each.uid === changed.uid ? changed : each));
  }

  /** Returns nothing for what isn't finished, and when the service can't be reached. The next call tries again. */
  getOrCreateArtifact(block: ArtifactBlock): Promise<Artifact | undefined> {
    const key = `${block.row.id} ${block.id}`;
    const running = this.#runs.get(key);
    if (running) return running;
    const run = this.#turn.then(() => this.#getOrCreate(block)).finally(() => this.#runs.delete(key));
    this.#turn = run;
    this.#runs.set(key, run);
    return run;
  }

  async #getOrCreate(block: ArtifactBlock): Promise<Artifact | undefined> {
    if (!this.canKeep || !block.isFinished || this.#account.hasEnded) return undefined;
    // Without the list each artifact would seem to be a new one.
    if (!this.#snapshots) await this.#load();
    if (!this.#snapshots) return undefined;
    const known = this.find(block);
    if (known) return known;
    try {
      await this.#create(block);
    } catch (error) {
      logError("upload artifact", "the artifact stays on the device", error);
      return undefined;
    }
    await this.#load();
    return this.find(block);
  }

  async #create({ id, row, written }: ArtifactBlock): Promise<void> {
    const { name, type, content } = written!;
    const conversationId = this.#conversation.record.id;
    const document = new Blob([JSON.stringify({ id, name, type, content })], { type: "text/json" });
    const { cdnUrl } = await uploadFile(document, {
      filename: `${conversationId}_${row.id}_${inFileName(id)}_${inFileName(name)}.json`,
      module: UploadModule.chatBot,
    });
    if (!cdnUrl) throw new Error("cdn url is null");
    const versions = this.#snapshots!.filter(({ artifactId, versionName }) => artifactId === id && versionName);
    const latest = versions.reduce<Artifact | undefined>(
      (best, each) => (best && versionOf(best) >= versionOf(each) ? best : each),
      undefined,
    );
    const snapshot = {
      artifactId: id,
      artifactName: name,
      artifactType: type,
      chatItemId: row.id,
      conversationId,
      objectUrl: cdnUrl,
    };
    // The list tells whether it worked.
    if (!latest?.artifactUid) await createArtifact({ ...snapshot, versionName: "1" });
    else await updateArtifact({ ...snapshot, uid: latest.artifactUid, versionName: String(versionOf(latest) + 1) });
  }

  async #load(): Promise<void> {
    const reply = await listArtifactSnapshots({ conversationId: this.#conversation.record.id });
    if (!commonHandleRespError(reply, false)) this.#snapshots = reply.data.data ?? [];
  }
}
