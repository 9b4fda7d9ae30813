/*
 * Runs the chat view model against a service in a child process, while the device's side is an
 * in-memory database behind the service registry. Before each test the service is reset, a user is
 * signed in and the registry is filled again. A test then tells the service how to answer or fail,
 * submits a question, waits for the reply to end and compares the texts on the shown branch.
 * Swapping the stores for empty ones plays another device, whose chats can only show what the
 * service holds. The cookie, the toasts and the opened chats are shared by the whole file, so
 * hooks set or empty them around each test.
 */
import { spawn } from "node:child_process";
import { once } from "node:events";
import { afterAll, afterEach, beforeEach, expect, test, vi } from "vitest";
import { memoryCoreDatabase } from "../data/memoryConnection";
import { builtInPersonaBot } from "../data/records/builtInPersonaBot";
import type { MessageData } from "../data/records/MessageContent";
import type {} from "../data/register";
import { getConversationList } from "../data/requests/getConversationList";
import { ChatItemStore } from "../data/stores/ChatItemStore";
import { ConversationRepository } from "../data/stores/ConversationRepository";
import { TemporaryChat } from "../data/TemporaryChat";
import { FileUpLoadTask } from "../data/uploads/FileUpLoadTask";
import { currentAccount } from "../foundation/account";
import { memoryStorage, registerFakeServices } from "../foundation/fakeServices";
import { ApiClient } from "../foundation/requests/ApiClient";
import { StreamingApiClient } from "../foundation/requests/StreamingApiClient";
import { replaceService, services } from "../foundation/services";
import { ValueStream } from "../platform/ValueStream";
import { ChatViewModel } from "./ChatViewModel";
import { ConversationSync } from "./ConversationSync";
import { UnsentQuestions } from "./input/UnsentQuestions";
import { newMessage } from "./newMessage";
import type {} from "./register";

// Vitest lifts this above the imports, so modules that read the start record while they load
// already get this one.
vi.mock("../foundation/startRecord", () => ({
  startRecord: () => ({ version: "1.2.3", publicHosts: { production: { api: "api.example" } } }),
}));

// The local service is a program of its own. Messages steer what it answers.
const program = spawn(
  process.execPath,
  [
    ...["--import", "tsx", "--input-type=module", "--eval"],
    `const { startService } = await import("./service/startService.ts");
     const { url, control } = await startService({ port: 0 });
     process.on("message", ([name, ...values]) => process.send(control[name](...values) ?? null));
     process.on("disconnect", () => process.exit());
     process.send(url);`,
  ],
  { stdio: ["ignore", "inherit", "inherit", "ipc"] },
);
/**
 * The child sends its address only once the service has started, and this top-level await holds
 * back the tests until then. `once` resolves with the list of the event's arguments, hence the
 * brackets.
 */
const [service] = await once(program, "message");
// Without this the child would live on as long as the channel to it is open, since it exits by
// itself only on a disconnect.
afterAll(() => program.kill());

/**
 * Calls a function of the child's `control` object by name and waits until it has run. Replies
 * carry no mark of the call that they belong to, so calls have to be awaited one after the other.
 * The child answers null where a function returns nothing, because undefined can't be sent as a
 * message.
 */
async function control(...command: [name: "answerNext" | "failNext" | "reset", ...values: unknown[]]): Promise<void> {
  program.send(command);
  // The listener is attached in the same turn as the send, so the reply can't slip by before it.
  await once(program, "message");
}

/**
 * Read anew at every request, so the sign-in before each test takes effect without another stub.
 */
let cookie = "";
/**
 * Taken before the stub below replaces the global; otherwise the wrapper would call itself without
 * end.
 */
const browserFetch = fetch;
// Node's fetch keeps no cookies, so the session's is added by hand. The headers are spread, which
// works for a plain object but would lose the entries of a `Headers` instance.
vi.stubGlobal("fetch", (url: string, init: RequestInit) =>
  browserFetch(url, { ...init, headers: { ...init.headers, cookie } }),
);

vi.stubGlobal("sessionStorage", memoryStorage());

vi.mock("../platform/files", () => ({ files: { remove: async () => {} } }));

const toasts: string[] = [];
// The factory is lifted above `toasts`, but touches it only when a toast is shown, and by then the
// list exists.
vi.mock("../ui/overlay/showToast", () => ({ showToast: (message: string) => toasts.push(message) }));
/**
 * Chats to dispose of after the test. `openChat` enters its own; a test that constructs a view
 * model directly has to push it here.
 */
const chats: ChatViewModel[] = [];

// The reset comes first, so that answers and failures that an earlier test ordered but didn't use
// up can't reach this one. The fakes are registered before single services are replaced, because
// the replacements are meant to stand on top of them.
beforeEach(async () => {
  await control("reset");
  const account = { google_id: "local-mira", access_token: "token-mira", name: "Mira Holt", email: "mira@example.com" };
  // Goes past the stub, which would send along the cookie of the test before.
  const response = await browserFetch(`${service}/api/user/android_google_oauth2_cb`, {
    method: "POST",
    headers: { "content-type": "application/json" },
    body: JSON.stringify({ install_from: "google_play", ...account }),
  });
  // Keeps the bare pair and drops the attributes: "sid=1; Path=/; HttpOnly" would become "sid=1".
  // If the sign-in brings no cookie, this throws and the setup fails here rather than in some
  // later request.
  cookie = response.headers.getSetCookie()[0]!.split(";")[0]!;
  registerFakeServices();
  await useNewDevice();
  replaceService("apiClient", () => new ApiClient(`${service}/api`));
  replaceService("streamingApiClient", () => new StreamingApiClient(`${service}/api`, 1500));
  replaceService("installReports", () => ({ reportFirstChatOnce() {} }) as never);
  replaceService("eventTracker", () => ({ reportEvent() {} }) as never);
  replaceService("databaseAccess", () => databaseAccess as never);
  replaceService("reviewPromptManager", () => ({ showReviewPromptIfDue() {} }) as never);
  replaceService("conversationSync", () => new ConversationSync());
  replaceService("unsentQuestions", () => new UnsentQuestions());
  replaceService("userBotsManager", () => knownPersona as never);
  replaceService("appConfigManager", () => nothingChosen as never);
});

