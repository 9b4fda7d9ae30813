import type { FileAttachmentEntity } from "../../data/tables/appTables";
import { webAddress } from "../../foundation/requests/webAddresses";
import { LocalImageView } from "../../ui/pictures/LocalImageView";
import { NetworkImageView } from "../../ui/pictures/NetworkImageView";
import styles from "./AttachmentPicture.module.css";

/** A photo that the user gives along, or a picture of the web in its place. It fills its box. */
export function AttachmentPicture({ attachment: { filepath } }: { attachment: FileAttachmentEntity }) {
  if (webAddress(filepath)) return <NetworkImageView url={filepath} fit="cover" stretched />;
  return <LocalImageView path={filepath} className={styles.photo} />;
}
