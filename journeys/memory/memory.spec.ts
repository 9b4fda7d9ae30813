/*
 * Tells the app facts and wishes through the page and checks that they are offered, stored,
 * changed and deleted as the user chose. Where the screen alone would not prove it, a second
 * client signed in to the same service reads back what was really saved. Failures are prepared on
 * the service's control object just before the tap that runs into them, and the test then repeats
 * the action to see that nothing was lost. The guide has to be closed on the first visit to
 * anything about the memory, since it lies above it.
 */
import type { Page } from "@playwright/test";
import { TestClient } from "../../service/testClient";
import { Chat } from "../chat/Chat";
import { expect, test } from "../fixtures";

// A call that tests let fail is an error on the console.
test.use({ allowedErrors: [/Failed to load resource/] });

/** It comes by itself, once, above what is about the memory. */
async function closeGuide(page: Page): Promise<void> {
  // The name is matched exactly, as "Memory" would otherwise also find "Memory suggestion" and
  // "Edit Memory". Waiting comes first: an Escape sent too early would miss the guide. A second
  // call in the same test would wait in vain until it times out.
  await page.getByRole("dialog", { name: "Memory", exact: true }).waitFor();
  await page.keyboard.press("Escape");
}

test("what one tells is offered, adopted and known in the next chat", async ({ page, running }) => {
  const { control } = running.service;
  const chat = new Chat(page);
  const ask = async (question: string) => {
    // Holds for the next answer, so it is set before each question goes out.
    control.answerNext({ pace: Infinity });
    await chat.send(question);
    await chat.answered(question);
  };
  await page.goto("/");
  await chat.signIn();
  await ask("I live in Bergen. What now?");
  await ask("I love rain. Why?");
  await page.reload();
  // Two facts were told, Bergen and rain, hence the 2. Asking for the button after a reload shows
  // that the suggestions outlast the page.
  await page.getByRole("button", { name: "Memory suggestion 2" }).last().tap();
  await closeGuide(page);
  const sheet = page.getByRole("dialog", { name: "Memory suggestion" });
  // Looked up anew at each use, so a card that was rejected or reworded is not held on to.
  const card = (words: string) => sheet.getByRole("listitem").filter({ hasText: words });
  await card("I love rain").getByRole("button", { name: "Reject" }).tap();
  await expect(card("I love rain")).toHaveCount(0);
  await card("Bergen").getByRole("button", { name: "Edit" }).tap();
  await page.getByRole("dialog", { name: "Edit Memory" }).getByRole("textbox").fill("Lives in Bergen, by the sea");
  // The call itself succeeds, but its code is not 0, so it has to be treated as refused and its
  // message shown.
  control.failNext("/memory/accept_memory_suggestion", { body: '{"code":1,"msg":"Not now"}' });
  await page.getByRole("button", { name: "Save" }).tap();
  await page.getByText("Not now").waitFor();
  // The card is found by the edited words: they must survive the refused save. With one suggestion
  // rejected and this one adopted, none is left.
  await card("by the sea").getByRole("button", { name: "Adopt" }).tap();
  await expect(sheet.getByText("No suggestions")).toBeVisible();
  await sheet.getByRole("button", { name: "Close" }).tap();
  await expect(page.getByRole("button", { name: /^Memory suggestion/ })).toHaveCount(0);
  // A new chat does not contain the earlier messages, and "by the sea" was never in a question, so
  // the answer can know it from the memory alone.
  await chat.button("New Chat").tap();
  await ask("What do you know about me?");
  await expect(chat.messages.last()).toContainText("Lives in Bergen, by the sea");
});

test("a suggestion that the service has written anew is adopted whole, however long it is", async ({
  page,
  running,
}) => {
  const chat = new Chat(page);
  await page.goto("/");
  await chat.signIn();
  await chat.send("I live in Bergen. What now?");
  await chat.answered("I live in Bergen. What now?");
  await page.getByRole("button", { name: "Memory suggestion 1" }).last().tap();
  await closeGuide(page);
  await page.getByRole("dialog", { name: "Memory suggestion" }).getByRole("button", { name: "Regenerate" }).tap();
  const wish = "b".repeat(98);
  await page.getByRole("textbox").last().fill(wish);
  await page.getByRole("dialog").last().getByRole("button", { name: "Regenerate" }).tap();
  const save = page.getByRole("dialog", { name: "Edit Memory" }).getByRole("button", { name: "Save" });
  await save.waitFor();
  await page.waitForTimeout(200); // one reads it first: it stands where the finger was
  await save.tap();
  await page.getByText("New memory added").waitFor();
  const mira = await new TestClient(running.service).signIn();
  const [{ content }] = (await mira.ask("/memory/get_memory_v2")).data.item_list;
  // All 98 letters have to stand in a row, so a text shortened by a single one would fail.
  expect(content).toContain(wish);
});

