/*
 * Fills three ToolLists from the service: image models, video models and realtime styles. Each
 * ToolList calls its fetch for the wire records, keeps those on the device through the codec, and
 * runs convert on a fresh answer as well as on a stored one. The fetches unwrap the reply on the
 * way and turn an error reply into a throw, which is how ToolList learns of it.
 */
import type { AppConfigRecord } from "../../data/records/config/AppConfigRecord";
import { ImageGenModelConfig } from "../../data/records/config/ImageGenModelConfig";
import { VideoGenModelConfig } from "../../data/records/config/VideoGenModelConfig";
import { getAppConfigs } from "../../data/requests/getAppConfigs";
import { list } from "../../foundation/record";
import type { ApiResult } from "../../foundation/requests/ApiResult";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { builtInImageModels } from "./builtInImageModels";
import { builtInVideoModels } from "./builtInVideoModels";
import { imageModelOf } from "./ImageModel";
import { getRealtimeImageConfig, RealtimeStyle } from "./imageToolsRequests";
import { ToolList } from "./ToolList";
import { videoModelOf } from "./VideoModel";

/** What the service offers for pictures and videos: the same for everybody who uses the device. */
export class ImageToolsProvider {
  readonly imageModels = new ToolList({
    refreshName: "refreshImageTools",
    busyNote: "loading, ignore",
    storedAs: "image_tools",
    codec: list(ImageGenModelConfig),
    fetch: () => fetchConfig("image_gen_config_list", ({ imageGenConfigList = [] }) => imageGenConfigList),
    convert: (configs) => configs.flatMap(imageModelOf),
    builtIn: builtInImageModels,
  });

  readonly videoModels = new ToolList({
    refreshName: "refreshVideoModels",
    storedAs: "video_tools",
    codec: list(VideoGenModelConfig),
    // An answer without the field counts as an empty list, not as a failure. ToolList never takes
    // an empty list for fresh, so the next refresh asks again.
    fetch: () => fetchConfig("video_gen_config_list", ({ videoGenConfigList = [] }) => videoGenConfigList),
    convert: (configs) => configs.flatMap(videoModelOf),
    builtIn: builtInVideoModels,
  });

  readonly realtimeStyles = new ToolList({
    refreshName: "refreshRealtimeStyles",
    storedAs: "realtime_styles",
    codec: list(RealtimeStyle),
    fetch: async () => dataOf(await getRealtimeImageConfig()).supportedStyleList,
    convert: (styles) => styles,
    // With nothing stored on the device, ready() gives an empty list here, as it doesn't wait for
    // the service.
    builtIn: () => [],
  });
}

async function fetchConfig<T>(name: string, select: (config: AppConfigRecord) => T): Promise<T> {
  return select(dataOf(await getAppConfigs({ configNames: [name] })));
}

/**
 * Throws the reply's error, so that ToolList keeps the items it had and sets hasError.
 */
function dataOf<T>(reply: ApiResult<T>): T {
  if (commonHandleRespError(reply, false)) throw reply.error;
  return reply.data;
}
