/*
 * Checks that speech which hasn't been recognised when its chat is left reaches one later input,
 * or none if the conversation was deleted. The real `Dictations` and `UnsentQuestions` run here,
 * while files, recorder and recognition service are replaced by fakes in memory. A spoken word
 * becomes samples, then a stored sound, and turns back into text once `isOnline` is true. A test
 * therefore speaks and leaves offline first, and only then goes online and resumes.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { ChatInputHost } from "../../chat/input/ChatInputHost";
import { conversationToCome, UnsentQuestions } from "../../chat/input/UnsentQuestions";
import { VeskConversationInputViewModel } from "../../chat/input/VeskConversationInputViewModel";
import { memoryStorage, registerFakeServices } from "../../foundation/fakeServices";
import { Notifier } from "../../foundation/Notifier";
import { replaceService, services } from "../../foundation/services";
import { until } from "../../foundation/until";
import { ValueStream } from "../../platform/ValueStream";
import { Dictations } from "./Dictations";

vi.stubGlobal("sessionStorage", memoryStorage());
vi.stubGlobal("navigator", {});
vi.mock("../../ui/pages/pages", () => ({ pages: { observe: () => () => {} } }));
vi.mock("./SpeechTokens", () => ({
  SpeechTokens: class {
    ensureSpeechToken = async () => true;
  },
}));

/**
 * Vitest moves `vi.mock` calls above the imports. `vi.hoisted` moves this map along with them, so
 * it exists before the fake files can be used.
 */
const stored = vi.hoisted(() => new Map<string, Blob>());
vi.mock("../../platform/files", () => ({
  files: {
    read: async (path: string) => stored.get(path),
    write: async (path: string, file: Blob) => void stored.set(path, file),
    remove: async (path: string) => {
      // Removes a file or a whole folder. The slash at both ends keeps similar names apart:
      // removing "a/1" deletes "a/1" and "a/1/x", but not "a/10".
      for (const each of stored.keys()) if (`${each}/`.startsWith(`${path}/`)) stored.delete(each);
    },
    list: async (folder: string) => {
      const inside = [...stored.keys()].filter((path) => path.startsWith(`${folder}/`));
      // Gives the names directly inside the folder, once each: "a/b/1" and "a/b/2" make the list
      // of "a" just "b".
      return [...new Set(inside.map((path) => path.slice(folder.length + 1).split("/")[0]!))];
    },
  },
}));

/** Speaks into the microphone that was opened last. Each sample is a character. */
let say: (words: string) => void;
vi.mock("../recording/PhraseRecorder", () => ({
  PhraseRecorder: class {
    constructor({ onPhrase }: { onPhrase: (sound: Int16Array) => void }) {
      // "one" becomes the samples 111, 110, 101, which the fake service can turn back into
      // letters.
      say = (words) => onPhrase(Int16Array.from(words, (letter) => letter.charCodeAt(0)));
    }
    async open() {}
    async finish() {}
    drop() {}
  },
}));

const isOnline = new ValueStream(false);
vi.mock("../AudioClient", () => ({
  AudioClient: class {
    transformAudio2Text(recording: Blob) {
      const ended = new AbortController();
      return {
        cancel: () => ended.abort(),
        async *[Symbol.asyncIterator]() {
          // Offline, this holds the request open. When it's cancelled, the stream ends without an
          // item, so the phrase gets no text and its file remains to be resumed.
          await until(isOnline, () => isOnline.value, ended.signal);
          if (ended.signal.aborted) return;
          // Skips the 44 bytes of the WAV header. What follows is 16 bits a sample, so "one"
          // leaves 6 bytes.
          const sound = new Int16Array((await recording.arrayBuffer()).slice(44));
          yield { item: { text: String.fromCharCode(...sound) } };
        },
      };
    }
  },
}));

/** An open chat, or the home page. */
class Host extends Notifier {
  readonly input = new VeskConversationInputViewModel();
  conversationId: string;

  constructor(conversationId: string) {
    super();
    this.conversationId = conversationId;
    // Passes a function rather than the id, so that a later change of `conversationId` is seen.
    services.unsentQuestions.guard(this as unknown as ChatInputHost, () => this.conversationId);
  }

  override dispose(): void {
    super.dispose();
    this.input.dispose();
  }
}

const dictations = new Dictations();
const deleted = new ValueStream<readonly string[]>([]);

beforeEach(() => {
  registerFakeServices();
  replaceService("permissionHelper", () => ({ checkPermissions: async () => true }) as never);
  const status = new ValueStream("connected");
  replaceService("connectionManager", () => ({ status, startConnectionWatch() {} }) as never);
  replaceService("databaseAccess", () => ({ state: new ValueStream("owner"), isOwner: true }) as never);
  // Ids such as "new:1" aren't found, like those of chats that were never saved.
  const isStored = (id: string) => id.startsWith("stored") && !deleted.value.includes(id);
  const getConversationEntityById = async (id: string) => (isStored(id) ? {} : undefined);
  const deletedElsewhere = new ValueStream([]);
  replaceService("conversationRepository", () => ({ getConversationEntityById, deleted, deletedElsewhere }) as never);
  replaceService("unsentQuestions", () => new UnsentQuestions());
  isOnline.set(false);
});

afterEach(() => {
  dictations.dispose();
  stored.clear();
});

/** Speaks in a chat, changes its conversation in the middle, and leaves before the service has heard anything. */
async function speakAndLeave(from: string, to: string): Promise<void> {
  const chat = new Host(from);
  await dictations.start(chat.input);
  say("one");
  chat.conversationId = to;
  // "one" was recorded under the old id and has to move, whereas "two" is spoken after the change.
  chat.input.dictation!.moveAlong();
  say("two");
  // Subscribes before disposing, or else the notification that ends the wait could be missed.
  const left = new Promise<void>((resolve) => services.unsentQuestions.subscribe(resolve));
  chat.dispose();
  await left;
}

/** Gives each input what waits for it, all at the same time. */
async function resumeIn(...hosts: readonly Host[]): Promise<string[]> {
  isOnline.set(true);
  // Resuming together makes the inputs compete for the same files, which one after the other
  // wouldn't show.
  await Promise.all(hosts.map(({ input }) => dictations.resume(input)));
  return hosts.map(({ input }) => input.text);
}

test("what was said waits for the conversation that the input has come to, and only one input gets it", async () => {
  await speakAndLeave("stored:1", "stored:2");
  const [first, second, again, home] = ["stored:1", "stored:2", "stored:2", conversationToCome].map(
    (id) => new Host(id),
  );
  // The second and third input share an id, yet only the earlier one gets the words.
  expect(await resumeIn(first!, second!, again!, home!)).toEqual(["", "one two", "", ""]);
  expect(stored.size).toBe(0);
});

test("what was said in a chat that was never used comes to the home page", async () => {
  await speakAndLeave("new:1", "new:2");
  expect(await resumeIn(new Host(conversationToCome))).toEqual(["one two"]);
});

test("what was said in a chat goes with it when it is deleted, and comes to no other input", async () => {
  await speakAndLeave("stored:1", "stored:2");
  // From here on "stored:2" isn't found either, just like "new:2" in the test before, but its
  // speech mustn't reach the home page.
  deleted.set(["stored:2"]);
  expect(await resumeIn(new Host(conversationToCome))).toEqual([""]);
  expect(stored.size).toBe(0);
});