/**
 * This tab holds the databases, and waiting for them ends at once. The objects from here on stand
 * below the hook that uses them, which works because the hook runs only after the whole file has
 * been evaluated.
 */
const databaseAccess = { state: new ValueStream("owner"), isOwner: true, owned: async () => {} };
const persona = { ...builtInPersonaBot(), toolData: {} };
/**
 * One object for all tests of the file, not one per test, so whoever spies on it has to restore
 * it.
 */
const knownPersona = {
  userBots: new ValueStream({ botsByUid: new Map([[persona.uid, persona]]) }),
  ready: Promise.resolve(),
  // Finds the same bot whatever uid is asked for, so a question may also mention one that doesn't
  // exist, such as "other".
  findChatBotByUid: async () => persona,
  updateBotLastMessage() {},
};
/**
 * No model and no knowledge source is chosen. A test that needs one spreads this object and
 * replaces the stream in question.
 */
const nothingChosen = {
  selectedModel: new ValueStream(undefined),
  selectedKnowledgeSource: new ValueStream(undefined),
};

/**
 * Gives the registry an empty database and new stores on top of it, and leaves the service as it
 * is. A message list takes its store when it is constructed, so chats that were opened earlier go
 * on showing the former device and can be compared with the new one.
 */
async function useNewDevice(): Promise<void> {
  const storage = await memoryCoreDatabase();
  replaceService("coreDatabase", () => storage);
  replaceService("chatItemStore", () => new ChatItemStore(storage));
  replaceService("conversationRepository", () => new ConversationRepository(storage));
  replaceService("temporaryChat", () => new TemporaryChat(currentAccount.value));
}

afterEach(() => {
  // `splice(0)` empties the list while handing over its content, so no chat is disposed of again
  // after the next test.
  for (const chat of chats.splice(0)) chat.dispose();
  // Emptied in place, since the mock holds on to this very array.
  toasts.length = 0;
});

/**
 * The default is evaluated at each call, so every call without an argument starts another
 * conversation. The same happens when undefined is passed, as by a look-up that found nothing.
 */
function openChat(conversation = services.conversationRepository.createNewConversationEntity("tessor", false)) {
  const chat = new ChatViewModel({ conversation });
  // Stands in for the text field on the screen. What waited for the conversation is handed to a
  // chat that has a field, so tests about a chat without one construct the view model themselves.
  chat.input.attachField({ focus() {}, blur() {} });
  chats.push(chat);
  return chat;
}

const textOf = ({ messageList }: ChatViewModel, id: string) => messageList.row(id).text;
const textsIn = (chat: ChatViewModel) => chat.messageList.shownIds.map((id) => textOf(chat, id));
/**
 * With an empty list there is no row, and reading a property of the result throws. Inside `until`
 * that merely counts as "not yet".
 */
const lastRow = ({ messageList }: ChatViewModel) => messageList.row(messageList.shownIds.at(-1)!);

/**
 * Begins to edit the first message shown, which in these tests is the first question.
 */
const edit = ({ input, messageList }: ChatViewModel) => input.edit(messageList.row(messageList.shownIds[0]!).data!);

/**
 * The test's own values are spread last and win: the reply in parts passes a `pace` of 50, which
 * replaces the 1000. The order has to reach the service before the question does, so this is
 * awaited first.
 */
const answerNext = (answer: object) => control("answerNext", { pace: 1000, ...answer });

/**
 * A whole turn. The result of `submitMessage` is checked first, because a refused question would
 * leave the chat idle, and the wait would then pass at once without any reply.
 */
async function ask(chat: ChatViewModel, text: string): Promise<void> {
  expect(chat.submitMessage({ text })).toBe(true);
  await answered(chat);
}

/**
 * Repeats the check until it no longer throws or rejects, every 2 ms and for at most 8 seconds.
 * Checks may be asynchronous, too.
 */
const until = (check: () => void) => vi.waitFor(check, { interval: 2, timeout: 8000 });

/** The reply has ended, however. */
async function answered(chat: ChatViewModel): Promise<void> {
  // Both flags are compared in one go, since a chat can be busy with storing or sending a question
  // while no reply is being generated yet.
  await until(() => expect([chat.canSend, chat.isGenerating]).toEqual([true, false]));
}

test("a question, further versions of its answer and of itself, and the same on another device", async () => {
  const chat = openChat();
  await answerNext({ text: "Because of the air." });
  // The spaces around the question are there to be trimmed; the texts below show it without them.
  await ask(chat, " Why is the sky blue? ");
  await answerNext({ text: "Blue light scatters most." });
  chat.answerAgain();
  await answered(chat);
  expect(textsIn(chat)).toEqual(["Why is the sky blue?", "Blue light scatters most."]);
  // The second answer is a sibling of the first under the same question. Its place among the
  // parent's two children gives index 1 of 2, and being the newest message, it is the one that
  // shows.
  expect(lastRow(chat).versions).toEqual({ index: 1, count: 2 });
  // The row hands the index to its list, which shows the branch through the parent's child at that
  // place. The next question then hangs under this first answer, as the last check of this test
  // confirms.
  lastRow(chat).showVersion(0);
  expect(textsIn(chat)).toEqual(["Why is the sky blue?", "Because of the air."]);
  await answerNext({ text: "You're welcome." });
  await ask(chat, "Thanks");

  chat.input.setText("a draft");
  // Editing puts the draft aside and fills the field with the old question; sending the edited one
  // brings the draft back.
  edit(chat);
  expect(chat.input.text).toBe("Why is the sky blue?");
  await answerNext({ text: "Dust." });
  chat.sendInputText("Why is the sunset red?");
  expect(chat.input.text).toBe("a draft");
  await answered(chat);
  // The edited question is a sibling of the original at the top of the tree. The old answers and
  // "Thanks" hang under the original, so none of them shows here.
  expect(textsIn(chat)).toEqual(["Why is the sunset red?", "Dust."]);
  // The title and the digest may arrive after the reply has ended, so they are waited for.
  await until(() => expect(chat.conversation).toMatchObject({ title: "Sky blue", digest: "Dust.", isLocal: false }));

  await useNewDevice();
  const elsewhere = openChat(chat.conversation);
  await elsewhere.ready;
  expect(textsIn(elsewhere)).toEqual(["Why is the sunset red?", "Dust."]);
  expect(elsewhere.messageList.shownIds).toEqual(chat.messageList.shownIds);
  // Going back to the original question, the list walks down from it. Where no version is
  // remembered under a message it takes the first child, which leads through "Because of the air."
  // to "Thanks" and its answer.
  elsewhere.messageList.row(elsewhere.messageList.shownIds[0]!).showVersion(0);
  expect(textsIn(elsewhere)).toEqual(["Why is the sky blue?", "Because of the air.", "Thanks", "You're welcome."]);
});

