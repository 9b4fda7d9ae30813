import type { FileInfo } from "../../data/records/FileInfo";
import type { FileUpLoadTask } from "../../data/uploads/FileUpLoadTask";
import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { showToast } from "../../ui/overlay/showToast";

const most = 10;

/** The files that go with the next question. Each goes up as soon as it is here. */
export class InputAttachments extends Notifier {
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
    return this.uploaded.length === this.tasks.length;
  }

  /** Those that the service has read. */
  get uploaded(): readonly FileInfo[] {
    return this.tasks.flatMap(({ state: { value } }) => (value.status === "success" ? [value.file] : []));
  }

  /** When there is none, the user is told. */
  hasRoom(): boolean {
    if (this.isFull) showToast(text("uploadLimitReached"), { type: "warning" });
    return !this.isFull;
  }

  /** Adds local files as far as there is room for them. One that is here already stays as it is. */
  add(...paths: readonly string[]): void {
    for (const path of paths) {
      if (this.disposed || this.tasks.some((task) => task.path === path)) continue;
      if (!this.hasRoom()) return;
      this.swap([...this.tasks, services.fileManager.uploadLocalFile(path)]);
    }
  }

  /** Ends its transfer, too. */
  remove(task: FileUpLoadTask): void {
    this.swap(this.tasks.filter((other) => other !== task));
    task.cancel();
  }

  clear(): void {
    for (const task of this.swap([])) task.cancel();
  }

  /** Has these in place of the former ones, which it answers. Their transfers go on. */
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
}
