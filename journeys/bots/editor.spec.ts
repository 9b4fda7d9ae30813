/*
 * Fills in the bot form in several ways and follows what becomes of it: a new bot, one from a web
 * page, a change to an existing one and Tessor's own settings. The page does what a user does,
 * while a TestClient signed in beside it puts bots into the service or reads back what was really
 * stored. Failures and delays are set before the tap that is to run into them.
 */
import type { Page } from "@playwright/test";
import { TestClient } from "../../service/testClient";
import { Chat } from "../chat/Chat";
import { expect, test } from "../fixtures";
import { chooseAccount } from "../start/chooseAccount";
import { servicePage } from "../web/servicePage";

// A call that tests let fail is an error on the console.
test.use({ allowedErrors: [/Failed to load resource/] });

/**
 * Without exact, "Name" would match every text field whose label contains it, in upper or lower
 * case.
 */
const field = (page: Page, name: string) => page.getByRole("textbox", { name, exact: true });
/**
 * Only the beginning has to match, so further text may follow a row's title. The name goes into
 * the pattern as it is and must not contain characters with a meaning there.
 */
const row = (page: Page, name: string) => page.getByRole("button", { name: new RegExp(`^${name}`) });

/** Tells the service as another device of the same person would. */
async function save(running: { service: ConstructorParameters<typeof TestClient>[0] }, data: object) {
  const client = await new TestClient(running.service).signIn();
  return { client, bot: (await client.ask("/custom_bot/save_bot", { bot_data: data })).data };
}

test("a name is enough: the rest comes by itself, and whatever fails meanwhile, it becomes one bot", async ({
  page,
  browser,
  running,
}) => {
  const { control } = running.service;
  const chat = new Chat(page);
  await page.goto("/");
  await chat.signIn();
  await page.goto("/my_bot_list");
  await chat.button("Create bot").tap();
  await field(page, "Name").fill("Night Owl");
  // Only the picture fails. The instructions must come all the same, and the bot later ends up
  // with the default icon.
  control.failNext("/custom_bot/gen_avatar", { closed: true });
  await chat.button("Auto-create").tap();
  await expect(page.getByText("Generate failed")).toBeVisible();
  await expect(field(page, "Instructions")).toHaveValue(/Night Owl/);

  // Saving goes through and publishing, a call of its own, fails, so the form has to report an
  // error for a bot that already exists.
  control.failNext("/custom_bot/publish_bot", { closed: true });
  await row(page, "Permissions").tap();
  await page.getByRole("radio", { name: "Anyone with a link" }).tap();
  const create = page.getByRole("main").getByRole("button", { name: "Create bot" });
  await create.dblclick();
  await expect(page.getByText("The bot could not be saved. Please try again.")).toBeVisible();
  // It is there already, if only for its maker.
  await expect(page.getByRole("button", { name: "Night Owl", includeHidden: true })).toHaveCount(1);
  // The second attempt has to go on with the bot that is already saved. Were it to save anew, My
  // Bots would list Night Owl twice.
  await create.tap();
  await expect(page.getByText("Hello, I am Night Owl.")).toBeVisible();
  await expect(page.getByText("Share to Friends")).toBeVisible();
  await chat.send("Who are you?");
  await expect(chat.messages.last()).toContainText("You are “Night Owl”.");

  await page.goBack();
  await page.getByRole("tab", { name: "My Bots" }).tap();
  await expect(page.getByRole("list", { name: "My Bots" }).getByRole("button", { name: "Night Owl" })).toHaveCount(1);

  // A page opened from the browser gets a context of its own, so the second user has a separate
  // sign-in. The options are given by hand; without hasTouch, tap() would throw.
  const other = await browser.newPage({ baseURL: running.url, hasTouch: true, isMobile: true });
  await other.goto("/");
  await chooseAccount(other, "noor@example.com");
  const mira = await new TestClient(running.service).signIn();
  const [{ uid, logo_url }] = (await mira.ask("/custom_bot/list_my_bots", { limit: 1, offset: 0 })).data.items;
  expect(logo_url).toMatch(/\/assets\/img\/default_bot_icon\.jpg$/);
  await other.goto(`/?botUid=${uid}`);
  await expect(other.getByText("Hello, I am Night Owl.")).toBeVisible();
  // The permission is withdrawn while the other user has the chat open, so it is the next question
  // that has to meet the refusal.
  await mira.ask("/custom_bot/publish_bot", { bot_data: { uid }, publish_state: "only_me" });
  const guest = new Chat(other);
  await guest.send("Who are you?");
  await expect(guest.messages.last()).toContainText("its maker keeps it");
  await other.close();
});

