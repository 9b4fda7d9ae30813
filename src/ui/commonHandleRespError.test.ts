import { expect, test } from "vitest";
import type { ApiResult } from "../foundation/requests/ApiResult";
import { registerService } from "../foundation/services";
import { commonHandleRespError } from "./commonHandleRespError";

test.each<[ApiResult<unknown>, boolean, string[]]>([
  [{ code: 0, msg: "ok", data: {} }, false, []],
  [{ code: 0, msg: "ok" }, true, ["Network error\n(0:ok)"]],
  [{ code: 7, msg: "no" }, true, ["Network error\n(7:no)"]],
  [{ code: -1, msg: "None" }, true, ["Request failed. Please check your connection and try again."]],
])("%j", (result, failed, toasts) => {
  const shown: string[] = [];
  registerService("toasts", () => ({ showTypedToast: (message) => void shown.push(message) }));
  expect(commonHandleRespError(result)).toBe(failed);
  expect(commonHandleRespError(result, false)).toBe(failed);
  expect(shown).toEqual(toasts);
});
