import type { FileInfo } from "../../data/records/FileInfo";
import type { FileUpLoadTask } from "../../data/uploads/FileUpLoadTask";
import { Notifier } from "../../foundation/Notifier";
import { TurnQueue } from "../../foundation/requests/TurnQueue";
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { showToast } from "../../ui/overlay/showToast";

const most = 10;

/** Those that the service has read. */
export function uploadedFiles(tasks: readonly FileUpLoadTask[]): readonly FileInfo[] {
  return tasks.flatMap(({ state: { value } }) => (value.status === "success" ? [value.file] : []));
}

/** The files that go with the next question. Each goes up as soon as it is here. */
export class InputAttachments extends Notifier {
  /** Those of another input don't hold them up. */
  readonly #turns = new TurnQueue(2);
  #unfollow: readonly (() => void)[] = [];
  /** In the order in which they came. */
  tasks: readonly FileUpLoadTask[] = [];

  get isFull(): boolean {
    return this.tasks.length >= most;
  }

  /** None is on its way any more. */
  get areSettled(): boolean {
    return this.tasks.every(({ state }) => state.value.status !== "uploading");
  }

  /** The service has read all of them. */
  get areUploaded(): boolean {
    return uploadedFiles(this.tasks).length === this.tasks.length;
  }

  /** The names of the files that the service hasn't read. */
  get unfinishedNames(): readonly string[] {
    return this.tasks.flatMap(({ state: { value } }) =>
      value.status === "success" ? [] : (value.file.fileName ?? []),
    );
  }

  /** When there is none, the user is told. */
  hasRoom(): boolean {
    if (this.isFull) this.#tellFull();
    return !this.isFull;
  }

  /** Adds local files as far as there is room for them. One that is here already stays as it is. */
  add(...paths: readonly string[]): void {
    const { fileManager } = services;
    const fresh = [...new Set(paths)].filter((path) => !this.tasks.some((task) => task.path === path));
    const room = this.disposed ? 0 : most - this.tasks.length;
    if (fresh.length > room && !this.disposed) this.#tellFull();
    for (const path of fresh.slice(room)) fileManager.letGo(path);
    const added = fresh.slice(0, room).map((path) => fileManager.uploadLocalFile(path, { turns: this.#turns }));
    if (added.length) this.swap([...this.tasks, ...added]);
  }

  /** Ends its transfer, too. */
  remove(task: FileUpLoadTask): void {
    this.swap(this.tasks.filter((other) => other !== task));
    task.cancel();
  }

  clear(): void {
    for (const task of this.swap([])) task.cancel();
  }

  /** Has these in place of the former ones, which it returns. Their transfers go on. */
  swap(tasks: readonly FileUpLoadTask[]): readonly FileUpLoadTask[] {
    const former = this.tasks;
    this.tasks = tasks.slice(0, most);
    for (const task of tasks.slice(most)) task.cancel();
    for (const unfollow of this.#unfollow) unfollow();
    this.#unfollow = this.tasks.map(({ state }) => state.subscribe(() => this.notifyListenersSafely()));
    this.notifyListenersSafely();
    return former;
  }

  override dispose(): void {
    this.clear();
    super.dispose();
  }

  #tellFull(): void {
    showToast(text("uploadLimitReached"), { type: "warning" });
  }
}