const word = { text: "Well" };
const networkError = "(-234) Network error";

// Each row holds what the service sends and what the last message should then contain. A part
// marked as finished ends the reply even if the connection stays silent afterwards. A stream that
// simply ends counts as complete if it brought any text, and as a network error if it brought
// none. Text that came before a failure is kept beside the error. Most codes are put in front of
// the service's message, as in "(7) Busy", but 10002 leaves the message bare.
test.each<[string, answer: object, expected: [text: string, error: string | undefined]]>([
  ["finished", { parts: [word, { text: "", finished: true }], ending: "silence" }, ["Well", undefined]],
  ["ended without a last word", { parts: [word] }, ["Well", undefined]],
  ["ended before the first word", { parts: [] }, ["", networkError]],
  ["cut off", { parts: [word], ending: "cut" }, ["Well", networkError]],
  ["silent for too long", { parts: [word], ending: "silence" }, ["Well", networkError]],
  ["unreadable", { parts: [word, "{}"] }, ["Well", networkError]],
  ["failed", { parts: [word, { text: "", error: { code: 7, msg: "Busy" } }] }, ["Well", "(7) Busy"]],
  [
    "over a limit",
    { parts: [{ text: "", error: { code: 10002, msg: "Enough for today" } }] },
    ["", "Enough for today"],
  ],
])("a reply that is %s ends, is kept, and can be had again", async (_, answer, [text, error]) => {
  const chat = openChat();
  await answerNext(answer);
  await ask(chat, "Hello");
  expect([lastRow(chat).text, lastRow(chat).errorText]).toEqual([text, error]);
  // The error is both stored with the message and shown once as a toast, in the same words.
  expect(toasts).toEqual(error ? [error] : []);

  // Marked as local, as a conversation is that the service doesn't know, so what shows here is
  // what the device itself has kept.
  const reopened = openChat({ ...chat.conversation, isLocal: true });
  await reopened.ready;
  expect([lastRow(reopened).text, lastRow(reopened).errorText]).toEqual([text, error]);
  await answerNext({ text: "Hi!" });
  reopened.answerAgain();
  await answered(reopened);
  // The failed reply isn't deleted by the new one. They are versions under one question, and the
  // newer shows.
  expect(textsIn(reopened)).toEqual(["Hello", "Hi!"]);
});

test.each([
  ["refused", { body: { code: 30510, msg: "Ask me tomorrow" } }, "Ask me tomorrow"],
  ["sent without a network", { status: 502 }, networkError],
])("a question that is %s stays, and reaches the service with the next try", async (_, fault, error) => {
  const chat = openChat();
  await control("failNext", "/custom_bot/chat", fault);
  await ask(chat, "Hello");
  // The reply has its row although no word of it came: it carries the error, and asking again
  // starts from it.
  expect(textsIn(chat)).toEqual(["Hello", ""]);
  expect(lastRow(chat).errorText).toBe(error);
  // An empty reply gives no digest, so the question's text stands there. The conversation remains
  // local, because the service hasn't accepted anything yet.
  expect(chat.conversation).toMatchObject({ digest: "Hello", isLocal: true });
  await answerNext({ text: "Hi!" });
  chat.answerAgain();
  await answered(chat);

  await useNewDevice();
  const elsewhere = openChat(chat.conversation);
  await elsewhere.ready;
  expect(textsIn(elsewhere)).toEqual(["Hello", "Hi!"]);
  // The service keeps the id that the device gave the reply, so both devices speak of the same
  // message.
  expect(lastRow(elsewhere).id).toBe(lastRow(chat).id);
});

test("the history has a question before the service does, so that no end of the page can take it from there", async () => {
  const { conversationRepository, streamingApiClient } = services;
  const chat = openChat();
  const listed = new Promise<unknown>((resolve) => {
    // The history is asked at the moment when the request would go out. The inner call reaches the
    // real method, although it goes through the spy again, because the replacement serves for one
    // call only.
    vi.spyOn(streamingApiClient, "streamRequest").mockImplementationOnce((...request) => {
      conversationRepository.getConversationEntityById(chat.conversation.id).then(resolve);
      return streamingApiClient.streamRequest(...request);
    });
  });
  await answerNext({ text: "Hi!" });
  await ask(chat, "Hello");
  expect(await listed).toMatchObject({ digest: "Hello" });
});

test("a question that never reached the service goes along when its answer is asked for again", async () => {
  const chat = openChat();
  // The request gets no response at all, so the chat goes on waiting and the first view model
  // never learns how it ended.
  await control("failNext", "/custom_bot/chat", { silence: true });
  chat.submitMessage({ text: "Hello" });
  await until(() => expect(chat.isGenerating).toBe(true));
  // What the device has now is what it would have after a crash.
  const restarted = openChat(chat.conversation);
  await restarted.ready;
  await answerNext({ text: "Hi!" });
  restarted.answerAgain();
  await answered(restarted);

  await useNewDevice();
  // The first chat still holds the state from before the retry. The flag is set by hand, so that
  // this device asks the service for the messages.
  const elsewhere = openChat({ ...chat.conversation, isLocal: false });
  await elsewhere.ready;
  expect(textsIn(elsewhere)).toEqual(["Hello", "Hi!"]);
});

