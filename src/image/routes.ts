import type { FileAttachmentEntity } from "../data/tables/appTables";
import type { ImageDraft } from "../generation/create/ImageDraft";
import { GenerationHistoryType } from "../generation/history/GenerationHistoryType";
import { optionalQuery, queryFlag, queryMember, queryText, queryWithDefault } from "../ui/pages/query";
import type { RouteTable } from "../ui/pages/routes";
import { fade } from "../ui/pages/transitions";
import type { WorkflowDraft } from "./workflow/ImageWorkFlowViewModel";

declare module "../ui/pages/routes" {
  interface Routes {
    /** Makes pictures from words. */
    "/ai_image": {
      query: {
        /** A run to show. */
        taskId?: string;
        /** What to begin with: the JSON of `ImageToolsParams`. */
        payload?: string;
        openedFromHistory?: boolean;
      };
      memory: {
        draft?: ImageDraft | undefined;
        /** Which of the run's pictures is in front, from 0. */
        picture?: number;
      };
    };
    /** All that was made. */
    "/ai_image_history": { query: { initType?: GenerationHistoryType } };
    /** An example of the gallery in large: the JSON of a `GalleryItem`. */
    "/image_gallery_preview": { query: { payload: string } };
    /** Draws a picture while the user types. */
    "/real_time_generate_image": unknown;
    /** Changes a photo by one of the service's templates. */
    "/image_workflow": {
      query: {
        template: string;
        /** A run to show. */
        taskId?: string;
        openFromHistory?: boolean;
      };
      memory: {
        /** Has just been chosen for this. */
        photo?: FileAttachmentEntity;
        draft?: WorkflowDraft | undefined;
      };
    };
  }
}

export const imageRoutes: RouteTable = {
  "/ai_image": {
    page: () => import("./create/TextToImagePage"),
    areas: ["files", "image"],
    query: {
      taskId: optionalQuery(queryText),
      payload: optionalQuery(queryText),
      openedFromHistory: queryWithDefault(queryFlag, false),
    },
    restore: (kept) => ({ draft: kept as ImageDraft | undefined }),
  },
  "/ai_image_history": {
    page: () => import("../generation/history/GenerationHistoryPage"),
    areas: ["config", "image"],
    query: { initType: queryWithDefault(queryMember(GenerationHistoryType), GenerationHistoryType.all) },
  },
  "/image_gallery_preview": {
    page: () => import("./tools/gallery/GalleryPreviewPage"),
    areas: ["launch"],
    parent: "/home",
    query: { payload: queryText },
    transition: fade(300, 300, true),
  },
  "/real_time_generate_image": { page: () => import("./realtime/RealtimeImagePage"), areas: ["image"] },
  "/image_workflow": {
    page: () => import("./workflow/ImageWorkFlowPage"),
    areas: ["config", "files", "image"],
    query: {
      template: queryText,
      taskId: optionalQuery(queryText),
      openFromHistory: queryWithDefault(queryFlag, false),
    },
    restore: (kept) => ({ draft: kept as WorkflowDraft | undefined }),
  },
};