test("a bot that only its maker has is shared once others may open it", async ({ page, context, running }) => {
  await context.grantPermissions(["clipboard-read", "clipboard-write"]);
  const chat = new Chat(page);
  const greeting = page.getByText("Hello, I am Quiet.");
  const invitation = page.getByText("Share to Friends");
  await page.goto("/");
  await chat.signIn();
  await page.goto("/my_bot_list");
  await chat.button("Create bot").tap();
  await field(page, "Name").fill("Quiet");
  await page.getByRole("main").getByRole("button", { name: "Create bot" }).tap();
  // A count of 0 is met at once on a page that is still loading, so the greeting is awaited before
  // the invitation is said to be missing.
  await greeting.waitFor();
  await expect(invitation).toHaveCount(0);
  await chat.button("Share bot").tap();
  await chat.button("Change permissions").tap();
  await page.getByRole("radio", { name: "Anyone with a link" }).tap();
  await chat.button("Save").tap();
  await expect(invitation).toBeVisible();
  await expect(greeting).toBeVisible();

  await chat.button("Share bot").tap();
  const copied = () => page.evaluate(() => navigator.clipboard.readText());
  await expect.poll(copied).toContain("/share/bot?botId=");
  const stranger = await context.newPage();
  await stranger.goto(await copied());
  await stranger.getByRole("button", { name: "Chat with Quiet" }).click();
  await stranger.waitForURL((url) => url.origin === running.url);
});

test("changing a name changes nothing else, and nothing is lost on the way", async ({ page, running }) => {
  const { control } = running.service;
  const chat = new Chat(page);
  // Many parts are filled in that the test never touches, so that one the form drops while saving
  // shows up as a difference.
  const whole = {
    name: "Full bot",
    prompt: "Be kind.",
    description: "Has everything.",
    welcome_message: "Hi!",
    enable_example: true,
    example_list: ["1", "2", "3", "4", "5", "6"].map((content) => ({ content })),
    tool_data: {
      knowledge_list: [{ uid: "books" }],
      sys_skill_list: ["web_access", "url_reading", "memory", "run_task"].map((uid) => ({ uid, enable: true })),
      use_model: "sage",
    },
  };
  const { client, bot } = await save(running, whole);
  const saved = async () => (await client.ask("/custom_bot/get_bot_edit_detail", { uid: bot.uid })).data;
  await page.goto("/");
  await chat.signIn();
  await page.goto("/my_bot_list");
  const edit = async () => {
    await page.getByRole("tab", { name: "My Bots" }).tap();
    await page
      .getByRole("listitem")
      .filter({ hasText: /Full bot|New name/ })
      .getByRole("button", { name: "Edit bot" })
      .tap();
  };

  // Nothing half-loaded is saved.
  control.failNext("/custom_bot/get_bot_edit_detail", { closed: true });
  await edit();
  await expect(page.getByText("Network error. Please check your connection")).toBeVisible();
  await expect(chat.button("Save")).toHaveCount(0);
  // The delay gives a form that appears too early the time to take the new name and then lose it,
  // or to save it without the rest.
  control.failNext("/custom_bot/get_bot_edit_detail", { latency: 1500 });
  await chat.button("Retry").tap();
  await field(page, "Name").fill("New name");
  await chat.button("Save").tap();
  await expect(page.getByText("Hi!")).toBeVisible();
  // toMatchObject lets the service add fields of its own, but the arrays must agree in length and
  // order: all six examples and four skills.
  expect(await saved()).toMatchObject({ ...whole, name: "New name" });

  // What was written outlasts a reload, and leaving asks.
  await page.goBack();
  await edit();
  await expect(field(page, "Instructions")).toHaveValue("Be kind.");
  await chat.button("More settings").tap();
  // Empty is a value here. After the reload the field must not fall back to "Hi!", and the service
  // has to store "" instead of keeping the old text.
  await field(page, "Bot description").fill("");
  await field(page, "Prologue").fill("");
  await page.reload();
  await chat.button("More settings").tap();
  await expect(field(page, "Prologue")).toHaveValue("");
  // The browser's way back and the form's own button both have to ask; Cancel stays in the form
  // with the changes.
  await page.goBack();
  const question = page.getByRole("dialog", { name: "Unsaved changes" });
  await question.getByRole("button", { name: "Cancel" }).tap();
  await chat.button("Back").tap();
  await question.getByRole("button", { name: "Cancel" }).tap();
  await chat.button("Save").tap();
  await expect(page.getByRole("banner").getByRole("button", { name: "New name" })).toBeVisible();
  expect(await saved()).toMatchObject({ description: "", welcome_message: "", prompt: "Be kind." });
  await page.goBack();
  await edit();
  await expect(field(page, "Instructions")).toHaveValue("Be kind.");
  // Nothing has been changed since the form opened, so this time Back leaves without a question.
  await chat.button("Back").tap();
  await expect(page.getByRole("tab", { name: "My Bots" })).toBeVisible();
});

