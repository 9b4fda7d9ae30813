/*
 * Defines the scenes of a live talk and what is shown and played for each. The values of
 * `RealTimeScene` are sent to the service as `scene_id`, and they are also the keys of
 * `realTimeScenes`, so a scene leads straight to its card. The sample's address is built from the
 * card's `example` and the user's locale.
 */
import type { PlainMessageKey, TextLookup } from "../../l10n/texts";
import type { IconName } from "../../ui/theme/icons";

/** The assistant's roles in a live talk, by the service's names, in the order in which they're offered. */
export const RealTimeScene = {
  tessor: "Tessor",
  tessorPro: "TessorPro",
  mockInterview: "MockInterview",
  storyTime: "StoryTime",
  englishChatPartner: "EnglishChatPartner",
  ventingCompanion: "VentingCompanion",
} as const;
/**
 * The union of the values, such as "TessorPro", not of the keys. It shares its name with the
 * object, so one import brings both.
 */
export type RealTimeScene = (typeof RealTimeScene)[keyof typeof RealTimeScene];

interface SceneCard {
  readonly icon: IconName;
  /** The file name of its sample, without the language. */
  readonly example: string;
  /**
   * A function, because some names are the same in every language while others are looked up in
   * the texts.
   */
  readonly name: (text: TextLookup) => string;
  readonly description: PlainMessageKey;
}

/**
 * The `Record` type demands a card for each scene, so a new scene without one doesn't compile.
 */
export const realTimeScenes: Readonly<Record<RealTimeScene, SceneCard>> = {
  Tessor: {
    icon: "v3/line/real_time_standard",
    example: "tessor",
    name: () => "Tessor",
    description: "sceneAssistantDescription",
  },
  TessorPro: {
    icon: "v3/line/real_time_advanced_icon",
    example: "tessorPro",
    name: () => "Tessor Pro",
    description: "sceneFastAssistantDescription",
  },
  MockInterview: {
    icon: "v3/line/mock_interview",
    example: "mockInterview",
    name: (text) => text("sceneInterview"),
    description: "sceneInterviewDescription",
  },
  StoryTime: {
    icon: "v3/line/message",
    example: "storyTeller",
    name: (text) => text("sceneStory"),
    description: "sceneStoryDescription",
  },
  EnglishChatPartner: {
    icon: "v3/line/english_chat_partner",
    example: "englishTrainer",
    name: (text) => text("sceneEnglish"),
    description: "sceneEnglishDescription",
  },
  VentingCompanion: {
    icon: "v3/line/venting_companion",
    example: "vendingCompanion", // the service spells it so
    name: (text) => text("sceneConfidant"),
    description: "sceneConfidantDescription",
  },
};
