/*
 * Runs the view model with its real connection and real stores in memory, while the websocket, the
 * microphone and the player are fakes. `startTalk` brings a talk to the point where the service
 * has entered the scene, and `say` then plays the service's events. The tests look at what happens
 * after hanging up: the page may go at once, but the connection must stay until the last words
 * have arrived and can stand in the chat.
 */
import { beforeEach, expect, test, vi } from "vitest";
import type { ConversationSync } from "../../chat/ConversationSync";
import { openChat } from "../../chat/openChat";
import type {} from "../../chat/register";
import { memoryCoreDatabase } from "../../data/memoryConnection";
import type { MessageData } from "../../data/records/MessageContent";
import type {} from "../../data/register";
import { ChatItemStore } from "../../data/stores/ChatItemStore";
import { ConversationRepository } from "../../data/stores/ConversationRepository";
import { registerFakeServices } from "../../foundation/fakeServices";
import { replaceService, services } from "../../foundation/services";
import { ValueStream } from "../../platform/ValueStream";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { RealTimeViewModel } from "./RealTimeViewModel";

vi.mock("../../foundation/startRecord", () => ({
  startRecord: () => ({ publicHosts: { production: { api: "api.example" } } }),
}));
vi.mock("../../chat/openChat", () => ({ openChat: vi.fn(async () => {}) }));
vi.mock("./openSceneSelector", () => ({}));
// Opens at once but never delivers a chunk, so any sound that is sent comes from the view model
// itself.
vi.mock("../recording/Microphone", () => ({
  Microphone: class {
    open = async () => {};
    close() {}
  },
}));
vi.mock("./SpeechStreamPlayer", () => ({
  SpeechStreamPlayer: class {
    isSounding = new ValueStream(false);
    resume() {}
    play() {}
    end() {}
    flush() {}
    close() {}
  },
}));

let socket: FakeSocket;
class FakeSocket {
  static readonly OPEN = 1;
  readyState = 1;
  onmessage = (_event: { data: string }) => {};
  /**
   * A spy that doesn't call `onclose`, so it shows only whether the view model has let go of the
   * connection.
   */
  close = vi.fn();
  constructor() {
    // A view model builds its socket while it's being constructed, so `say` reaches the newest
    // one.
    socket = this;
  }
  send = vi.fn();
}
const say = (type: string, fields = {}) => socket.onmessage({ data: JSON.stringify({ type, ...fields }) });
/**
 * The item comes without content, as its words arrive in later events.
 */
const begin = (id: string, role: string) => say("conversation.item.created", { item: { id, role } });

beforeEach(async () => {
  vi.stubGlobal("navigator", {});
  vi.stubGlobal("location", { origin: "https://app.example" });
  vi.stubGlobal("WebSocket", FakeSocket);
  registerFakeServices();
  const storage = await memoryCoreDatabase();
  replaceService("chatItemStore", () => new ChatItemStore(storage));
  replaceService("conversationRepository", () => new ConversationRepository(storage));
  replaceService("temporaryChat", () => ({ isOn: false, subscribe: () => () => {} }) as never);
  replaceService("connectionManager", () => ({ status: new ValueStream("connected") }) as never);
  replaceService("eventTracker", () => ({ reportEvent() {} }) as never);
  replaceService("conversationSync", () => ({ sync: async () => false }) as unknown as ConversationSync);
});

function startTalk(from: "chat" | "home") {
  const conversation = services.conversationRepository.createNewConversationEntity("tessor", false);
  // Closing the page disposes the model, so `model.disposed` tells that the page has gone. `model`
  // is declared only below, which works because `close` runs later.
  const page = { onTop: new ValueStream(true), onBack: () => () => {}, close: () => model.dispose() };
  const model: RealTimeViewModel = new RealTimeViewModel(
    { from, scene: "Tessor", conversation, lastItemId: from === "chat" ? "item:typed" : undefined },
    page as unknown as PageHandle,
  );
  // These two events make the connection ready. Only then does the view model open the microphone,
  // without which it would silence the answers.
  say("session.created");
  say("custom.session.init_finish");
  return { model, conversation };
}

test.each([
  ["a noise leads back there", "", 0],
  ["a first word leads to its chat", "Hello!", 1],
])("hanging up a talk from the home page during %s", async (_name, transcript, chats) => {
  // The mock is shared by both rows, so the calls of an earlier one mustn't count.
  vi.mocked(openChat).mockClear();
  const { model } = startTalk("home");
  // The user is still speaking when the talk ends, so the view model expects one more turn. From
  // the home page it waits for that turn's words before it decides where to lead: an empty
  // transcript only closes the page, "Hello!" opens the chat first.
  say("input_audio_buffer.speech_started");
  model.endLiveVoice();
  begin("turn", "user");
  say("conversation.item.input_audio_transcription.completed", { item_id: "turn", transcript });
  await vi.waitFor(() => expect(model.disposed).toBe(true));
  expect(openChat).toHaveBeenCalledTimes(chats);
});

test("what is being said when one hangs up reaches the chat, but no answer that begins then", async () => {
  const { model, conversation } = startTalk("chat");
  begin("question", "user");
  begin("answer", "assistant");
  say("response.audio.delta", { item_id: "answer", delta: "AAAA" });
  say("input_audio_buffer.speech_started");
  model.endLiveVoice();
  // The second of silence that ends the user's turn: 16,000 samples of 2 bytes are 32,000 zero
  // bytes, which make more than 42,000 times "A" in Base64.
  expect(socket.send).toHaveBeenLastCalledWith(expect.stringMatching(/"input_audio_buffer.append","audio":"A{40000}/));
  // From a chat the page closes without waiting for words. The events below reach a model that is
  // already disposed, but its connection still listens.
  await vi.waitFor(() => expect(model.disposed).toBe(true));
  say("response.audio_transcript.delta", { item_id: "answer", delta: "Once" });
  say("conversation.item.input_audio_transcription.completed", { item_id: "question", transcript: "A story!" });
  // An assistant's item that begins after the end isn't added, so its words mustn't show up in the
  // rows below.
  begin("unheard", "assistant");
  say("response.audio_transcript.delta", { item_id: "unheard", delta: "Unheard" });
  say("response.audio_transcript.done", { item_id: "answer", transcript: "Once upon a time." });
  // Lets pending promises settle. The question and the answer are complete by now, so a view model
  // that waited for these alone would have closed the socket before the check below.
  await new Promise((passed) => setTimeout(passed));
  // The turn that was being spoken at the end. A user's item is still added then, and the
  // connection may close only once its transcript is there.
  begin("last", "user");
  expect(socket.close).not.toHaveBeenCalled();
  say("conversation.item.input_audio_transcription.completed", { item_id: "last", transcript: "Thank you." });
  await vi.waitFor(() => expect(socket.close).toHaveBeenCalled());
  // The limit of 9 leaves room for more than the three expected rows, so an unwanted one would be
  // noticed. The final transcript has also taken the place of the partial "Once".
  const rows = await services.chatItemStore.getNewestMessages(conversation.id, 9);
  expect(rows.map(({ content }) => (content as MessageData).co?.data?.content)).toEqual([
    "A story!",
    "Once upon a time.",
    "Thank you.",
  ]);
});
