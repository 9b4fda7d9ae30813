import type { HomeTab } from "../home/HomeTab";

/** What a user came for, judged by the web page through which they came to the service. */
export interface LandingTarget {
  readonly homeTab: HomeTab;
  readonly url: string;
  /** The key of the tool, if they came for one. */
  readonly feature?: string;
}

const features = {
  "features/youtube-summary-with-chatgpt": "youtube_summary",
  "products/aivideo-summarizer": "youtube_summary",
  "tools/ai-content-detector": "ai_detector",
  "bypass-ai/chatgpt-detector": "ai_detector",
  "bypass-ai": "humanize",
  "webapp/doc-chat": "chat_pdf",
  "tools/ai-mind-map-maker": "ai_mind_map",
};

const tabs = {
  "image-tools/text-to-video": "video",
  "image-tools/animate-a-picture": "video",
  "image-tools/ai-video-generator": "video",
  "ai-models/hailuo-ai": "video",
  "ai-models/pixverse-ai": "video",
  "image-tools/ai-image-generator-from-text": "image",
  "image-tools/image": "image",
  "image-tools/ai-image-generator-from-image": "image",
} as const;

/** Returns the value of the first entry whose key the address contains. */
function find<Value>(table: Readonly<Record<string, Value>>, address: string): Value | undefined {
  return Object.entries(table).find(([part]) => address.includes(part))?.[1];
}

export function landingTargetOf(address: string | undefined): LandingTarget | undefined {
  if (!address) return undefined;
  const feature = find(features, address);
  if (feature) return { homeTab: "explore", url: address, feature };
  const homeTab = find<"image" | "video">(tabs, address);
  return homeTab && { homeTab, url: address };
}
