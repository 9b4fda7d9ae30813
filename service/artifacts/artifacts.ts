/*
 * Keeps the versions of artifacts in one table and answers the calls that list, star, publish,
 * create and extend them. A row's key is its owner's uid, a slash and the version's uid, so the
 * calls of a signed-in user work on that user's rows, while the lookup for shared pages goes
 * through the whole table. Creating and updating both add a row through the same function, which
 * refuses repeated versions. They differ in whether the artifact's uid is new or taken from an
 * earlier row.
 */
import type { Calls, LocalService } from "../Call";
import { envelope, Refusal, refusalCode } from "../envelope";
import { type Fields, flag, integer, optionalText, text } from "../fields";
import type { User } from "../State";
import { signedInUser } from "../sessions";

/** One version of an artifact, as the wire has it. */
export interface Snapshot {
  readonly uid: string;
  /**
   * Shared by the versions of one artifact, whereas uid is new for each version. artifact_id comes
   * from the client.
   */
  readonly artifact_uid: string;
  readonly artifact_id: string;
  readonly artifact_name: string;
  readonly artifact_type: string;
  readonly chat_item_id: string;
  readonly conversation_id: string;
  readonly object_url: string;
  readonly version_name: string;
  readonly client_type: string;
  readonly is_favorite: boolean;
  readonly is_published: boolean;
  /**
   * Renewed whenever the star is set or taken away, so having a time doesn't mean being starred.
   */
  readonly favorite_time?: string;
  readonly created_at: string;
}

const tableOf = ({ state }: LocalService) => state.table<Snapshot>("artifacts");

/** A person's, oldest first. */
function snapshotsOf(service: LocalService, user: User): Snapshot[] {
  return tableOf(service)
    .entries(`${user.uid}/`)
    .map(([, snapshot]) => snapshot);
}

/**
 * Searches the rows of all users, because a shared link names the version but not its owner.
 */
export function publishedSnapshot(service: LocalService, uid: string): Snapshot | undefined {
  const entries = tableOf(service).entries();
  return entries.map(([, snapshot]) => snapshot).find((it) => it.uid === uid && it.is_published);
}

/** No version twice: two devices may send the same one. */
function add(service: LocalService, user: User, body: Fields, artifactUid: string): Snapshot {
  const sent = {
    artifact_id: text(body, "artifact_id"),
    artifact_name: text(body, "artifact_name"),
    artifact_type: text(body, "artifact_type"),
    chat_item_id: text(body, "chat_item_id"),
    conversation_id: text(body, "conversation_id"),
    object_url: text(body, "object_url"),
    version_name: text(body, "version_name"),
  };
  // With "v2" from chat item "m1" stored, "v3" from "m1" and "v2" from "m7" are both refused, but
  // "v3" from "m7" is new.
  const isSame = (it: Snapshot) =>
    it.conversation_id === sent.conversation_id &&
    it.artifact_id === sent.artifact_id &&
    (it.chat_item_id === sent.chat_item_id || it.version_name === sent.version_name);
  if (snapshotsOf(service, user).some(isSame)) throw new Refusal(refusalCode.badRequest, "This version exists already");
  const uid = crypto.randomUUID();
  // Just the fields picked above are taken from the body, so a client can't create a version that
  // is already published.
  return tableOf(service).set(`${user.uid}/${uid}`, {
    ...sent,
    uid,
    artifact_uid: artifactUid,
    client_type: "mobile",
    is_favorite: false,
    is_published: false,
    created_at: new Date().toISOString(),
  });
}

export const artifactCalls: Calls = {
  "POST /artifact_snapshots/list": (call) => {
    const { body, service } = call;
    const conversationId = optionalText(body, "conversation_id");
    const all = snapshotsOf(service, signedInUser(call));
    if (conversationId !== undefined) {
      const data = all.filter(({ conversation_id }) => conversation_id === conversationId);
      return envelope({ data, total: data.length });
    }
    if (!flag(body, "is_favorite")) throw new Refusal(refusalCode.badRequest, "Only the starred ones are listed so");
    // The offset counts pages, not rows: limit 20 with offset 2 gives rows 40 to 59. The total
    // still counts all starred ones.
    const [limit, page] = [integer(body, "limit"), integer(body, "offset")];
    const starred = all.filter((it) => it.is_favorite);
    // ISO times in UTC sort as text in the order of time, so the latest change comes first.
    starred.sort((a, b) => (b.favorite_time ?? "").localeCompare(a.favorite_time ?? ""));
    return envelope({ data: starred.slice(page * limit, (page + 1) * limit), total: starred.length });
  },

  "POST /artifact_snapshots/update_status": (call) => {
    const { body, service } = call;
    const key = `${signedInUser(call).uid}/${text(body, "uid")}`;
    const snapshot = tableOf(service).get(key);
    if (!snapshot) throw new Refusal(refusalCode.notFound, "There is no such version");
    // A field missing from the body stays as it was, while false takes the star or the publication
    // back.
    const data = tableOf(service).set(key, {
      ...snapshot,
      ...(body.is_favorite !== undefined && {
        is_favorite: flag(body, "is_favorite"),
        favorite_time: new Date().toISOString(),
      }),
      ...(body.is_published !== undefined && { is_published: flag(body, "is_published") }),
    });
    return envelope({ data });
  },

  "POST /artifacts/create": (call) => {
    const { artifact_id, artifact_uid, uid, created_at } = add(
      call.service,
      signedInUser(call),
      call.body,
      crypto.randomUUID(),
    );
    return envelope({ artifact_id, uid: artifact_uid, current_snapshot_uid: uid, created_at, updated_at: created_at });
  },

  "POST /artifacts/update": (call) => {
    const { body, service } = call;
    const user = signedInUser(call);
    const uid = text(body, "uid");
    if (!snapshotsOf(service, user).some(({ artifact_uid }) => artifact_uid === uid)) {
      throw new Refusal(refusalCode.notFound, "There is no such artifact");
    }
    // The uid must follow the spread: it replaces the version's uid by the artifact's, which is
    // also what uid means in the answer to create.
    return envelope({ ...add(service, user, body, uid), uid });
  },
};
