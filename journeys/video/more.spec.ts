/*
 * Leads from a first picture to an exported film against the local service. A test queues the
 * outcomes of coming runs in RunScript or sets the clips' timing in MoreScript, acts on the page,
 * and then reads both the page and the service's list of requests. An outcome has to be queued
 * before the tap that uses it. The list of requests shows that a reload or a return orders nothing
 * twice.
 */
import { readFileSync } from "node:fs";
import type { Locator, Page } from "@playwright/test";
import { BufferSource, EncodedPacketSink, Input, type InputTrack, MP4 } from "mediabunny";
import { RunScript } from "../../service/images/RunScript";
import { MoreScript } from "../../service/more/MoreScript";
import type { RunningService } from "../../service/startService";
import { Chat } from "../chat/Chat";
import { expect, test } from "../fixtures";
import { signOut } from "../start/signOut";

test.use({ allowedErrors: [/ERR_INTERNET_DISCONNECTED|ERR_INCOMPLETE_CHUNKED_ENCODING|status of 500/] });

const createPath = "/make_it_more/create_gen_image_task";
/**
 * The service's list grows through the whole test, so the lengths expected below are totals since
 * its start and not counts for one step.
 */
const askedSteps = ({ control }: RunningService) =>
  control.requests.filter(({ path }) => path === createPath).map(({ body }) => body!.data as { messages: unknown[] });

const pathsOf = ({ control }: RunningService, beginning: string) =>
  control.requests.filter(({ path }) => path.startsWith(beginning)).map(({ path }) => path);

function moreChat(page: Page) {
  // Names have to match in full, or "Generate" would also find "Generate again".
  const button = (name: string) => page.getByRole("button", { name, exact: true });
  return {
    button,
    pictures: page.getByRole("article").getByRole("button", { name: "Image" }),
    async send(words: string) {
      await page.getByRole("textbox", { name: "Message" }).fill(words);
      await button("Send").tap();
    },
  };
}

/**
 * Passes once the lower element begins beneath the upper one's bottom edge. An upper box at 100
 * with a height of 40 and a lower one at 150 give 150 - 100 - 40 = 10. The gap is polled because
 * the layout may still be moving. Both elements must be rendered, as boundingBox() gives null
 * otherwise.
 */
async function expectAbove(upper: Locator, lower: Locator): Promise<void> {
  const gap = async () => {
    const [above, below] = [await upper.boundingBox(), await lower.boundingBox()];
    return below!.y - above!.y - above!.height;
  };
  await expect.poll(gap).toBeGreaterThan(0);
}

