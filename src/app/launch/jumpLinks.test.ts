/*
 * Checks which addresses `universalLink` accepts, with the hosts replaced by fixed ones.
 */
import { expect, test, vi } from "vitest";
import { universalLink } from "./jumpLinks";

vi.mock("../../foundation/startRecord", () => ({ startRecord: () => ({ linkHosts: ["links.test"] }) }));
vi.stubGlobal("location", { host: "app.test" });

// Host and query must both fit: the third address has no known key, the fourth has one on a
// foreign host.
test.each([
  ["https://app.test/?botUid=artist", true],
  ["https://links.test/open?jumpType=in_app&jumpLink=%2Fhome", true],
  ["https://app.test/answers?q=herons", false], // a page of the service
  ["https://elsewhere.test/?botUid=artist", false],
])("%s is a link of the app's own: %s", (address, isOwn) => {
  expect(universalLink(address)?.href).toBe(isOwn ? address : undefined);
});
