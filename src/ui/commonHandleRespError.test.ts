/*
 * Runs successful, failed and cancelled results through the handler and compares what it returns
 * with the toasts it raised.
 */
import { expect, test, vi } from "vitest";
import type { ApiResult } from "../foundation/requests/ApiResult";
import { RequestError } from "../foundation/requests/RequestError";
import { commonHandleRespError } from "./commonHandleRespError";

/**
 * Hoisted because `vi.mock` is moved above the imports, where an ordinary constant would not exist
 * yet.
 */
const toasts = vi.hoisted((): string[] => []);
vi.mock("./overlay/showToast", () => ({ showToast: (message: string) => toasts.push(message) }));

const error = new Error("no");

test.each<[ApiResult<unknown>, boolean, string[]]>([
  [{ code: 0, msg: "ok", data: undefined }, false, []],
  [{ code: 0, msg: "ok", error }, true, ["Request failed. Please check your connection and try again."]],
  [{ code: 7, msg: "no", error }, true, ["Network error\n(7:no)"]],
  [{ code: -1, msg: "None", error }, true, ["Request failed. Please check your connection and try again."]],
  [{ code: -1, msg: "cancelled", error: new RequestError("cancelled", "left") }, true, []],
])("%j", (result, failed, shown) => {
  toasts.length = 0;
  expect(commonHandleRespError(result)).toBe(failed);
  // Same verdict but no toast, so the list still holds only what the first call showed.
  expect(commonHandleRespError(result, false)).toBe(failed);
  expect(toasts).toEqual(shown);
});
