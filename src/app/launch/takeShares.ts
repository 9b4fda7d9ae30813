import { sizeFault } from "../../data/uploads/sizeFault";
import { logError, logInfo } from "../../foundation/log/logger";
import { list, record, text as textCodec } from "../../foundation/record";
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { files } from "../../platform/files";
import { showToast } from "../../ui/overlay/showToast";
import type { HomePageViewModel } from "../home/HomePageViewModel";
import { handleJumpLink, universalLink } from "./jumpLinks";
import { returnHome } from "./returnHome";

const tag = "HomeShareMediaHandler";
const folder = "incoming";
const Share = record("Share", { text: textCodec, names: list(textCodec) });

/** Hands over what other apps have shared: a link of the app's own opens, all else comes into the home page's input. */
export async function takeShares(home: HomePageViewModel): Promise<boolean> {
  const shares = (await files.list(folder)).filter((name) => name.startsWith("share-")).sort();
  let found = false;
  for (const name of shares) {
    const path = `${folder}/${name}`;
    const note = await files.read(`${path}/waiting`);
    if (!note) continue; // it is still being written, or was never finished
    found = true;
    try {
      await takeShare(home, path, Share.read(JSON.parse(await note.text())));
    } catch (error) {
      logError(tag, "a share can't be taken", error);
    }
    await files.remove(path);
  }
  return found;
}

async function takeShare(home: HomePageViewModel, path: string, share: { text: string; names: readonly string[] }) {
  logInfo(tag, `onShareMedia: ${share.names.length} files`);
  const link = share.names.length === 0 && universalLink(share.text);
  if (link && (await handleJumpLink(link))) return;
  const kept: string[] = [];
  const refused: string[] = [];
  for (const [index, name] of share.names.entries()) {
    try {
      const file = await files.read(`${path}/${index}`);
      if (!file) throw new Error("it is missing");
      const fault = sizeFault(file);
      if (fault) {
        refused.push(`${name}: ${fault}`);
        continue;
      }
      // Two files of one name are told apart by their times.
      const lastModified = file.lastModified + index;
      kept.push(await services.fileManager.keep(new File([file], name, { lastModified })));
    } catch (error) {
      logError(tag, "error processing attachment", error);
      refused.push(`${name}: ${text("uploadIncomplete")}`);
    }
  }
  if (refused.length) showToast(refused.join("\n"), { type: "warning" });
  if (home.disposed || (kept.length === 0 && !share.text)) return;
  await returnHome();
  home.switchHomeTab("chat");
  const words = [home.chat.input.text.trim(), share.text].filter(Boolean); // nothing that stands there already is lost
  home.post({ kind: "fill", text: words.join("\n"), files: kept });
}
