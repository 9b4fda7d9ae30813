import { logWarning } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import { isObject } from "../../foundation/record";
import { artifactsBaseUrl, webBaseUrl } from "../../foundation/requests/hosts";
import { mediaAddress } from "../../foundation/requests/webAddresses";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import type { PageMethods } from "../../ui/web/neighbours";
import { WebFrame } from "../../ui/web/WebFrame";
import type { ArtifactBlock } from "./ArtifactBlock";
import { type Artifact, changedArtifact, updateArtifactStatus } from "./artifactCalls";
import type { ConversationArtifacts } from "./ConversationArtifacts";
import { writeArtifact } from "./writtenArtifacts";

/** One of the starred ones, or one in an answer. */
type ArtifactDetailArgs =
  | { readonly artifact: Artifact; readonly block?: undefined }
  | { readonly block: ArtifactBlock; readonly artifacts: ConversationArtifacts; readonly artifact?: undefined };

/** How long the content may take to come, and the page to ask for it, in ms. */
const longestLoad = 10_000;
const longestSilence = 20_000;

/** An artifact that is open. The service's page in the frame draws it, and asks here for its text. */
export class ArtifactDetailViewModel extends Notifier {
  readonly #block: ArtifactBlock | undefined;
  readonly #artifacts: ConversationArtifacts | undefined;
  /** The stored text of a starred one. */
  #content: string | undefined;
  #running = 0;
  /** Runs until the page asks for the artifact. */
  #silence: ReturnType<typeof setTimeout> | undefined;
  readonly frame = new WebFrame();
  /** What the service has of it. */
  artifact: Artifact | undefined;
  /** The page shows what the artifact is, not its code. */
  isPreview = false;
  /** Its text can't be had. */
  hasFailed = false;

  constructor({ artifact, block, ...rest }: ArtifactDetailArgs) {
    super();
    this.artifact = artifact;
    this.#block = block;
    this.#artifacts = "artifacts" in rest ? rest.artifacts : undefined;
    this.#awaitPage();
    if (!block) return;
    const follow = () => {
      this.notifyListenersSafely();
      if (!block.hasEnded) return;
      stop();
      void this.findSnapshot();
    };
    const stop = block.row.subscribe(follow);
    this.onDispose(stop);
    follow();
  }

  /** For the page of a starred one, after a reload. */
  get kept() {
    return this.artifact && { artifact: this.artifact };
  }

  get title(): string {
    return this.#block?.written?.name ?? this.artifact?.artifactName ?? "";
  }

  get isGenerating(): boolean {
    return this.#block?.hasEnded === false;
  }

  get isBusy(): boolean {
    return this.isGenerating || this.#running > 0;
  }

  /** Where the service can keep it, as it can't from a temporary chat. */
  get canBeKept(): boolean {
    return this.#artifacts?.canKeep ?? true;
  }

  /** Its code, once there is all of it. */
  get code(): string | undefined {
    return this.isGenerating ? undefined : this.#block ? this.#block.written?.content : this.#content;
  }

  /** What the page in the frame asks for. */
  readonly methods: PageMethods = {
    getArtifactMessage: () => this.#getMessage(),
    artifactPreviewModeChange: ({ previewMode }) => {
      this.isPreview = previewMode === true;
      this.notifyListenersSafely();
    },
  };

  setPreview(isPreview: boolean): void {
    this.isPreview = isPreview;
    this.notifyListenersSafely();
    this.frame
      .callPageMethod("setArtifactPreviewMode", [isPreview])
      .catch((error) => logWarning("artifact", "the page can't change", error));
  }

  retry(): void {
    this.hasFailed = false;
    this.notifyListenersSafely();
    if (this.frame.page) this.frame.reload();
    else this.frame.load(artifactPageAddress()); // no page has come yet
    this.#awaitPage();
  }

  /** What the service has of it can be starred and published. Where that failed, the next call tries again. */
  async findSnapshot(): Promise<void> {
    if (this.artifact || !this.#block?.hasEnded) return;
    this.artifact = await this.#work(this.#artifacts!.getOrCreateArtifact(this.#block));
    this.notifyListenersSafely();
  }

  async toggleArtifactFavorite(): Promise<void> {
    await this.#change({ isFavorite: !this.artifact?.isFavorite });
  }

  /** Publishes it, unless it is published already. Returns the link that shows it to everybody. */
  async shareArtifact(): Promise<string | undefined> {
    const isPublic = this.artifact?.isPublished || (await this.#change({ isPublished: true }));
    return isPublic && this.artifact?.uid ? artifactShareLink(this.artifact.uid) : undefined;
  }

  override dispose(): void {
    super.dispose();
    clearTimeout(this.#silence);
    this.frame.dispose();
  }

  /** A part of the page may be missing, and then nothing would ever show. */
  #awaitPage(): void {
    clearTimeout(this.#silence);
    this.#silence = setTimeout(() => this.#fail(), longestSilence);
  }

  #fail(): void {
    this.hasFailed = true;
    this.notifyListenersSafely();
  }

  async #change(change: Pick<Artifact, "isFavorite" | "isPublished">): Promise<boolean> {
    const { uid } = this.artifact ?? {};
    if (!uid) return false;
    const reply = await this.#work(updateArtifactStatus({ uid, ...change }));
    if (commonHandleRespError(reply)) return false;
    this.artifact = { ...this.artifact, ...change };
    changedArtifact.set(this.artifact);
    this.#artifacts?.put(this.artifact);
    this.notifyListenersSafely();
    return true;
  }

  /** What the chat has needs no network. The page gets this artifact alone: it can't know which one was tapped. */
  async #getMessage(): Promise<object> {
    clearTimeout(this.#silence);
    this.hasFailed = false;
    const written = this.#block?.written;
    if (written)
      return { source: "message", content: writeArtifact(written, written.isComplete || !this.isGenerating) };
    this.#content = undefined;
    const stored = await this.#work(this.#load());
    if (stored) return { source: "artifact", content: stored };
    this.#fail();
    return {};
  }

  async #load(): Promise<string | undefined> {
    try {
      const address = mediaAddress(this.artifact?.objectUrl ?? "");
      const answer = await fetch(address, { credentials: "omit", signal: AbortSignal.timeout(longestLoad) });
      const document: unknown = answer.ok ? await answer.json() : undefined;
      if (!isObject(document)) return undefined;
      this.#content = typeof document.content === "string" ? document.content : undefined;
      return JSON.stringify(document);
    } catch (error) {
      logWarning("artifact", "its content can't be had", error);
      return undefined;
    }
  }

  async #work<T>(work: Promise<T>): Promise<T> {
    this.#running += 1;
    this.notifyListenersSafely();
    const result = await work;
    this.#running -= 1;
    this.notifyListenersSafely();
    return result;
  }
}

/** The page learns from the app which artifact it is to show. */
export const artifactPageAddress = () => `${artifactsBaseUrl()}/artifact/mobile`;

function artifactShareLink(uid: string): string {
  return `${webBaseUrl()}/share/artifact?${new URLSearchParams({ id: uid })}`;
}