test("turns that never reached the service go along with the next question", async () => {
  const chat = openChat();
  // Two turns fail in a row, and each leaves a question and an empty reply on the device alone.
  for (const question of ["Hello", "Anybody?"]) {
    await control("failNext", "/custom_bot/chat", { status: 502 });
    await ask(chat, question);
  }
  await answerNext({ text: "Here I am." });
  await ask(chat, "Still there?");

  await useNewDevice();
  const elsewhere = openChat(chat.conversation);
  await elsewhere.ready;
  // The empty replies were sent along as well. Without them the later questions would have no
  // parent on another device, and the ids compared next would differ.
  expect(textsIn(elsewhere)).toEqual(["Hello", "", "Anybody?", "", "Still there?", "Here I am."]);
  expect(elsewhere.messageList.shownIds).toEqual(chat.messageList.shownIds);
});

test("a question follows the one before, also where the device is slow to show that", async () => {
  const { chatItemStore } = services;
  const watch = chatItemStore.loadMessagesForConversation.bind(chatItemStore);
  // Every set of rows reaches the list 100 ms late, while the function that ends the watching is
  // still returned at once. This has to happen before the chat is opened, since its list takes the
  // store along then.
  chatItemStore.loadMessagesForConversation = (id, onRows) => watch(id, (rows) => setTimeout(() => onRows(rows), 100));
  const chat = openChat();
  expect(chat.submitMessage({ text: "First" })).toBe(true);
  await until(() => expect(chat.isGenerating).toBe(true));
  chat.stopGenerating();
  await answered(chat);
  // The list may not have the first turn yet, so the question can't take its parent from what is
  // shown.
  await ask(chat, "Second");
  // Only three texts are compared, because the test hasn't said what the second answer should be.
  await until(() => expect(textsIn(chat).slice(0, 3)).toEqual(["First", "", "Second"]));
});

test("another answer comes from the model that is chosen by now", async () => {
  const chat = openChat();
  await answerNext({ text: "Hi!" });
  await ask(chat, "Hello");
  const sage = { key: "sage", useModel: "sage-2", capabilities: [] };
  const selectedModel = new ValueStream<typeof sage | undefined>(sage);
  // Replaced while the chat is open: the choice has to be looked up when an answer is asked for,
  // not when the chat is constructed.
  replaceService("appConfigManager", () => ({ ...nothingChosen, selectedModel }) as never);
  await answerNext({ text: "Good day." });
  chat.answerAgain();
  await answered(chat);
  expect(lastRow(chat).data).toMatchObject({ message: "Good day.", chatModel: "sage", useModel: "sage-2" });
  // Taking the choice back has to clear the model as well, rather than repeat that of the answer
  // before.
  selectedModel.set(undefined);
  chat.answerAgain();
  await answered(chat);
  expect(lastRow(chat).data?.chatModel).toBeUndefined();
});

test("a question without an answer gets one with a search, as another answer would", async () => {
  const chat = openChat();
  await answerNext({ text: "Hi!" });
  await ask(chat, "News?");
  // Removes the reply from the device, which leaves the question as the last message. The list
  // hears of it through its watch on the store.
  await services.chatItemStore.removeMessages([lastRow(chat).id]);
  await until(() => expect(textsIn(chat)).toEqual(["News?"]));
  await answerNext({ text: "None." });
  // Without a replacement the spy lets calls through and only records them. It is set after the
  // first question, so the first recorded call is the one that `answerAgain` makes.
  const sent = vi.spyOn(services.streamingApiClient, "streamRequest");
  chat.answerAgain();
  await answered(chat);
  expect(sent.mock.calls[0]?.[1]).toMatchObject({ tool_data: { sys_skill_list: [{ uid: "web_access" }] } });
});

test("a question that was sent before the messages could be had waits for the next opening", async () => {
  const chat = openChat();
  await answerNext({ text: "Hi!" });
  await ask(chat, "Hello");
  chat.dispose();

  await useNewDevice();
  // The new device has none of the messages and can't fetch them either, so there is nothing yet
  // that the question could follow.
  await control("failNext", "/custom_bot/get_chat_item_list", { status: 502 });
  const left = openChat(chat.conversation);
  left.submitMessage({ text: "Don't forget me" });
  left.dispose();
  // The submission goes on after the chat is disposed of. Only when it has given up is the text
  // there for the next opening.
  await until(() => expect(left.canSend).toBe(true));
  // A chat of another conversation mustn't pick the text up, and neither may the one below that
  // has no field to put it in.
  expect(openChat().input.text).toBe("");
  chats.push(new ChatViewModel({ conversation: chat.conversation })); // it has no field
  expect(openChat(chat.conversation).input.text).toBe("Don't forget me");
});

test("a chat that is left or loaded anew finds again what was written, and what was on its way", async () => {
  const chat = openChat();
  await answerNext({ text: "Hi!" });
  await ask(chat, "Hello");
  chat.input.setText("a draft");
  edit(chat);
  chat.input.setText("Hello again");
  const { conversation } = openChat();
  openChat(conversation).submitMessage({ text: "On its way" });
  // A copy with an id of its own and the incognito flag, whose text mustn't outlive the page.
  const secret = openChat({ ...conversation, id: "conv:secret", isIncognito: true });
  secret.input.setText("Psst");

  // A new instance knows only what the former one has stored, as after loading the page anew. The
  // chats above weren't disposed of, so the texts must have been stored while they were written.
  replaceService("unsentQuestions", () => new UnsentQuestions());
  const later = openChat(chat.conversation);
  // The unfinished edit comes back as an edit, with the draft still put aside behind it:
  // cancelling uncovers "a draft".
  expect([later.input.text, later.input.isEditing]).toEqual(["Hello again", true]);
  later.input.cancelEditing();
  expect(later.input.text).toBe("a draft");
  later.dispose();
  expect(openChat(chat.conversation).input.text).toBe("a draft");
  expect(openChat(conversation).input.text).toBe("On its way");
  expect(openChat(secret.conversation).input.text).toBe("");

  const unused = services.conversationRepository.createNewConversationEntity("tessor", false);
  chats.push(new ChatViewModel({ conversation: unused })); // its field isn't there yet
  services.unsentQuestions.add(unused.id, { text: "Soon here" });
  services.unsentQuestions.add("conv:never", { text: "Nowhere" });
  services.unsentQuestions.add(chat.conversation.id, { text: "Here" });
  // Homeless is what has neither an open chat nor a conversation in the history. "Soon here" has
  // an open chat, even without a field, and "Here" has a stored conversation, so both stay where
  // they are.
  expect(await services.unsentQuestions.takeHomeless()).toEqual([{ text: "Nowhere" }]);
});

