import { FileAttachments } from "../data/uploads/FileAttachments";
import { registerAccountService, registerService, services } from "../foundation/services";
import { ImageGenerationTaskManager } from "./engine/ImageGenerationTaskManager";
import { ImageToolsProvider } from "./engine/ImageToolsProvider";
import { startWorkflow } from "./workflow/startWorkflow";

declare module "../foundation/services" {
  interface Areas {
    image: true;
  }
  interface Services {
    /** The photos that the user gives along for pictures and videos. */
    fileAttachments: FileAttachments;
    imageGenerationTaskManager: ImageGenerationTaskManager;
    imageToolsProvider: ImageToolsProvider;
    /** Makes something new of a photo that the user chooses. Call it right in the tap. */
    startWorkflow: typeof startWorkflow;
  }
}

registerService("imageToolsProvider", () => new ImageToolsProvider());
registerService("startWorkflow", () => startWorkflow);
registerAccountService("fileAttachments", (account) => new FileAttachments(services.appDatabase, account));
registerAccountService("imageGenerationTaskManager", (account) => new ImageGenerationTaskManager(account));
