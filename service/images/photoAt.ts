import type { LocalService } from "../Call";
import { drawnPictureAt } from "./drawnPictures";

/** The bytes of a photo that lies at the service: an uploaded one, or a picture that it has drawn. */
export async function photoAt(service: LocalService, address: string): Promise<Uint8Array> {
  const path = URL.canParse(address) ? new URL(address).pathname.replace(/^\/api(?=\/)/, "") : "";
  const [, id] = /^\/files\/([\w-]+)\//.exec(path) ?? [];
  if (!id) {
    const drawn = await drawnPictureAt(service, path);
    if (!drawn) throw new Error(`There is no photo at ${address}`);
    return drawn;
  }
  const file = await service.state.files.open(id);
  try {
    return await file.readFile();
  } finally {
    await file.close();
  }
}
