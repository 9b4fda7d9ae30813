import { isLost } from "../../foundation/requests/RequestError";

/** How many requests about one piece of work may be refused. */
const tolerated = 3;

/**
 * Returns a function that hears why each request failed, and tells whether to give up. The service works on after a
 * refusal: what is given up here is paid for, and paid for again when it is begun anew. Lost requests don't count.
 */
export function countRefusals(): (error: unknown) => boolean {
  let refused = 0;
  return (error) => !isLost(error) && ++refused > tolerated;
}