test("a question that the service hears of stands in the chat alone, whatever ends the page or the session then", async () => {
  const { keyValueStore, streamingApiClient } = services;
  // The real method, taken before the spy takes its place. Since it is detached from its object,
  // it has to be applied to the client again.
  const { streamRequest } = streamingApiClient;
  // A value that the store wouldn't give, so the undefined expected at the end proves that the
  // request was made and the store was read.
  let kept: string | undefined = "not asked";
  vi.spyOn(streamingApiClient, "streamRequest").mockImplementationOnce((...request) => {
    kept = keyValueStore.readString("unsent_questions");
    return streamRequest.apply(streamingApiClient, request) as never;
  });
  await ask(openChat(), "Hello");
  expect(kept).toBeUndefined();
});

test("what was written while the first question was still on its way waits for its chat, too", async () => {
  const chat = openChat();
  await answerNext({ text: "Hi!" });
  chat.submitMessage({ text: "Hello" });
  chat.input.setText("And then?");
  chat.dispose();
  // The chat is closed and its conversation may not have been stored yet, but the text must still
  // count as belonging to it.
  expect(await services.unsentQuestions.takeHomeless()).toEqual([]);
  await until(() => expect(chat.canSend).toBe(true));
  const later = openChat(chat.conversation);
  expect(later.input.text).toBe("And then?");

  later.dispose();
  // Deleting the conversation here takes the waiting text with it. When another device deletes it,
  // the text becomes homeless instead, as a later test shows.
  await services.conversationRepository.deleteConversationEntity(chat.conversation.id);
  expect(await services.unsentQuestions.takeHomeless()).toEqual([]); // it went with its chat
});

test("a chat that another device has deleted says so and begins anew, with what was asked meanwhile", async () => {
  const { conversationRepository } = services;
  // A conversation that the device takes for known to the service, though the service has never
  // heard of it, looks just like one that was deleted elsewhere.
  const gone = conversationRepository.createNewConversationEntity("tessor", false, { isLocal: false });
  await conversationRepository.insertConversationEntity(gone);
  const chat = openChat(gone);
  chat.submitMessage({ text: "Hello" });
  const photo = new FileUpLoadTask("tea.jpg");
  chat.input.attachments.swap([photo]);
  // The question returns to the field and the photo, attached meanwhile, stays. The same view
  // model goes on with a new conversation, and the old one leaves the history.
  await until(() => expect(chat.input.text).toBe("Hello"));
  expect(chat.input.attachments.tasks).toEqual([photo]);
  expect(toasts).toEqual(["This chat no longer exists."]);
  expect(chat.conversation.id).not.toBe(gone.id);
  expect(await conversationRepository.getConversationEntityById(gone.id)).toBeUndefined();
});

test("a chat stays that the service refuses to send for a moment", async () => {
  const { conversationRepository } = services;
  const listed = conversationRepository.createNewConversationEntity("tessor", false, { isLocal: false });
  await conversationRepository.insertConversationEntity(listed);
  // Both the messages and the conversation's own record are refused. A refusal doesn't prove that
  // the chat is gone, so it stays in the history, is marked as lacking messages, and shows no
  // toast.
  for (const call of ["get_chat_item_list", "get_conversation_info"]) {
    await control("failNext", `/custom_bot/${call}`, { body: { code: 30001, msg: "Too many requests" } });
  }
  const chat = openChat(listed);
  expect(await chat.ready).toBe(false);
  expect([chat.conversation.id, chat.lacksMessages, toasts]).toEqual([listed.id, true, []]);
  expect(await conversationRepository.getConversationEntityById(listed.id)).toBeDefined();
});

test("what was written in a chat that another device deletes isn't lost", async () => {
  const { conversationRepository, unsentQuestions } = services;
  const chat = openChat();
  await ask(chat, "Hello");
  chat.input.setText("Half a thought");
  chat.dispose();
  const hear = vi.fn();
  unsentQuestions.subscribe(hear);
  // An empty list, dated a second ahead and thus later than anything done in the chat, so that the
  // conversation missing from it is taken as deleted.
  await conversationRepository.refreshAllConversationList({ items: [], askedAt: Date.now() + 1000 });
  expect(hear).toHaveBeenCalled();
  expect(await unsentQuestions.takeHomeless()).toEqual([{ text: "Half a thought" }]);
});

test("a question that a temporary chat couldn't send waits for it, and goes with the page", async () => {
  const { conversationRepository } = services;
  const secret = conversationRepository.createNewConversationEntity("tessor", true);
  const sendInVain = async () => {
    // Storing the question fails once, so it isn't sent, and the chat is left before that is
    // known.
    vi.spyOn(conversationRepository, "addMessages").mockResolvedValueOnce(false);
    const chat = openChat(secret);
    chat.submitMessage({ text: "Psst" });
    chat.dispose();
    await until(() => expect(chat.canSend).toBe(true));
  };
  await sendInVain();
  const later = openChat(secret);
  expect(later.input.text).toBe("Psst");
  later.dispose();

  await sendInVain();
  // Within the page the text was handed to the next opening. A new instance finds nothing, because
  // the text of a temporary chat isn't stored.
  replaceService("unsentQuestions", () => new UnsentQuestions());
  expect(openChat(secret).input.text).toBe("");
});

test("a title that is cut off is none, and the next answer brings a whole one", async () => {
  const chat = openChat();
  // Collects each title that a notification brings, since the partial one is gone again by the
  // time the reply has ended.
  const titles = new Set<string | undefined>();
  chat.subscribe(() => titles.add(chat.conversation.title));
  await control("failNext", "/generate/gen", { cutAfter: 4 });
  await answerNext({ text: "Water them." });
  await ask(chat, "Growing tomatoes on a balcony");
  // "Growing" was shown while the title came in, and was taken back when it broke off. With no
  // title left, the next answer tries again.
  await until(() => expect([titles.has("Growing"), chat.conversation.title]).toEqual([true, undefined]));
  await answerNext({ text: "You're welcome." });
  await ask(chat, "Thanks");
  await until(() => expect(chat.conversation.title).toBe("Growing tomatoes on a balcony"));
});

