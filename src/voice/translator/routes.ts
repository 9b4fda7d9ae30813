/*
 * Adds the translator's paths to the app's typed routes and sends a first visit through
 * "/redirect" to the introduction. The translator page and the introduction are imported when
 * their route asks for them.
 */
import { readSetting, writeSetting } from "../../foundation/storage/readSetting";
import type { RouteTable } from "../../ui/pages/routes";

declare module "../../ui/pages/routes" {
  interface Routes {
    "/voice_translate": unknown;
    "/redirect": unknown;
    "/home/new_function": unknown;
  }
}

const intro = { page: () => import("./TranslatorIntroPage"), parent: "/home" } as const;

export const translatorRoutes: RouteTable = {
  "/voice_translate": {
    page: () => import("./VoiceTranslatePage"),
    areas: ["voice"],
    parent: "/home",
    /** The first visit on a device leads to the introduction. */
    guard() {
      if (readSetting("showVoiceTranslateGuide")) return undefined;
      // Stored before the redirect, so that the next visit gets past this guard.
      void writeSetting("showVoiceTranslateGuide", true);
      return "/redirect";
    },
  },
  "/redirect": { ...intro, guard: () => "/home/new_function" },
  "/home/new_function": intro,
};
