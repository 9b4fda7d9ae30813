import { files } from "../../platform/files";
import { services } from "../services";

/** A picture by its address, or one of the app's own files by its path. Fails when it can't be had. */
export async function readPicture(source: string, cacheKey?: string): Promise<Blob> {
  const isPath = /^[^/:]+\//.test(source);
  const picture = isPath ? await files.read(source) : await services.imageCache.fetchFile(source, cacheKey);
  if (!picture) throw new Error(`There is no file ${source}.`);
  return picture;
}
