/*
 * Runs the app's notes page on two repositories with databases of their own, and puts on `window`
 * what fills them and what times the opening. Account, event tracker and API client are replaced
 * first, and the client never answers, so the notes shown come from the device. `show` switches
 * the repository service and then pushes the page. Since that service and the page stack are
 * shared, calls of `show` must follow one another and not overlap.
 */
import { createRoot } from "react-dom/client";
import "../../../src/data/register";
import "../../../src/ui/theme/base.css";
import { FakeAccountSession } from "../../../src/foundation/fakeServices";
import { replaceService, services } from "../../../src/foundation/services";
import { MemoRepository } from "../../../src/notes/MemoRepository";
import { noteRoutes } from "../../../src/notes/routes";
import { PageStackView } from "../../../src/ui/pages/PageStackView";
import { pages } from "../../../src/ui/pages/pages";

replaceService("accountSession", () => new FakeAccountSession());
replaceService("eventTracker", () => ({ reportEvent() {} }) as never);
// What the device has shows before the service answers.
replaceService("apiClient", () => ({ executeRequest: () => new Promise(() => {}) }) as never);

const hour = 3_600_000;
/**
 * All 200 entries are one and the same object, so a change to one would change them all.
 */
const wholeChat = { chat_items: Array(200).fill({ text: "Some words of an answer that goes on for a line or two." }) };

/** A device with so many notes. */
function deviceWith(count: number): MemoRepository {
  // The count in the path keeps the two apart: `/20/core.db` and `/1000/core.db`.
  const database = services.databaseAccess.database({ path: `/${count}/core.db`, schema: "core" });
  return new MemoRepository(database as never);
}

function fill(device: MemoRepository, count: number): Promise<boolean> {
  // Every tenth note from the first on carries a whole chat: 2 of 20 and 100 of 1,000, so the
  // share is the same in both. Each note is an hour older than the one before it, which makes note
  // 0 the newest.
  const items = Array.from({ length: count }, (_, index) => ({
    uid: `note:${index}`,
    userId: 1,
    title: `Note ${index}`,
    description: {
      type: "chat",
      title: `Note ${index}`,
      summary: "Some words of a note that goes on for a line or two.",
      meta: index % 10 === 0 ? { chat_data: wholeChat } : undefined,
    },
    createdAt: Date.now(),
    updatedAt: Date.now() - index * hour,
    publicShare: false,
  }));
  return device.keepPage({ items, behind: undefined, hasMore: false });
}

const devices = { few: deviceWith(20), many: deviceWith(1000) };

const measurements = {
  // If the first filling gives false, the second is not tried and the whole result is false.
  fill: async () => (await fill(devices.few, 20)) && (await fill(devices.many, 1000)),
  /** Opens the notes, and returns after how many milliseconds they can be seen. */
  async show(device: keyof typeof devices): Promise<number> {
    replaceService("memoRepository", () => devices[device]);
    const began = performance.now();
    void pages.push("/memo_list");
    // Looks once a frame, so the time is only as fine as a frame. An item left from the opening
    // before would end this loop at once, which is why `show` waits after going back.
    while (!document.querySelector("[role=listitem]")) await new Promise(requestAnimationFrame);
    const time = performance.now() - began;
    pages.back();
    await new Promise((resolve) => setTimeout(resolve, 600)); // it has gone
    return time;
  },
};

declare global {
  interface Window {
    noteMeasurements: typeof measurements;
  }
}

createRoot(document.getElementById("root")!).render(<PageStackView />);
// The home page beneath draws nothing, so it adds no list item that the loop in `show` could
// mistake for a note.
await pages.start({
  "/memo_list": { ...noteRoutes["/memo_list"]!, areas: [] },
  "/home": { page: async () => ({ default: () => null }) } as never,
});
window.noteMeasurements = measurements;
