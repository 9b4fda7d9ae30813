/*
 * Checks where a template and an announcement lead for the same creation info, with one table for
 * both.
 */
import { expect, test } from "vitest";
import type { ImageToolTemplate } from "../../data/records/config/ImageToolHomePageConfig";
import { targetOfPopup, targetOfTemplate } from "./Target";

const param = { template: "lineart", prompt: "", originUrl: "" };
const inApp = (link: string) => ({ link, type: "in_app" });
/**
 * The order of the keys counts, since the payload is compared as text: "model_type" has to come
 * before "task_type".
 */
const payload = (json: object) => new URLSearchParams({ payload: JSON.stringify(json) });

/**
 * "same" expects the template's address for the announcement too, while undefined expects no
 * target at all. The task "other" sets them apart: a template falls back to its link, an
 * announcement goes by the workflow's template.
 */
const cases = [
  // What it begins, where a template leads, and where an announcement.
  [{ taskType: "text_to_image" }, `/ai_image?${payload({ task_type: "text_to_image" })}`, "same"],
  [
    { taskType: "image_to_video", modelType: "svd" },
    `/ai_video?${payload({ model_type: "svd", task_type: "image_to_video" })}`,
    "same",
  ],
  [{ taskType: "workflow", workflowParam: param }, "/image_workflow?template=lineart", "same"],
  [{ taskType: "workflow" }, undefined, "same"],
  [{ taskType: "" }, "/quick_app", undefined],
  [{ taskType: "other", workflowParam: param }, "/quick_app", "/image_workflow?template=lineart"],
  [undefined, "/quick_app", "same"],
] as const;

test.each(cases)("%j", (createInfo, ofTemplate, ofPopup) => {
  // This link contains "quick_app", which lets an announcement go by its creation info.
  const link = { jumpLink: "/quick_app", createInfo };
  const target = (address: string | undefined) => address && inApp(address);
  expect(targetOfTemplate({ ...link, jumpType: "in_app" } as unknown as ImageToolTemplate)).toEqual(target(ofTemplate));
  expect(targetOfPopup({ ...link, jumpLinkType: "in_app" })).toEqual(target(ofPopup === "same" ? ofTemplate : ofPopup));
});

test("an announcement with a link of its own leads there, whatever it could begin", () => {
  const createInfo = { taskType: "text_to_image" };
  // Without "quick_app" in the link, the creation info is passed over.
  expect(targetOfPopup({ createInfo, jumpLink: "/ai_image", jumpLinkType: "in_app" })).toEqual(inApp("/ai_image"));
});
