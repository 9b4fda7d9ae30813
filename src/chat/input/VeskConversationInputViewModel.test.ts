/*
 * Checks what an input lets go with a question: text, files, a quote or an edited message, and
 * which of them push others out. The tests share one input, made anew before each, and file tasks
 * that stay "uploading" until a test settles or cancels them. That way each test decides when an
 * upload ends, and can read from a task whether its transfer was left running.
 */
import { beforeEach, expect, test, vi } from "vitest";
import type { FileInfo } from "../../data/records/FileInfo";
import type { MessageData } from "../../data/records/MessageContent";
import { FileUpLoadTask } from "../../data/uploads/FileUpLoadTask";
import { registerFakeServices } from "../../foundation/fakeServices";
import { replaceService } from "../../foundation/services";
import { VeskConversationInputViewModel } from "./VeskConversationInputViewModel";

const toasts: string[] = [];
// Vitest moves this call above the imports. That works with the array because it is touched only
// when a toast is shown, by which time it exists.
vi.mock("../../ui/overlay/showToast", () => ({ showToast: (message: string) => toasts.push(message) }));

let input: VeskConversationInputViewModel;

beforeEach(() => {
  toasts.length = 0;
  registerFakeServices();
  replaceService(
    "fileManager",
    () => ({ uploadLocalFile: (path: string) => new FileUpLoadTask(path), letGo() {} }) as never,
  );
  input = new VeskConversationInputViewModel();
});

const statusOf = ({ state }: FileUpLoadTask) => state.value.status;
const pathsIn = ({ attachments }: VeskConversationInputViewModel) => attachments.tasks.map(({ path }) => path);

/** Ends the way of an attached file. */
function settle(index: number, status: "success" | "failed"): FileInfo {
  const { state } = input.attachments.tasks[index]!;
  const file = { fileUid: `uid ${state.value.file.fileName}`, fileUrl: `https://cdn.example/${index}` };
  // Setting a new value on the task's own stream is what tells the attachments that the upload has
  // ended.
  state.set({ ...state.value, status, file });
  return file;
}

test("no question leaves without one of its files, and files need no words", () => {
  expect(input.canSend("Hello")).toBe(true);
  // Files are told apart by path, not by name: the repeated first path is dropped, while the two
  // named a.pdf both stay.
  input.attachments.add("incoming/1/a.pdf", "incoming/2/a.pdf", "incoming/1/a.pdf");
  expect(pathsIn(input)).toEqual(["incoming/1/a.pdf", "incoming/2/a.pdf"]);
  const file = settle(0, "success");
  expect(input.canSend("Hello")).toBe(false);
  // A failed file holds the question back just as one still going up does. Only removing it frees
  // the way.
  settle(1, "failed");
  expect(input.canSend("Hello")).toBe(false);
  input.attachments.remove(input.attachments.tasks[1]!);
  expect(input.canSend("")).toBe(true);
  expect(input.take()).toEqual({ text: "", files: [file] });
  expect(input.attachments.tasks).toEqual([]);
});

test("ten files fit, and what is too much is said once", () => {
  // With room for 10, the last 2 of 12 paths are let go. The warning comes before that loop, so it
  // appears once and not for each file.
  input.attachments.add(...Array.from({ length: 12 }, (_, index) => `incoming/${index}/a.pdf`));
  expect(input.attachments.tasks).toHaveLength(10);
  expect(toasts).toEqual(["File upload limit reached"]);
});

test("a quote takes the place of files, and a file that of a quote", () => {
  input.attachments.add("incoming/1/a.pdf");
  // Held on to because the quote empties the list, after which the status can be read only from
  // the task itself.
  const [task] = input.attachments.tasks;
  input.setQuote("Blue light scatters most.");
  expect([input.attachments.tasks.length, statusOf(task!)]).toEqual([0, "cancelled"]);
  input.attachments.add("incoming/1/a.pdf");
  expect(input.quoteText).toBeUndefined();
  // An empty quote is no quote, so the file stays.
  input.setQuote("");
  expect(input.attachments.tasks).toHaveLength(1);
});

test("an edited question has its files again, and what stood here before comes back after it", () => {
  input.setText("a draft");
  input.attachments.add("incoming/1/a.pdf");
  const [waiting] = input.attachments.tasks;
  const file = { fileUid: "f1", fileUrl: "https://cdn.example/cat.jpg" };
  const sent = { message: "What is this?", fileInfos: [file] } as unknown as MessageData;
  input.edit(sent);
  expect(input.draft).toEqual({ text: "What is this?", files: [file], editedMessage: sent });
  input.cancelEditing();
  // Still "uploading" shows that editing set the file aside without ending its transfer.
  expect([input.text, pathsIn(input), statusOf(waiting!)]).toEqual(["a draft", ["incoming/1/a.pdf"], "uploading"]);

  // What can't be sent joins what stands here now.
  input.giveBack({ text: "Hello", files: [file], atBot: { uid: "b1" } });
  // The returned text goes before the draft on a line of its own. The draft names just files that
  // have been read, so a.pdf, still on its way, isn't among them.
  expect(input.draft).toEqual({ text: "Hello\na draft", files: [file], atBot: { uid: "b1" } });
  input.edit(sent);
  // The input ends in the middle of an edit, and the file from before that edit must be cancelled
  // as well.
  input.dispose();
  expect(statusOf(waiting!)).toBe("cancelled");
});
