import { logError } from "../foundation/log/logger";
import { files } from "../platform/files";

const folder = "incoming";
/** A user who stays away for longer finds nothing any more. In ms. */
const longestWait = 30 * 86_400_000;

/** The folders of what other apps have shared and nobody has taken yet, the oldest first. Their names tell the time. */
export async function waitingShares(): Promise<string[]> {
  const names = (await files.list(folder)).filter((name) => name.startsWith("share-"));
  const isOld = (name: string) => Number(name.split("-")[1]) < Date.now() - longestWait;
  for (const name of names.filter(isOld)) await files.remove(`${folder}/${name}`);
  const waiting = names.filter((name) => !isOld(name)).sort();
  return waiting.map((name) => `${folder}/${name}`);
}

/** The uid of the user whom a share waits for. What came while nobody was signed in is for the next one. */
export async function ownerOfShare(path: string): Promise<string | undefined> {
  return (await files.read(`${path}/owner`))?.text();
}

/** The account is being left. What was shared for it waits until its user is back, and nobody else gets it. */
export async function keepSharesFor(uid: string): Promise<void> {
  try {
    for (const path of await waitingShares()) {
      if ((await ownerOfShare(path)) !== undefined) continue;
      await files.write(`${path}/owner`, uid).catch(() => files.remove(path));
    }
  } catch (error) {
    logError("account", "shares stay without an owner", error);
  }
}

/** Removes picked files and shares, but for those that wait for another user. */
export async function eraseIncoming(uid: string): Promise<void> {
  for (const name of await files.list(folder)) {
    const path = `${folder}/${name}`;
    const owner = await ownerOfShare(path);
    if (owner === undefined || owner === uid) await files.remove(path);
  }
}
