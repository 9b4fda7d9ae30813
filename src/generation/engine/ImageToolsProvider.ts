import type { AppConfigRecord } from "../../data/records/config/AppConfigRecord";
import { ImageGenModelConfig } from "../../data/records/config/ImageGenModelConfig";
import { VideoGenModelConfig } from "../../data/records/config/VideoGenModelConfig";
import { getAppConfigs } from "../../data/requests/getAppConfigs";
import { list } from "../../foundation/record";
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
    storedAs: "image_tools",
    codec: list(ImageGenModelConfig),
    fetch: () => fetchConfig("image_gen_config_list", ({ imageGenConfigList = [] }) => imageGenConfigList),
    convert: (configs) => configs.flatMap(imageModelOf),
    builtIn: builtInImageModels,
  });

  readonly videoModels = new ToolList({
    storedAs: "video_tools",
    codec: list(VideoGenModelConfig),
    fetch: () => fetchConfig("video_gen_config_list", ({ videoGenConfigList = [] }) => videoGenConfigList),
    convert: (configs) => configs.flatMap(videoModelOf),
    builtIn: builtInVideoModels,
  });

  readonly realtimeStyles = new ToolList({
    storedAs: "realtime_styles",
    codec: list(RealtimeStyle),
    fetch: async () => {
      const reply = await getRealtimeImageConfig();
      return commonHandleRespError(reply, false) ? undefined : reply.data.supportedStyleList;
    },
    convert: (styles) => styles,
    builtIn: () => [],
  });
}

async function fetchConfig<T>(name: string, select: (config: AppConfigRecord) => T): Promise<T | undefined> {
  const reply = await getAppConfigs({ configNames: [name] });
  return commonHandleRespError(reply, false) ? undefined : select(reply.data);
}
