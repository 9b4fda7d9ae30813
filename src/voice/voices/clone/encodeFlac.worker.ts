/*
 * Runs the FLAC encoder in a worker, which keeps the page responsive meanwhile.
 */
import { answerRequests } from "../../../platform/workerRequests";
import { encodeFlac } from "./encodeFlac";
import type { Recording } from "./Recording";

answerRequests(async (recording: Recording) => encodeFlac(recording));