test("a bot that a web page hands over is saved in the form, and nothing leads back to that page", async ({ page }) => {
  const chat = new Chat(page);
  await page.goto("/");
  await chat.signIn();
  await page.goto("/my_bot_list");
  await chat.button("Create bot").tap();
  await chat.button("Clone from social media").tap();
  const site = await servicePage(page);
  await site.getByLabel("Name").fill("Uncle Bo");
  await site.getByLabel("What is typical").fill("Talks slowly.");
  await site.getByRole("button").tap();
  await expect(field(page, "Instructions")).toHaveValue(/Talks slowly/);
  await page.getByRole("main").getByRole("button", { name: "Create bot" }).tap();
  await expect(page.getByText("Hello, I am Uncle Bo.")).toBeVisible();
  // One step back from the chat has to reach the list, past both the form and the web page.
  await page.goBack();
  await expect(page.getByRole("tab", { name: "My Bots" })).toBeVisible();
});

test("Tessor's skills are switched in a chat, and a refused switch goes back", async ({ page, running }) => {
  const { control } = running.service;
  const chat = new Chat(page);
  await page.goto("/");
  await chat.signIn();
  await chat.button("Tools").tap();
  await row(page, "Custom skills").tap();
  const skills = page.getByRole("dialog", { name: "Custom skills" });
  const artifacts = skills.getByRole("switch", { name: "Craft Artifacts" });
  control.failNext("/user_client_config/", { closed: true });
  await artifacts.tap();
  await expect(artifacts).toBeChecked({ checked: false });
  await skills.getByRole("switch", { name: "Image Generation" }).tap();
  await skills.getByRole("switch", { name: "Generate Mindmap" }).tap();
  // Craft Artifacts was off: the refused tap went back to off, and this one turns it on. The two
  // taps before it switched their skills off, which is why the cat can't be drawn and neither
  // skill is in the list at the end.
  await artifacts.tap();
  await skills.getByRole("button", { name: "Close" }).tap();
  await chat.send("Draw a cat");
  await expect(chat.messages.last()).toContainText("I can't draw");

  await page.getByRole("banner").getByRole("button", { name: "Tessor" }).tap();
  await page.getByRole("button", { name: "Edit bot" }).tap();
  await field(page, "Instructions").fill("Speak in rhymes.");
  await chat.button("Save").tap();
  await chat.send("And now?");
  await expect(chat.messages.last()).toContainText("Speak in rhymes.");
  const tessor = await new TestClient(running.service).signIn();
  const { data } = await tessor.ask("/user_client_config/get_tessor_config");
  const on = data.tessor_sys_skill_list.filter(({ enable }: { enable: boolean }) => enable);
  expect(on.map(({ uid }: { uid: string }) => uid).sort()).toEqual([
    "artifacts",
    "memory",
    "url_reading",
    "use_custom_memory",
    "web_access",
  ]);
  // This list isn't sorted first, so order counts: after all the switching and editing, the user's
  // own skills must be exactly these two.
  expect(data.tessor_user_skill_list.map(({ uid }: { uid: string }) => uid)).toEqual(["meeting-minutes", "YoIBEcCH"]);
});
