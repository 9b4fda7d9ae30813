/*
 * Opens the app in a browser through addresses that carry an instruction, such as a chat, a bot, a
 * page or an action, and checks which page stands open and what lies below it in the history. The
 * service behind the app is steered from the tests: its control object adds conversations, sets
 * configurations and makes calls fail, hang or come late. That has to be done before the
 * navigation or tap that sets off the call. Most checks go one step back afterwards, since a link
 * is meant to leave the home page directly beneath what it opened.
 */
import type { Page } from "@playwright/test";
import { ConfigScript } from "../../service/config/ConfigScript";
import { expect, test } from "../fixtures";
import { chooseAccount } from "../start/chooseAccount";

// The anchor belongs to the first alternative alone; a status of 502 may stand anywhere in the
// message. That error comes from the call the fourth test lets fail.
test.use({ allowedErrors: [/^Blocked autofocusing|status of 502/] });

const heading = (page: Page, name: string) => page.getByText(name, { exact: true }).first();
const input = (page: Page) => page.getByRole("textbox", { name: "Message" });
/**
 * The address has its own question mark and ampersands. Unencoded, a "&jumpLink=" inside it would
 * be read as a second parameter of /open instead of a part of the link.
 */
const link = (address: string) => `/open?link=${encodeURIComponent(address)}`;

test("links open what they name above the home page, once", async ({ page, running }) => {
  test.slow();
  const { control } = running.service;
  await page.goto("/?convId=conv:old"); // dropped, since nobody is signed in
  await chooseAccount(page, "mira@example.com");
  await expect(input(page)).toBeFocused();
  // The conversation comes into being after the sign-in. Its question contains an address of the
  // app itself, which the chat shows as a link that can be tapped further down.
  control.addConversations("mira@example.com", [
    {
      id: "conv:old",
      title: "Herons",
      at: Date.now(),
      botUid: "tessor",
      question: `Where do herons sleep? ${running.url}/?botUid=trip-planner may know.`,
      answer: "In trees.",
    },
  ]);

  await page.goto("/?convId=conv:old");
  await expect(page.getByText("In trees.")).toBeVisible();
  // The bot opens above the chat that holds the link, so it takes two steps back to reach home:
  // the first shows the herons again.
  await page.getByRole("link", { name: /botUid/ }).tap();
  await expect(page.getByRole("banner").last()).toContainText("Trip");
  await page.goBack();
  await expect(page.getByText("In trees.")).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL("/home");
  // A link that was followed must not be followed again by a reload, so the empty home page with
  // its focused field is what comes.
  await page.reload();
  await expect(input(page)).toBeFocused();
  await expect(page).toHaveURL("/home");

  // From address to the path it must end at. In the first one, jumpLink is encoded inside an
  // address that link() encodes as a whole, so each layer of parsing takes off one encoding.
  const opened: Readonly<Record<string, string>> = {
    [link(`${running.url}/?jumpType=in_app&jumpLink=${encodeURIComponent("/bot_explore")}`)]: "/bot_explore",
    [link("tessorsafariextension://app/conversation?id=conv:old")]: "/chat",
    "/open?action=action_chat": "/chat",
    "/open?action=action_feedback": "/feedback",
  };
  for (const [address, path] of Object.entries(opened)) {
    await page.goto(address);
    // Stopping at the first question mark keeps a path that is merely named in the query from
    // counting as reached. The end is fixed too: /chat and /chat?id=1 match, /chatter does not.
    await expect(page, address).toHaveURL(new RegExp(`^[^?]*${path}(\\?|$)`));
    await page.goBack();
    await expect(page, address).toHaveURL("/home");
  }

  // Reading the query takes off one of the two encodings, so the value of web arrives still
  // encoded once.
  await page.goto(`/?web=${encodeURIComponent(encodeURIComponent(`${running.service.url}/terms`))}`);
  await page.getByRole("button", { name: "Close browser" }).tap();
  await expect(page).toHaveURL("/home");

  await page.goto("/?jumpType=in_app&jumpLink=%2Fhome%3Ftab%3Dexplore");
  await expect(heading(page, "Discover")).toBeVisible();

  // None of these may open anything: a chat that does not exist, script addresses, pages a link
  // may not name, and another host with a chat id that does exist here. "%25" is read as a lone
  // "%", which throws when decoded once more, and "constructor" is a name that plain objects
  // inherit, so a careless lookup of actions would find it.
  for (const address of [
    "/?convId=conv:gone",
    "/?web=javascript%3Aalert(1)",
    "/?jumpType=browser&jumpLink=javascript%3Aalert(1)",
    "/?jumpType=in_app&jumpLink=%2Fdev",
    "/?jumpType=in_app&jumpLink=%2Fno%2Fsuch%2Fpage",
    "/?jumpType=in_app&jumpLink=%2Fcamera",
    "/?jumpType=in_app&jumpLink=%2Fsignin%3Fsource%3Dauth-exceed",
    "/?web=%25",
    link("https://elsewhere.example/?convId=conv:old"),
    "/open?action=constructor",
  ]) {
    await page.goto(address);
    // The button shows that the app has come up and was not stopped by the bad address; the
    // address in the message tells which round failed.
    await expect(page.getByRole("button", { name: "Profile" }), address).toBeVisible();
    await expect(page, address).toHaveURL("/home");
  }
});

