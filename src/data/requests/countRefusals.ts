import { isLost } from "../../foundation/requests/RequestError";

/** So many questions about one piece of work may be refused. */
const tolerated = 3;

/**
 * Answers, for each question that failed, whether the service has refused once too often to say how the work stands. It
 * works on meanwhile: what is given up here is paid for, and paid for again when somebody asks anew. Lost questions
 * don't count.
 */
export function countRefusals(): (error: unknown) => boolean {
  let refused = 0;
  return (error) => !isLost(error) && ++refused > tolerated;
}
