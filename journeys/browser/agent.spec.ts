/*
 * Follows searches that an agent answers, in the app's own browser: one that is still at work, and
 * several from the past. In the first test the test itself plays the agent, pushing messages and
 * changes of status through the run it takes from AgentScript, while the page has to keep up over
 * broken connections, other pages and a reload. Counts of sockets and recorded requests show what
 * the screen can't, such as a connection left open or messages read again.
 */
import type { Page } from "@playwright/test";
import { AgentScript } from "../../service/agent/AgentScript";
import { chooseAccount } from "../start/chooseAccount";
import { signOut } from "../start/signOut";
import { expect, signIn, test } from "../web/fixtures";
import { Browser } from "./Browser";

test.use({ allowedErrors: [/Failed to load resource|WebSocket connection/] });

async function openSearches(page: Page, browser: Browser): Promise<void> {
  await browser.tap("More");
  await browser.tap("History");
  await expect(page.getByRole("tab", { name: "Search" })).toBeVisible();
}

async function browse(page: Page, browser: Browser): Promise<void> {
  await page.goto("/discovery");
  await browser.enter("shop.test");
  await browser.shows("For a good cup", "shop.test");
}

const stage = (id: number, message: string, more: object = {}) => ({ id, type: "stage", data: { message, ...more } });
/**
 * Messages with the same id form one text: "create" starts it and "append" adds to it. So "It
 * stands " and "higher, <b>says</b> " become one sentence under id 60.
 */
const words = (data: string, action = "append") => ({ id: 60, type: "text", action, data });
const ask = {
  id: 90,
  type: "client_action",
  data: {
    action: "ask",
    mission_id: "m",
    skill_name: "ask",
    questions: [{ q: "Which bank?", options: ["Mill", "Market"] }],
  },
};

test("a run at work grows, outlives breaks, asks back and ends with the account", async ({ page, running }) => {
  test.slow();
  const { control } = running.service;
  const script = control.of(AgentScript);
  script.isLed = true;
  const browser = new Browser(page);
  const answer = page.getByRole("article").last();
  const steps = page.getByRole("button", { name: "Search Process" });
  const reads = () => control.requests.filter(({ path }) => path === "/agent/task_message_list").length;
  // The handler has to be in place before the offer can appear; Playwright then runs it whenever
  // the dialog is in the way of a step.
  await browser.declineNotifications();
  await signIn(page);
  await browse(page, browser);
  await openSearches(page, browser);
  await page.getByRole("button", { name: /footbridge/ }).tap();
  // The run exists only after the service has heard of the search, so taking it from the map any
  // earlier could give undefined.
  await expect.poll(() => script.runs.size).toBe(1);
  const [run] = script.runs.values();

  const source = { title: "The Walkers", site_name: "club.test", url: "https://club.test/", idx: 1 };
  run!.say(stage(10, "Looking around"), stage(20, "Reading", { search_results: [source] }));
  await expect(answer.getByText("Looking around")).toBeVisible();
  run!.say(words("It stands ", "create"));
  await expect(answer.getByText("It stands")).toBeVisible();
  await expect(steps).toHaveAttribute("aria-expanded", "false");

  // What was said while nobody could hear it is there, once.
  control.failNext("/socket.io/", { status: 503 }, 2);
  // The next two attempts to connect are met with 503, so the words below are said while the page
  // is cut off. It has to catch up on them afterwards and show the tags as plain text.
  run!.breakConnections();
  run!.say(words("higher, <b>says</b> "));
  await expect(answer.getByText("It stands higher, <b>says</b>")).toBeVisible();
  // Exactly one connection may come back; with two, later words could arrive twice. Only after
  // that are the next ones said live.
  await expect.poll(() => run!.sockets.size, { timeout: 20_000 }).toBe(1);
  run!.say(words("everybody [1]. "));
  await expect(answer.getByText("It stands higher, <b>says</b> everybody 1")).toBeVisible();

  // What can't be sent stays where it was entered.
  run!.say(ask);
  run!.changeStatus("waiting");
  await answer.getByRole("checkbox", { name: "Market" }).tap();
  await answer.getByPlaceholder("Input your thinking").fill("by the bakery");
  // The run moves on before the answer is sent, and Submit then has to fail without clearing the
  // choice or the text.
  run!.say(stage(95, "", { hidden: true }));
  await answer.getByRole("button", { name: "Submit" }).tap();
  await expect(page.getByText("Your answer can't be sent")).toBeVisible();
  await expect(answer.getByRole("checkbox", { name: "Market" })).toBeChecked();
  await expect(answer.getByPlaceholder("Input your thinking")).toHaveValue("by the bakery");
  // The spread values are overridden, so this starts a second text with id 91. The "as agreed."
  // said later under the same id completes "Going on alone as agreed."
  run!.say({ ...words(""), id: 91, action: "create", data: "Going on alone " });
  run!.changeStatus("running");

  // It goes on while another page is shown, and isn't asked for again.
  await answer.getByRole("button", { name: /The Walkers/ }).tap();
  await browser.shows("Come along", "club.test");
  const readsBefore = reads();
  run!.say({ ...words("as agreed."), id: 91 });
  await page.goBack();
  await expect(answer.getByText("Going on alone as agreed.")).toBeVisible();
  // The same count means the words came over the connection that stayed open, not from reading the
  // list of messages anew.
  expect(reads()).toBe(readsBefore);

  await page.waitForTimeout(1000); // the tab stores where it is
  await page.reload();
  await expect(answer.getByText("Going on alone as agreed.")).toBeVisible();
  await expect.poll(() => run!.sockets.size).toBe(1);
  await expect(page.getByRole("progressbar")).toHaveCount(0); // the tab is there, too
  await browser.tap(/^Tabs/);
  await expect(page.getByRole("button", { name: "New tab" })).toBeVisible();
  await browser.tap(/^What has changed/);
  await expect(answer.getByText("Going on alone as agreed.")).toBeVisible();
  await browser.tap("Close browser");
  await signOut(page);
  // Until signing out the run still had its one connection, and it must not outlive the account.
  await expect.poll(() => run!.sockets.size).toBe(0);
  // Nothing was heard: the answer refused earlier never reached the service.
  expect(script.heard).toEqual([]);
});