test("the name that the user gives a conversation stays, wherever it is in its life", async () => {
  const rename = ({ conversation: { id } }: ChatViewModel, title: string) =>
    services.conversationRepository.updateConversationModel(id, { title });
  // Asks the service itself, so the device's own copy can't satisfy the check. A conversation that
  // isn't listed yet gives undefined, and `until` tries again.
  const nameAtService = async ({ conversation }: ChatViewModel) => {
    const { data } = await getConversationList({ limit: 9, offset: 0 });
    return data?.itemsList?.find(({ conversationId }) => conversationId === conversation.id)?.title;
  };
  const unknown = openChat();
  await control("failNext", "/custom_bot/chat", { status: 502 });
  await ask(unknown, "Hello");
  // Renamed while the service doesn't know the conversation: the name has to go along once the
  // retry gets through.
  await rename(unknown, "Mine");
  await answerNext({ text: "Hi!" });
  unknown.answerAgain();
  await answered(unknown);
  await until(async () => expect(await nameAtService(unknown)).toBe("Mine"));

  const justNamed = openChat();
  // The generated title is held up, so that the user's name comes first and the late one has to
  // give way to it.
  await control("failNext", "/generate/gen", { latency: 100 });
  await answerNext({ text: "Hi!" });
  await ask(justNamed, "Hello");
  await rename(justNamed, "Mine, too");
  await until(async () => expect(await nameAtService(justNamed)).toBe("Mine, too"));
  expect(justNamed.conversation.title).toBe("Mine, too");
});

test("a reply that is stopped during its first steps says so", async () => {
  const chat = openChat();
  await answerNext({ parts: [{ text: "", agent_status: { type: "web_search" } }], ending: "silence" });
  chat.submitMessage({ text: "News?" });
  await until(() => expect(lastRow(chat).data).toMatchObject({ agentStatuses: [{ type: "web_search" }] }));
  chat.stopGenerating();
  // No text had arrived, so stopping leaves an error to retry from. A reply that is stopped after
  // its first words keeps them and has no error.
  expect(lastRow(chat).errorText).toBe("Canceled while texting. Please retry.");
});

test.each([
  ["the page", (chat: ChatViewModel) => chat.dispose()],
  ["for a new chat", (chat: ChatViewModel) => chat.startNewChat()],
])("leaving %s stops the reply and keeps what had arrived, also where the chat is open twice", async (_, leave) => {
  const chat = openChat();
  await answerNext({ parts: [{ text: "one " }, { text: "two " }, { text: "three" }], ending: "silence" });
  chat.submitMessage({ text: "Count" });
  await until(() => expect(textsIn(chat)).toEqual(["Count", "one two three"]));
  // Read before leaving, because `startNewChat` gives the view model another conversation.
  const { conversation } = chat;
  const second = openChat(conversation);
  await second.ready;
  // The second chat shows the reply that the first is receiving, including that it is still
  // growing.
  expect([lastRow(second).text, lastRow(second).isGenerating]).toEqual(["one two three", true]);
  // Opened before the first chat leaves but ready only afterwards, so the end of the reply falls
  // into its loading.
  const third = openChat(conversation);
  leave(chat);
  // Checked without waiting: the end has to reach the other chat in the same turn.
  expect(lastRow(second).isGenerating).toBe(false);
  await third.ready;
  expect(lastRow(third).text).toBe("one two three");
  const later = openChat(conversation);
  await until(() => expect(later.conversation).toMatchObject({ title: "Count", digest: "one two three" }));
  expect([lastRow(later).text, lastRow(later).errorText]).toEqual(["one two three", undefined]);
});

test.each([
  ["the page", (chat: ChatViewModel) => chat.dispose()],
  ["for a new chat", (chat: ChatViewModel) => chat.startNewChat()],
])("a question that was sent right before leaving %s is kept", async (_, leave) => {
  const chat = openChat();
  const { conversation } = chat;
  chat.submitMessage({ text: "Don't forget me" });
  // Nothing is awaited between sending and leaving, so the question has to be stored although its
  // chat is already gone.
  leave(chat);
  const later = openChat(conversation);
  await until(() => expect(textsIn(later)).toEqual(["Don't forget me", ""]));
  await until(() => expect(later.conversation.digest).toBe("Don't forget me"));
});

// The expected texts also decide when the chat ends. The first row waits until question and answer
// show; the second is satisfied by the empty list right after sending, while the question is still
// on its way.
test.each([
  ["while its answer is written", ["Secret", "Psst"]],
  ["right after its question was sent", []],
])("a temporary chat that ends %s leaves nothing on the device", async (_, seen) => {
  const { temporaryChat, conversationRepository, chatItemStore } = services;
  const noteUse = vi.spyOn(knownPersona, "updateBotLastMessage");
  const chat = openChat();
  chat.toggleTemporaryChat();
  // Read after the switch, so it is the temporary conversation's id.
  const { id } = chat.conversation;
  await answerNext({ parts: [{ text: "Psst" }], ending: "silence" });
  chat.submitMessage({ text: "Secret" });
  await until(() => expect(textsIn(chat)).toEqual(seen));
  await temporaryChat.setTemporaryChat(false);
  expect([chat.conversation.isIncognito, textsIn(chat)]).toEqual([false, []]);
  // A whole ordinary turn comes before the store is examined, which gives a late write of the
  // temporary chat time to show up.
  await ask(chat, "Hello");
  expect(await conversationRepository.getConversationEntityById(id)).toBeUndefined();
  expect(await chatItemStore.getMessageCountByTalker(id)).toBe(0);
  expect(noteUse.mock.calls.length).toBeLessThan(2); // "Hello" may be one
  // The spied object is shared by the file, so the spy would otherwise count on in later tests.
  noteUse.mockRestore();
});

