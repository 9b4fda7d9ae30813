import { registerAccountService } from "../foundation/services";
import { FileManager } from "./FileManager";
import { removeOldFiles } from "./incomingFiles";

declare module "../foundation/services" {
  interface Areas {
    files: true;
  }
  interface Services {
    fileManager: FileManager;
  }
}

const cleaned = removeOldFiles(); // at each start
registerAccountService("fileManager", () => new FileManager(cleaned));