test("what one writes for Tessor counts, even right before a reload, and the switches show what the service has", async ({
  page,
  running,
}) => {
  const { control } = running.service;
  const chat = new Chat(page);
  await page.goto("/");
  await chat.signIn();
  await page.goto("/home/tessor_memory");
  await closeGuide(page);
  const wish = page.getByRole("textbox", { name: "How would you like Tessor to respond?" });
  await wish.fill("In one sentence");
  // Follows the typing directly, without leaving the field or waiting for a save. The field must
  // show the text again at once, while the service may get it a little later and is therefore
  // polled.
  await page.reload();
  await expect(wish).toHaveValue("In one sentence");
  const mira = await new TestClient(running.service).signIn();
  const saved = async () => (await mira.ask("/memory/get_memory_v2")).data.response_preference;
  await expect.poll(saved).toBe("In one sentence");

  const [learns, personal] = [
    page.getByRole("switch", { name: "Learn" }),
    page.getByRole("switch", { name: "Personal" }),
  ];
  control.failNext("/user_client_config/update", { closed: true });
  await learns.tap();
  await page.getByText("Request failed").waitFor();
  // The connection was cut, so the switch has to return to what the service still holds. The next
  // tap on it goes through.
  await expect(learns).toBeChecked();
  await learns.tap();
  await personal.tap();
  // Lists the memory skills that are still enabled at the service; an empty list means that both
  // switches have arrived there.
  const stillOn = async () => {
    const { data } = await mira.ask("/user_client_config/get_tessor_config");
    const skills: readonly { uid: string; enable: boolean }[] = data.tessor_sys_skill_list;
    return skills.filter(({ uid, enable }) => enable && uid.includes("memory"));
  };
  await expect.poll(stillOn).toEqual([]);

  // The path is a common beginning, so all calls about memories fail, and 20 leaves room for
  // repeated attempts. The configuration lies under another path and still answers.
  control.failNext("/memory/", { closed: true }, 20);
  await page.reload();
  await expect(page.getByText("Network error. Please check your connection")).toBeVisible();
  const personaLoads = () => control.requests.filter(({ path }) => path.endsWith("/get_tessor_config")).length;
  // The requests pile up over the whole test, so Retry is measured against the count just before
  // it: it must load the configuration again too, not just the memories.
  const before = personaLoads();
  await page.getByRole("button", { name: "Retry" }).tap();
  await expect.poll(personaLoads).toBeGreaterThan(before);
});

test("of memories with ids of 64 bits the chosen one is deleted", async ({ page, running }) => {
  const remembered = (id: string) => `{"id":${id},"content":"Fact ${id}","updated_time":"2027-01-01T00:00:00Z"}`;
  // Both lie far above 2^53, where a JavaScript number can no longer tell neighbours apart: as
  // numbers, each would become 718423905187201024. They stay strings here and are put into the
  // JSON without quotes; building it from numbers would lose the last digits.
  const ids = ["718423905187201001", "718423905187201002"];
  const body = `{"code":0,"msg":"ok","data":{"item_list":[${ids.map(remembered)}]}}`;
  running.service.control.failNext("/memory/get_memory_v2", { body }, 9);
  running.service.control.failNext("/memory/delete_memory_item_v2", { body: '{"code":0,"msg":"ok"}' });
  await page.goto("/");
  await new Chat(page).signIn();
  await page.goto("/home/tessor_memory");
  await closeGuide(page);
  await page.getByRole("button", { name: "Manage Memory" }).tap();
  // The last menu belongs to the second memory, which is ids[1].
  await page.getByRole("button", { name: "Menu" }).last().tap();
  await page.getByRole("dialog", { name: "Menu" }).getByRole("button", { name: "Delete" }).tap();
  // Listening starts before the tap, or the request could be gone before anyone waits for it.
  const request = page.waitForRequest("**/memory/delete_memory_item_v2");
  await page.getByRole("dialog", { name: "Are you sure" }).getByRole("button", { name: "Delete" }).tap();
  // Compared as raw text, because parsing it would round the id and make both memories look alike.
  expect((await request).postData()).toBe(`{"item_id":${ids[1]}}`);
  // The prepared list still names both, so the entry disappears because the page itself takes out
  // what was deleted.
  await expect(page.getByText(`Fact ${ids[1]}`)).toHaveCount(0);
  await expect(page.getByText(`Fact ${ids[0]}`)).toBeVisible();
});
