/*
 * Runs the view model against replaced services and checks how models, photo, draft and the shown
 * run act on one another. Before each test the services and the list of models are set up anew,
 * but the streams of the run and of the removed ids are shared by all tests. The order therefore
 * matters: the last test leaves the run completed, while earlier ones wait for it to be running.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { replaceService } from "../../foundation/services";
import { argsFromHistory, textToImageConfig } from "../../generation/engine/argsFromHistory";
import { ratioConfig } from "../../generation/engine/ImageAspectRadio";
import type { ImageModel, ImageModelArgs } from "../../generation/engine/ImageModel";
import { ValueStream } from "../../platform/ValueStream";
import { ImageGenerationViewModel } from "./ImageGenerationViewModel";

// Vitest lifts this call above the imports, so the view model gets a picker that yields a photo at
// once.
vi.mock("../../generation/photos/pickPhotoAttachment", () => ({
  pickPhotoAttachment: async () => ({ id: 1, filename: "a.jpg" }),
}));

/**
 * The first ratio and the first count are the defaults, so neither list may be empty.
 */
function offers(ratios: string[], counts: number[], supportReferenceImage: boolean): ImageModelArgs {
  return {
    aspectRatioConfig: ratioConfig({ options: ratios, value: ratios[0]! }),
    countConfig: { options: counts, value: counts[0]! },
    supportReferenceImage,
  };
}

function model(name: string, ...options: ImageModelArgs[]): ImageModel {
  const info = { model: name, name, description: "", iconUrl: "", isNew: false, isStar: false };
  return { ...info, argsOption: { options, value: options[0]! } };
}

/**
 * "one" has two sets of options: the wide one takes no photo, the one with a photo has just 1:1
 * and a single picture. "two" takes no photo at all, and "changer" has no set without one.
 */
const models = [
  model("one", offers(["1:1", "16:9"], [1, 2, 4], false), offers(["1:1"], [1], true)),
  model("two", offers(["9:16", "16:9"], [1, 2], false)),
  model("changer", offers(["1:1"], [1], true)),
];

const removed = new ValueStream<ReadonlySet<string>>(new Set());
/**
 * The run holds a copy of model "one" under an old name, so a test can tell it from the model on
 * offer.
 */
const run = {
  state: new ValueStream({
    args: { kind: "textToImage", config: textToImageConfig([{ ...models[0]!, name: "old one" }], { prompt: "a fox" }) },
    status: { kind: "processing" },
    imageToolsId: 7,
  }),
};

beforeEach(() => {
  registerFakeServices();
  // There is no lastUpdated here, yet a photo needn't wait for the service, since some of these
  // models take one.
  const state = new ValueStream({ items: models, loading: false, hasError: false });
  replaceService("imageToolsProvider", () => ({ imageModels: { state, refresh: async () => {} } }) as never);
  replaceService("imageGenerationTaskManager", () => ({ removed, findTask: async () => run }) as never);
});

test("choices last through a photo and another model, as far as each offers them", async () => {
  const page = new ImageGenerationViewModel({ openedFromHistory: false });
  const shown = () => [page.config?.model.name, page.config?.aspectRatio?.name, page.config?.count];
  page.choose({ aspectRatio: "16:9", imageCount: 4 });
  await page.pickReferenceImage();
  // The photo forces the second set of "one", which has neither 16:9 nor 4. Both stay among the
  // wishes.
  expect(shown()).toEqual(["one", "1:1", 1]);
  page.choose({ modelType: "two" });
  // "two" has 16:9 again but not 4, so the count falls back to 1. The photo is only left out of
  // the config, not forgotten, as the return to "one" shows.
  expect([...shown(), page.config?.imageAttachment]).toEqual(["two", "16:9", 1, undefined]);
  page.choose({ modelType: "one" });
  expect(page.config?.imageAttachment).toBeDefined();
  page.removeReferenceImage();
  expect(shown()).toEqual(["one", "16:9", 4]);
  page.choose({ modelType: "two" });
  // Disposed before the next page opens, which has to find the model in the stored draft.
  page.dispose();
  expect(new ImageGenerationViewModel({ openedFromHistory: false }).config?.model.name).toBe("two");
});

test("a model that only changes pictures begins with one", async () => {
  const page = new ImageGenerationViewModel({ openedFromHistory: false });
  page.choose({ modelType: "changer" });
  page.setPrompt("a fox");
  expect(page.canGenerate).toBe(false);
  await page.pickReferenceImage();
  expect(page.canGenerate).toBe(true);
});

