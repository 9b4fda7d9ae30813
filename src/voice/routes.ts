import type { ChatBot } from "../data/records/ChatBot";
import type { ConversationEntity } from "../data/tables/coreTables";
import type { RouteTable } from "../ui/pages/routes";
import type { RealTimeScene } from "./realtime/RealTimeScene";
import { translatorRoutes } from "./translator/routes";

/** A voice as pages pass it on. */
export interface VoiceSelection {
  readonly uid: string;
  readonly name: string;
  /** The address of a sample */
  readonly audio?: string | undefined;
  /** It comes from the service, not from the user. */
  readonly isBuiltIn?: boolean;
}

/** What the voice is for. On the settings page a choice counts at once, elsewhere the page that asked gets it. */
export type SelectVoiceScene = "editBotPage" | "homePage" | "settingPage";

export interface RealTimePageArgs {
  /** Afterwards the chat opens that lies below, or the one that the talk has made. */
  readonly from: "chat" | "home";
  readonly scene: RealTimeScene;
  readonly conversation: ConversationEntity;
  /** The latest message of the chat, which the talk follows. */
  readonly lastItemId: string | undefined;
}

export interface TalkPageArgs {
  readonly conversation: ConversationEntity;
  readonly bot: ChatBot | undefined;
  /** It may sound, since a tap has made it. */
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
    parent: "/home/chat_settings",
  },
  // Nobody is recorded without a tap: after a reload the page below shows.
  "/home/chat/real_time": {
    page: () => import("./realtime/RealTimePage"),
    areas: ["voice"],
    restore: () => undefined,
  },
  "/talk": { page: () => import("./talk/TalkPage"), areas: ["bots", "voice"], restore: () => undefined },
};
