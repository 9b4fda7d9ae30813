import { Notifier } from "../../../foundation/Notifier";
import { commonHandleRespError } from "../../../ui/commonHandleRespError";
import { type GalleryItem, getImageGallery } from "./GalleryItem";

/** The service's examples, which the device doesn't keep. */
export class ImageGallery extends Notifier {
  state: "loading" | "failed" | "loaded" = "loading";
  items: readonly GalleryItem[] = [];

  constructor() {
    super();
    void this.load();
  }

  readonly load = async (): Promise<void> => {
    const reply = await getImageGallery();
    // The page itself says so, with a button to try again.
    const hasFailed = commonHandleRespError(reply, false);
    this.state = hasFailed ? "failed" : "loaded";
    if (!hasFailed) this.items = reply.data.imageToolGallery ?? [];
    this.notifyListenersSafely();
  };
}
