import { registerAccountService, registerService, services } from "../foundation/services";
import { ImageGenerationTaskManager } from "./engine/ImageGenerationTaskManager";
import { ImageToolsProvider } from "./engine/ImageToolsProvider";
import { FileAttachments } from "./photos/FileAttachments";

// These services come with the area "image", which the pages for videos name, too.
declare module "../foundation/services" {
  interface Services {
    /** The photos that the user gives along for pictures and videos. */
    fileAttachments: FileAttachments;
    imageGenerationTaskManager: ImageGenerationTaskManager;
    imageToolsProvider: ImageToolsProvider;
  }
}

registerService("imageToolsProvider", () => new ImageToolsProvider());
registerAccountService("fileAttachments", (account) => new FileAttachments(services.appDatabase, account));
registerAccountService("imageGenerationTaskManager", (account) => new ImageGenerationTaskManager(account));
