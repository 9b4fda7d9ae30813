// @vitest-environment happy-dom
import { expect, test, vi } from "vitest";
import { keyboard, watchViewport } from "./viewport";

test("a field that the keyboard would cover comes into sight", async () => {
  watchViewport();
  const form = document.createElement("div");
  form.style.overflowY = "auto";
  form.innerHTML = "<label><textarea></textarea></label>";
  document.body.append(form);
  const field = form.querySelector("textarea")!;
  // Focus has to come before the resize: only while someone types does the former full height
  // count, which makes the missing 300 px a keyboard.
  field.focus();
  form.getBoundingClientRect = () => new DOMRect(0, 50, 390, 300);
  field.getBoundingClientRect = () => new DOMRect(0, 400, 390, 100);
  window.innerHeight -= 300;
  dispatchEvent(new Event("resize"));
  expect(keyboard.value.height).toBe(300);
  // The field ends at 500 and the form at 350, so 150.
  await vi.waitFor(() => expect(form.scrollTop).toBe(150));
});
