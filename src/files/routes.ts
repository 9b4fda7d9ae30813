import { queryMember } from "../ui/pages/query";
import type { RouteTable } from "../ui/pages/routes";
import { fade, rise } from "../ui/pages/transitions";
import { MathScannerMode } from "./maths/MathScannerMode";
import type { QuestionPhoto } from "./maths/QuestionPhoto";

declare module "../ui/pages/routes" {
  interface Routes {
    /** Takes a photo. The result is its path. */
    "/camera": { memory: { asked: true }; result: string };
    /** Explains how iPhones bring a picture of their screen into a chat. No page leads here yet. */
    "/home/chat_screen_guide": unknown;
    /** Photographs a question. `isAsked` turns the camera on at once, which no reload or link from outside may do. */
    "/math_camera": { memory: { isAsked?: boolean } };
    /** Cuts out the question and has it solved. */
    "/math_camera/scanner": { query: { mode: MathScannerMode }; memory: { photo?: QuestionPhoto } };
  }
}

export const fileRoutes: RouteTable = {
  "/camera": {
    page: () => import("./camera/CameraPage"),
    areas: ["files"],
    transition: rise(300, 250),
    restore: () => undefined,
  },
  "/home/chat_screen_guide": { page: () => import("./screenshots/ScreenshotGuidePage") },
  "/math_camera": {
    page: () => import("./maths/MathCameraPage"),
    transition: fade(200, 200),
    restore: () => ({}),
  },
  "/math_camera/scanner": {
    page: () => import("./maths/TutorScannerPage"),
    transition: fade(200, 200), // without a movement, so that the frame stays where it is
    query: { mode: queryMember(MathScannerMode) },
    restore: () => ({}),
  },
};