test("earlier searches open, lead to their sources, are shared and deleted", async ({ page, running, context }) => {
  test.slow();
  await context.grantPermissions(["clipboard-read", "clipboard-write"]);
  const { control } = running.service;
  const browser = new Browser(page);
  const field = page.getByPlaceholder("Continue to ask");
  await browser.declineNotifications();
  await signIn(page, "noor@example.com");
  await browse(page, browser);
  await openSearches(page, browser);
  await page.getByRole("button", { name: /next ship/ }).tap();
  // While the tab's picture is taken, it's there more than once.
  await expect(page.getByText("The harbour's timetable is closed.").first()).toBeVisible();

  await openSearches(page, browser);
  await page.getByRole("button", { name: /second cup/ }).tap();
  const questions = page.getByRole("article").getByRole("heading", { level: 2 });
  await expect(questions).toHaveText([/second cup/, /how long/]);
  await expect(questions.first()).toBeInViewport();
  const number = page.getByRole("article").last().getByRole("button", { name: "10", exact: true }).first();
  await number.tap();
  await browser.shows("Why the second cup tastes better", "daily.test");
  await page.goBack();
  // Going back has to restore the scroll position from which the source was opened, not the top of
  // the answers.
  await expect(number).toBeInViewport();

  // A question needs a network, and then the page with answers.
  await field.fill("Is green tea different?");
  await context.setOffline(true);
  await page.getByRole("button", { name: "Send" }).tap();
  await expect(page.getByText("No internet connection")).toBeVisible();
  await context.setOffline(false);
  await expect(field).toHaveValue("Is green tea different?");
  await page.getByRole("button", { name: "Send" }).tap();
  await browser.shows("Is green tea different?", "Is green tea different?");
  await page.goBack();
  // Only a question that was really sent empties the field; the one refused offline stayed in it.
  await expect(field).toHaveValue("");

  const share = async (choice: string) => {
    await browser.tap("Share");
    await page.getByRole("radio", { name: choice }).tap();
    // The service answers after a delay of 1.5 seconds, so the clipboard is read only once the
    // notice says that the link was copied.
    control.failNext("/agent/set_share_config", { latency: 1500 });
    await page.getByRole("dialog").getByRole("button", { name: "Share" }).tap();
    await expect(page.getByText("Link copied")).toBeVisible();
    return page.evaluate(() => navigator.clipboard.readText());
  };
  const link = await share("Anyone with link");

  // The service takes its time and refuses, and nothing is gone.
  await openSearches(page, browser);
  const searches = page.getByRole("list", { name: "Search" }).getByRole("listitem");
  await expect(searches).toHaveCount(4);
  const clear = async () => {
    await page.getByRole("button", { name: "Delete" }).first().tap();
    await page.getByRole("dialog").getByRole("button", { name: "Delete" }).tap();
  };
  control.failNext("/search/clear_all_sessions", { status: 500, latency: 1500 });
  await clear();
  await expect(page.getByRole("status").filter({ hasText: "Loading" })).toBeVisible();
  await expect(searches).toHaveCount(4);

  // By its address the page has no browser below it.
  await page.goto("/history");
  await page.getByRole("button", { name: /next ship/ }).tap();
  await expect(page.getByText("The harbour's timetable is closed.").first()).toBeVisible();

  await page.goto("/");
  await signOut(page);
  await chooseAccount(page, "mira@example.com");
  await page.goto("/discovery");
  await browser.enter(link);
  await expect(questions.first()).toContainText("second cup");
  // Another account may read a shared search but not continue it, so the field for questions is
  // missing.
  await expect(field).toHaveCount(0);
  await page.goto("/browser/tabs");
  await browser.tap(/^Why is the second cup/);
  await expect(questions.first()).toContainText("second cup");
  await page
    .getByRole("banner")
    .getByRole("button", { name: /second cup/ })
    .tap();
  // Everything from "id=" to the end is exchanged, so the address stays that of a shared search
  // and just its id is one that can't be opened.
  await browser.enter(link.replace(/id=.*/, "id=private"));
  await expect(page.getByText("This search can't be opened.")).toBeVisible();
});