test("a reply in parts becomes a chain of messages, and each item redraws its own alone", async () => {
  const chat = openChat();
  const ending = [{ text: "!" }, { text: "", finished: true }];
  // With `partial_start`, the finished mark ends only the first message of the chain, and "two"
  // opens the next. The pause leaves time to subscribe before "!" arrives.
  await answerNext({
    parts: [{ text: "one", finished: true, partial_start: true }, { text: "two" }, { pause: 25 }, ...ending],
    pace: 50,
  });
  chat.submitMessage({ text: "Go" });
  await until(() => expect(textsIn(chat)).toEqual(["Go", "one", "two"]));
  const redrawn: string[] = [];
  chat.messageList.subscribe(() => redrawn.push("list"));
  for (const id of chat.messageList.shownIds) chat.messageList.row(id).subscribe(() => redrawn.push(textOf(chat, id)));
  await answered(chat);
  // Each entry is the row's text at the time of its notification. A set is compared, because it
  // matters who was redrawn and not how often: neither the list nor "Go" nor "one" may appear.
  expect(new Set(redrawn)).toEqual(new Set(["two!"]));

  await useNewDevice();
  const elsewhere = openChat(chat.conversation);
  await elsewhere.ready;
  expect(elsewhere.messageList.shownIds).toEqual(chat.messageList.shownIds);
  // Further messages of a chain take the reply's id with a number behind it. Place 2 is the second
  // part, after the question and the first part.
  expect(elsewhere.messageList.shownIds[2]).toBe(`${chat.replyId}-1`);
});

test("what is asked after temporary chat has begun in another chat isn't kept either", async () => {
  const chat = openChat();
  await answerNext({ text: "Hi!" });
  await ask(chat, "Hello");
  const { id } = chat.conversation;
  // Another chat begins the temporary mode, yet what this one sends next goes into a temporary
  // conversation, too.
  openChat().toggleTemporaryChat();
  chat.input.setText("a draft");
  edit(chat);
  await answerNext({ text: "Psst" });
  chat.sendInputText("Secret");
  await answered(chat);
  expect(textsIn(chat)).toEqual(["Secret", "Psst"]);
  expect([chat.conversation.isIncognito, chat.input.text]).toEqual([true, "a draft"]);
  // The earlier conversation is unchanged in the history. Had it vanished, the look-up would give
  // undefined, a new chat would open, and the texts below wouldn't match.
  const before = openChat(await services.conversationRepository.getConversationEntityById(id));
  await before.ready;
  expect(textsIn(before)).toEqual(["Hello", "Hi!"]);
});

test("what is stored of a reply after its end shows", async () => {
  const chat = openChat();
  await answerNext({ text: "Hi!" });
  await ask(chat, "Hello");
  const { id, data } = lastRow(chat);
  // Writes past the view model, straight to the store. The list's watch brings the change to the
  // row that already exists.
  await services.chatItemStore.updateMessageByItemId(id, { content: { ...data, message: "Hi there!" } as MessageData });
  await until(() => expect(textsIn(chat)).toEqual(["Hello", "Hi there!"]));
});

test("a question's event names the bot that it is addressed to", () => {
  const reportEvent = vi.fn();
  replaceService("eventTracker", () => ({ reportEvent }) as never);
  const chat = openChat();
  chat.input.setMentionedBot({ uid: "other" });
  chat.sendInputText("Hello");
  expect(reportEvent).toHaveBeenCalledWith("chat_send_text_click", expect.objectContaining({ chat_at_bot: "other" }));
});

test("whom the home page's question mentions answers the next ones, too", async () => {
  // Constructed directly, since `openChat` passes no initial question.
  const chat = new ChatViewModel({
    conversation: services.conversationRepository.createNewConversationEntity("tessor", false),
    initialInput: { text: "Hello", atBot: { uid: "other" } },
  });
  chats.push(chat);
  await answered(chat);
  for (const atBot of [{ uid: "other" }, undefined]) {
    // The first round sets what the input already holds, so it passes only if the mention
    // outlasted the first question. The second round clears it, and the answer then names no bot.
    chat.input.setMentionedBot(atBot && chat.input.mentionedBot);
    chat.sendInputText("And then?");
    await answered(chat);
    expect(lastRow(chat).data?.atBotInfo).toEqual(atBot);
  }
});

test("an offered question takes the quote along, and leaves what is being typed", async () => {
  const chat = openChat();
  chat.input.change({ text: "Later", quote: "A passage" });
  chat.sendOfferedText("Why?");
  await answered(chat);
  expect(chat.messageList.lastQuestion?.data).toMatchObject({ message: "Why?", quoteContent: "A passage" });
  // The quote was used up by the question, while the typed text wasn't part of it and stays.
  expect([chat.input.text, chat.input.quoteText]).toEqual(["Later", undefined]);

  // An attachment that hasn't finished uploading holds the offered question back, with a toast as
  // the reason.
  chat.input.attachments.swap([new FileUpLoadTask("tea.pdf")]); // it is still on its way
  chat.sendOfferedText("And then?");
  expect([chat.isGenerating, toasts]).toEqual([false, ["Uploading"]]);
});

test("nothing typed is lost", async () => {
  const chat = openChat();
  // The reply stays open in silence, so the chat is still busy when the next texts are tried.
  await answerNext({ parts: [word], ending: "silence" });
  chat.submitMessage({ text: "Hello" });
  await until(() => expect(lastRow(chat).text).toBe("Well"));
  for (const text of ["too early", " "]) {
    chat.input.setText(text);
    chat.sendInputText(text);
    expect(chat.input.text).toBe(text);
  }
  chat.stopGenerating();
  expect([lastRow(chat).text, lastRow(chat).errorText, chat.isGenerating]).toEqual(["Well", undefined, false]);

  // Every write fails from here on, so a question can't be stored.
  await services.coreDatabase.dispose();
  chat.sendInputText("on a full disk");
  chat.input.setText("and more");
  await answered(chat);
  // The field was emptied on sending and "and more" was typed meanwhile. The returned question is
  // put in front of it on a line of its own, so neither overwrites the other.
  expect(chat.input.text).toBe("on a full disk\nand more");
  expect(toasts).toEqual(["Unknown error, please try again"]);

  edit(chat);
  chat.sendInputText("Hello again");
  await answered(chat);
  // A failed edit returns as an edit, and the older text is still behind it when the edit is
  // cancelled.
  expect([chat.input.text, chat.input.isEditing]).toEqual(["Hello again", true]);
  chat.input.cancelEditing();
  expect(chat.input.text).toBe("on a full disk\nand more");
});

