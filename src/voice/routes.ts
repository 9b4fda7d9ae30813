import type { RouteTable } from "../ui/pages/routes";

/** A voice as pages pass it on. */
export interface VoiceSelection {
  readonly uid: string;
  readonly name: string;
  /** The address of a sample */
  readonly audio?: string | undefined;
  /** It comes from the service, not from the user. */
  readonly isBuiltIn?: boolean;
}

/** Who wants a voice. On the settings page a choice counts at once, elsewhere it goes back to whoever asked. */
export type SelectVoiceScene = "editBotPage" | "homePage" | "settingPage";

declare module "../ui/pages/routes" {
  interface Routes {
    "/select_voice": {
      memory: { scene: SelectVoiceScene; selected?: VoiceSelection | undefined };
      result: VoiceSelection;
    };
    "/home/chat_settings/chat_voice_setting": unknown;
  }
}

export const voiceRoutes: RouteTable = {
  "/select_voice": {
    page: () => import("./voices/VoicePickerPage"),
    areas: ["voice"],
    parent: "/home/home_profile",
    // Whoever had asked for a voice is no longer waiting after a reload.
    restore: (scene = "settingPage") => (scene === "settingPage" ? { scene } : undefined),
  },
  "/home/chat_settings/chat_voice_setting": {
    page: () => import("./voices/ChatVoicePage"),
    parent: "/home/chat_settings",
  },
};
