import { ownerOfShare, waitingShares } from "../../account/shares";
import { sizeFault } from "../../data/uploads/sizeFault";
import type { Account } from "../../foundation/account";
import { logError, logInfo } from "../../foundation/log/logger";
import { list, record, text as textCodec } from "../../foundation/record";
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { files } from "../../platform/files";
import { inTime } from "../../platform/inTime";
import { showToast } from "../../ui/overlay/showToast";
import type { HomePageViewModel } from "../home/HomePageViewModel";
import { handleOutsideLink, universalLink } from "./jumpLinks";
import { returnHome } from "./returnHome";

const tag = "HomeShareMediaHandler";
/**
 * In characters, with what the input has already. A longer text becomes a file: browsers lay out all of a field's text
 * with each key that is pressed, which takes seconds for a book.
 */
const longestText = 20_000;
/** How long a share waits for the service to tell whether the session still works, in ms. */
const patience = 10_000;
const Share = record("Share", { text: textCodec, names: list(textCodec) });

/**
 * Hands over what other apps have shared: one of the app's own links opens, all else goes into the home page's input.
 * Returns whether there was anything for the account's user.
 */
export async function takeShares(home: HomePageViewModel, account: Account): Promise<boolean> {
  let found = false;
  for (const path of await waitingShares()) {
    if (![undefined, account.uid].includes(await ownerOfShare(path))) continue;
    const note = await files.read(`${path}/waiting`);
    if (!note) continue; // it is still being written, or was never finished
    found = true;
    await inTime(services.accountManager.restored, patience);
    if (home.disposed || account.hasEnded) return true; // the share waits for its user
    try {
      const isTaken = await takeShare(home, path, Share.read(JSON.parse(await note.text())));
      if (!isTaken) return true; // the share waits for the next home page
    } catch (error) {
      logError(tag, "a share can't be taken", error);
    }
    await files.remove(path);
  }
  return found;
}

/** Returns false when the home page is gone before the share is in its input. */
async function takeShare(
  home: HomePageViewModel,
  path: string,
  share: { text: string; names: readonly string[] },
): Promise<boolean> {
  logInfo(tag, `onShareMedia: ${share.names.length} files`);
  const link = share.names.length === 0 && universalLink(share.text);
  if (link && (await handleOutsideLink(link))) return true;
  const kept: string[] = [];
  const refused: string[] = [];
  for (const [index, name] of share.names.entries()) {
    try {
      const file = await files.read(`${path}/${index}`);
      if (!file) throw new Error("it is missing");
      logInfo(tag, `file: ${file.type}, size: ${file.size}`);
      const fault = sizeFault(file);
      if (fault) {
        refused.push(`${name}: ${fault}`);
        continue;
      }
      // Kept files are told apart by name, size and time. So each gets a time of its own, and none replaces another.
      const lastModified = file.lastModified + index;
      kept.push(await services.fileManager.keep(new File([file], name, { lastModified })));
    } catch (error) {
      logError(tag, "error processing attachment", error);
      refused.push(`${name}: ${text("uploadIncomplete")}`);
    }
  }
  const { input } = home.chat;
  let words = share.text;
  if (words && words.length + input.text.length > longestText) {
    try {
      kept.push(await services.fileManager.keep(fileOf(words)));
      words = "";
    } catch (error) {
      logError(tag, "a long text stays a text", error);
    }
  }
  if (refused.length) showToast(refused.join("\n"), { type: "warning" });
  if (kept.length === 0 && !words) return true;
  await returnHome();
  if (home.disposed) return false;
  home.switchHomeTab("chat");
  const all = [input.text.trim(), words].filter(Boolean); // what the user has typed already stays
  home.post({ kind: "fill", text: all.join("\n"), files: kept });
  return true;
}

/** Makes a file of the text, named after its first words. */
function fileOf(text: string): File {
  const [name] = /.{1,40}/u.exec(text)!;
  return new File([text], `${name.trim()}.txt`);
}
