/*
 * Checks bots from the outside, through requests of two signed-in users to a running service: one
 * makes bots and sets instructions, the other shows what reaches somebody else. Service and users
 * are shared by all tests, so what one test leaves behind is there for the next; the tests that
 * need a bot save their own.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { localAccounts } from "../account/localAccounts";
import { type RunningService, startService } from "../startService";
import { TestClient, textIn } from "../testClient";

let service: RunningService;
let [maker, other]: TestClient[] = [];
beforeAll(async () => {
  // Port 0 lets the system choose a free port.
  service = await startService({ port: 0 });
  maker = await new TestClient(service).signIn(localAccounts[0]);
  other = await new TestClient(service).signIn(localAccounts[1]);
});
afterAll(() => service.close());

async function save(data: object, client = maker!) {
  const reply = await client.ask("/custom_bot/save_bot", { bot_data: data });
  // A refused call brings no data, so its code comes back instead; a test can thus take the uid or
  // compare with 400.
  return reply.data ?? reply.code;
}
const publish = (uid: string, state: string) =>
  maker!.ask("/custom_bot/publish_bot", { bot_data: { uid }, publish_state: state });

test("others have a bot as it was published last, if they may have it at all", async () => {
  const { uid } = await save({ name: "Owl", prompt: "Be wise.", description: "Knows the night." });
  const seen = async () => {
    const detail = await other!.ask("/custom_bot/get_bot_detail", { uid });
    const found = await other!.ask("/custom_bot/search_chat_bots", { keyword: "owl" });
    return [detail.data?.name, detail.data?.prompt, found.data.items.length];
  };
  expect(await seen()).toEqual([undefined, undefined, 0]);
  await publish(uid, "access_by_link");
  // Through the link the bot can be fetched but not searched for, and its prompt is withheld.
  expect(await seen()).toEqual(["Owl", undefined, 0]);
  await save({ uid, name: "Night owl" });
  await publish(uid, "every_one");
  // Saved after publishing, so others must still get Night owl, while the maker's editor shows
  // this name.
  await save({ uid, name: "Draft owl" });
  expect(await seen()).toEqual(["Night owl", undefined, 1]);
  expect((await maker!.ask("/custom_bot/get_bot_edit_detail", { uid })).data).toMatchObject({ name: "Draft owl" });
  await publish(uid, "only_me");
  expect(await seen()).toEqual([undefined, undefined, 0]);
  // What the last save left out is gone.
  expect((await maker!.ask("/custom_bot/get_bot_detail", { uid })).data.description).toBeUndefined();
});

test("a bot without a name, with a file for a picture, or of somebody else is refused", async () => {
  const { uid } = await save({ name: "Mine" });
  expect(await save({ name: " " })).toBe(400);
  expect(await save({ name: "A", logo_url: "incoming/photo.jpg" })).toBe(400);
  expect(await save({ uid, name: "Yours" }, other)).toBe(404);
});

test("Tessor follows the user's instructions, and draws only with that skill", async () => {
  async function ask(client: TestClient, n: number): Promise<string> {
    service.control.answerNext({ pace: Infinity });
    return (await client.chat("Draw a cat", n)).text();
  }
  const answerWith = async (canDraw: boolean, n: number) => {
    await maker!.ask("/user_client_config/save_tessor_config", {
      tessor_gpt4_prompt: "Speak in rhymes.",
      tessor_sys_skill_list: [{ uid: "draw_image", enable: canDraw }],
      tessor_user_skill_list: [],
    });
    return ask(maker!, n);
  };
  // Both rounds send the same instructions, so a difference in drawing comes from the skill alone.
  const refused = await answerWith(false, 1);
  expect(textIn(refused)).toContain("Speak in rhymes.");
  expect(refused).not.toContain("draw_img");
  expect(await answerWith(true, 2)).toContain("draw_img");
  // The other user has saved no instructions, and the maker's mustn't reach them.
  expect(textIn(await ask(other!, 1))).not.toContain("rhymes");
});