test("each message brings more of the same picture, whatever happens on the way", async ({
  page,
  context,
  running: { service },
}) => {
  const { next } = service.control.of(RunScript);
  await page.goto("/");
  await new Chat(page).signIn();
  await page.goto("/make_it_more");
  const { button, pictures, send } = moreChat(page);
  for (const opener of ["Create a goblin", "A free omelette", "A man eating pizza"])
    await expect(button(opener)).toBeVisible();

  // A minute is long enough that the run is still waiting when it is stopped.
  next.push({ seconds: 60, queue: "3 people are before you" });
  await button("Create a bull").tap();
  await expect(page.getByText("3 people are before you")).toBeVisible();
  await new Chat(page).stop();
  await expect(page.getByText("Canceled while texting")).toBeVisible();
  // The page may show the stop before the service has heard of it, so the request is polled for.
  await expect
    .poll(() => service.control.requests.some(({ path }) => path.endsWith("cancel_gen_image_task")))
    .toBe(true);
  next.push({ seconds: 0 });
  await button("Retry").tap();
  await expect(pictures).toHaveCount(1);
  // Another try that fails takes no picture away, and the reason makes room for what somebody types.
  next.push({ seconds: 0, resultCode: 30100, reason: "Not that again" });
  await button("Generate again").tap();
  const reason = page.getByText("Not that again");
  await expect(reason).toBeVisible();
  await page.getByRole("textbox", { name: "Message" }).fill("1\n2\n3\n4");
  await expectAbove(reason, button("Make it angrier!"));
  await expect(pictures).toHaveCount(1);

  // The first outcome is for the suggestion, the second for the words sent after it.
  next.push({ seconds: 0, resultCode: 30100, reason: "This can't be drawn" }, { seconds: 3 });
  await button("Make it angrier!").tap();
  await expect(page.getByText("This can't be drawn")).toBeVisible();
  await send("Much angrier");
  await expect(page.getByText("Make it angrier!")).toHaveCount(0);
  // The five are the stopped request, "Retry", "Generate again", the suggestion that failed and
  // these words.
  await expect.poll(() => askedSteps(service).length).toBe(5);
  expect(askedSteps(service).at(-1)!.messages).toHaveLength(3);
  // The picture is drawn while there is no network.
  await context.setOffline(true);
  // Longer than the three seconds of drawing, so the picture is finished before the network
  // returns.
  await page.waitForTimeout(4000);
  await context.setOffline(false);
  await expect(pictures).toHaveCount(2);

  // Phones reload a page when one comes back from another app. The picture is drawn all the same.
  next.push({ seconds: 4 });
  await send("More");
  // The reload has to wait until the service has the request, or there might be no run to come
  // back to.
  await expect.poll(() => askedSteps(service).length).toBe(6);
  await page.reload();
  await expect(pictures).toHaveCount(3);
  // Still six, so the reloaded page took up the running task and ordered no other.
  expect(askedSteps(service)).toHaveLength(6);

  // So is one that takes another one's place, also when the page is left meanwhile.
  const drawn = () => new Set(pathsOf(service, "/drawn/").map((path) => path.split("/")[2])).size;
  // Pictures are told apart by the part after "/drawn/": "/drawn/7/a" splits into "", "drawn", "7"
  // and "a". The set counts 7 once, however often it is fetched.
  const before = drawn();
  next.push({ seconds: 4 }, { seconds: 4 });
  await button("Generate again").tap();
  await expect.poll(() => askedSteps(service).length).toBe(7);
  await page.reload();
  await expect(pictures).toHaveCount(3);
  // The new picture replaces the last one, so there are three before and after. Only a further
  // picture fetched from the service shows that it has come.
  await expect.poll(drawn).toBe(before + 1);
  await button("Generate again").tap();
  await expect.poll(() => askedSteps(service).length).toBe(8);
  // Leaves while the second replacement is being drawn. The conversation is then opened from the
  // history, where the picture has to turn up without a ninth request.
  await page.goBack();
  await page.goto("/make_it_more");
  await button("History").tap();
  await page.getByRole("list", { name: "History" }).getByRole("button").first().tap();
  await expect(pictures).toHaveCount(3);
  await expect.poll(drawn).toBe(before + 2);
  await expect(button("Generate again")).toBeVisible();
  expect(askedSteps(service)).toHaveLength(8);

  next.push({ seconds: 0 });
  // This answer reports success but has words and an empty image_url. The page has to show the
  // words and offer another try.
  const words = { content: "More of what?", image_url: "", need_wait_time: 0, out_put: "", prompt: "" };
  const data = { pending_seconds: 0, pending_seq: 0, status: "success", status_detail: "", result: words };
  service.control.failNext("/make_it_more/loop_gen_image_task", { body: { code: 0, msg: "", data } });
  await send("Hm");
  await expect(page.getByText("More of what?")).toBeVisible();
  await expect(button("Retry")).toBeVisible();

  await button("History").tap();
  const past = page.getByRole("list", { name: "History" }).getByRole("listitem");
  await expect(past).toContainText("Create a bull");
  await button("Clear").tap();
  await page.getByRole("dialog").getByRole("button", { name: "Delete" }).tap();
  await expect(past).toHaveCount(0);
  await page.goBack();
  await expect(button("Create a goblin")).toBeVisible();
});

/**
 * Reads the track to its end and counts the encoded packets: one for each frame of the video, one
 * for each block of 1024 samples in AAC sound.
 */
async function lengthOf(track: InputTrack): Promise<number> {
  let count = 0;
  for await (const _ of new EncodedPacketSink(track).packets()) count += 1;
  return count;
}

