import { listById, sentCount } from "../../data/records/listById";
import { flag, integer, keyed, optional, type RecordOf, record, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";
import { ValueStream } from "../../platform/ValueStream";

/** One version of an artifact, as the service keeps it: one for each answer that wrote it. */
export const Artifact = record("Artifact", {
  /** The id in the answer's text. All versions have it. */
  artifactId: optional(text),
  artifactName: optional(text),
  artifactType: optional(text),
  /** The service's id for all versions together. */
  artifactUid: optional(text),
  /** The answer. */
  chatItemId: optional(text),
  clientType: optional(text),
  conversationId: optional(text),
  isFavorite: optional(flag),
  isPublished: optional(flag),
  /** Where its content lies. */
  objectUrl: optional(text),
  /** Of this version alone. */
  uid: optional(text),
  versionName: optional(text),
});
export type Artifact = RecordOf<typeof Artifact>;

/** The version that was starred or published last, for the lists that have it. */
export const changedArtifact = new ValueStream<Artifact | undefined>(undefined);

const fields = {
  artifactId: text,
  artifactName: text,
  artifactType: text,
  chatItemId: text,
  conversationId: text,
  objectUrl: text,
  versionName: text,
};

/** A conversation's versions, or the starred ones of all. Their `offset` counts pages. */
export const listArtifactSnapshots = serviceCall("POST", "/artifact_snapshots/list", {
  fields: {
    conversationId: optional(text),
    isFavorite: optional(flag),
    limit: optional(integer),
    offset: optional(integer),
  },
  reply: record("ArtifactSnapshotListData", {
    data: optional(listById("uid", Artifact)),
    sentCount: keyed("data", sentCount),
  }),
});

/** Stars a version, or publishes it. */
export const updateArtifactStatus = serviceCall("POST", "/artifact_snapshots/update_status", {
  fields: { isFavorite: optional(flag), isPublished: optional(flag), uid: text },
  reply: record("ArtifactStatusUpdateData", { data: optional(Artifact) }),
});

export const createArtifact = serviceCall("POST", "/artifacts/create", { fields, inBackground: true });

/** Adds a version. `uid` is the artifact's. */
export const updateArtifact = serviceCall("POST", "/artifacts/update", {
  fields: { ...fields, uid: text },
  inBackground: true,
});
