import type { FileAttachmentEntity } from "../data/tables/appTables";
import type { ImageDraft } from "../generation/create/ImageDraft";
import { optionalQuery, queryFlag, queryText, queryWithDefault } from "../ui/pages/query";
import type { RouteTable } from "../ui/pages/routes";
import { fade } from "../ui/pages/transitions";
import { makeItMoreRoutes } from "./more/routes";

declare module "../ui/pages/routes" {
  interface Routes {
    /** Makes a video from words or from a picture. */
    "/ai_video": {
      query: {
        /** The id of a run to show. */
        taskId?: string;
        /** What to begin with: the JSON of `ImageToolsParams`. */
        payload?: string;
        openedFromHistory?: boolean;
      };
      memory: {
        /** The picture that is to move, which the user has just chosen. */
        photo?: FileAttachmentEntity;
        draft?: ImageDraft | undefined;
      };
    };
    /** Shows a sample large. The result is true when the user wants to make the same. */
    "/video_gallery_preview": { memory: { videoUrl: string; thumbnailUrl?: string | undefined }; result: true };
    /** Plays a video over the whole screen. */
    "/video_player": {
      memory: {
        /** The path of a video on the device, for `files.read`. */
        filePath?: string;
        /** Where there is no `filePath`: the address of a video that comes with the app. */
        assetPath?: string;
        showCloseButton?: boolean;
        hideControls?: boolean;
        looping?: boolean;
      };
    };
  }
}

export const videoRoutes: RouteTable = {
  ...makeItMoreRoutes,
  "/ai_video": {
    page: () => import("./generation/VideoGenerationPage"),
    areas: ["files", "image"],
    query: {
      taskId: optionalQuery(queryText),
      payload: optionalQuery(queryText),
      openedFromHistory: queryWithDefault(queryFlag, false),
    },
    restore: (kept) => ({ draft: kept as ImageDraft | undefined }),
  },
  "/video_gallery_preview": {
    page: () => import("./player/VideoGalleryPreviewPage"),
    transition: fade(300, 300, true),
    restore: () => undefined,
  },
  "/video_player": {
    page: () => import("./player/VideoPlayerPage"),
    restore: () => undefined,
  },
};