test("the pictures become a film with music, an ending and movement", async ({ page, running: { service } }) => {
  const { next } = service.control.of(RunScript);
  Object.assign(service.control.of(MoreScript), { filmSeconds: 0, clipSeconds: 0.5 });
  await page.goto("/");
  await new Chat(page).signIn();
  await page.goto("/make_it_more");
  const { button, pictures, send } = moreChat(page);
  for (const [index, words] of ["A red boat", "More boat"].entries()) {
    next.push({ seconds: 0 });
    await send(words);
    await expect(pictures).toHaveCount(index + 1);
  }
  const { origin } = new URL(page.url());
  const disk = await page.context().newCDPSession(page);
  // Nothing is written here. The origin's quota drops to 1000 bytes, so the app's next larger
  // write fails.
  const fillDisk = () => disk.send("Storage.overrideQuotaForOrigin", { origin, quotaSize: 1000 });
  // Without a quotaSize the browser's usual quota is back.
  const emptyDisk = () => disk.send("Storage.overrideQuotaForOrigin", { origin });
  await fillDisk();
  // These 50,004 characters can't be stored within 1000 bytes.
  const muchMore = `${"more ".repeat(10_000)}boat`;
  await send(muchMore);
  await expect(page.getByText("Unknown error")).toBeVisible();
  const field = page.getByRole("textbox", { name: "Message" });
  // What couldn't be stored stays in the field, so nobody has to type it again.
  await expect(field).toHaveValue(muchMore);
  await field.fill("");
  await emptyDisk();

  await button("Create a video").tap();
  await page.getByRole("checkbox", { name: "More boat" }).tap();
  await expect(page.getByText("2 selected")).toBeVisible();
  // Both pictures and the ending make three. The first tap left two, and this one brings the
  // picture back, or the film below would be shorter than 9000.
  await page.getByRole("checkbox", { name: "More boat" }).tap();
  await fillDisk();
  await button("Create a video").last().tap();
  await expect(page.getByText("Your device is full")).toBeVisible();
  await emptyDisk();
  await button("Create a video").last().tap();

  // Two questions with their pictures, and an ending.
  const place = page.getByRole("slider");
  // The slider counts milliseconds: 3000 for each of the two questions with its picture, and 3000
  // for the ending.
  await expect(place).toHaveAttribute("max", "9000");
  await button("What's in the Biscuit Tin").tap();
  await page.getByRole("radio", { name: "Tears" }).tap();
  await page.getByRole("dialog").getByRole("button", { name: "Close" }).tap();
  await expect(button("Pause")).toBeVisible();
  await button("Edit Ending").tap();
  await button("Delete").tap();
  await button("Apply").tap();
  await expect(place).toHaveAttribute("max", "6000");

  // One clip can't be had, so all pictures stay. The next time only that one is fetched.
  let broken: string | undefined;
  const films = "**/films/*";
  await page.route(films, (route, request) => {
    // The first address asked for stays the broken one, and the other clip gets through.
    broken ??= request.url();
    return request.url() === broken ? route.fulfill({ status: 500 }) : route.continue();
  });
  await button("Animate").tap();
  await button("Generate").tap();
  await expectAbove(page.getByText("Animation generation failed"), place);
  // One clip did arrive, but the length is unchanged because the film takes the clips only when it
  // has both.
  await expect(place).toHaveAttribute("max", "6000");
  await page.unroute(films);
  await button("Animate").tap();
  await button("Generate").tap();
  await expect(page.getByText("Animation generated")).toBeVisible();
  // With its clip of half a second each question now takes 2000 instead of 3000.
  await expect(place).toHaveAttribute("max", "4000");
  // The last clip fills the stretch from 3500 to 4000, so 3750 lies 250 milliseconds into it and
  // the video has to stand at 0.25 seconds.
  await place.fill("3750");
  const seen = page.locator("video[data-seen]");
  await expect.poll(() => seen.evaluate((video: HTMLVideoElement) => video.currentTime)).toBe(0.25);
  // The failed request was answered in the browser and didn't reach the service. Two therefore
  // means that each clip was fetched from it once.
  expect(pathsOf(service, "/films/")).toHaveLength(2);

  const worker = /film\.worker/;
  await page.route(worker, async (route) => {
    const response = await route.fetch();
    // The line in front takes the encoder away inside the worker alone, and the rest of its code
    // runs as built.
    await route.fulfill({ response, body: `VideoEncoder = undefined; ${await response.text()}` });
  });
  await button("Export").tap();
  await expect(page.getByText("This browser can't make videos")).toBeVisible();
  await page.unroute(worker);

  // Waits from before the retry, since the download may start while the dialogs below are being
  // tapped.
  const saving = page.waitForEvent("download");
  await button("Retry").tap();
  await expect(page.getByText("Generating...")).toBeVisible();
  await button("Close").tap();
  await expect(page.getByText("Confirm Exit?")).toBeVisible();
  // Declines to leave, so the export goes on and the download still comes.
  await button("Cancel").tap();
  const film = readFileSync(await (await saving).path());
  const input = new Input({ source: new BufferSource(film), formats: [MP4] });
  const [video, audio] = [(await input.getPrimaryVideoTrack())!, (await input.getPrimaryAudioTrack())!];
  const shape = [await input.computeDuration(), await lengthOf(video), video.displayWidth, video.displayHeight];
  // Four seconds with 120 frames make 30 frames a second, in an upright picture.
  expect(shape).toEqual([4, 120, 1080, 1920]);
  // Four seconds at 48,000 samples are 192,000. Divided by 1024 that is 187.5, so 187 packets are
  // expected.
  expect([audio.codec, await lengthOf(audio)]).toEqual(["aac", Math.floor((4 * 48_000) / 1024)]);

  await button("Play").tap();
  const isMoving = (shown: HTMLVideoElement) => !shown.paused && shown.currentTime > 0;
  await expect.poll(() => page.locator("video").last().evaluate(isMoving)).toBe(true);
  await page.goBack();
  await button("Done").tap();
  await expect(pictures).toHaveCount(2);

  await page.goto("/home");
  await signOut(page);
  const left = await page.evaluate(async () => {
    const root = await navigator.storage.getDirectory();
    const names: string[] = [];
    // With create, a missing folder counts as an empty one and doesn't throw.
    for await (const name of (await root.getDirectoryHandle("incoming", { create: true })).keys()) names.push(name);
    return names;
  });
  expect(left).toEqual([]);
});

