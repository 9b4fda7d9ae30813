import { type ChatBot, chatBotFromEditDetail } from "../../data/records/ChatBot";
import { AppBotUid } from "../../foundation/enumerations";
import { logInfo } from "../../foundation/log/logger";
import type { ApiFailure, ApiResult } from "../../foundation/requests/ApiResult";
import { isCancelled } from "../../foundation/requests/RequestError";
import { services } from "../../foundation/services";
import { writeSetting } from "../../foundation/storage/readSetting";
import { type PlainMessageKey, successText, text } from "../../l10n/texts";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { showToast } from "../../ui/overlay/showToast";
import { type BotData, PublishStateEnum, publishStateOf } from "./BotData";
import { EditBotType } from "./BotEditorRequest";
import type { CreateBotViewModel } from "./CreateBotViewModel";
import { withCapabilities } from "./capabilities";
import { uploadPhoto } from "./changePicture";
import { publishBot, saveBot } from "./editorRequests";

const tag = "CreateBotViewModel";

/**
 * Saves the bot in the form, and publishes it as the user has chosen. Returns undefined when that failed: the user has
 * been told why, and the form keeps everything.
 */
export async function saveForm(editor: CreateBotViewModel): Promise<ChatBot | undefined> {
  logInfo(tag, "createBot");
  if (editor.isSaving) return undefined;
  editor.update({ isSaving: true });
  const save = editor.isPersona ? savePersona : saveOwnBot;
  try {
    return (await editor.load()) ? await save(editor) : undefined;
  } finally {
    editor.update({ isSaving: false }); // also when there is no room for the voice
  }
}

async function savePersona({
  edits: { prompt, capabilities, voice, voiceName },
}: CreateBotViewModel): Promise<ChatBot | undefined> {
  const { userBotsManager } = services;
  const isTaken = await userBotsManager.changePersona((settings) => ({
    ...withCapabilities(settings, capabilities),
    ...(prompt !== undefined && { prompt }),
  }));
  if (isTaken && voice) {
    await writeSetting("tessorVoice", voice);
    await writeSetting("tessorVoiceName", voiceName);
  }
  return isTaken ? userBotsManager.userBots.value.botsByUid.get(AppBotUid.persona) : undefined;
}

async function saveOwnBot(editor: CreateBotViewModel): Promise<ChatBot | undefined> {
  const { userBotsManager, accountManager } = services;
  if (!(await uploadPhoto(editor))) {
    logInfo(tag, "createBot: save bot failed");
    showToast(text("botPictureNotSent"), { type: "error" });
    return undefined;
  }
  if (!(await editor.refresh())) {
    showToast(text(editor.isDeleted ? "botDeleted" : "botNotSaved"), { type: "error" });
    // Who saves it all the same gets it as a new one.
    if (editor.isDeleted) editor.update({ bot: { ...editor.bot, uid: undefined } });
    return undefined;
  }
  const { edits } = editor;
  const botData = withModel(editor);
  const reply = await saveBot({ botData });
  if (hasFailed(reply, botData.uid ? "botNotSaved" : "createBotFailed")) {
    logInfo(tag, "createBot: save bot failed");
    return undefined;
  }
  // With this uid a second try saves the same bot, not another one. The edits are changes to it from now on.
  const uid = reply.data.uid || botData.uid || "";
  editor.update({ bot: { ...editor.bot, uid }, edits: editor.edits });
  const publishState = publishStateOf(botData);
  const saved = { ...botData, ...reply.data, uid, accessByLink: botData.accessByLink, isPublic: botData.isPublic };
  if (hasFailed(await publishBot({ botData: saved, publishState }), "botNotSaved")) {
    void userBotsManager.ownBots.refresh(); // its maker has the bot already
    return undefined;
  }

  const isSaved = ([field, value]: [string, unknown]) => value === edits[field as keyof typeof edits];
  const later = Object.entries(editor.edits).filter((edit) => !isSaved(edit));
  editor.update({ bot: saved, edits: Object.fromEntries(later) });
  showToast(publishState === PublishStateEnum.onlyMe ? successText() : text("botPublished"));
  const { enableExample, voiceName } = saved;
  const bot = { ...chatBotFromEditDetail(saved, uid), enableExample, voiceName, userId: accountManager.userInfo.id };
  userBotsManager.keepOwnBot(bot);
  return bot;
}

/** A new bot gets the model that its form has shown, also when the user hasn't chosen any. */
function withModel({ type, form, model }: CreateBotViewModel): BotData {
  if (type !== EditBotType.newBot || form.toolData?.useModel || !model) return form;
  return { ...form, toolData: { ...form.toolData, useModel: model.useModel } };
}

function hasFailed(reply: ApiResult<unknown>, failure: PlainMessageKey): reply is ApiFailure {
  if (!commonHandleRespError(reply, false)) return false;
  if (!isCancelled(reply.error)) showToast(text(failure), { type: "error" });
  return true;
}
