/*
 * Makes the deletion of a bot wait for the user's answer; a refusal ends it before the manager is
 * called.
 */
import type { ChatBot } from "../../data/records/ChatBot";
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { showConfirmDialog } from "../../ui/overlay/showConfirmDialog";
import { hideLoading, showLoading } from "../../ui/overlay/showLoading";

/** Deletes a bot that the user has made, after asking them. */
export async function confirmDeleteBot(bot: ChatBot): Promise<void> {
  const { userBotsManager } = services;
  const isConfirmed = await showConfirmDialog({
    title: text("deleteConfirm"),
    content: text("deleteBotExplanation", { name: bot.name }),
    confirmText: text("deleteButton"),
  });
  if (!isConfirmed) return;
  showLoading();
  // Awaited, so that the loading display stays until the manager has finished.
  await userBotsManager.deleteBot(bot);
  hideLoading();
}
