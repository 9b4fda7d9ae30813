// @vitest-environment happy-dom
import { flushSync } from "react-dom";
import { expect, test, vi } from "vitest";
import { drawInTest } from "../../../foundation/drawInTest";
import { registerFakeServices } from "../../../foundation/fakeServices";
import { Notifier } from "../../../foundation/Notifier";
import { replaceService } from "../../../foundation/services";
import type { ChatInputHost } from "../../input/ChatInputHost";
import { InputActionSlot } from "./InputActionSlot";

// Both clicks come right after each other, well within the slot's limit for a double tap.
test("the second of two taps on the send button doesn't begin what stands there for the empty field", () => {
  registerFakeServices();
  // Off, or the button for live voice wouldn't be drawn and the count of two below would fail.
  replaceService("temporaryChat", () => Object.assign(new Notifier(), { isOn: false }) as never);
  const input = Object.assign(new Notifier(), {
    draft: { text: "Hello" },
    canSend: () => true,
    attachments: Object.assign(new Notifier(), { tasks: [] }),
  });
  const host = Object.assign(new Notifier(), {
    input,
    canSend: true,
    sendInputText: vi.fn(() => {
      // The new draft lifts the slot's usual guard against double taps, so only the time of
      // sending can hold back the second click. flushSync draws the empty field's buttons before
      // that click.
      input.draft = { text: "" };
      flushSync(() => input.notifyListenersSafely());
    }),
    startRealtimeVoice: vi.fn(),
  });
  const place = drawInTest(<InputActionSlot host={host as unknown as ChatInputHost} />);
  place.querySelector("button")!.click();
  place.querySelector<HTMLElement>("button:last-child")!.click();
  // Makes sure that the second click met a voice button and not the send button again.
  expect(place.querySelectorAll("button")).toHaveLength(2);
  expect(host.sendInputText).toHaveBeenCalledOnce();
  expect(host.startRealtimeVoice).not.toHaveBeenCalled();
});