test("an app in use goes on with what it does when a link is handed to it", async ({ page, running }) => {
  await page.addInitScript(() => {
    const launchQueue = { setConsumer: (consumer: unknown) => Object.assign(globalThis, { deliver: consumer }) };
    // The browser's own launchQueue is read-only, so a plain assignment would not replace it.
    Object.defineProperty(globalThis, "launchQueue", { value: launchQueue });
  });
  // The path is resolved inside the page, so "/" becomes the full address of the running app. It
  // can be called once the app has registered its consumer; before that, deliver is undefined and
  // the call throws.
  const deliver = (address: string) =>
    page.evaluate((path) => {
      const { deliver } = globalThis as unknown as { deliver: (launch: object) => void };
      deliver({ targetURL: new URL(path, location.href).href });
    }, address);
  await page.goto("/");
  await chooseAccount(page, "mira@example.com");
  await deliver("/"); // how the page itself was opened
  await input(page).fill("Write something long and slow");
  await page.getByRole("button", { name: "Send", exact: true }).tap();
  // The link has to arrive while the answer is still being written, or the check for the same
  // button after going back would prove nothing.
  await page.getByRole("button", { name: "Stop" }).waitFor();
  await deliver("/open?action=action_feedback");
  await expect(page).toHaveURL(/\/feedback/);
  await page.goBack();
  await expect(page.getByRole("button", { name: "Stop" })).toBeVisible();

  await page.reload();
  await deliver("/open?action=action_feedback"); // the browser tells it again
  await deliver("/open?widget=tessor%3A%2F%2Fchat");
  await expect(input(page)).toBeFocused();
  await expect(page).toHaveURL("/home");
  await deliver("/home?tab=explore");
  const tab = page.getByRole("navigation").getByRole("button", { name: "Explore" });
  await expect(tab).toHaveAttribute("aria-current", "page");

  const swifts = { id: "conv:swifts", title: "Swifts", at: Date.now(), botUid: "tessor" };
  running.service.control.addConversations("mira@example.com", [{ ...swifts, question: "When?", answer: "In May." }]);
  await deliver("/?convId=conv:swifts");
  await page.getByText("In May.").waitFor();
  await deliver("/open?action=action_feedback");
  await expect(page).toHaveURL(/\/feedback/);
  await deliver("/?convId=conv:swifts"); // it is open, and no second copy of it comes
  await expect(page).toHaveURL("/chat");
  // One step back is the proof: with a second copy of the chat on top, it would lead to the
  // feedback page instead of home.
  await page.goBack();
  await expect(page).toHaveURL("/home");

  await page.goto("/bot_explore"); // no home page lies below
  await deliver("/bot_explore");
  await deliver("/open?action=action_feedback");
  await expect(page).toHaveURL(/\/feedback/);
});

test("after a sign-in one thing comes after the other, and each once", async ({ page, running }) => {
  const { control } = running.service;
  const announcement = {
    title: "Look here",
    subtitle: "",
    image: "",
    button_title: "Try it",
    button_url: "javascript:1",
  };
  // The announcement must be in place before the first load. Its button leads to a script address,
  // so a tap on it closes the announcement and leaves the user at home.
  control.of(ConfigScript).configurations = { new_function_popup: { ...announcement, version: 3 } };
  await page.goto("/");
  await chooseAccount(page, "tomas@example.com"); // and a workspace
  await page.getByRole("button", { name: "Try it" }).tap();
  await expect(input(page)).toBeFocused();
  await page.reload();
  await expect(input(page)).toBeFocused();

  control.of(ConfigScript).configurations = {
    version: {
      platform: "ios",
      update_type: "force",
      last_version: "99.0",
      update_title: "Too old",
      update_message: "",
    },
  };
  await page.reload();
  // What a test looks at counts as a touch, and the field's focus then as writing, over which nothing comes.
  const tooOld = page.getByText("Too old");
  // isHidden answers at once, without waiting, and the short limits let a round fail quickly so
  // that toPass can start the next one. The field is left again in each round until the notice has
  // come.
  await expect(async () => {
    if (await tooOld.isHidden()) await input(page).blur({ timeout: 1000 });
    await expect(tooOld).toBeVisible({ timeout: 1000 });
  }).toPass();
  // Cleared before the tap, because the page that loads next asks for the configuration again and
  // would be stopped by the same notice.
  control.of(ConfigScript).configurations = {};
  await page.getByRole("button", { name: "Reload" }).tap();
  await expect(input(page)).toBeFocused();
});

