/*
 * Plays the service's side of a talk against a fake websocket, to check a change of scene that
 * falls into the time before the service has entered the first one. The connection's constructor
 * builds the fake, which then hands out `answer`; each call of that runs the connection's handler
 * at once, so the test needs no waiting. What the connection asks for is gathered in `sent`.
 */
import { expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { replaceService } from "../../foundation/services";
import { ValueStream } from "../../platform/ValueStream";
import { RealTimeConnection } from "./RealTimeConnection";
import { RealTimeScene } from "./RealTimeScene";

vi.mock("../../foundation/startRecord", () => ({
  startRecord: () => ({ publicHosts: { production: { api: "api.example" } } }),
}));

const sent: string[] = [];
let answer: (type: string) => void;
class FakeSocket {
  /**
   * `send` of the connection compares `readyState` with `WebSocket.OPEN`. Without this field
   * nothing would be sent.
   */
  static readonly OPEN = 1;
  readyState = 1;
  onmessage = (_event: { data: string }) => {};
  constructor() {
    answer = (type) => this.onmessage({ data: JSON.stringify({ type }) });
  }
  send(event: string) {
    const { type, scene_id } = JSON.parse(event);
    // Other events, such as the `session.update` that follows the entry, are left out.
    if (type === "custom.session.init") sent.push(scene_id);
  }
  close() {}
}

test("a scene that is chosen while the service still enters another one is the one that it ends up in", () => {
  vi.stubGlobal("WebSocket", FakeSocket);
  vi.stubGlobal("location", { origin: "https://app.example" });
  registerFakeServices();
  replaceService("connectionManager", () => ({ status: new ValueStream("connected") }) as never);
  const onReady = vi.fn();
  const options = { nextEventId: () => "eve_1", onReady, onEvent() {}, onLost() {} };
  const connection = new RealTimeConnection(RealTimeScene.storyTime, options);
  answer("session.created");
  // Nothing is sent here, because the connection isn't ready yet. The next `init_finish` finds
  // that the scene asked for is no longer the wanted one, and asks again instead of calling
  // `onReady`.
  connection.enterScene(RealTimeScene.mockInterview);
  answer("custom.session.init_finish");
  expect([sent, onReady.mock.calls.length]).toEqual([["StoryTime", "MockInterview"], 0]);
  answer("custom.session.init_finish");
  expect(onReady).toHaveBeenCalledOnce();
  // Clears the keep-alive interval, which would otherwise outlast the test.
  connection.close();
});