test("a film is found again as it was left, and none of its clips is made twice", async ({
  page,
  running: { service },
}) => {
  // A clip takes four seconds to make, which leaves time to reload the page meanwhile.
  Object.assign(service.control.of(MoreScript), { filmSeconds: 4, clipSeconds: 0.5 });
  service.control.of(RunScript).next.push({ seconds: 0 });
  await page.goto("/");
  await new Chat(page).signIn();
  await page.goto("/make_it_more");
  const { button, pictures, send } = moreChat(page);
  await send("A red boat");
  await expect(pictures).toHaveCount(1);
  const createFilm = async () => {
    await button("Create a video").tap();
    await expect(page.getByText("2 selected")).toBeVisible();
    await button("Create a video").last().tap();
  };
  await createFilm();
  await button("What's in the Biscuit Tin").tap();
  await page.getByRole("radio", { name: "Tears" }).tap();
  await page.getByRole("dialog").getByRole("button", { name: "Close" }).tap();

  // Hides the createPath at the top of the file: here it is the request for clips, not for
  // pictures.
  const createPath = "/make_it_more/create_task_gen_video";
  service.control.failNext(createPath, { cutAfter: 0 }); // only the answer is lost
  await button("Animate").tap();
  await button("Generate").tap();
  await expect.poll(() => pathsOf(service, createPath)).toHaveLength(1);
  // The service has the order, but the page got no answer to it. After the reload it has to find
  // the clip without ordering again.
  await page.reload();
  await expect(page.getByText("Animation generated")).toBeVisible();
  const expectFilm = async () => {
    // 2000 for the question with its clip and 3000 for the ending.
    await expect(page.getByRole("slider")).toHaveAttribute("max", "5000");
    await expect(button("Tears")).toBeVisible();
  };
  await expectFilm();
  await page.reload();
  await expectFilm();
  await page.goBack();
  await page.goBack();
  // The same choice as before has to lead back to the earlier film, with its music and its clip.
  await createFilm();
  await expectFilm();
  expect(pathsOf(service, createPath)).toHaveLength(1);
});
