import type { Account } from "../foundation/account";
import { logInfo, logWarning } from "../foundation/log/logger";
import { loadArea, services } from "../foundation/services";
import { Database } from "./Database";
import { getConversationList } from "./requests/getConversationList";
import type { CoreTables } from "./tables/coreTables";

/** The account's own database. While nobody is signed in, its queries fail. */
export function openCoreDatabase({ uid }: Account): Database<CoreTables> {
  if (!uid) {
    return new Database(() => {
      throw new Error("uid is empty when init db");
    });
  }
  const path = `/${encodeURIComponent(uid)}/core.db`;
  return services.databaseAccess.database({ path, schema: "core" }, ({ from, to, replaced, removedMessages }) => {
    logInfo("database", `openConnection uid: ${uid}`);
    if (from !== 0 && from !== to) logInfo("CoreDatabase", `onUpgrade from:${from} to:${to}`);
    logInfo("CoreDatabase", "beforeOpen");
    void navigator.storage.persist(); // or the browser may clear everything when space is short
    if (replaced) void refill();
    if (removedMessages.length) void removePictures(removedMessages);
  });
}

async function removePictures(messages: readonly string[]): Promise<void> {
  await loadArea("stores");
  await services.temporaryChat.removePictures(messages);
}

/** Lists the conversations anew after the device has lost them. Their messages come when one is opened. */
async function refill(): Promise<void> {
  logWarning("CoreDatabase", "The file was damaged. A new one has taken its place.");
  await loadArea("stores");
  const { conversationRepository, databaseAccess } = services;
  const askedAt = Date.now();
  const { data } = await getConversationList({ limit: 1000, offset: 0 });
  await conversationRepository.insertOrUpdateConversationList({ items: data?.itemsList ?? [], askedAt });
  if (databaseAccess.state.value === "owner") databaseAccess.state.set("refilled");
}
