/*
 * Types one name after another into a single view model and checks each time whether it can be
 * saved. The order matters, since the model remembers the last fault and shows a toast only when
 * it changes.
 */
import { expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { replaceService } from "../../foundation/services";
import "../../l10n/speakEnglish";
import { showToast } from "../../ui/overlay/showToast";
import { NicknameViewModel } from "./NicknameViewModel";

vi.mock("../../ui/overlay/showToast", () => ({ showToast: vi.fn() }));

test("only a new name of 1 to 20 characters can be saved, and a fault is told once", () => {
  registerFakeServices();
  replaceService("temporaryChat", () => ({ isOn: false }) as never);
  replaceService("accountManager", () => ({ userInfo: { name: "Ann" } }) as never);
  const nickname = new NicknameViewModel();
  const canSave = (typed: string) => {
    nickname.type(typed);
    return nickname.canSave;
  };
  // Trimmed, this equals the former name, so there is nothing to save.
  expect(canSave(" Ann ")).toBe(false);
  expect(canSave("x".repeat(20))).toBe(true);
  // Three names in a row with the same fault give one toast.
  for (const length of [21, 22, 23]) expect(canSave("x".repeat(length))).toBe(false);
  expect(canSave("   ")).toBe(false);
  // The blank at the end stays in the field and is cut only for checking and saving.
  expect(canSave(" Ann\nMay ")).toBe(true);
  expect(nickname.name).toBe("AnnMay ");
  expect(vi.mocked(showToast).mock.calls.map(([message]) => message)).toEqual([
    "Name too long, please limit to 20 characters.",
    "Name cannot be empty",
  ]);
});
