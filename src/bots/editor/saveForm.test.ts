/*
 * Runs the editor, the requests and the saving together against a fake API client that answers
 * from a local object. The first test changes or removes that object between saves, to play
 * another device. The second follows an id with too many digits for a number from the loaded bot
 * into the publish request. Both look at what reaches the client, not at how the form gets there.
 */
import { expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { replaceService } from "../../foundation/services";
import { ValueStream } from "../../platform/ValueStream";
import { EditBotType } from "./BotEditorRequest";
import { CreateBotViewModel } from "./CreateBotViewModel";
import { getBotEditDetail, publishBot } from "./editorRequests";
import { saveForm } from "./saveForm";

/**
 * Filled by the mock below, which records messages instead of showing them.
 */
const toasts: string[] = [];
vi.mock("../../ui/overlay/showToast", () => ({ showToast: (message: string) => toasts.push(message) }));

test("a bot is saved with what another device has changed about it, and as a new one if it's deleted there", async () => {
  registerFakeServices();
  let stored: object | undefined = { uid: "b1", name: "Owl", prompt: "Be kind." };
  const saved: object[] = [];
  const executeRequest = async (
    _method: string,
    path: string,
    { parameters }: { parameters: { bot_data: object } },
  ) => {
    // A code above 0, together with the `deleted` bot from `findChatBotByUid`, is what makes the
    // editor set `isDeleted`.
    if (path.endsWith("get_bot_edit_detail") && !stored) return { code: 404, msg: "", error: new Error("Gone") };
    if (path.endsWith("save_bot")) saved.push(parameters.bot_data);
    return { data: { ...stored, botConfig: {} }, code: 0, msg: "" };
  };
  replaceService("apiClient", () => ({ executeRequest }) as never);
  replaceService("appConfigManager", () => ({ customBotModelList: new ValueStream({}) }) as never);
  replaceService("temporaryChat", () => ({ isOn: false }) as never);
  replaceService("accountManager", () => ({ userInfo: {} }) as never);
  const findChatBotByUid = async () => ({ deleted: true });
  replaceService("userBotsManager", () => ({ findChatBotByUid, keepOwnBot: () => {} }) as never);
  const editor = new CreateBotViewModel({ type: EditBotType.editBot, bot: { uid: "b1", name: "Owl" } });
  await editor.load();

  // Changed after the editor has loaded, so the new prompt can reach the save only through the
  // refresh that `saveForm` does first.
  stored = { uid: "b1", name: "Owl", prompt: "Written elsewhere." };
  editor.edit({ name: "Night Owl" });
  await saveForm(editor);
  expect(saved).toMatchObject([{ uid: "b1", name: "Night Owl", prompt: "Written elsewhere." }]);

  stored = undefined;
  editor.edit({ prompt: "Be brief." });
  // This try stops at the refresh and saves nothing, but it takes the uid off the editor's bot.
  expect(await saveForm(editor)).toBeUndefined();
  expect(toasts.at(-1)).toBe("This bot has been deleted");
  // Without a uid there is nothing to refresh, so this try goes through and the bot is saved as a
  // new one.
  await saveForm(editor);
  expect(saved[1]).toMatchObject({ prompt: "Be brief." });
  expect(saved[1]).not.toHaveProperty("uid");
});

test("a bot is published with its owner's id, also when a number can't hold that", async () => {
  registerFakeServices();
  // The stub returns the digits as a plain string, which is why a string is expected below.
  // `Object.create(JSON)` keeps `parse` and `stringify` working.
  vi.stubGlobal("JSON", Object.assign(Object.create(JSON), { rawJSON: (digits: string) => digits })); // Node lacks it
  const botConfig = { home_view_options: { welcome_msg_stream_time: 1 }, model_options: { usage_module: "" } };
  const stored = { name: "Owl", bot_config: { ...botConfig, ui_options: {} } };
  const sent: unknown[] = [];
  const executeRequest = async (_method: string, _path: string, { parameters, convert, hasLongIds }: never) => {
    sent.push(parameters);
    // 9007199254740993 is 2^53 + 1, which a number rounds to 9007199254740992. The exact digits
    // come only if the request asks for long ids, so the test fails if `getBotEditDetail` loses
    // that flag.
    const data = { ...stored, user_id: hasLongIds ? "9007199254740993" : 9007199254740992 };
    return { data: (convert as (reply: object) => unknown)({ data }), code: 0, msg: "" };
  };
  replaceService("apiClient", () => ({ executeRequest }) as never);
  const { data: botData } = await getBotEditDetail({ uid: "b1" });
  await publishBot({ botData: botData!, publishState: "only_me" });
  // `sent[0]` is the request for the bot, `sent[1]` the one that publishes it.
  expect(sent[1]).toMatchObject({ bot_data: { user_id: "9007199254740993" } });
  vi.unstubAllGlobals();
});
