/*
 * Checks that an error which arrives after the last item neither replaces a finished answer nor
 * marks it as failed.
 */
import { expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { RequestError } from "../../foundation/requests/RequestError";
import { replaceService } from "../../foundation/services";
import { QuickActionResult } from "./QuickActionResult";

test("a complete answer stays, also where the service leaves the connection open until it breaks", async () => {
  registerFakeServices();
  async function* items() {
    yield { item: { text: "Hel" } };
    yield { item: { text: "lo", finished: true } };
    yield { error: new RequestError("timeout", "no answer within 30 s") };
  }
  // The constructor asks at once, so the stream must be in place before the object is made. The
  // cancel method is there because a stream needs one besides its items.
  const streamRequest = () => Object.assign(items(), { cancel() {} });
  replaceService("streamingApiClient", () => ({ streamRequest }) as never);
  const answer = new QuickActionResult("translate", "Hallo");
  await vi.waitFor(() => expect(answer.result).toBe("Hello"));
  // Gives a loop that wrongly read on the time to reach the error.
  await new Promise((resolve) => setTimeout(resolve));
  // A finished answer has no state of its own and stays at "writing".
  expect([answer.state, answer.result]).toEqual(["writing", "Hello"]);
});
