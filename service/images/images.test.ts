/*
 * Tests the picture calls over HTTP against a real service, from the first wish to the deleted
 * picture, and then the wishes that it refuses. One service and one signed-in client serve all
 * tests, so runs begun in one test are still there in the next. How long a run takes is set
 * beforehand through RunScript, and time is moved by replacing Date.now.
 */
import jpeg from "jpeg-js";
import { afterAll, beforeAll, expect, onTestFinished, test, vi } from "vitest";
import { localAccounts } from "../account/localAccounts";
import { type RunningService, startService } from "../startService";
import { TestClient } from "../testClient";
import { RunScript } from "./RunScript";

let service: RunningService;
let client: TestClient;
beforeAll(async () => {
  // Port 0 lets the system choose a free port, so the tests don't collide with a service that is
  // already running.
  service = await startService({ port: 0 });
  client = await new TestClient(service).signIn();
});
afterAll(() => service.close());

/**
 * A complete, acceptable wish. Tests change single fields of it, so that a refusal can only come
 * from the changed ones.
 */
const wish = { task_uid: "task:1", task_type: "text_to_image", prompt: "a red boat at sunset", model_type: "flux_pro" };

async function begin(changes: object = {}) {
  const { data } = await client.ask("/image_tools/text_to_image", { ...wish, ...changes });
  return data.image_tools_id as number;
}

const stateOf = async (id: number) =>
  (await client.ask("/image_tools/loop_result", { image_tools_id: id })).data.record;

test("a run ends by the clock, in the asked number and shape", async () => {
  // This has to come before begin, as it sets the length of the run that is started next.
  service.control.of(RunScript).next.push({ seconds: 60 });
  const id = await begin({ image_count: 2, aspect_ratio: "16:9" });
  expect(await stateOf(id)).toMatchObject({ result_code: -1 });
  // The argument is worked out while the spy still passes calls on to the real clock. From then on
  // time stands still, 60 seconds ahead, which is just when the run ends.
  const clock = vi.spyOn(Date, "now").mockReturnValue(Date.now() + 60_000);
  // Restores the clock even if an expectation fails, so later tests don't inherit the frozen time.
  onTestFinished(() => void clock.mockRestore());
  expect(await stateOf(id)).toMatchObject({ result_code: 0 });
  const { thumbnail_url_list: urls } = (await stateOf(id)).result;
  expect(urls).toHaveLength(2);
  const picture = await fetch(urls[1]);
  const { width, height } = jpeg.decode(await picture.arrayBuffer());
  // The small picture keeps the shape of the large one: 1024 by 576 at a width of 360 gives a
  // height of 202.5, rounded to 203.
  expect([width, height]).toEqual([360, 203]);

  const other = await new TestClient(service).signIn(localAccounts[1]);
  expect(await other.ask("/image_tools/loop_result", { image_tools_id: id })).toMatchObject({ code: 404 });
  await client.ask("/image_tools/delete_item", { image_tools_id: String(id) });
  expect((await fetch(urls[1])).status).toBe(404);
});

test("a wish for a vector gets an SVG, and no small pictures", async () => {
  service.control.of(RunScript).next.push({ seconds: 0 });
  const { result } = await stateOf(await begin({ prompt: "a vector cat" }));
  expect(result.thumbnail_url).toBe("");
  const drawing = await fetch(result.cdn_url);
  expect(drawing.headers.get("content-type")).toBe("image/svg+xml");
  expect(await drawing.text()).toMatch(/^<svg .*<circle /);
});

// The photo "x" is no usable address, but dalle3 is refused before anybody looks at it.
test.each([
  ["a number in place of a text", "text_to_image", { ...wish, prompt: 5 }],
  ["a shape that the model doesn't make", "text_to_image", { ...wish, aspect_ratio: "5:2" }],
  ["a style that it doesn't have", "text_to_image", { ...wish, model_type: "dalle3", image_style: "comic" }],
  ["a photo for a model that takes none", "text_to_image", { ...wish, model_type: "dalle3", origin_url: "x" }],
  ["a photo that isn't there", "text_to_image", { ...wish, origin_url: "https://example.com/a.jpg" }],
  ["a template without its photo", "workflow", { task_uid: "task:2", template: "lineart" }],
])("it refuses %s", async (_name, kind, body) => {
  expect(await client.ask(`/image_tools/${kind}`, body)).toMatchObject({ code: 400 });
});
