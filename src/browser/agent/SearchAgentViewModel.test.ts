/*
 * Checks that a 404 for a run's address leads the browser on to a page of answers for the same
 * question. The view model gets a stub service and a browser that has nothing but a frame, and the
 * test watches what that frame is told to load.
 */
import { expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { RequestError } from "../../foundation/requests/RequestError";
import { replaceService } from "../../foundation/services";
import { searchAgentTaskUrl } from "../../ui/web/searchAddresses";
import { SearchAgentViewModel } from "./SearchAgentViewModel";

vi.mock("../../foundation/requests/hosts", () => ({ searchHostUrl: () => "https://search.example" }));

test("answers to the question take the place of a run that the service doesn't know, also when its status says so", async () => {
  registerFakeServices();
  const error = new RequestError("badResponse", "", { status: 404 });
  // This is the failure branch of `openTask`: a plain object with a code and not a `SearchAgent`.
  replaceService(
    "searchQueryService",
    () => ({ openTask: async () => ({ code: 404, msg: "", error }), cachedAgent() {} }) as never,
  );
  const loadInPlace = vi.fn();
  const search = new SearchAgentViewModel({ frame: { loadInPlace } } as never);
  search.uriChanged("", searchAgentTaskUrl("owls", "7"));
  // `uriChanged` doesn't hand out the promise of its loading, so the test has to wait for the
  // effect.
  await vi.waitFor(() => expect(loadInPlace).toHaveBeenCalledWith(expect.stringContaining("owls")));
});
