import { services } from "../../foundation/services";
import type { JumpType } from "./DeepLinkRouter";

/** Where a small tool is shown. */
export type ToolScene = "home" | "discover" | "allTools";

export class ToolLauncher {
  async launch(scene: ToolScene, link: string, jumpType: JumpType): Promise<void> {
    // On the home page the document joins the question in the input there. From elsewhere it begins a chat of its own.
    if (scene !== "home" && link === "/chat_pdf") return this.#chatAboutDocument();
    if (scene !== "home" && link === "/live_voice") return services.currentHome.value?.chat.startRealtimeVoice();
    return services.deepLinkRouter.route(link, jumpType);
  }

  async #chatAboutDocument(): Promise<void> {
    const [localFile] = await services.fileManager.pickFile({ extensions: ["pdf"] });
    if (localFile) void services.openChat({ initialInput: { text: "", localFile } });
  }
}
