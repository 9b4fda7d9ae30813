/*
 * Checks how an upload fails: as cancelled when its account ends, and as a handled error when the
 * service refuses the file. The service's client is replaced, and in the first test the browser's
 * request, too, so nothing leaves the machine.
 */
import { expect, test, vi } from "vitest";
import { enterAccount } from "../account";
import { registerFakeServices } from "../fakeServices";
import { replaceService } from "../services";
import { ApiCodeException } from "./ApiClient";
import { HandledRequestError } from "./HandledRequestError";
import { isCancelled } from "./RequestError";
import { uploadFile } from "./uploadFile";

/** A connection that never gets anywhere. */
class SlowRequest {
  static begun = 0;
  readonly upload = {};
  onabort?: () => void;
  open(): void {}
  setRequestHeader(): void {}
  send(): void {
    SlowRequest.begun += 1;
  }
  /**
   * `putFile` settles through this handler when its signal fires; without the call the upload
   * would hang.
   */
  abort(): void {
    this.onabort?.();
  }
}

test("uploads end with their account, those too that wait for their turn", async () => {
  vi.stubGlobal("XMLHttpRequest", SlowRequest);
  registerFakeServices();
  const target = { pre_sign_url: "https://files.example.com/1" };
  const executeRequest = async (_method: string, _path: string, { convert }: { convert(reply: object): unknown }) => ({
    data: convert({ data: target }),
  });
  replaceService("apiClient", () => ({ executeRequest }) as never);
  await enterAccount("first");
  const uploads = Array.from({ length: 3 }, () =>
    uploadFile(new Blob(["photo"]), { filename: "a.jpg", module: "user_avatar" }).catch(isCancelled),
  );
  // `otherUploads` lets two go at once, so the third waits and has no request yet.
  await expect.poll(() => SlowRequest.begun).toBe(2);
  // This ends the lifetime of the first account, which all three uploads took as their signal when
  // they were called.
  await enterAccount("second");
  expect(await Promise.all(uploads)).toEqual([true, true, true]);
  // Still two: the turn that came free didn't start the upload that was given up.
  expect(SlowRequest.begun).toBe(2);
});

test("a refused file is told to the user, not to those who mend errors", async () => {
  registerFakeServices();
  const refusal = { error: new ApiCodeException(30001, "too many"), code: 30001, msg: "too many" };
  replaceService("apiClient", () => ({ executeRequest: async () => refusal }) as never);
  const upload = uploadFile(new Blob(["photo"]), { filename: "a.jpg", module: "user_avatar" });
  await expect(upload).rejects.toBeInstanceOf(HandledRequestError);
});
