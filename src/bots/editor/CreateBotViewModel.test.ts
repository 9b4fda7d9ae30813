/*
 * Checks that edits outlive an editor that was never disposed, and that they come back only if the
 * edited fields are still the same on the service. One changeable `stored` bot plays the service,
 * and the editors opened one after another play the restarts of the app.
 */
import { expect, test } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { replaceService } from "../../foundation/services";
import { ValueStream } from "../../platform/ValueStream";
import { EditBotType } from "./BotEditorRequest";
import { CreateBotViewModel } from "./CreateBotViewModel";

test("what was written when the phone ended the app is there again, unless the bot has changed elsewhere", async () => {
  registerFakeServices();
  const stored = { uid: "b1", name: "Owl", prompt: "Be kind.", botConfig: {} };
  const executeRequest = async () => ({ data: { ...stored }, code: 0, msg: "" });
  replaceService("apiClient", () => ({ executeRequest }) as never);
  replaceService("appConfigManager", () => ({ customBotModelList: new ValueStream({}) }) as never);
  replaceService("temporaryChat", () => ({ isOn: false }) as never);
  const userBots = new ValueStream({ botsByUid: new Map() });
  replaceService("userBotsManager", () => ({ userBots, findChatBotByUid: async () => stored }) as never);
  const open = async (type: EditBotType = EditBotType.editBot) => {
    const editor = new CreateBotViewModel({ type, bot: { uid: "b1", name: "Owl" } });
    await editor.load();
    return editor;
  };

  // This editor isn't disposed on purpose: disposing forgets the stored edits, while an app that
  // is ended gets no chance to do so.
  (await open()).edit({ prompt: "Be brief." });
  // The type is part of the storage key, so the details page doesn't pick up the form's edit.
  const details = await open(EditBotType.botDetail);
  expect(details.isChanged).toBe(false);
  details.dispose();
  stored.name = "Night Owl"; // another field
  expect((await open()).form).toMatchObject({ name: "Night Owl", prompt: "Be brief." });
  // The edit was kept with the former prompt "Be kind.", which no longer matches, so it's dropped.
  stored.prompt = "Be funny.";
  expect((await open()).form.prompt).toBe("Be funny.");
});
