import { registerService, services } from "../foundation/services";
import { FileManager } from "./FileManager";

declare module "../foundation/services" {
  interface Areas {
    files: true;
  }
  interface Services {
    fileManager: FileManager;
  }
}

registerService("fileManager", () => new FileManager());
void services.fileManager; // built at each start, since it begins by removing what the last run has left
