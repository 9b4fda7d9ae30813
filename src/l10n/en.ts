/**
 * Every text of the app in English, and the table that all translations follow.
 *
 * A translation keeps the order of the keys, everything in braces ({name} takes an argument), tags such as <b>,
 * `$[lang]` and line feeds. Texts that are equal in English stay separate keys, because other languages tell them
 * apart: each note says what the text is. A new key needs its text in every finished locale in the same commit.
 */
export const en = {
  // Common actions and states

  /** title or short line: the network failed */
  networkErrorTitle: "Network Error",
  /** toast */
  networkErrorTryLater: "Network error, please try again later.",
  /** error message in place of content */
  networkErrorCheckConnection: "Network error. Please check your connection and try again.",
  /** toast: the phone is offline */
  networkNotAvailable: "Network is not available",
  /** toast: the phone is offline */
  noInternetConnection: "No internet connection",
  /** error message: the service failed */
  serviceError: "Service error. Please try again later.",
  /** toast */
  unknownErrorTryAgain: "Unknown error, please try again",
  /** toast: the user does something too often */
  operationTooFrequent: "Operation too frequent, please try again later.",
  /** toast */
  systemBusy: "System busy. Please try again later.",
  /** error message; ends with a blank */
  contentPolicyViolation:
    "The generated content violates our content safety policy. Please adjust your input and try again. ",
  /** shown while content loads */
  loading: "Loading...",
  /** content could not be loaded */
  loadFailed: "Load failed",
  /** state of a connection */
  connecting: "Connecting...",
  /** state: waiting to start */
  pending: "Pending",
  /** toast: the action worked */
  success: "Success",
  /** noun, title: the outcome of a task */
  result: "Result",
  /** toast or state: something was updated */
  updated: "Updated",
  /** button (verb): load again */
  refresh: "Refresh",
  /** button (verb): try again */
  retry: "Retry",
  /** state: there is nothing here */
  empty: "Empty",
  /** end of a list */
  noMoreItems: "No more items",
  /** empty result of a search */
  noSearchResults: "No search results",
  /** title above results */
  searchResults: "Search results",
  /** toast: the AI could not make the content */
  generateFailed: "Generate failed",
  /** button (verb): make a new thing */
  create: "Create",
  /** button (verb): close without doing it */
  cancel: "Cancel",
  /** button (verb): stop what runs or close a dialog; longer form where the language has one */
  cancelAction: "Cancel",
  /** button that confirms a dialog */
  ok: "OK",
  /** button (verb) */
  confirm: "Confirm",
  /** button (verb): go on */
  continueButton: "Continue",
  /** button (verb): copy the text to the clipboard */
  copy: "Copy",
  /** toast: the text is on the clipboard */
  copied: "Copied",
  /** toast: copied successfully */
  copiedToast: "Copied",
  /** button (verb): change the text or the item */
  edit: "Edit",
  /** entry of an item's menu (verb) */
  editMenuItem: "Edit",
  /** button (verb): keep the changes, not "rescue" and not "spend less" */
  save: "Save",
  /** button (verb): store a file or picture on the phone */
  saveToDevice: "Save",
  /** button (verb): put the choice into effect, not "request" */
  apply: "Apply",
  /** button (verb): send a form */
  submit: "Submit",
  /** button (verb) */
  add: "Add",
  /** button (verb): take out of a list */
  remove: "Remove",
  /** button (verb) */
  deleteButton: "Delete",
  /** title or question of a dialog */
  deleteConfirm: "Are you sure to delete?",
  /** text of a dialog */
  deletionCannotBeUndone: "Deletion cannot be undone.",
  /** toast: it was deleted */
  deletedSuccessfully: "Delete successfully",
  /** text of a confirm dialog */
  cannotBeUndone: "This action cannot be undone.",
  /** text of a confirm dialog */
  cannotBeUndoneWarning: "This action cannot be undone.",
  /** button (verb): give out as a file */
  exportButton: "Export",
  /** button (verb): choose another one */
  change: "Change",
  /** button (verb): look at it */
  view: "View",
  /** link to the whole list */
  viewAll: "View all",
  /** button or link */
  viewDetails: "View Details",
  /** noun, title */
  details: "Details",
  /** button (verb): open the thing */
  open: "Open",
  /** hint on a card */
  tapToOpen: "Tap to open",
  /** button (verb): leave the page or mode */
  exit: "Exit",
  /** title of a dialog */
  exitConfirm: "Confirm Exit?",
  /** button: drop what was begun, discard */
  giveUp: "Give up",
  /** button (verb): leave this step out */
  skip: "Skip",
  /** button: not now */
  later: "Later",
  /** button: not now, remind me another time */
  laterReminder: "Later",
  /** verb, start of a sentence that goes on with the text "settingsThenSearch" */
  goTo: "Go to",
  /** button */
  startNow: "Start now",
  /** button: open the settings now */
  setNow: "Set Now",
  /** button (verb): end the task */
  finish: "Finish",
  /** button: ready, close */
  done: "Done",
  /** button: understood, close the hint */
  gotIt: "Got it",
  /** choice: do not show this hint again */
  dontRemindMe: "Don't remind me",
  /** check box under a hint */
  dontRemindMeAgain: "Don't remind me again",
  /** hint while something runs */
  tapToCancel: "Tap to cancel",
  /** state or toast: the user stopped it */
  userCancelled: "User Cancelled",
  /** label: further entries */
  more: "More",
  /** label: further information or functions */
  moreDetails: "More",
  /** link: show the whole text */
  showMore: "Show More",
  /** link: show the short text */
  showLess: "Show Less",
  /** button (verb): unfold the text */
  expand: "Expand",
  /** button (verb): collapse the text */
  fold: "Fold",
  /** button: select all items */
  selectAll: "Select All",
  /** toast */
  selectAtLeastOne: "Please select at least one",
  /** title while items are being selected */
  selectedCount: "{count} selected",
  /** title while items are being selected */
  itemsSelected: "{count} items selected",
  /** number of entries in a list */
  itemCount: "{count} items",
  /** number of things, such as pictures to make */
  countLabel: "Count: {count}",
  /** toast: the field is empty */
  enterContent: "Please enter content",
  /** hint in a text field */
  typeHere: "Type here...",
  /** the part of the input above the length limit is ignored */
  exceededText: "Exceeded text will not be effective",
  /** text of a dialog */
  contentLostWarning: "If you leave now, your edited content will be lost.",
  /** title of a dialog */
  unsavedChanges: "Unsaved changes",
  /** button: the AI improves the text, then it is saved */
  enhanceAndSave: "Enhance and save",
  /** noun: the name of a conversation or note */
  titleLabel: "Title",
  /** title of a thing without a title */
  untitled: "Untitled",
  /** noun: name of a thing such as a bot, not of a person */
  nameLabel: "Name",
  /** noun, label above an example */
  example: "Example",
  /** adjective: the preset choice */
  defaultLabel: "Default",
  /** adjective: the ordinary kind, also the name of the normal knowledge source */
  generalLabel: "General",
  /** adjective: the more powerful kind */
  advancedLabel: "Advanced",
  /** adjective: the simple kind */
  basicLabel: "Basic",
  /** adjective: adapted to the user */
  personalized: "Personalized",
  /** label: recommended things */
  recommended: "Recommend",
  /** the app chooses by itself */
  autoLabel: "Auto",
  /** a choice: something else; also a reason in the feedback sheet */
  other: "Other",
  /** a choice: nothing of these */
  noneLabel: "None",
  /** adjective: without a limit */
  unlimited: "Unlimited",
  /** short for "maximum" */
  maximum: "Max",
  /** adjective: the one in use now */
  current: "Current",
  /** a choice: everything */
  all: "All",
  /** adjective: used or made lately */
  recent: "Recent",
  /** adjective: not known */
  unknown: "Unknown",
  /** state: switched on */
  enabled: "Enabled",
  /** state: switched off */
  disabled: "Disabled",
  /** button (verb): enable */
  turnOn: "Turn on",
  /** button (verb): disable */
  turnOff: "Turn off",
  /** state: not in use */
  off: "Off",
  /** button (verb): change to the other one */
  switchButton: "Switch",
  /** name of the section in the iPhone's settings: Accessibility > Touch > Back Tap */
  touch: "Touch",
  /** joins two parts of a text; keep the blanks around it where the language writes them */
  and: " and ",
  /** verb: mark a text */
  highlight: "Highlight",
  /** noun: reading texts or articles */
  reading: "Reading",
  /** noun: a report as a document, not "to report abuse" */
  report: "Report",
  /** noun: something that is referred to, such as a source or a sample picture */
  reference: "Reference",
  /** button (verb) */
  searchButton: "Search",
  /** button (verb) */
  translateButton: "Translate",
  /** entry of a menu: translate the text */
  translate: "Translate",
  /** time: a moment ago */
  justNow: "Just now",
  /** time; one form for every number */
  minutesAgo: "{count} minutes ago",
  /** time */
  oneHourAgo: "1 hour ago",
  /** time; one form for every number */
  hoursAgo: "{count} hours ago",
  /** time; one form for every number */
  daysAgo: "{count} days ago",
  /** group of a list by day */
  today: "Today",
  /** group of a list by day; time */
  yesterday: "Yesterday",
  /** time: in the last week */
  lastWeek: "Last week",
  /** toast: the sound or video could not be played */
  playFailed: "Play failed",
  /** asks the user who has been waiting for a while */
  takingTooLong: "Taking too long?",

  // Home, first steps and navigation

  /** noun: the start page, not a house */
  home: "Home",
  /** title of a page (verb): find new things */
  discover: "Discover",
  /** title: small tools that open with one tap */
  quickApps: "Quick Apps",
  /** label of the tile that opens all tools */
  moreFeatures: "More features",
  /** noun, title: the app's tools */
  tools: "Tools",
  /** headline: name and slogan of the app */
  appHeadline: "Tessor - All-in-One AI Assistant",
  /** first title line of the sign-in page: everything in one app */
  allInOne: "All-in-One",
  /** second title line of the sign-in page */
  aiAssistant: "AI Assistant",
  /** subtitle: what the app does */
  chatWithTopModels: "Chat and create with all top AI models",
  /** caption of the sign-in page */
  oneAccountAllDevices: "One Account for All Devices",
  /** feature of the app */
  personalizedAndFast: "Personalized & Fast",
  /** button: {name} is the thing to begin with, such as a bot or a tool */
  startWith: "Start with {name}",
  /** title of a setting: how the start page looks */
  homepageMode: "Homepage mode",
  /** a homepage mode: with few things */
  homepageSimplified: "Simplified",
  /** a homepage mode: with all things */
  homepageAdvanced: "Advanced",

  // ChatScreenshot: a shortcut that starts a chat about what the screen shows

  /** <b> marks bold words */
  chatScreenshotIntro: "Just <b>double tap</b> to chat with your screen",
  /** title of a step; ChatScreenshot is a name */
  chatScreenshotInstall: "Install ChatScreenshot",
  /** button: add the shortcut to the phone */
  chatScreenshotAddShortcut: "Add shortcut",
  /** title or button; ChatScreenshot is a name */
  chatScreenshotAddTitle: "Add ChatScreenshot Shortcut",
  /** title of a step: choose how the shortcut is started */
  chatScreenshotSetUp: "Set up activation",
  /** ChatScreenshot */
  chatScreenshotActivation: "You can activate ChatScreenshot by double or triple tapping the back of the phone.",
  /** follows the text "goTo"; keep the blank at the start; {setting} is a name in the phone's settings */
  settingsThenSearch: " <b>Settings</b>, then <b>Search {setting}</b>",
  /** ChatScreenshot */
  chatScreenshotBackTapExplanation: "Double or triple tap on the back of your iPhone to perform actions quickly.",
  /** noun: a shortcut of the phone's system, in the middle of a sentence */
  shortcut: "shortcut",
  /** name of the phone's setting: tapping the phone's back */
  backTap: "Back Tap",
  /** name of a gesture in the phone's settings */
  doubleTap: "Double Tap",
  /** name of a gesture in the phone's settings */
  tripleTap: "Triple Tap",
  /** name of the section in the phone's settings */
  accessibility: "Accessibility",
  /** {feature} is a function of the phone */
  turnOnFeature: "Turn on <b>{feature}</b>",
  /** use the words of "doubleTap" and "tripleTap" */
  selectTapThenChatScreenshot: "Select <b>Double Tap or Triple Tap</b>, then select <b>Tessor ChatScreenshot</b>",
  /** everything is ready; keep the emoji */
  allSet: "You’re all set! 🎉",

  // Account, sign-in, settings and feedback

  /** two links side by side; keep the tags and the six blanks between them (one blank in zh_HK) */
  termsAndPrivacyLinks: "<terms>Terms of Use</terms>      <privacy>Privacy Policy</privacy>",
  /** the tagged words are links */
  agreeToTerms: "By continuing you agree to our <terms>Terms of Use</terms> & <privacy>Privacy Policy</privacy>.",
  /** title of a page and link */
  termsOfUse: "Terms of Use",
  /** title of a page and link */
  privacyPolicy: "Privacy Policy",
  /** short link to the terms of use */
  terms: "Terms",
  /** short link to the privacy policy */
  privacy: "Privacy",
  /** sign-in button */
  continueWithGoogle: "Continue with Google",
  /** sign-in button */
  continueWithEmail: "Continue with Email",
  /** title of a dialog */
  pleaseLogIn: "Please log in",
  /** text of a dialog */
  pleaseLogInOrCreateAccount: "Please log in or create a new account to continue.",
  /** title of a notice: the login is no longer valid */
  loginExpiredTitle: "Auth Error",
  /** text of a notice */
  loginExpiredMessage: "Please log in again.",
  /** title of a notice: the sign-in was refused */
  deviceLimitTitle: "Auth Error",
  /** text of a notice: signed in on too many devices */
  deviceLimitMessage: "Login device exceed limit. Please log in again.",
  /** use without an account */
  visitorMode: "Visitor Mode",
  /** name shown for a user without an account */
  visitor: "Visitor",
  /** noun: e-mail address */
  email: "Email",
  /** hint of the field for the code that came by e-mail */
  enterVerificationCode: "Enter Verification Code",
  /** button: send the verification code by e-mail */
  sendCode: "Send Code",
  /** {email} is the address that the code was sent to */
  verifyEmail: "Verify Email: {email}",
  /** countdown until the next step is possible */
  secondsCountdown: "{seconds} Seconds",
  /** title: the user's own data */
  profile: "Profile",
  /** title or button: avatar = the user's picture */
  changeAvatar: "Change Avatar",
  /** hint under the user's picture */
  clickToChangeAvatar: "Click to change avatar",
  /** noun: the name of a person */
  profileName: "Name",
  /** title of a dialog: the user's name */
  changeName: "Change Name",
  /** toast */
  nameEmpty: "Name cannot be empty",
  /** toast */
  nameTooLong: "Name too long, please limit to 20 characters.",
  /** label of the account's number */
  userId: "User ID",
  /** button and title */
  deleteAccount: "Delete Account",
  /** title of a dialog */
  deleteAccountConfirm: "Are you sure to delete your account?",
  /** text of a dialog */
  deleteAccountWarning:
    "Once your account is deleted, all your data will be permanently deleted and cannot be recovered.",
  /** above a list of reasons */
  deleteAccountReasonPrompt: "Please let us know the reason for deleting your account:",
  /** a reason for deleting the account */
  deleteAccountReasonMultiple: "Multiple accounts - delete inactive ones",
  /** a reason for deleting the account */
  deleteAccountReasonPrivacy: "Privacy concerns",
  /** a reason for deleting the account: another reason */
  deleteAccountReasonOther: "Other",
  /** row in the settings (verb) */
  logOut: "Log out",
  /** title of a dialog */
  logOutConfirm: "Are you sure to log out?",
  /** text of a dialog ("loose" stands for "lose") */
  logOutExplanation: "You will not loose your data if you log out. You can still log in to this account.",
  /** button of the dialog (verb) */
  logOutConfirmButton: "Log out",
  /** title and button */
  settings: "Settings",
  /** section of the settings */
  settingsGeneral: "General",
  /** button or title */
  moreSettings: "More settings",
  /** setting: light or dark look of the app */
  colorScheme: "Color scheme",
  /** a colour scheme: bright, not "not heavy" */
  colorSchemeLight: "Light",
  /** a colour scheme */
  colorSchemeDark: "Dark",
  /** a colour scheme: as the phone's system has it */
  colorSchemeSystem: "System",
  /** setting */
  language: "Language",
  /** title of a list */
  selectLanguage: "Select Language",
  /** setting: the language in which the AI answers */
  respondLanguage: "Respond language",
  /** setting: the enter key sends the message */
  sendByEnter: "Send by Enter",
  /** explains the setting */
  sendByEnterExplanation: "When enabled, the enter button on keyboard will be replaced by send",
  /** setting: the phone vibrates lightly at a touch */
  hapticFeedback: "Haptic feedback",
  /** title: chat apps of other makers in which Tessor can be used */
  messagingApps: "Messaging Apps",
  /** row and title: about this app */
  about: "About",
  /** row and title: about the makers of the app */
  aboutUs: "About",
  /** row: rate the app in the store */
  rateUs: "Rate us",
  /** row */
  contactUs: "Contact us",
  /** title or button */
  contactUsTitle: "Contact us",
  /** row */
  helpAndFeedback: "Help & Feedback",
  /** explains the help page */
  askTechnicalSupport: "Ask your question and get technical support right away.",
  /** title of the sheet in which the user judges an answer */
  sendFeedback: "Send Feedback",
  /** hint of a text field for feedback */
  additionalDetails: "Additional details",
  /** toast */
  thanksForFeedback: "Thanks for your feedback",
  /** reason why an answer was bad */
  feedbackInaccurate: "Inaccurate",
  /** reason why an answer was bad */
  feedbackUnhelpful: "Unhelpful",
  /** reason why an answer was bad */
  feedbackOffensive: "Offensive",
  /** heading of the list of new things; English has a blank before the colon */
  recentUpdates: "Recent updates :",
  /** noun: a group that shares an account */
  team: "Team",
  /** noun: the user's own or a team's area */
  workspace: "Workspace",
  /** row: go to another team */
  switchTeam: "Switch Team",
  /** title of a list */
  selectTeam: "Select Team",
  /** the user's own area, as opposed to a team's */
  teamPersonal: "Personal",
  /** badge: only for this team */
  teamExclusive: "Exclusive",
  /** toast: {name} is the team */
  switchedToTeam: "Switched to「{name}」",

  // Names of languages, each written in the language of the translation

  /** Names of languages */
  languageArabic: "Arabic",
  /** Names of languages */
  languageBengali: "Bengali",
  /** Names of languages */
  languageCantoneseHongKong: "Cantonese(Hong Kong)",
  /** Names of languages */
  languageCatalan: "Catalan",
  /** Names of languages */
  languageChinese: "Chinese",
  /** Names of languages */
  languageChineseHongKong: "Chinese(Hong Kong)",
  /** Names of languages */
  languageChineseSimplified: "Chinese(Simplified)",
  /** Names of languages */
  languageChineseTaiwan: "Chinese(Taiwan)",
  /** Names of languages */
  languageCroatian: "Croatian",
  /** Names of languages */
  languageCzech: "Czech",
  /** Names of languages */
  languageDanish: "Danish",
  /** Names of languages */
  languageDutch: "Dutch",
  /** Names of languages */
  languageEnglish: "English",
  /** Names of languages */
  languageFinnish: "Finnish",
  /** Names of languages */
  languageFrench: "French",
  /** Names of languages */
  languageGerman: "German",
  /** Names of languages */
  languageGreek: "Greek",
  /** Names of languages */
  languageHebrew: "Hebrew",
  /** Names of languages */
  languageHindi: "Hindi",
  /** Names of languages */
  languageHungarian: "Hungarian",
  /** Names of languages */
  languageIndonesian: "Indonesian",
  /** Names of languages */
  languageItalian: "Italian",
  /** Names of languages */
  languageJapanese: "Japanese",
  /** Names of languages */
  languageKorean: "Korean",
  /** Names of languages */
  languageMalay: "Malay",
  /** Names of languages */
  languageNorwegian: "Norwegian",
  /** Names of languages */
  languagePersian: "Persian",
  /** Names of languages */
  languagePolish: "Polish",
  /** Names of languages */
  languagePortuguese: "Portuguese",
  /** Names of languages */
  languagePortugueseBrazil: "Portuguese(Brazil)",
  /** Names of languages */
  languageRomanian: "Romanian",
  /** Names of languages */
  languageRussian: "Russian",
  /** Names of languages */
  languageSlovak: "Slovak",
  /** Names of languages */
  languageSpanish: "Spanish",
  /** Names of languages */
  languageSpanishLatinAmerica: "Spanish(Latin America)",
  /** Names of languages */
  languageSwedish: "Swedish",
  /** Names of languages */
  languageThai: "Thai",
  /** Names of languages */
  languageTurkish: "Turkish",
  /** Names of languages */
  languageUkrainian: "Ukrainian",
  /** Names of languages */
  languageVietnamese: "Vietnamese",

  // Chat and messages

  /** noun: the chat with the AI, also the tab of that name */
  chat: "Chat",
  /** button: begin a new conversation */
  newChat: "New Chat",
  /** button */
  startChat: "Start Chat",
  /** label of a function: chat with the AI, begin to chat */
  chatting: "Chatting",
  /** explains "chatting" */
  chatAboutAnything: "Chat with Tessor about anything that interests you.",
  /** empty list */
  noChatYet: "No chat yet.",
  /** the AI greets the user */
  howCanIHelp: "How can I help you today?",
  /** first message of the AI */
  greetingAssistant: "Hello, I am your All-in-One AI Assistant. How can I help you today?",
  /** noun: hint of the input field or name of a kind */
  message: "Message",
  /** shown in place of a message that the app cannot show */
  unsupportedMessageType: "Unsupported Message Type",
  /** hint of a text field */
  enterSuggestedReply: "Enter suggested reply",
  /** a ready answer that the user can tap */
  suggestedReply: "Suggested reply",
  /** heading above suggested questions */
  questionsYouMayLike: "Questions you may be interested in:",
  /** the user changes a sent question */
  editQuestion: "Edit question",
  /** the user changes the AI's answer */
  editResponse: "Edit response",
  /** button: the AI answers once more */
  answerAgain: "Answer again",
  /** button (verb): make the answer once more */
  regenerate: "Regenerate",
  /** hint of a field: what the next answer should do better */
  regenerationPrompt: "Enter Regeneration Prompt",
  /** hint or button: ask a further question */
  continueToAsk: "Continue to ask",
  /** button: go on about this in a chat */
  continueInChat: "Continue in Chat",
  /** button (verb), for screen readers: send the typed message */
  sendMessage: "Send",
  /** button (verb), for screen readers: stop the answer that is being written */
  stopAnswer: "Stop",
  /** button, for screen readers: scroll down to the newest message */
  goToNewestMessage: "Go to the newest message",
  /** button, for screen readers: an earlier version of the question or answer */
  previousVersion: "Previous version",
  /** button, for screen readers: a later version of the question or answer */
  nextVersion: "Next version",
  /** the answer was stopped while it was being written */
  canceledWhileTexting: "Canceled while texting. Please retry.",
  /** menu entry (verb): quote this message, not a price offer */
  quote: "Quote",
  /** menu entry: choose a part of the text */
  selectText: "Select text",
  /** button (verb): this answer is good; not "similar to" */
  like: "Like",
  /** button (verb): this answer is bad */
  dislike: "Dislike",
  /** menu entry (verb): the AI explains the chosen text */
  explain: "Explain",
  /** menu entry and instruction to the AI */
  makeShorter: "Make it shorter",
  /** menu entry and instruction to the AI */
  makeLonger: "Make it longer",
  /** menu entry: the tone of a text */
  changeTone: "Change the tone",
  /** instruction to the AI; {tone} is one of the seven tones */
  changeToneTo: "Change the tone to be {tone}",
  /** title of the list of tones */
  selectTone: "Select Tone",
  /** a tone of writing */
  toneAmicable: "Amicable",
  /** a tone of writing: relaxed */
  toneCasual: "Casual",
  /** a tone of writing */
  toneFriendly: "Friendly",
  /** a tone of writing */
  toneProfessional: "Professional",
  /** a tone of writing */
  toneWitty: "Witty",
  /** a tone of writing */
  toneFunny: "Funny",
  /** a tone of writing */
  toneFormal: "Formal",
  /** instruction to the AI and menu entry; {language} is the name of a language */
  translateTo: "Translate to {language}",
  /** instruction to the AI; keep $[lang] as it is, a language name takes its place */
  translateTextInstruction: "Translate this text to $[lang].",
  /** instruction to the AI */
  clarifyTextInstruction: "Clarify this text and define any technical terms.",
  /** offers to use the text from the clipboard */
  textYouCopied: "Text You Copied",
  /** button: send a picture in the chat */
  sendImage: "Send Image",
  /** hint or button; GPT-5 is a name */
  askModel: "Ask GPT-5",
  /** function: the AI looks on the internet */
  searchTheWeb: "Search the web",
  /** button: several models answer side by side */
  compareAll: "Compare all",
  /** button: compare this answer with another model's */
  compareTo: "Compare to",
  /** noun: the AI's thinking before the answer */
  reasoning: "Reasoning",
  /** the AI thinks */
  thinking: "Thinking...",
  /** how long the AI has thought; one form for every number */
  thoughtFor: "Thought for {seconds} seconds",
  /** shown when the AI thinks for long */
  complexIssue: "Current issue is complex and may take longer to process",
  /** the answer uses that many web pages */
  basedOnSources: "Based on {count} search sources",
  /** title: further information that goes along with a question */
  extraChatContext: "Extra chat context",

  // Chat: models and knowledge sources

  /** noun: AI models */
  models: "Models",
  /** empty list of AI models */
  noModels: "No models",
  /** name, the same in every language */
  modelGpt5: "GPT-5",
  /** the free, simple AI model */
  basicModel: "Basic Model",
  /** group of AI models */
  standardModels: "Standard models",
  /** group of AI models */
  advancedModels: "Advanced models",
  /** menu entry: use another AI model */
  switchModel: "Switch model",
  /** button: use another AI model */
  switchModelButton: "Switch Model",
  /** title of the list of AI models */
  switchModelTitle: "Switch Model",
  /** where the AI looks for knowledge */
  knowledgeSource: "Knowledge Source",
  /** title of a list */
  chooseKnowledgeSource: "Choose Knowledge Source",
  /** empty list */
  noKnowledgeSources: "No knowledge sources",
  /** describes the knowledge source "General" */
  generalKnowledgeSourceDescription: "Search across a comprehensive knowledge base, ideal for most everyday use cases",
  /** text of a dialog; the model names stay */
  knowledgeSourceSwitchesModel:
    "Only GPT-5 and Claude 4.5 Sonnet support selecting knowledge sources. Once confirmed, the model will switch to GPT-5.",
  /** text of a dialog; "General" as in "generalLabel" */
  modelSwitchesKnowledgeSource:
    "Only GPT-5 and Claude 4.5 Sonnet support selecting knowledge sources. Once confirmed, the knowledge source will switch to General.",

  // Chat: settings

  /** title */
  chatSettings: "Chat settings",
  /** setting */
  chatFontSize: "Chat font size",
  /** a size of the text */
  fontSizeNormal: "Normal",
  /** a size of the text */
  fontSizeLarge: "Large",
  /** explains the setting */
  chatFontSizeExplanation: "Affects the text in the chat only, not the text on the interface.",
  /** setting: how the page moves by itself */
  autoScroll: "Auto Scroll",
  /** explains the setting */
  autoScrollExplanation: "Controls how the page scrolls after sending a message.",
  /** a choice of the scroll setting */
  scrollToBottom: "Always scroll to bottom",
  /** a choice of the scroll setting: the new question moves to the top */
  scrollNewPage: "Turn a new page",

  // Chat: temporary chats

  /** a chat that is not kept */
  temporaryChat: "Temporary Chat",
  /** it neither appears in the history nor uses or creates memory */
  temporaryChatExplanation: "Temporary chat won't appear in history, use or create memory.",
  /** toast; English has no blank after the comma */
  temporaryChatNoHistory: "You are in a temporary chat,chat history is currently unavailable.",
  /** button */
  exitTemporaryChat: "Exit Temporary Chat",

  // Chat: skills, things that the AI may use in a chat

  /** noun: abilities of the AI */
  skills: "Skills",
  /** Chat */
  skillEnabledHint: "Once the skill is enabled, you can use it by chatting with Tessor.",
  /** title: skills that the user switches on */
  customSkills: "Custom skills",
  /** hint */
  customSkillsAdvancedOnly: "Custom skills only available in Advanced models",
  /** text of a dialog */
  skillModelSwitchTurnsOff:
    "Currently only GPT-5 and Claude 4.5 Sonnet support custom skills. After confirming the model switch, the skill will be turned off.",
  /** text of a dialog */
  skillSelectionSwitchesModel:
    "Currently only GPT-5 and Claude 4.5 Sonnet support custom skills. After confirming the skill selection, the model will switch to GPT-5.",
  /** write Tessor in Latin letters */
  skillImageDescription:
    "Tessor can use GPT Image to create images based on your needs. Available on GPT-5 and Claude 4.5 Sonnet.",
  /** name of a skill: put events into the calendar */
  skillCalendar: "Book Calendar Events",
  /** write Tessor in Latin letters */
  skillCalendarDescription:
    "Tessor can create calendar events based on your requests or flight screenshots. Available on GPT-5 and Claude 4.5 Sonnet.",
  /** name of a skill */
  skillMindMap: "Generate Mindmap",
  /** write Tessor in Latin letters */
  skillMindMapDescription:
    "Tessor can generate a mind map based on your ideas. Available on basic model, GPT-5 and Claude 4.5 Sonnet.",
  /** noun: a drawing of ideas and their branches */
  mindMap: "Mind Map",
  /** explains the sheet; ar, fa, hi, ru, uk write Tessor in their own script */
  mindMapEnterIdeas: "Enter your ideas, Tessor will help you make a mind map.",
  /** label of a switch */
  mindMapToggle: "Turn on/off mind mapping in chat",
  /** hint of a text field */
  mindMapHint: "Describe your desired mind map here.",
  /** button: make the mind map */
  mindMapStart: "Start Generate",

  // Chat: sample requests to the assistant, written as the user would say them

  /** Chat */
  promptBarbecue: "Write a text inviting my neighbors to a barbecue",
  /** Chat */
  promptExplainAi: "Explain AI to a 5-year-old kid",
  /** Chat */
  promptTripTokyo: "Plan a trip to Tokyo in April",
  /** Chat */
  promptPizzaNames: "Suggest some names for a pizza restaurant",
  /** Chat */
  promptPetHospital: "Design a database schema for a pet hospital",
  /** Chat */
  promptProductProposal: "Draft a proposal for a new product launch",
  /** Chat */
  promptSickLeave: "Write an email to request sick leave",
  /** Chat */
  promptOnlineSales: "Map out a strategy for increasing online sales",
  /** Chat */
  promptWeddingSong: "Compose a song to celebrate a friend's wedding",
  /** Chat */
  promptBirthdayPlaylist: "Create a playlist for a 30th birthday party",

  // Bots: assistants with a character or a task of their own

  /** title; Chinese: 智能体, 智能體 */
  bots: "Bots",
  /** title or tab; Chinese: zh agents (智能体), zh_HK and zh_TW robots (機器人) */
  allBots: "All Bots",
  /** title of a row */
  popularBots: "Popular Bots",
  /** title or tab: bots that the user made */
  myBots: "My Bots",
  /** tab: bots that the user made */
  myBotsTab: "My Bots",
  /** empty search result; Chinese: 智能体, 智能體 */
  noRelatedBots: "No related bots found",
  /** button: call a bot into the chat by its name; Chinese: 智能体, 智能體 */
  mentionBot: "Mention Bot",
  /** verb: look through all bots */
  explore: "Explore",
  /** button and title */
  createBot: "Create bot",
  /** invites the user */
  createOwnBot: "Create your own bot",
  /** toast */
  createBotFailed: "Create bot failed",
  /** title */
  editBot: "Edit bot",
  /** button */
  shareBot: "Share bot",
  /** notice in place of the bot */
  botDeleted: "This bot has been deleted",
  /** title */
  botSettings: "Bot settings",
  /** title */
  botDetails: "Bot details",
  /** label of a field; Chinese: 智能体, 智能體 */
  botName: "Bot name",
  /** label of a field */
  botDescription: "Bot description",
  /** an example of what a bot is told to be */
  botInstructionsHint:
    "Example: You are an experienced science fiction writer. You excel at creating unique futuristic worlds and engaging storylines.",
  /** button: the AI fills in the bot by itself */
  botAutoCreate: "Auto-create",
  /** noun: the bot's opening words */
  botPrologue: "Prologue",
  /** explains "botPrologue" */
  botPrologueExplanation: "The first sentence to start a chat.",
  /** example of a question to a bot about folk stories */
  botPrologueExample: "What interesting folk stories are?",
  /** example of a bot's answer */
  botReplyExample:
    "Folk stories are traditional stories passed down from generation to generation. They often reflect the culture and values of a society.",
  /** explains the suggested questions of a bot */
  botSuggestionsExplanation: "Displayed after the opening remarks to guide users to initiate a chat.",
  /** title: who may use the bot */
  botPermissions: "Permissions",
  /** title: who may use the bot */
  botChangePermissions: "Change permissions",
  /** adjective: everybody may use the bot */
  botPublic: "Public",
  /** keep the middle dot with its blanks */
  botPublicExplained: "Public · Anyone can chat",
  /** only the user may use the bot */
  botPrivate: "Only myself",
  /** toast */
  botPublished: "Published successfully",
  /** button or title: a bot kept among the favourites */
  favoriteBot: "Favorite Bot",
  /** toast: added to the favourites */
  botCollected: "Collected",
  /** toast */
  botUncollected: "Removed from favorites",

  // History and favourites

  /** title: earlier chats */
  history: "History",
  /** title */
  chatHistory: "Chat History",
  /** tab: all earlier chats */
  allHistory: "All History",
  /** empty list */
  noHistory: "No history yet",
  /** empty list, with a full stop */
  noHistoryYet: "No history yet.",
  /** toast */
  addedToHistory: "Added to history",
  /** the newest conversation */
  lastChat: "Last chat",
  /** group of a list by day: the last 7 days */
  previous7Days: "Previous 7-day",
  /** group of a list by day: the last 30 days */
  previous30Days: "Previous 30-day",
  /** menu entry: rename a conversation */
  editTitle: "Edit title",
  /** hint of a text field */
  enterNewTitle: "Please input new title",
  /** text of a dialog */
  deleteAllConversationsConfirm: "Are you sure to delete all conversations? Favorites will be retained.",
  /** conversations among the favourites */
  starredChats: "Starred chats",
  /** text of a dialog */
  deleteStarredChatsConfirm: "Delete all starred chats? This action cannot be undone.",
  /** menu entry (verb): add to the favourites */
  favorite: "Favorite",
  /** menu entry (verb): take out of the favourites */
  unfavorite: "Unfavorite",
  /** menu entry (verb) */
  removeFromFavorites: "Remove from favorites",
  /** noun, title: things that the user keeps */
  favorites: "Favorites",
  /** noun, tab: things that the user keeps */
  favoritesTab: "Favorites",
  /** noun: group of a list */
  favoritesGroup: "Favorites",
  /** noun, title */
  myFavorites: "My Favorites",
  /** toast */
  favoriteAdded: "Added to Favorites",
  /** toast */
  favoriteAddedNotice: "Added to Favorites",
  /** toast */
  favoriteRemoved: "Removed from Favorites",
  /** toast */
  favoriteRemovedNotice: "Removed from Favorites",

  // Memory: what the AI remembers about the user

  /** noun: what the AI remembers, not the phone's storage */
  memory: "Memory",
  /** title of the page: what the AI remembers */
  memoryTitle: "Memory",
  /** title */
  tessorMemory: "Tessor's Memory",
  /** title */
  memoryAboutYou: "Tessor's memory about you",
  /** title above an example chat */
  memoryExampleTitle: "Tessor's Memory Example",
  /** invites the user to switch memory on */
  memoryUnlock: "Unlock Memory for personalized responses.",
  /** "Memory" and "Learn from chat" are names of functions */
  memoryExplanation:
    "The content of Memory will be applied in all your conversations with Tessor. Enable Learn from chat or provide your preferences for personalized responses.",
  /** as "memoryExplanation", ends with a blank; write Tessor in Latin letters */
  memoryPageExplanation:
    "The content of Memory will be applied in all your conversations with Tessor. Enable Learn from Chat or provide your preferences for personalized responses. ",
  /** name of a switch: the AI learns from what the user writes */
  memoryLearnFromChat: "Learn from chat",
  /** write Tessor in Latin letters */
  memoryLearnFromChatExplanation:
    "Enable Tessor to learn from your chat to update memory. Available in GPT-5 & Claude 4.5 Sonnet models.",
  /** notice after switching it on */
  memoryLearnsNow: "Tessor can now learn from your chat and provide personalized responses.",
  /** Memory */
  memoryLimitExplanation:
    "Tessor will store up to 15 memories for you. When memory entries are full, no new entries will be added. Tessor will dynamically update and maintain existing memory content.",
  /** means: decide yourself how Tessor understands you; write Tessor in Latin letters */
  memoryPersonalizedExplanation:
    "Personalized how Tessor understands you and how you want Tessor to respond. This memory won't be automatically updated or deleted.",
  /** ar, fa, ru, uk write Tessor in their own script */
  memoryPersonalizeExplanation:
    "Personalize how Tessor responds to you. These memories will not be automatically updated or deleted.",
  /** Memory */
  memoryAboutYouExplanation:
    "Enter your information to help Tessor better understand you. These memories will not be automatically updated or deleted.",
  /** title: what the user says about himself or herself */
  memoryAboutYouLabel: "About you",
  /** hint of a text field; keep the three lines */
  memoryAboutYouPrompts: "Where are you from?\nWhat's your hobby and interest?\nWhat do you do?",
  /** title */
  memoryResponseLabel: "How would you like Tessor to respond?",
  /** hint of a text field; keep the three lines */
  memoryResponsePrompts:
    "How would you like Tessor to address you?\nWhat tone should Tessor use when responding?\nHow long should Tessor's responses be?",
  /** hint of a text field; keep the three lines; ar, fa, ru, uk write Tessor in their own script */
  memoryBehaviourPrompts:
    "How formal or casual should Tessor be?\nShould Tessor have opinions on topics or remain neutral?\nHow and when should Tessor use tools?",
  /** hint of a text field: what the user may say about himself or herself */
  memoryWriterExample: "Example: I'm an experienced science fiction writer.",
  /** example chat: the user */
  memoryExampleRequest: "When I need to refine a title, give me a bilingual version in English and French.",
  /** example chat: the AI */
  memoryExampleReply: "Okay, I will provide a bilingual version in English and French when refining the title.",
  /** example of a memory */
  memoryExampleTitlePreference: "Prefer English and French when refining the title.",
  /** example of a memory */
  memoryExampleWorkingLanguage: "Use English and French as working language.",
  /** example of a memory: the user loves to travel */
  memoryExampleTravel: "Loves to travel.",
  /** button (verb): manage the memories */
  memoryManage: "Manage",
  /** title or button */
  memoryManageTitle: "Manage Memory",
  /** title of a dialog */
  memoryCreate: "Create Memory",
  /** title of a dialog */
  memoryEdit: "Edit Memory",
  /** empty list; ar, fa, ru write Tessor in their own script */
  memoryEmpty: "Tessor has no memory yet.",
  /** notice in the chat */
  memoryUpdated: "Memory updated",
  /** notice */
  memoryAdded: "New memory added",
  /** title: no room for further memories */
  memoryStorageFull: "Memory storage is full",
  /** text of a dialog */
  memoryStorageFullExplanation: "Please clear any unnecessary memories before proceeding.",
  /** button (verb): the AI shall forget this */
  memoryForget: "Forget",
  /** label in front of a date: forgotten on */
  memoryForgotten: "Forgotten",
  /** label in front of a date: added on */
  memoryAddedOn: "Added",
  /** heading: the user wants these things to be forgotten */
  memoryUserForgets: "Users choose to forget:",
  /** title of a dialog */
  memoryDeleteConfirm: "Are you sure to delete the memory?",
  /** text of a dialog, no full stop; ar, fa, ru, uk write Tessor in their own script */
  memoryDeleteExplanation: "Tessor will delete this memory, and this action cannot be undone",
  /** title of a dialog: delete all memories */
  memoryClearConfirm: "Are you sure to clear your memory?",
  /** text of a dialog; write Tessor in Latin letters */
  memoryClearExplanation: "Tessor will forget all information about your chat, and this action cannot be undone.",
  /** title: a memory that the AI proposes */
  memorySuggestion: "Memory suggestion",
  /** ar, fa, ru, uk write Tessor in their own script */
  memorySuggestionsExplanation: "Tessor will suggest or update memories based on your messages.",
  /** "adopted" as in "memoryAdopt" */
  memoryOnlyAdopted: "Only adopted memories will be remembered and stored.",
  /** empty list */
  memoryNoSuggestions: "No suggestions",
  /** button (verb): accept the proposed memory, not a child */
  memoryAdopt: "Adopt",
  /** button (verb): refuse the proposed memory */
  memoryReject: "Reject",
  /** button or title */
  memoryRejectSuggestion: "Reject suggestion",
  /** title of a dialog */
  memoryRejectAllConfirm: "Are you sure to reject all suggestions?",
  /** state: the proposed memory was refused */
  memoryAdoptionDeclined: "Adoption declined",
  /** label in front of the old text; English has a blank before the colon */
  memoryBefore: "Before :",
  /** label in front of the new text; English has a blank before the colon */
  memoryNow: "Now :",

  // Notes (memos)

  /** noun: a written note */
  note: "Note",
  /** title of a dialog; Memo is the name of the function */
  memoDelete: "Delete this Memo",
  /** empty list; keep "Memo" in Latin letters */
  memoEmpty: "Create a Memo to start your knowledge database.",
  /** heading of the share sheet */
  memoWhoCanAccess: "Who can access this Memo",

  // Voice: reading aloud, dictation, calls

  /** menu entry (verb): read the text aloud */
  speak: "Speak",
  /** setting: answers are read aloud by themselves */
  autoReading: "Auto Reading",
  /** state: the text is being read aloud */
  readingAloud: "Reading...",
  /** state: reading aloud is being prepared */
  readingAloudLoading: "Reading loading...",
  /** toast: no reading aloud during dictation */
  readingUnavailable: "Voice input active, reading is unavailable",
  /** noun: the sound of a speaker, also a section of the settings */
  voice: "Voice",
  /** label of a button: speak while holding it */
  holdToSpeak: "Hold to speak",
  /** label of a button */
  tapToSpeak: "Tap to speak",
  /** button or hint */
  startSpeaking: "Start speaking",
  /** hint while the microphone is on */
  startSpeakingHint: "Start speaking...",
  /** the AI invites the user to speak */
  pleaseSpeakListening: "Please speak. I am listening.",
  /** hint during a voice chat */
  tapToSendManually: "Tap to send manually",
  /** hint: stop the AI from speaking */
  tapToInterrupt: "Tap to interrupt",
  /** hint during a recording */
  swipeUpToCancel: "Swipe up to cancel",
  /** hint during a recording */
  releaseToComplete: "Release to complete, swipe up to cancel",
  /** toast */
  recordingTooShort: "Recording time is too short",
  /** the AI did not understand */
  speechNotUnderstood: "I didn't understand that. Could you say it again, please?",
  /** the AI did not hear it */
  speechMissed: "Sorry to miss what you said. Could you please repeat it?",
  /** hint: two names of languages */
  speakLanguages: "Speak {language1} or {language2}",
  /** text of a dialog: end the voice chat */
  exitCurrentChatConfirm: "Are you sure you want to exit the current chat?",
  /** title: talk with the AI as on the phone */
  liveVoiceChat: "Live Voice Chat",
  /** state of a voice chat */
  callInterrupted: "The call is interrupted, tap to resume the call",

  // Voice: scenes of the live voice chat

  /** title of the list of scenes */
  chatScene: "Chat scene",
  /** describes a scene */
  sceneAssistantDescription: "Your go-to AI helper",
  /** describes a scene */
  sceneFastAssistantDescription: "Faster, smarter voice assistant",
  /** name of a scene: practise a job interview */
  sceneInterview: "Mock Interview",
  /** describes "sceneInterview" */
  sceneInterviewDescription: "Your personal interview prep coach",
  /** name of a scene: practise speaking English */
  sceneEnglish: "English Chat",
  /** describes "sceneEnglish" */
  sceneEnglishDescription: "Your friendly English chat companion",
  /** name of a scene: a friend to confide in */
  sceneConfidant: "Digital Confidant",
  /** describes "sceneConfidant" */
  sceneConfidantDescription: "I'm here to listen, anytime",
  /** name of a scene: the AI tells stories */
  sceneStory: "Story Time",
  /** describes "sceneStory" */
  sceneStoryDescription: "Storyteller at your service",
  /** name of a scene: the AI mocks the user in a funny way */
  sceneRoast: "Roast Master",
  /** name or description of a scene: argue with the AI */
  sceneDebate: "Simulated Debate",

  // Voice: voices and cloning

  /** title: voices that the user made */
  myVoices: "My Voices",
  /** title: voices that come with the app */
  systemVoices: "System Voices",
  /** name of a cloned voice */
  voiceOf: "The Voice of {name}",
  /** explains the choice of a voice */
  voiceOnlyForBots: "Only applies to bots without custom voices",
  /** button: make an artificial copy of the user's voice */
  cloneMyVoice: "Clone my voice",
  /** button: copy a voice from a video */
  cloneFromSocialMedia: "Clone from social media",
  /** title or hint */
  cloneOrChooseVoice: "Clone your voice or choose another voice",
  /** title of a list */
  cloneSelectLanguage: "Select language to clone",
  /** title above the text that the user reads aloud */
  clonePleaseRead: "Please read",
  /** the user reads it aloud for the copy of the voice */
  clonePleaseReadExplanation: "Please read the following text naturally and fluently in a quiet environment",
  /** state */
  cloning: "Cloning, please wait...",
  /** toast */
  cloneSucceeded: "Cloned successfully",
  /** toast */
  cloneFailed: "Clone failed",

  // Voice: translator

  /** noun: spoken translation */
  interpreting: "Interpreting",
  /** feature of the translator */
  translateAsYouTalk: "Translate as you talk",
  /** describes the feature */
  translateAsYouTalkDescription: "Just speak and translation will be played.",
  /** feature of the translator */
  accurateAndSmart: "Accurate and smart",
  /** describes the feature */
  accurateAndSmartDescription: "AI translation adapts to your every situation.",
  /** feature of the translator */
  languagesAutoDetected: "Languages are auto-detected",
  /** source and target language */
  languagesAutoDetectedDescription: "Source and target will be detected automatically.",
  /** noun: the language that is translated from */
  sourceLanguage: "Source",
  /** noun: the language that is translated into */
  targetLanguage: "Target",
  /** state */
  translating: "Translating...",

  // Search agent: the AI searches the web in several steps

  /** name of the function */
  aiSearch: "AI Search",
  /** name of the function */
  tessorSearch: "Tessor Search",
  /** name of the better search */
  tessorSearchPro: "Tessor Search Pro",
  /** heading above the answer */
  searchAgentSays: "Search Agent Says",
  /** invites the user to the AI search */
  smarterAnswers: "Get smarter answers in AI Search",
  /** noun: a search; title or tool */
  search: "Search",
  /** state */
  searching: "Searching...",
  /** title above the steps of a search */
  searchProcess: "Search Process",
  /** for 2 and more steps */
  searchStepsCompleted: "{count} steps completed",
  /** for 0 and 1 step: the same text as "searchStepsCompleted" but in de, uk and pt */
  searchStepCompleted: "{count} steps completed",
  /** noun: web pages that the answer uses */
  sources: "Sources",
  /** title of the list of sources */
  allSources: "All Sources",
  /** noun, heading above the answer */
  answer: "Answer",
  /** hint of a text field: the user answers a question of the AI */
  inputYourThinking: "Input your thinking",
  /** notice: the user stopped the answer */
  stoppedAnswering: "You have stopped answering",
  /** title */
  recentSearches: "Recent Searches",
  /** sample search */
  searchExampleWeight: "How to lose weight",
  /** sample search: how to ski */
  searchExampleSki: "Guide to ski",
  /** sample search */
  searchExampleNewYork: "Plan a trip to New York",
  /** heading of the share sheet */
  whoCanAccessSearchResult: "Who can access this search result",

  // Browser

  /** hint of the address field */
  searchOrEnterWebsite: "Search or enter website",
  /** hint of the address field: search or type a site's address */
  searchOrEnterAddress: "Search or enter website",
  /** noun: the address of a web page */
  address: "Address",
  /** noun, tab: visited websites */
  website: "Website",
  /** noun, tab: earlier searches */
  searchTab: "Search",
  /** title: visited pages */
  browsingHistory: "Browsing History",
  /** title */
  browserSettings: "Browser settings",
  /** setting: old tabs of the browser close by themselves */
  autoClearTabs: "Auto Clear Tabs",
  /** a choice of "autoClearTabs" */
  clearTabsNever: "Never",
  /** a choice of "autoClearTabs" */
  clearTabsAfterDay: "After 1 Day",
  /** a choice of "autoClearTabs" */
  clearTabsAfterWeek: "After 1 Week",
  /** a choice of "autoClearTabs" */
  clearTabsAfterMonth: "After 1 Month",
  /** button: tabs of the browser */
  closeAllTabs: "Close All Tabs",
  /** row: delete what the browser has stored */
  clearBrowserData: "Clear Browser Data",
  /** title of a dialog */
  clearBrowserDataConfirm: "Are you sure to Clear browser data?",
  /** text of a dialog */
  clearBrowserDataExplanation: "This will delete all your browse history, file caches and cookies.",
  /** toast */
  browserDataCleared: "Browser data cleared",
  /** empty list: favourite websites */
  noFavoritesYet: "No favorites yet. Go and add one.",
  /** hint: the first four favourite websites */
  topFourOnHomepage: "The top 4 will be displayed on the homepage",
  /** name of a tool: translate a web page */
  webTranslation: "Web translation",
  /** setting: translate web pages by themselves */
  autoTranslate: "Auto Translate",
  /** the translation stands beside the original text */
  parallelTranslate: "Parallel Translate",
  /** switch: also show the text that was translated */
  showOriginalText: "Show Original Text",
  /** switch: translated text is underlined */
  showUnderline: "Show Underline",

  // Summaries of web pages, videos and files

  /** noun, tab */
  summary: "Summary",
  /** noun, tab: the most important moments of a video */
  highlights: "Highlights",
  /** heading above the list */
  highlightsHeading: "Highlights:",
  /** empty list */
  noHighlights: "No highlights for this video",
  /** Summaries of web pages */
  highlightsError: "Highlights generation error. Tap to retry.",
  /** Summaries of web pages */
  summaryError: "Summary generation error. Tap to retry.",
  /** toast or state: no summary could be made */
  summarizeError: "Summarize error",
  /** button (verb) */
  summarize: "Summarize",
  /** button: summarize this page */
  summarizeThisPage: "Summary this page",
  /** button */
  summarizeVideo: "Summarize Video",
  /** state */
  summarizing: "Summarizing...",
  /** toast: the summary is not ready yet */
  summarizingTryLater: "Summarizing... Please try again later.",
  /** state */
  summaryFinished: "Summary finished",
  /** toast: no summary of this video */
  videoTooLong: "Video too long. Please try another or videos with subtitles.",
  /** title or name of a tool */
  articleSummary: "Article Summary",
  /** title or name of a tool */
  pdfSummary: "PDF Summary",
  /** name of a tool: reads a web page by its link */
  linkReader: "Link Reader",
  /** title or name of a tool */
  youtubeSummary: "YouTube Summary",
  /** Summaries of web pages */
  youtubePasteExplanation: "Paste URL for a YouTube Video. Tessor will summarize it for you!",
  /** hint of a text field */
  youtubePasteHint: "Paste YouTube video link here",
  /** toast */
  youtubeInvalidLink: "Invalid YouTube link: {link}",
  /** toast */
  youtubeClipboardEmpty: "The clipboard is empty. Please copy a YouTube video link first.",

  // Images

  /** noun: a picture */
  image: "Image",
  /** noun: name of the function that draws pictures (Chinese: 画图) */
  imageDrawing: "Image",
  /** noun: a picture as a file or a kind of content (Chinese: 圖片, 图片) */
  imageFile: "Image",
  /** noun: a photograph */
  photo: "Photo",
  /** verb or name of the function: the AI draws a picture */
  draw: "Draw",
  /** button or name of a tool */
  createImage: "Create Image",
  /** button or name of a tool */
  generateImage: "Generate Image",
  /** noun, title */
  imageGeneration: "Image Generation",
  /** noun, name of a tool */
  imageGenerator: "Image generator",
  /** pictures appear while the user types; th, vi, zh_HK and zh say real-time image generation */
  realtimeGeneration: "Realtime Generation",
  /** button: let the AI make the picture */
  aiGenerate: "AI generate",
  /** button (verb): make the picture or video */
  generateButton: "Generate",
  /** button (verb): make the picture */
  generateImageButton: "Generate",
  /** button (verb): make the picture once more */
  regenerateImage: "Regenerate",
  /** state */
  generating: "Generating...",
  /** state or toast */
  generationFailed: "Generation failed",
  /** toast */
  generationLimitReached: "You've reached the creation limit. Please take a short break and try again later.",
  /** Images */
  generatedImagePlaceholder: "The generated image will be displayed here",
  /** button: go and make a picture */
  goCreate: "Go Create",
  /** button: begin with a picture made by the AI */
  startWithAiImage: "Start with AI Image",
  /** hint of a text field */
  describeImage: "Describe your desired image",
  /** the AI asks after making pictures */
  imageFeedbackQuestion: "What do you think of these images?",
  /** playful remark about the pictures: a masterpiece of the absurd */
  imageRoast: "Masterpiece of absurd",
  /** setting: width to height of the picture */
  aspectRatio: "Aspect Ratio",
  /** button: the picture to start from */
  selectOriginalImage: "Select original image",
  /** noun: the picture to start from */
  originalImage: "Original image",
  /** hint of a text field */
  describePoses: "Describe desired poses and scene",
  /** button */
  uploadPhoto: "Upload photo",
  /** keep the wide bar */
  supportedImageFormats: "Supported formats: JPG,PNG｜Maximum file size: 10 MB",
  /** noun: a picture that the AI shall follow */
  referenceImage: "Reference image",
  /** button */
  uploadReferenceImage: "Upload reference image",
  /** shown in place of a picture */
  imageLoadingError: "Image loading error",
  /** toast */
  imageFileMissing: "Image file does not exist",
  /** toast */
  imageSaveFailed: "Unable to save this image",
  /** toast: Photos is the phone's picture collection */
  imageSavedToPhotos: "Image saved to Photos",

  // Image tools

  /** name of a tool: remove a picture's background */
  removeBackground: "Image remove background",
  /** name of a tool: remove text from a picture */
  removeText: "Image remove text",
  /** name of a tool: remove a thing from a picture */
  removeObject: "Image remove object",
  /** name of a tool: make a picture larger and sharper */
  upscaleImage: "Image upscale",
  /** title of a chat; ja and Chinese with a wide colon */
  aiArtUpscale: "AI Art: Upscale",
  /** title of a chat; ja and Chinese with a wide colon */
  aiArtVariation: "AI Art: Variation",
  /** title of a chat; ja and Chinese with a wide colon */
  aiArtTextToImage: "AI Art: Text to image",
  /** name of a tool: tells what is in a picture */
  imageReader: "Image Reader",
  /** title: what shall the AI recognise in the picture */
  identifyQuestion: "What do you want to identify?",
  /** state: the AI looks at the picture */
  identifying: "Identifying...",
  /** request to the AI */
  extractTextFromImage: "Extract text from this image",
  /** request to the AI */
  describePicture: "Describe this picture",
  /** toast: no text was found in the picture */
  noTextDetected: "No text content detected.",

  // Image styles

  /** noun: how the picture is drawn */
  style: "Style",
  /** how many styles there are; one form for every number */
  styleCount: "{count} style",
  /** more than that many styles */
  stylePlusCount: "{count}+ Style",
  /** name of a style: the AI chooses */
  styleAuto: "Auto",
  /** name of a style */
  styleJapaneseAnime: "Japanese Anime",
  /** name of a style */
  styleRealistic: "Realistic",
  /** name of a style */
  styleCyberpunk: "Cyberpunk",
  /** name of a style */
  styleFantasyArt: "Fantasy Art",
  /** name of a style */
  style3dAnime: "3D Anime",
  /** name of a style */
  style3dModeling: "3D Modeling",
  /** name of a style */
  stylePixelArt: "Pixel Art",
  /** name of a style */
  styleComic: "Comic",
  /** name of a style */
  styleOilPainting: "Oil Painting",
  /** name of a style */
  styleWatercolor: "Watercolor Painting",
  /** name of a style */
  styleColoredPencil: "Colored Pencil Drawing",
  /** name of a style: as in a film */
  styleCinematic: "Cinematic",

  // Image and video models

  /** describes an image model */
  imageModelTypography: "Typography art and brand design oriented.",
  /** describes an image model */
  imageModelArtistic: "Specialized in artistic creation with exceptional scene details.",
  /** describes an image model */
  imageModelAbstract: "Excellence in abstract concept visualization.",
  /** describes an image model */
  imageModelCharacters: "Professional-grade character and face generation.",
  /** describes an image model: it can write text into pictures */
  imageModelDiverse: "Diverse styles with text generation support.",
  /** describes an image model */
  imageModelFast: "Fast generation while maintaining quality.",
  /** describes an image model */
  imageModelNatural: "Optimized composition and natural visual rendering.",
  /** describes an image model */
  imageModelLanguage: "Enhanced language comprehension and text generation.",
  /** describes an image model */
  imageModelDetails: "Superior language understanding with rich image details.",
  /** describes a video model */
  videoModelOpenSource:
    "Open-source image-to-video model that converts static images into short videos with fast generation speed.",
  /** describes a video model; 720p in every language */
  videoModelHighQuality: "Create 720p, 30fps high-quality videos in 2-5 minutes.",
  /** describes a video model */
  videoModelQuick: "Generates 10-second 720p videos at 25fps, quickly and efficiently.",
  /** describes a video model; MiniMax stays in Latin letters */
  videoModelMiniMax: "Text-to-video model by MiniMax, offering high-definition and smooth video creation.",
  /** name of a video model; most languages write it in their own script */
  videoModelHailuo: "Hailuo",

  // Videos

  /** noun */
  video: "Video",
  /** noun: tab or section with videos */
  videoTab: "Video",
  /** noun, title */
  videoGeneration: "Video Generation",
  /** button or request */
  createVideo: "Create a video",
  /** button */
  generateVideo: "Generate Video",
  /** button: make the video once more */
  generateAgain: "Generate again",
  /** button: make my own video after this example */
  generateMine: "Generate Mine",
  /** title: choose what to make */
  chooseToGenerate: "Choose to Generate",
  /** name of a tool: a video from a description */
  textToVideo: "Text to Video",
  /** name of a tool: a video from a description */
  textToVideoTool: "Text to Video",
  /** a way to make a video: from a description */
  textToVideoMethod: "Text to video",
  /** name of a tool: a video from a picture */
  imageToVideo: "Image to Video",
  /** name of a tool: a video from a picture */
  imageToVideoTool: "Image to Video",
  /** a way to make a video: from a picture */
  imageToVideoMethod: "Image to video",
  /** a way to make a video: with ready effects */
  creativeEffects: "Creative effects",
  /** the picture that the video begins with */
  firstFrame: "First Frame",
  /** the picture that the video ends with */
  lastFrame: "Last Frame",
  /** in an empty picture slot */
  clickToUploadImage: "Click to upload image here",
  /** hint of a text field */
  describeVideo: "Describe your desired video",
  /** hint of a text field */
  addDescription: "Add additional description",
  /** title: choose an AI model for the video */
  selectModel: "Select Model",
  /** noun: number of picture points, not a decision */
  resolution: "Resolution",
  /** setting: length of the video */
  generateDuration: "Generate duration",
  /** setting: fast or good */
  generateMode: "Generate mode",
  /** a mode: fast */
  modeHighPerformance: "High performance",
  /** a mode: better picture */
  modeHighQuality: "High quality",
  /** setting: how strongly things move */
  motionAmplitude: "Motion Amplitude",
  /** noun: start number of the random choice, not of a plant */
  seed: "Seed",
  /** Videos */
  seedExplanation: "Set the seed for consistent results, it will be randomly generated if not set.",
  /** title: what shall not appear in the video */
  undesiredContent: "Undesired Content",
  /** Videos */
  undesiredContentHint:
    "Describe the content you do not want to appear in the video. For example: blur, distortion, disfigurement, low quality, collage, grainy, logo, abstract, illustration, computer-generated, warped",
  /** setting: how freely the AI follows the description */
  creativityRatio: "Creativity Ratio",
  /** level of "creativityRatio": closely after the description; {value} is a number in parentheses */
  creativityStrict: "Strict Adherence {value}",
  /** level of "creativityRatio"; {value} is a number in parentheses */
  creativityMinor: "Minor Adjustment {value}",
  /** level of "creativityRatio"; {value} is a number in parentheses */
  creativityAdaptation: "Creative Adaptation {value}",
  /** level of "creativityRatio"; {value} is a number in parentheses */
  creativityFree: "Free Creation {value}",
  /** setting: how the camera moves */
  cameraMotionStyle: "Camera Motion Style",
  /** Videos */
  cameraMotionExplanation:
    "If the camera motion style is not specified, the model will intelligently match based on the image or description.",
  /** a camera motion: no motion chosen */
  cameraNone: "None",
  /** a camera motion */
  cameraPanDownZoomOut: "Pan Down and Zoom Out",
  /** a camera motion */
  cameraZoomInPanUp: "Zoom In and Pan Up",
  /** a camera motion: sideways */
  cameraHorizontalPanning: "Horizontal Panning",
  /** a camera motion */
  cameraRotateLeftZoomIn: "Rotate Left and Zoom In",
  /** a camera motion: the camera turns to the side */
  cameraHorizontalTilting: "Horizontal Tilting",
  /** a camera motion */
  cameraRotateRightZoomIn: "Rotate Right and Zoom In",
  /** a camera motion */
  cameraRotational: "Rotational Motion",
  /** a camera motion: the camera turns up or down */
  cameraVerticalTilting: "Vertical Tilting",
  /** a camera motion: up or down */
  cameraVerticalPanning: "Vertical Panning",
  /** a camera motion */
  cameraZoom: "Zoom Out/In",
  /** state; {time} is a ready text */
  generatingEstimatedTime: "Generating... Estimated time: {time}",
  /** state */
  generatingMinutes: "Generating, estimated to take 2-5 minutes. Please wait a moment~",
  /** keep the emoji */
  generatingInBackground:
    "After exiting the page, the AI will continue generating. Track progress via the ⏱️ icon in top-right. Feel free to explore the homepage.",
  /** while a video is being made */
  generatingKeepOpen: "Please don't close Tessor or lock your screen.",
  /** state: waiting in a queue */
  generatingInLine: "In line...",
  /** Videos */
  generatedVideoPlaceholder: "The generated video will be displayed here",
  /** text of a dialog */
  returnToEditing: "Return to Editing and the video will not be saved.",
  /** toast: too many pictures chosen */
  maximumImageCount: "Maximum image count limit exceeded",
  /** Videos */
  videoLoadFailed: "Unable to load video. Please check your network connection and try again.",
  /** Videos */
  videoPlayError: "An error occurred while playing this video. Please try again later.",
  /** Videos */
  videoPlayCodecError:
    "Unable to play this video due to codec incompatibility. The video format may not be supported on this device.",
  /** Videos */
  videoPlayResolutionError: "Unable to play this video. The resolution may be too high for this device.",

  // Videos: animation and endings

  /** name of a tool */
  animationMaker: "Animation maker",
  /** button (verb): add an animation */
  animate: "Animate",
  /** state */
  animationGenerating: "Animation generating...",
  /** state */
  animationGenerated: "Animation generated",
  /** state */
  animationFailed: "Animation generation failed",
  /** text of a dialog; English has a wide question mark */
  animationRemoveConfirm: "Are you sure to remove the animation？",
  /** title: bring your pictures to life */
  animationInvite: "Turn your creation alive",
  /** Videos */
  animationInviteExplanation: "Just wait for a moment, and your images will come to life with animation.",
  /** button: add a last scene to the video */
  addEnding: "Add Ending",
  /** button: change the last scene of the video */
  editEnding: "Edit Ending",
  /** a choice: no last scene */
  noEnding: "No Ending",
  /** toast */
  endingAdded: "Added to end of the video",
  /** Videos */
  endingInvite: "A great ending will make your video even more impressive!",
  /** sentence for the end of a video */
  endingLikeStory: "How do you like this story?",
  /** sentence for the end of a video */
  endingDream: "If this was a dream, I'd rather stay awake.",
  /** sentence for the end of a video */
  endingStoryteller: "Do you think I'm a good storyteller?",
  /** sentence for the end of a video, a reply to "endingStoryteller" */
  endingStopStories: "Please stop telling stories.",
  /** sentence for the end of a video */
  endingHumorous: "Do you think you are very humorous?",
  /** sentence for the end of a video */
  endingStopTelling: "Please stop telling stories.",
  /** sentence for the end of a video */
  endingContinue: "Please continue",
  /** sentence for the end of a video */
  endingDontWant: "I don't want to.",

  // Make it more: pictures that grow step by step from a sample sentence

  /** headline */
  moreHeadline: "Creating has never been easier",
  /** with a few simple words */
  moreExplanation: "Generate fun images and videos effortlessly with simple copywriting.",
  /** sample request, step 1 */
  moreGoblin1: "Create a goblin",
  /** sample request, step 2 */
  moreGoblin2: "It learned magic",
  /** sample request, step 3 */
  moreGoblin3: "It's getting powerful",
  /** sample request, step 4 */
  moreGoblin4: "More Powerful!!!",
  /** sample request, step 1 */
  moreBull1: "Create a bull",
  /** sample request, step 2 */
  moreBull2: "Make it angrier!",
  /** sample request, step 3 */
  moreBull3: "Be more angry!",
  /** sample request, step 4: even more */
  moreBull4: "MOREEEEE!!!",
  /** sample request, step 1: it costs nothing */
  moreOmelette1: "A free omelette",
  /** sample request, step 2 */
  moreOmelette2: "A $10 omelette",
  /** sample request, step 3 */
  moreOmelette3: "A $1,000 omelette!",
  /** sample request, step 4: beyond any price */
  moreOmelette4: "Invaluable omelette!!!",
  /** sample request, step 1 */
  morePizza1: "A man eating pizza",
  /** sample request, step 2 */
  morePizza2: "Pizza gets bigger",
  /** sample request, step 3 */
  morePizza3: "It's even bigger!",
  /** sample request, step 4 */
  morePizza4: "Bigger than the city!!",

  // Artifacts: web pages, charts and code that the AI makes

  /** title: make artifacts; Artifacts is the name of the function */
  artifactsCraft: "Craft Artifacts",
  /** write Tessor in Latin letters */
  artifactsExplanation:
    "When enabled, you can have Tessor help you generate websites, charts, SVGs, and other content.",
  /** Artifacts */
  artifactsKinds: "Generate code snippets, documents, charts, or website designs",
  /** Artifacts */
  artifactsInvite: "Input creative ideas and let AI create shareable charts or webpages",
  /** request to the AI */
  artifactsExampleWebpage: "Build a company introduction webpage",
  /** request to the AI */
  artifactsExampleMindMap: "Create a new product launch mind map",
  /** button (verb) */
  artifactsCreate: "Create",
  /** button */
  createNow: "Create now",
  /** request to the AI: change it into something new */
  artifactRemix: "I'd like to remix this artifact, please suggest three ideas",
  /** title: artifacts among the favourites */
  artifactsStarred: "Starred Artifacts",
  /** empty list; English has no blank after the comma */
  artifactsNoneStarred: "Currently,there are no collected products",
  /** text of a dialog */
  artifactUnfavoriteExplanation:
    "This Artifact will be removed from your favorites but will remain accessible from the chat history.",
  /** button: publish and share */
  artifactRelease: "Release and share",
  /** notice: it is published */
  artifactReleased: "This Artifact has been released",
  /** state: published for everybody */
  artifactReleasedPublic: "Released (Public)",
  /** Artifacts */
  artifactReleasedExplanation: "Anyone can access it via link. Your chat remains private.",
  /** button */
  viewNow: "View now",
  /** noun, tab: how it will look */
  preview: "Preview",
  /** noun, tab: program code */
  code: "Code",
  /** button */
  copyCode: "Copy code",

  // Files, camera and tutoring

  /** kind of a file */
  filePdf: "PDF",
  /** toast */
  fileSaved: "File saved",
  /** toast */
  fileSaveFailed: "Unable to save this file",
  /** toast */
  savedToDevice: "Saved to your device",
  /** toast: in the phone's picture collection */
  savedToAlbum: "Saved to Album",
  /** button: in the phone's picture collection */
  saveToAlbum: "Save to Album",
  /** state */
  uploading: "Uploading",
  /** toast or state */
  uploadFailed: "Upload failed",
  /** title or state */
  uploadFailedTitle: "Upload Failed",
  /** toast */
  uploadIncomplete: "Unable to complete uploading",
  /** toast */
  uploadLimitReached: "File upload limit reached",
  /** error beside a file: it is too large */
  fileSizeExceeds: "File size exceeds",
  /** the largest file that can be sent; the unit MB follows */
  maximumFileSize: "Maximum file size: 50",
  /** the file's content cannot be read */
  unableToParse: "Unable to parse",
  /** subject of the photo tutoring */
  tutoringMath: "Math",
  /** subject of the photo tutoring */
  tutoringGeometry: "Geometry",
  /** subject of the photo tutoring: all of them */
  tutoringAllSubjects: "All Subjects",
  /** button (verb): solve the photographed task */
  tutoringSolve: "Solve",
  /** state: the picture is being read */
  tutoringScanning: "Scanning...",
  /** hint in the camera: hold it so that the task is in the middle */
  tutoringCenterQuestion: "Center question within the view",
  /** toast: no task found in the picture */
  tutoringNoQuestion: "Question not detected, please adjust the image and try again",

  // Sharing

  /** button (verb): pass it on to others, not a part of something */
  share: "Share",
  /** button (verb): pass a link on */
  shareLink: "Share Link",
  /** title or button: pass a link on */
  shareLinkTitle: "Share Link",
  /** button */
  copyLink: "Copy link",
  /** toast */
  linkCopied: "Link copied",
  /** toast */
  shareFailed: "Share failed",
  /** row: recommend the app; ar, fa, hi write Tessor in their own script */
  shareTessor: "Share Tessor",
  /** button */
  shareToFriends: "Share to Friends",
  /** button: share as a picture */
  shareImage: "Share Image",
  /** title or button */
  shareConversation: "Share Conversation",
  /** title of a shared page: somebody shares a conversation with you */
  shareConversationWithYou: "Share conversation with you",
  /** title: choose the messages to share */
  selectToShare: "Select to share",
  /** state */
  readyToShare: "Ready to Share",
  /** toast: choose fewer messages */
  imageSharingFailed: "Image sharing failed. Reduce selection and retry.",
  /** a choice: only I can see it */
  onlyMe: "Only me",
  /** a choice: only I can see it */
  onlyMeOption: "Only Me",
  /** a choice: everybody who has the link can see it */
  anyoneWithLink: "Anyone with link",
  /** a choice: everybody who has the link can see it */
  anyoneWithLinkOption: "Anyone with Link",
  /** a choice: everybody who has the link can see it */
  anyoneWithALink: "Anyone with a link",

  // Permissions of the phone

  /** text of a dialog; {permission} is one or more of the three names below */
  permissionNeeded: 'Tessor needs permission of {permission} to continue. You can enable it in "Settings > Tessor"',
  /** name of a permission */
  permissionCamera: "Camera",
  /** name of a permission */
  permissionMicrophone: "Microphone",
  /** name of a permission */
  permissionSpeechRecognition: "Speech Recognition",

  // Common words: shared by dialogs, settings and all small parts of the interface

  /** toast */
  commonNetworkError: "Network error",
  /** toast: no answer came */
  commonRequestFailed: "Request failed. Please check your connection and try again.",
  /** shown while something loads */
  commonLoading: "Loading...",
  /** button (verb): pass it on to others */
  commonShare: "Share",
  /** toast: the action worked */
  commonSuccess: "Success",
  /** button (verb) */
  commonDelete: "Delete",
  /** button (verb): close without doing it */
  commonCancel: "Cancel",
  /** button (verb): choose another one */
  commonChange: "Change",
  /** button that confirms a dialog */
  commonOk: "OK",
  /** button (verb) */
  commonConfirm: "Confirm",
  /** button (verb): keep the changes */
  commonSave: "Save",
  /** title or button (verb): change the text */
  commonEdit: "Edit",
  /** title or button (verb): delete all entries, not an adjective */
  commonClear: "Clear",
  /** button (verb): shut the window, not "near" */
  commonClose: "Close",
  /** button: to the page before, for screen readers */
  commonBack: "Back",
  /** title of the setting */
  commonLanguage: "Language",
  /** noun: the name of a person */
  commonName: "Name",
  /** button (verb) */
  commonAdd: "Add",
  /** row and link */
  commonTermsOfUse: "Terms of Use",
  /** row and link */
  commonPrivacyPolicy: "Privacy Policy",
  /** stands between the entries of a list inside a sentence */
  commonListSeparator: ", ",

  // The app in the browser

  /** page: the app runs in one tab of the browser at a time */
  openElsewhere: "Tessor is open in another tab.",
  /** button: go on in this tab, the other one stops */
  openElsewhereUseHere: "Use here",
  /** page: the other tab took over */
  tabSteppedBack: "You are using Tessor in another tab now. This one has paused.",
  /** page: this copy of the app is too old */
  newerVersionStoredData: "A newer version of Tessor saved your data. Reload to update.",
  /** toast: the data comes back from the service */
  storedDataDamaged: "Saved data on this device was damaged. Your chats are being loaded again.",
  /** the service does not answer */
  serviceUnreachable: "Tessor can't be reached. Please try again later.",
  /** text of a dialog */
  microphoneBlocked:
    "Your browser blocks the microphone. Allow it for this site in the browser settings, then try again.",
  /** text of a dialog */
  cameraBlocked: "Your browser blocks the camera. Allow it for this site in the browser settings, then try again.",
  /** toast */
  translationUnavailable: "Translation is not available",
  /** page: the browser refuses functions without https */
  secureConnectionNeeded: "Tessor needs a secure connection. Open it with an address that starts with https.",
  /** page: the browser lacks functions that the app needs */
  browserTooOld: "Please update your browser to use Tessor.",
  /** button (verb): load the page again */
  reload: "Reload",
  /** button: do it once more */
  tryAgain: "Try again",
} as const;