test("what was said about a page, in two parts, is written anew in its place; a failure loses nothing", async () => {
  const chat = openChat();
  await answerNext({ text: "Hi" });
  await ask(chat, "Hello");
  const { id: talker } = chat.conversation;
  const part = (itemId: string, parentItemId: string, content: string) =>
    newMessage({
      conversationId: talker,
      itemType: "reply",
      itemId,
      parentItemId,
      data: { type: "read_enhance", content },
    });
  // The first part hangs under the reply "Hi", the second under the first. Only the second is
  // marked as partial, which makes it a continuation.
  const parts = [part("old", lastRow(chat).id, "One"), { ...part("old-1", "old", "Two"), partial: true }];
  const rows = parts.map((content) => ({
    ...{ msgUid: content.co?.itemId, sender: talker, receiver: "u1", talker, type: content.type, content },
    timeStampMs: content.localCreateAt,
  }));
  await services.chatItemStore.batchReplaceAllMessageEntitiesForConversation(rows, false);
  await until(() => expect(textsIn(chat)).toEqual(["Hello", "Hi", "One", "Two"]));

  // Another answer to such a message is asked for at a path of its own, not at that of ordinary
  // questions.
  await control("failNext", "/task/stream_reading_reply", { status: 500 });
  chat.answerAgain();
  await answered(chat);
  // The old parts may go only once new ones have come, so after a failure both are still there.
  await until(() => expect([textsIn(chat), toasts]).toEqual([["Hello", "Hi", "One", "Two"], ["(-234) Network error"]]));
  await answerNext({ parts: [{ text: "New", partial_start: true }, { text: "er" }, { text: "", finished: true }] });
  chat.answerAgain();
  await answered(chat);
  await until(() => expect(textsIn(chat)).toEqual(["Hello", "Hi", "New", "er"]));
  // The new text replaces the old instead of standing beside it, so there are no versions to
  // choose from. "Hello" begins the one page, and the three messages after it aren't the user's,
  // so they join it.
  expect([lastRow(chat).versions, chat.messageList.pageGroups.length]).toEqual([undefined, 1]);
  // The service may get the new text only after the reply has ended. Each try therefore begins
  // with an empty device and asks afresh.
  await until(async () => {
    await useNewDevice();
    const elsewhere = openChat(chat.conversation);
    await elsewhere.ready;
    expect(textsIn(elsewhere)).toEqual(["Hello", "Hi", "New", "er"]);
  });
});

test("a new answer about a page that the service hasn't been given goes along with the next question", async () => {
  const chat = openChat();
  await answerNext({ text: "Hi" });
  await ask(chat, "Hello");
  const { id: talker } = chat.conversation;
  const data = { type: "read_enhance", content: "One" };
  const item = { conversationId: talker, itemType: "reply", itemId: "old", parentItemId: lastRow(chat).id } as const;
  await services.chatItemStore.createMessageModelByContent({
    ...{ content: newMessage({ ...item, data }), msgUid: "old", sender: talker, receiver: "u1", talker },
  });
  await until(() => expect(textsIn(chat)).toEqual(["Hello", "Hi", "One"]));
  // The new answer can't be handed to the service, so only the device has it until the next
  // question.
  await control("failNext", "/task/sync_chat_items", { status: 502 });
  const source = { key: "1", source_type: "article", data: { text: "[Tea](https://tea.example)" } };
  const learnt = { sources: [source], suggestions: ["And then?"], agent_status: { type: "reading_url" } };
  await answerNext({ parts: [{ text: "New", ...learnt }] });
  chat.answerAgain();
  await answered(chat);
  await answerNext({ text: "You're welcome." });
  await ask(chat, "Thanks");

  await useNewDevice();
  const elsewhere = openChat(chat.conversation);
  await elsewhere.ready;
  expect(textsIn(elsewhere)).toEqual(["Hello", "Hi", "New", "Thanks", "You're welcome."]);
  // Third from the end is "New", before "Thanks" and its answer. What came with the text has to
  // survive the detour through the service, too.
  expect(elsewhere.messageList.shownItems.at(-3)?.data).toMatchObject({
    isReadEnhance: true,
    sources: [{ key: "1", sourceType: "article" }],
    suggestions: ["And then?"],
    agentStatuses: [{ type: "reading_url" }],
  });
});

test("a chat that opens waits for messages that are still on their way to the service", async () => {
  const chat = openChat();
  await answerNext({ text: "Hi" });
  await ask(chat, "Hello");
  const { conversation } = chat;
  const data = { type: "text", content: "Spoken elsewhere" };
  const item = { conversationId: conversation.id, itemType: "question", parentItemId: lastRow(chat).id } as const;
  await control("failNext", "/task/sync_chat_items", { latency: 200 });
  // Not awaited, so the message is still held up when the other chat opens. `useNewDevice` leaves
  // this service in place, which is how the new chat can know of the sending.
  void services.conversationSync.sync(conversation, [newMessage({ ...item, data })]);

  await useNewDevice();
  const elsewhere = openChat(conversation);
  await elsewhere.ready;
  expect(textsIn(elsewhere)).toEqual(["Hello", "Hi", "Spoken elsewhere"]);
});

test("a reply that ends while another tab has the databases is kept whole once they are back", async () => {
  let comeBack = () => {};
  // Each wait for the databases leaves its resolver in `comeBack`, so the test decides when they
  // return. Until something has waited, calling it does nothing.
  const owned = () => new Promise<void>((resolve) => (comeBack = resolve));
  replaceService("databaseAccess", () => ({ ...databaseAccess, owned }) as never);
  const chat = openChat();
  // Saving reports failure throughout the reply, so nothing of its text is stored while it grows.
  const saving = vi.spyOn(services.chatItemStore, "saveGrowingReply").mockResolvedValue(false);
  await answerNext({ text: "Hi there!" });
  await ask(chat, "Hello");
  // Restored before the databases return, since the saving that follows has to reach the real
  // method.
  saving.mockRestore();
  comeBack();
  const stored = () => services.chatItemStore.getMessageEntityByMsgUid(lastRow(chat).id);
  await until(async () => expect((await stored())?.content).toMatchObject({ message: "Hi there!" }));
});
