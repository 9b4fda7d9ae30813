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
        /** A run to show. */
        taskId?: string;
        /** What to begin with: the JSON of `ImageToolsParams`. */
        payload?: string;
        openedFromHistory?: boolean;
      };
      memory: {
        /** The picture that is to move, just chosen for this. */
        photo?: FileAttachmentEntity;
        draft?: ImageDraft | undefined;
      };
    };
    /** Shows a sample large. Its result is true when the user wants the same. */
    "/video_gallery_preview": { memory: { videoUrl: string; thumbnailUrl?: string | undefined }; result: true };
    /** Plays a video over the whole screen. */
    "/video_player": {
      memory: {
        /** One on the device, by its path for `files.read`. */
        filePath?: string;
        /** The address of one that the app brings along, where there is no `filePath`. */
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
