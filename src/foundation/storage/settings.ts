import { kindOf, type StoredKind, type StoredKinds, type StoredValue } from "./KeyValueStore";

export interface Setting<Value extends StoredValue | undefined> {
  /** Each account has its own value, else the device has one for all. */
  readonly ofAccount: boolean;
  /** What counts while nothing is stored, or nothing that is accepted. */
  readonly standard: Value;
  readonly accepts: (stored: StoredValue) => boolean;
  /** The user sets it, and hears when there is no room for that. */
  readonly isChosen?: boolean;
}

type Widened<Value> = Value extends boolean
  ? boolean
  : Value extends number
    ? number
    : Value extends string
      ? string
      : readonly string[];

interface Maker {
  /** Any value of the standard one's kind. */
  <Value extends StoredValue>(standard: Value): Setting<Widened<Value>>;
  /** One of these texts, of which the first is the standard. */
  oneOf<Text extends string>(...texts: readonly Text[]): Setting<Text>;
  /** Nothing until somebody stores a value. */
  unset<Kind extends StoredKind>(kind: Kind): Setting<StoredKinds[Kind] | undefined>;
}

function makerFor(ofAccount: boolean): Maker {
  const ofKind = (kind: StoredKind) => (stored: StoredValue) => kindOf(stored) === kind;
  return Object.assign(
    (standard: StoredValue) => ({ ofAccount, standard, accepts: ofKind(kindOf(standard)) }) as Setting<never>,
    {
      oneOf: <Text extends string>(...texts: readonly Text[]): Setting<Text> => ({
        ofAccount,
        standard: texts[0]!,
        accepts: (stored) => texts.includes(stored as Text),
      }),
      unset: <Kind extends StoredKind>(kind: Kind): Setting<StoredKinds[Kind] | undefined> => ({
        ofAccount,
        standard: undefined,
        accepts: ofKind(kind),
      }),
    },
  );
}

const account = makerFor(true);
const device = makerFor(false);

/** What the user sets. All else the app notes by itself. */
const chosen = <Value extends StoredValue | undefined>(setting: Setting<Value>): Setting<Value> => ({
  ...setting,
  isChosen: true,
});

