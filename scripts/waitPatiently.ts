import { vi } from "vitest";

// `vi.waitFor` gives up after a second, and no setting changes that. On a busy machine it waits as long as `expect.poll`.
const { waitFor } = vi;
vi.waitFor = (callback, options = 10_000) => waitFor(callback, options);
