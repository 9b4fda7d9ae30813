import { currentAccount } from "../foundation/account";
import { deepEquals } from "../foundation/deepEquals";
import { logWarning } from "../foundation/log/logger";
import { services } from "../foundation/services";
import { ValueStream } from "../platform/ValueStream";

interface KeptText {
  readonly place: string;
  readonly text: unknown;
  /** What the user was changing. */
  readonly former: unknown;
  /** In ms since the epoch */
  readonly writtenAt: number;
}

const storageKey = "unsent_texts";
/** In ms */
const longest = 14 * 24 * 60 * 60 * 1000;
/** How many characters all of them may have together as JSON. */
const most = 100_000;

/**
 * What the user is writing in a page or a dialog. It is there again when this place opens after a reload, or after the
 * phone has ended the app, unless somebody has changed meanwhile what stood there before. Nothing is kept of what is
 * written beside a temporary chat.
 *
 * What is about something that can be deleted has a place that begins with its kind and id, such as "chat/7/feedback".
 * Then `forgetUnsentTexts` takes it along.
 */
export class UnsentText<Text = string> extends ValueStream<Text> {
  readonly #account = currentAccount.value;
  readonly #place: string;

  constructor(place: string, former: Text) {
    const kept = readKept().find((each) => each.place === place && deepEquals(each.former, former));
    super(kept ? (kept.text as Text) : former);
    this.#place = place;
    this.subscribe((text) => {
      const isKept = !deepEquals(text, former) && !services.temporaryChat.isOn;
      this.#replace(isKept ? [{ place, text, former, writtenAt: Date.now() }] : []);
    });
  }

  /** It is sent, saved or given up. */
  forget(): void {
    this.#replace([]);
  }

  #replace(own: readonly KeptText[]): void {
    if (!this.#account.hasEnded) replaceKept(this.#place, own);
  }
}

/** Forgets what is about things of this kind that are gone. */
export async function forgetUnsentTexts(
  kind: string,
  isGone: (id: string) => boolean | Promise<boolean>,
): Promise<void> {
  const account = currentAccount.value;
  for (const { place } of readKept()) {
    const [ofKind, id] = place.split("/");
    if (ofKind === kind && id && (await isGone(id)) && !account.hasEnded) replaceKept(place, []);
  }
}

function replaceKept(place: string, own: readonly KeptText[]): void {
  const others = readKept().filter((each) => each.place !== place);
  services.keyValueStore
    .writeString(storageKey, JSON.stringify(withinLimit([...own, ...others])))
    .catch((error) => logWarning("StorageManager", "what was typed last isn't kept", error));
}

/** The latest comes first. */
function readKept(): readonly KeptText[] {
  const kept: readonly KeptText[] = JSON.parse(services.keyValueStore.readString(storageKey) ?? "[]");
  return kept.filter(({ writtenAt }) => Date.now() - writtenAt < longest);
}

function withinLimit(texts: readonly KeptText[]): readonly KeptText[] {
  let room = most;
  return texts.filter((each) => {
    const { length } = JSON.stringify(each);
    const fits = length <= room;
    if (fits) room -= length;
    return fits;
  });
}