/** The small settings and flags of every area: whose each one is, and what counts until it is set. */
export const settings = {
  adjustIdReported: account(false),
  adjustReportedFirstChat: device(false),
  adjustReportedNextDayActive: device(false),
  appInstallReported: account(false),
  /** Number of the next voice that the user makes */
  audioCount: device(1),
  /** Answers are read aloud by themselves. */
  autoReadMessage: chosen(account(false)),
  /** Web pages in other languages show in this one by themselves */
  autoTranslate: chosen(account(false)),
  /** After how long an unused tab of the browser closes: a key of `autoClosePeriods` */
  autoClearTabs: chosen(account("oneWeek")),
  /** The id of the browser's current tab */
  browserCurrentTab: account(-1),
  chatEnableCustomInstruction: account(false),
  chatEnableLearnFromChat: account(false),
  chatFontSize: chosen(account.oneOf("normal", "large")),
  chatScrollSetting: chosen(device.oneOf("newPage", "always2Bottom")),
  /** The voice that reads answers aloud, and its name */
  chatVoiceSetting: chosen(account("nova")),
  chatVoiceName: chosen(account("Nova")),
  currentIPLocation: device.unset("string"),
  currentRespondLanguage: chosen(account("auto")),
  currentWorkspaceId: account(0),
  currentWorkspaceUserId: account(0),
  /** The service was asked to delete the account, and the answer got lost. */
  deletionUnanswered: account(false),
  /** Set at the first start on a device. The home page then begins simply. */
  detectSimpleModeFlag: device(false),
  enableHapticFeedback: chosen(account(true)),
  /** Developers' builds ask the production hosts. */
  envSwitcher: device(false),
  /** Developers' builds show each reported event. */
  envToastEventName: device(false),
  /** Searches in the browser may take longer and find more. */
  enableProSearch: chosen(account(false)),
  /** The token under which the push platform knows this device, while the service sends the account's there. */
  fcmToken: account.unset("string"),
  firstLaunchTime: device(0),
  /** The tab for which the account's owner came has been shown. */
  hasShowSEOTips: account(false),
  /** The first favourite websites have been added. */
  initBookmark: account(false),
  /** What the pages for pictures and for videos were left with, as JSON. */
  imageDraft: account(""),
  videoDraft: account(""),
  /** The user has sent away the card that invites to make a bot. */
  hideChatPageCreateBotEntry: chosen(account(false)),
  hideExplorePageCreateBotEntry: chosen(account(false)),
  /** What the user has written for the assistant and the service doesn't have yet. */
  memoryInstructionDraft: account.unset("string"),
  memoryResponseDraft: account.unset("string"),
  /** How many suggestions there were when the user last opened them, from the chat's tools and from their button. */
  memoryLastSuggestionCount: account(0),
  newFeatureLastSuggestionCount: account(0),
  /** When the home page was opened last, in milliseconds since the epoch */
  lastAppLaunchTime: device.unset("number"),
  /** In milliseconds since the epoch */
  lastAppReviewRequestTime: device(0),
  /** The latest notices of something new that were shown: for pictures, and for videos */
  lastNewFeatureId: device(-1),
  videoNewFeatureId: device(-2),
  /** The user wants no such notices. */
  notShowNewFeature: chosen(device(false)),
  /** The latest of them at whose tab nothing is marked as new any more */
  redDotFeatureId: device(-1),
  videoRedDotFeatureId: device(-1),
  /** The app's language, one of `clientLocales`. `changeLanguage` brings its texts before it is stored. */
  locale: chosen(device.unset("string")),
  /** Whose the lines of the log file are */
  logOwner: device.unset("string"),
  /** The place of the chosen one in `homePageModes`. */
  homePageMode: chosen(device.unset("number")),
  /** Nobody has made a film of growing pictures yet, so the button that leads there says its name. */
  mimEnableButtonAnimation: device(true),
  /** From which language web pages are translated, one of `clientLocales` or "auto" */
  originLanguage: chosen(account("auto")),
  /** The languages chosen last for translations, the newest at the end. */
  recentLocale: account([]),
  /** Whether developers' builds send the service's calls through a proxy that shows them, and its address */
  proxyEnable: device(false),
  proxyAddress: device.unset("string"),
  /** Whether a red dot leads to the page with the memory, which the user hasn't opened yet. */
  redDotTessorMemory: account(true),
  sendByEnter: chosen(account(false)),
  /** Whether to tell the maker of a new bot that it can be shared. */
  shareBotTips: account(true),
  /** The latest announcement that was shown. */
  showedNewFuncVersion: device(-1),
  /** The interpreter has been introduced. */
  showVoiceTranslateGuide: device(false),
  /** Whether to offer notifications. */
  showNotificationPermissionFlag: device(true),
  /** Unset until the first good moment to ask for a rating has passed */
  showReviewDialog: device.unset("boolean"),
  /** Translated words of web pages are underlined */
  showUnderline: chosen(account(false)),
  /** Long answers are read aloud part by part. The key is spelled so. */
  spiltMessageWhenRead: device(true),
  /** A value of `AppThemeMode`. */
  systemMode: chosen(device(0)),
  /** Into which language web pages and chosen words are translated, one of `clientLocales`. Unset is the app's */
  targetLanguage: chosen(account.unset("string")),
  /** The ids of the browser's tabs that end with the mode for temporary chats */
  temporaryTabs: account([]),
  /** The voice of the built-in persona, where it has one of its own */
  tessorVoice: chosen(account.unset("string")),
  tessorVoiceName: chosen(account.unset("string")),
  /** Whether to introduce the memory when it is first opened. */
  tessorMemoryPageGuideShown: device(true),
  /** When the service last took how the assistant is to respond, in milliseconds since the epoch. */
  updateTessorResponseTime: account.unset("number"),
  /** What developers try in place of a new installation's mode. */
  testHomePageMode: device.unset("number"),
  /** What they try for the keyboard on the home page. It is only kept. */
  testFlavorHomePageShowKeyboardFlag: device.unset("number"),
  vibrateTextGap: device(3),
  /** What the video tab showed last, as JSON, without its samples. */
  videoTabCacheKey: device(""),
  /** The language in which the user dictates, as "zh_CN". The app's without one */
  voiceInputLocale: chosen(account.unset("string")),
  /** What the interpreter hears and what it speaks, by the service's codes. Without them the app's language decides. */
  voiceTranslateSourceLanguage: chosen(device.unset("string")),
  voiceTranslateTargetLanguage: chosen(device.unset("string")),
  /** JSON */
  workspaceInfoList: account("[]"),

  // No page asks for these. The developers' list shows them, and takes away what is stored under their keys.

  chatEnableGpt4v: device.unset("boolean"),
  disableOnboarding: device.unset("boolean"),
  discoverTabVisited: device.unset("boolean"),
  firebaseLanguageTopic: device.unset("string"),
  lastTeamMsgTime: account.unset("number"),
  memoryNewFeature: device.unset("boolean"),
  notifyMemoryUpdated: account.unset("boolean"),
  recommendedBotUid: account.unset("string"),
  reportLoginSuccessMethod: device.unset("string"),
  showArtistGuide: account.unset("boolean"),
  showBotTabDot: device.unset("boolean"),
  showNewTag: device.unset("boolean"),
  showRealTalkChatRedDot: device.unset("boolean"),
  showTessorDesktopTool: account.unset("boolean"),
  showVeskAppGuide: device.unset("boolean"),
  suggestedReply: account.unset("boolean"),
  tessorNewFeature: device.unset("boolean"),
  testEnableUiEngineCacheFlag: device.unset("boolean"),
  testFlavorEnableJournalModeWalFlag: device.unset("boolean"),
  testFlavorLoginFirstPageFlag: device.unset("boolean"),
  textLetterSpacing: device.unset("number"),
  textLineHeightSpace: device.unset("number"),
  useCustomHapticFeedback: device(true),
  vibrateAmplitude: device(70),
  vibrateSharpness: device(0.2),
  voiceTranslateMicGuide: account.unset("boolean"),
} satisfies Record<string, Setting<StoredValue | undefined>>;

