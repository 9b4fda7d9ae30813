import { kindOf, type StoredKind, type StoredKinds, type StoredValue } from "./KeyValueStore";

export interface Setting<Value extends StoredValue | undefined> {
  /** Each account has its own value, else the device has one for all. */
  readonly ofAccount: boolean;
  /** What counts while nothing is stored, or nothing that is accepted. */
  readonly standard: Value;
  readonly accepts: (stored: StoredValue) => boolean;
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

/** The small settings and flags of every area: whose each one is, and what counts until it is set. */
export const settings = {
  adjustIdReported: account(false),
  adjustReportedFirstChat: device(false),
  adjustReportedNextDayActive: device(false),
  appInstallReported: account(false),
  chatEnableCustomInstruction: account(false),
  chatEnableLearnFromChat: account(false),
  chatFontSize: account.oneOf("normal", "large"),
  chatScrollSetting: device.oneOf("newPage", "always2Bottom"),
  currentIPLocation: device.unset("string"),
  currentRespondLanguage: account("auto"),
  currentWorkspaceId: account(0),
  currentWorkspaceUserId: account(0),
  /** Set at the first start on a device. The home page then begins simply. */
  detectSimpleModeFlag: device(false),
  enableHapticFeedback: account(true),
  /** The token under which the push platform knows this device, while the service sends the account's there. */
  fcmToken: account.unset("string"),
  firstLaunchTime: device(0),
  /** The tab for which the account's owner came has been shown. */
  hasShowSEOTips: account(false),
  /** In milliseconds since the epoch */
  lastAppReviewRequestTime: device(0),
  /** The app's language, one of `clientLocales`. `changeLanguage` brings its texts before it is stored. */
  locale: device.unset("string"),
  /** The place of the chosen one in `homePageModes`. */
  homePageMode: device.unset("number"),
  /** The languages chosen last for translations, the newest at the end. */
  recentLocale: account([]),
  sendByEnter: account(false),
  /** The latest announcement that was shown. */
  showedNewFuncVersion: device(-1),
  /** Whether to offer notifications. */
  showNotificationPermissionFlag: device(true),
  /** Unset until the first good moment to ask for a rating has passed */
  showReviewDialog: device.unset("boolean"),
  /** A value of `AppThemeMode`. */
  systemMode: device(0),
  /** What developers try in place of a new installation's mode. */
  testHomePageMode: device.unset("number"),
  vibrateTextGap: device(3),
  /** JSON */
  workspaceInfoList: account("[]"),
} satisfies Record<string, Setting<StoredValue | undefined>>;

export type SettingName = keyof typeof settings;
export type SettingValue<Name extends SettingName> = (typeof settings)[Name]["standard"];

/** Settings that are older than the common naming. */
const olderKeys: { readonly [Name in SettingName]?: string } = {
  adjustIdReported: "KeySetAdjustIdNew",
  chatEnableLearnFromChat: "LearnFromChatSwitch",
  currentRespondLanguage: "CurrentRespondLanguage",
  locale: "locale",
  showNotificationPermissionFlag: "ShowNotificationPermissionFlagKey",
  showReviewDialog: "ShowReviewDialog",
  systemMode: "SystemMode",
};

export function settingKey(name: SettingName): string {
  return olderKeys[name] ?? `config_key_${name}`;
}
