import type { Database } from "../../data/Database";
import { extensionOf } from "../../data/records/fileType";
import { type AppTables, type FileAttachmentEntity, fileAttachmentEntities } from "../../data/tables/appTables";
import { photoTypeOf } from "../../data/uploads/photoTypeOf";
import type { Account } from "../../foundation/account";
import { FileAttachmentType, FileAttachmentUploadStatus } from "../../foundation/enumerations";
import { logError, logWarning } from "../../foundation/log/logger";
import { type UploadModule, uploadFile } from "../../foundation/requests/uploadFile";
import { files } from "../../platform/files";
import { photoForModels } from "./photoForModels";

const folder = "attachments";
const tag = "FileAttachmentManager";

type NewAttachment = Parameters<typeof fileAttachmentEntities.insert>[0];

/**
 * The photos that the user gives along for pictures and videos. Each goes up once, also when it is picked again. They
 * end with the account: the next one must not send the former one's address for the same photo.
 */
export class FileAttachments {
  readonly #database: Database<AppTables>;
  readonly #lifetime: AbortSignal;
  readonly #folder: string;
  /** An upload belongs to the tab that makes it, and so the rows only tell how one has ended. */
  readonly #uploads = new Map<string, Promise<FileAttachmentEntity>>();

  constructor(database: Database<AppTables>, { uid, lifetime }: Account) {
    this.#database = database;
    this.#lifetime = lifetime;
    this.#folder = `${folder}/${encodeURIComponent(uid)}/`;
  }

  /** Keeps a photo that lies at a path for `files.read`. Returns nothing when that fails. */
  async add(path: string): Promise<FileAttachmentEntity | undefined> {
    try {
      const photo = await files.read(path);
      if (!photo) throw new Error("file not exist");
      const digest = await sha1(photo);
      const filepath = `${this.#folder}${digest}.${extensionOf(photo.name) || "file"}`;
      const known = await this.#findByDigest(digest);
      const kept = known?.filepath ?? filepath;
      if ((await files.size(kept)) !== photo.size) await files.write(kept, photo);
      return (
        known ?? (await this.#insert({ digest, filename: photo.name, filepath, mimeType: await photoTypeOf(photo) }))
      );
    } catch (error) {
      logError(tag, "pickImage error", error);
      return undefined;
    }
  }

  async find(id: number): Promise<FileAttachmentEntity | undefined> {
    const row = await this.#attempt(() =>
      this.#database.run((sql) =>
        sql.selectFrom("file_attachment_entities").selectAll().where("id", "=", id).executeTakeFirst(),
      ),
    );
    return row && fileAttachmentEntities.read([row]).find(({ filepath }) => filepath.startsWith(this.#folder));
  }

  /**
   * The photo with its address at the service, where it goes if it isn't there yet. A picture of the web has one. Fails
   * with the reason.
   */
  async upload(attachment: FileAttachmentEntity, module: UploadModule): Promise<FileAttachmentEntity> {
    if (attachment.cdnUrl) return attachment;
    const running = this.#uploads.get(attachment.digest);
    if (running) return running;
    const upload = this.#upload(attachment, module).finally(() => this.#uploads.delete(attachment.digest));
    this.#uploads.set(attachment.digest, upload);
    return upload;
  }

  /** Takes a photo away, and no other. */
  async remove({ id, digest, filepath }: FileAttachmentEntity): Promise<void> {
    await this.#attempt(() =>
      this.#database.run((sql) =>
        sql.deleteFrom("file_attachment_entities").where("id", "=", id).where("digest", "=", digest).execute(),
      ),
    );
    await files.remove(filepath);
  }

  async dispose(): Promise<void> {
    await this.#attempt(() =>
      this.#database.run((sql) =>
        sql
          .deleteFrom("file_attachment_entities")
          .where("filepath", ">", this.#folder)
          .where("filepath", "<", `${this.#folder}~`)
          .execute(),
      ),
    );
    await files.remove(this.#folder.slice(0, -1));
  }

  async #upload(attachment: FileAttachmentEntity, module: UploadModule): Promise<FileAttachmentEntity> {
    const { id, filepath } = attachment;
    const known = await this.find(id);
    if (known?.cdnUrl) return known;
    const photo = await files.read(filepath);
    if (!photo) throw new Error("file not exist");
    const sent = await photoForModels(photo);
    const extension = (await photoTypeOf(sent))?.split("/")[1];
    const { cdnUrl, objectUrl } = await uploadFile(sent.slice(0, sent.size, "image/*"), {
      filename: [crypto.randomUUID(), extension].filter(Boolean).join("."),
      module,
      signal: this.#lifetime,
    });
    if (!cdnUrl) throw new Error("cdn url is null");
    const changes = { cdnUrl, objUrl: objectUrl, progress: 1, status: FileAttachmentUploadStatus.uploaded };
    // Without its row the photo goes up once more the next time, that is all.
    await this.#attempt(() =>
      this.#database.run((sql) =>
        sql
          .updateTable("file_attachment_entities")
          .set(fileAttachmentEntities.update(changes))
          .where("id", "=", id)
          .execute(),
      ),
    );
    return { ...attachment, ...changes };
  }

  async #findByDigest(digest: string): Promise<FileAttachmentEntity | undefined> {
    const rows = await this.#database.run((sql) =>
      sql.selectFrom("file_attachment_entities").selectAll().where("digest", "=", digest).execute(),
    );
    return fileAttachmentEntities.read(rows).find(({ filepath }) => filepath.startsWith(this.#folder));
  }

  async #insert(row: NewAttachment): Promise<FileAttachmentEntity | undefined> {
    const values = fileAttachmentEntities.insert({ ...row, type: FileAttachmentType.image });
    const rows = await this.#database.run((sql) =>
      sql.insertInto("file_attachment_entities").values(values).returningAll().execute(),
    );
    return fileAttachmentEntities.read(rows)[0];
  }

  async #attempt<T>(query: () => Promise<T>): Promise<T | undefined> {
    try {
      return await query();
    } catch (error) {
      logWarning(tag, "the attachments' rows can't be had", error);
      return undefined;
    }
  }
}

async function sha1(file: Blob): Promise<string> {
  const digest = await crypto.subtle.digest("SHA-1", await file.arrayBuffer());
  return [...new Uint8Array(digest)].map((byte) => byte.toString(16).padStart(2, "0")).join("");
}
