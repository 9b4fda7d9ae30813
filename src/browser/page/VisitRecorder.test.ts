/*
 * Checks that the history gets one entry for a page that several recorders see one after another.
 * Each recorder is disposed at once, which writes the pending visit without waiting for its timer,
 * and the question object in the frame is what the page is remembered by.
 */
import { expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { replaceService } from "../../foundation/services";
import { VisitRecorder } from "./VisitRecorder";

test("to come back to a page that lives on is no other visit, a reload is", () => {
  registerFakeServices();
  const updateVisit = vi.fn();
  replaceService("visitHistory", () => ({ updateVisit }) as never);
  replaceService("temporaryChat", () => ({ isOn: false }) as never);
  replaceService("browserTabs", () => ({ hasEnded: () => false }) as never);
  const show = (question: object) => {
    const recorder = new VisitRecorder({ address: "https://a.test/", title: "A", frame: { question } } as never);
    recorder.titleChanged();
    recorder.loadStopped();
    recorder.dispose();
  };
  const first = {};
  show(first);
  show(first);
  expect(updateVisit).toHaveBeenCalledTimes(1);
  // Address and title are the same, but a new question object is a new key, so the count goes from
  // 1 to 2.
  show({});
  expect(updateVisit).toHaveBeenCalledTimes(2);
});
