import type { ChatBot } from "../data/records/ChatBot";
import type { ConversationEntity } from "../data/tables/coreTables";
import type { RouteTable } from "../ui/pages/routes";
import type { RealTimeScene } from "./realtime/RealTimeScene";
import { translatorRoutes } from "./translator/routes";

/** A voice as one page hands it to another. */
export interface VoiceSelection {
  readonly uid: string;
  readonly name: string;
  /** The address of a sample. */
  readonly audio?: string | undefined;
  /** The voice is one of the service's, not made by the user. */
  readonly isBuiltIn?: boolean;
}

/** What the voice is for. From the settings page the choice counts at once, elsewhere it's the page's result. */
export type SelectVoiceScene = "editBotPage" | "homePage" | "settingPage";

export interface RealTimePageArgs {
  /** Where the talk began. After one from the home page its new chat opens, otherwise the page below shows. */
  readonly from: "chat" | "home";
  readonly scene: RealTimeScene;
  readonly conversation: ConversationEntity;
  /** The latest message of the chat. What is said hangs under it. */
  readonly lastItemId: string | undefined;
}

export interface TalkPageArgs {
  readonly conversation: ConversationEntity;
  readonly bot: ChatBot | undefined;
  /** Made by `soundInTap`, so that the browser lets it sound. */
  readonly element: HTMLAudioElement;
}

declare module "../ui/pages/routes" {
  interface Routes {
    "/select_voice": {
      memory: { scene: SelectVoiceScene; selected?: VoiceSelection | undefined };
      result: VoiceSelection;
    };
    "/home/chat_settings/chat_voice_setting": unknown;
    "/home/chat/real_time": { memory: RealTimePageArgs };
    "/talk": { memory: TalkPageArgs };
  }
}

export const voiceRoutes: RouteTable = {
  ...translatorRoutes,
  "/select_voice": {
    page: () => import("./voices/VoicePickerPage"),
    areas: ["voice"],
    parent: "/home/home_profile",
    // After a reload no page waits for the voice any more.
    restore: (scene = "settingPage") => (scene === "settingPage" ? { scene } : undefined),
  },
  "/home/chat_settings/chat_voice_setting": {
    page: () => import("./voices/ChatVoicePage"),
    parent: "/home",
  },
  // Nobody is recorded without a tap, so a reload leads to the page below.
  "/home/chat/real_time": {
    page: () => import("./realtime/RealTimePage"),
    areas: ["voice"],
    restore: () => undefined,
  },
  "/talk": { page: () => import("./talk/TalkPage"), areas: ["bots", "voice"], restore: () => undefined },
};