export type SettingName = keyof typeof settings;
export type SettingValue<Name extends SettingName> = (typeof settings)[Name]["standard"];

/** Settings that are older than the common naming. */
const olderKeys: { readonly [Name in SettingName]?: string } = {
  adjustIdReported: "KeySetAdjustIdNew",
  browserCurrentTab: "BrowserCurrentTab",
  chatEnableGpt4v: "Gpt4vSwitch",
  chatEnableLearnFromChat: "LearnFromChatSwitch",
  currentRespondLanguage: "CurrentRespondLanguage",
  disableOnboarding: "DisableOnboardingKey",
  envSwitcher: "EnvSwitcherKey",
  envToastEventName: "EnvToastEventNameKey",
  lastTeamMsgTime: "LastTeamMsgTimeKey",
  locale: "locale",
  proxyAddress: "ProxyAddressKey",
  proxyEnable: "ProxyEnableKey",
  recommendedBotUid: "RecommendedBotUid",
  showArtistGuide: "show_artist_guide_key",
  showNotificationPermissionFlag: "ShowNotificationPermissionFlagKey",
  showReviewDialog: "ShowReviewDialog",
  systemMode: "SystemMode",
  videoTabCacheKey: "videoTabCacheKey",
};

export function settingKey(name: SettingName): string {
  return olderKeys[name] ?? `config_key_${name}`;
}