test("nothing begins without the draft's photo while that is still being looked for", async () => {
  replaceService("fileAttachments", () => ({ find: async () => ({ id: 1 }) }) as never);
  const draft = { params: { prompt: "a fox" }, attachmentId: 1 };
  const page = new ImageGenerationViewModel({ openedFromHistory: false, draft });
  // Must come before any await: the fake finds the photo so quickly that the page would already be
  // ready.
  expect(page.canGenerate).toBe(false);
  await vi.waitFor(() => expect(page.canGenerate).toBe(true));
  expect(page.config?.imageAttachment).toBeDefined();
});

test("a run that is deleted in the history goes from its page, too, and comes back when the service refuses", async () => {
  const page = new ImageGenerationViewModel({ taskId: "1", openedFromHistory: true });
  await vi.waitFor(() => expect(page.isRunning).toBe(true));
  // The page was opened with task id "1", but removal goes by the run's imageToolsId, 7, written
  // as text.
  removed.set(new Set(["7"]));
  expect([page.task, page.kept.taskId, page.prompt]).toEqual([undefined, undefined, "a fox"]);
  // Also leaves the shared stream empty for the tests that follow.
  removed.set(new Set());
  expect(page.isRunning).toBe(true);
});

test("one's own words are there again after a look at an old run, also after a reload", async () => {
  const own = new ImageGenerationViewModel({ openedFromHistory: false });
  own.setPrompt("mine");
  own.dispose();
  const seen = new ImageGenerationViewModel({ taskId: "1", openedFromHistory: true });
  await vi.waitFor(() => expect(seen.prompt).toBe("a fox"));
  expect(seen.config?.model).toBe(models[0]); // as it is on offer now
  // The draft passed in is untouched, so disposing of this page must not replace the stored
  // "mine".
  new ImageGenerationViewModel({ taskId: "1", openedFromHistory: true, draft: seen.kept }).dispose();
  expect(new ImageGenerationViewModel({ openedFromHistory: false }).prompt).toBe("mine");
});

test("an old run has its photo at once, and its model as soon as the service tells that it offers it", async () => {
  // A lastUpdated of 0 means that the service hasn't answered yet, and "two" alone takes no
  // photos. Together they make the page hold on to the photo and wait.
  const state = new ValueStream({ items: models.slice(1, 2), lastUpdated: 0 });
  const imageModels = { state, refresh: async () => {}, ready: async () => state.value.items };
  replaceService("imageToolsProvider", () => ({ imageModels }) as never);
  const createInfo = { modelType: "one", prompt: "a fox", originUrl: "https://cdn.example/lake.jpg" };
  const args = await argsFromHistory({ taskType: "text_to_image", createInfo } as never);
  const old = { state: new ValueStream({ args, status: { kind: "processing" } }) };
  replaceService("imageGenerationTaskManager", () => ({ removed, findTask: async () => old }) as never);
  const page = new ImageGenerationViewModel({ taskId: "1", openedFromHistory: true });
  await vi.waitFor(() => expect(page.isRunning).toBe(true));
  expect(page.task?.state.value.args.config.imageAttachment?.filename).toBe("lake.jpg");
  expect([page.photo?.filename, page.canGenerate]).toEqual(["lake.jpg", false]); // or the next one would lack it
  // Now "one" is on offer, and its second set takes the photo, so the wait ends.
  state.set({ items: models, lastUpdated: 1 });
  expect([page.photo?.filename, page.canGenerate, page.config?.model.name]).toEqual(["lake.jpg", true, "one"]);
  state.set({ items: models.slice(1, 2), lastUpdated: 2 }); // it offers none that takes photos
  expect([page.photo, page.canGenerate]).toEqual([undefined, true]);
});

test("the picture that the service names is in front until the user turns to another one", async () => {
  const page = new ImageGenerationViewModel({ taskId: "1", openedFromHistory: true });
  await vi.waitFor(() => expect(page.isRunning).toBe(true));
  // The named "/b" is second in the list, hence page 1 below.
  const result = { resultCode: 0, result: { cdnUrl: "/b", cdnUrlList: ["/a", "/b"] } };
  run.state.set({ ...run.state.value, status: { kind: "completed", result } as never });
  expect(page.previewPage).toBe(1);
  page.setPreviewPage(0);
  // Page 0 is a choice like any other; a test for truthiness in the getter would fall back to 1.
  expect(page.previewPage).toBe(0);
});
