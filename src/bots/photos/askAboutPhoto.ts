import type { ChatBot } from "../../data/records/ChatBot";
import { services } from "../../foundation/services";
import { pages } from "../../ui/pages/pages";
import { showPermissionSettings } from "../../ui/permissions/showPermissionSettings";

/** Takes a photo and opens a chat with the bot. The photo stands in the input, where the user adds a question. */
export async function askAboutPhoto(bot: ChatBot): Promise<void> {
  const { eventTracker, permissionHelper, fileManager } = services;
  const list = pages.top;
  eventTracker.reportEvent("picture_type_click", { bot_id: bot.uid });
  const isAllowed = await permissionHelper.checkPermissions(["camera"], {
    onAnswer: (kind, status) => status !== "granted" && showPermissionSettings([kind]),
  });
  const photo = isAllowed && (await fileManager.takePictureWithDeviceCamera());
  if (!photo) return;
  eventTracker.reportEvent("picture_picture_confirm", { bot_id: bot.uid });
  if (pages.top === list)
    void services.openChat({ botUid: bot.uid, bot, initialInput: { text: "", localFile: photo } });
}