test("what comes late interrupts nobody, and a chat on its way can be given up", async ({ page, running }) => {
  test.slow();
  const { control } = running.service;
  const herons = { id: "conv:late", title: "Herons", at: Date.now(), botUid: "tessor" };
  control.failNext("/custom_bot/get_conversation_list", { silence: true }, 9); // the device would know the chat
  await page.goto("/");
  await chooseAccount(page, "mira@example.com");
  await input(page).waitFor();
  control.addConversations("mira@example.com", [{ ...herons, question: "Where?", answer: "In trees." }]);
  // The first load must have made this call before the test goes on, as the silence prepared for
  // the same path below is meant for a later load.
  await expect.poll(() => control.requests.some(({ path }) => path === "/mobile/mobile_new_function")).toBe(true);
  control.failNext("/custom_bot/get_conversation_info", { status: 502 });
  await page.goto("/?convId=conv:late");
  // The s flag lets the dot cross line breaks, so the message and the status may stand on
  // different lines.
  await expect(page.getByText(/Network error.*502/s)).toBeVisible(); // and not that the chat is gone

  const announcement = { title: "Look here", subtitle: "", image: "", button_title: "Try it", button_url: "/" };
  control.of(ConfigScript).configurations = { new_function_popup: { ...announcement, version: 7 } };
  control.failNext("/mobile/mobile_new_function", { silence: true }); // until the user writes

  await page.goto("/");
  await input(page).tap();
  await input(page).fill("Half a question");
  control.failNext("/custom_bot/get_conversation_info", { latency: 4000 }, 2);
  await page.goto("/?convId=conv:late");
  await page.getByRole("status").getByText("Loading").waitFor();
  await page.goBack();
  await expect(page.getByRole("status").getByText("Loading")).toHaveCount(0);
  await expect(input(page)).toHaveValue("Half a question"); // although the page was loaded anew
  // Longer than the 4000 ms of latency, so the answer for the abandoned chat has had time to
  // arrive and would have opened it by now.
  await page.waitForTimeout(4500);
  await expect(page).toHaveURL("/home");

  await page.goto("/?convId=conv:late");
  await page.getByText("In trees.").waitFor();
  await page.goBack();
  await expect(page.getByText("Look here")).toHaveCount(0);
  // The draft held the announcement back. With the field emptied and another tab chosen, nothing
  // is being written any more and it may come.
  await input(page).tap();
  await input(page).fill("");
  await page.getByRole("navigation").getByRole("button", { name: "Explore" }).tap();
  await expect(page.getByText("Look here")).toBeVisible();
});

test("in a second tab a link waits until the user goes on there", async ({ page, context }) => {
  await page.goto("/");
  await chooseAccount(page, "mira@example.com");
  // A page of the same context shares its storage, so the second tab is already signed in and
  // competes with the first.
  const second = await context.newPage();
  await second.goto("/open?action=action_chat");
  await second.getByRole("button", { name: "Use here" }).waitFor();
  await expect(second).toHaveURL("/home");
  await second.getByRole("button", { name: "Use here" }).tap();
  await expect(second).toHaveURL("/chat");
});

test("who came for a tool finds its tab open, once", async ({ page }) => {
  await page.goto("/");
  await page.getByRole("button", { name: "Continue with Google" }).tap();
  await page.getByRole("button", { name: "june@example.com" }).tap();
  // A locator for a frame must match exactly one, so hidden frames are left out.
  await page.frameLocator("iframe:not([hidden])").getByRole("button", { name: "Yes, sign me in" }).click();
  await expect(heading(page, "Discover")).toBeVisible();
  // A fresh start without the tool leads to the chat field: the tab was opened for that one
  // arrival.
  await page.goto("/");
  await expect(input(page)).toBeFocused();
});
