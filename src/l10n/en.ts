/**
 * Every text of the app in English, and the table that all translations follow.
 *
 * A translation keeps the order of the keys, everything in braces ({name} takes an argument), tags such as <b>,
 * `$[lang]` and line feeds. Texts that are equal in English stay separate keys, because other languages tell them
 * apart. A new key needs its text in every locale. Its note tells translators where the text stands, what comes before
 * and after it, what is put in, and who acts: the user or the AI.
 *
 * Words that mean one thing everywhere:
 * - Artifact: a web page, chart or program that the AI makes beside a chat. A name: ar, cs, es, fr, id, it, ko, nl, th,
 *   tr, vi and zh keep it in Latin letters, the others have one word of their own. Never "work" or "product".
 * - Favourites: what the user keeps. English also says starred and collected, a translation has one word for all three.
 * - Memory: what the AI remembers about the user, and a single thing of it. Not the phone's storage.
 * - Bot: an AI with a character or task of its own, made by the user or by others.
 * - Memo: the name of the notes that can be shared, in Latin letters everywhere.
 * - Tessor, GPT-5, Claude 4.5 Sonnet and ChatScreenshot are names. A few texts write Tessor in ar, fa, hi, ru or uk
 *   letters; their notes say which.
 *
 * For single locales: es_419, pt_PT, zh_HK and zh_TW have their own wording where people there say it otherwise. French
 * has a blank before a colon; Japanese and Chinese have wide colons without blanks. Digits are 0 to 9 everywhere. One
 * form serves every number, so it must read well with 1.
 */
export const en = {
  // Common actions and states

  /** title of a notice, or a short line in place of content: the network failed */
  networkErrorTitle: "Network Error",
  /** toast, a whole sentence */
  networkErrorTryLater: "Network error, please try again later.",
  /** in place of content that could not be loaded, above the button "retry" */
  networkErrorCheckConnection: "Network error. Please check your connection and try again.",
  /** toast: a voice chat ends because the phone is offline */
  networkNotAvailable: "Network is not available",
  /** toast: the phone is offline */
  noInternetConnection: "No internet connection",
  /** in place of an answer: the service failed, not the phone */
  serviceError: "Service error. Please try again later.",
  /**
   * toast: the user's question could not be kept or sent, or a text not copied. Where it becomes two sentences, both end
   * with a full stop
   */
  unknownErrorTryAgain: "Unknown error, please try again",
  /** in place of a picture or video: the user has asked for too many in a short time */
  operationTooFrequent: "Operation too frequent, please try again later.",
  /** toast: the service has too much to do */
  systemBusy: "System busy. Please try again later.",
  /** in place of an answer or picture that the AI made and the service holds back; ends with a blank */
  contentPolicyViolation:
    "The generated content violates our content safety policy. Please adjust your input and try again. ",
  /** in place of content that is on its way */
  loading: "Loading...",
  /** in place of content that could not be loaded, above the button "retry"; also at the end of a list */
  loadFailed: "Load failed",
  /** on the page of a voice call, while the call is being set up */
  connecting: "Connecting...",
  /** state of a task: it has not begun */
  pending: "Pending",
  /** toast: what the user did has worked */
  success: "Success",
  /** title: what came out of a task (noun) */
  result: "Result",
  /**
   * on the card of a proposed memory, behind a relative time as in "3 days ago Updated": changes a memory that exists
   */
  updated: "Updated",
  /** button of the browser's menu (verb): load the page again */
  refresh: "Refresh",
  /** button under an error (verb): do the same once more */
  retry: "Retry",
  /** in place of a list without entries */
  empty: "Empty",
  /** grey line at the end of a list */
  noMoreItems: "No more items",
  /** under a search field, in place of the results */
  noSearchResults: "No search results",
  /** grey line above the bots that were found */
  searchResults: "Search results",
  /** toast: the AI could not fill in the bot or its picture, or the app could not draw the picture to share */
  generateFailed: "Generate failed",
  /** button (verb): make a new thing */
  create: "Create",
  /** button beside the one that confirms (verb): close without doing it */
  cancel: "Cancel",
  /** button (verb): stop what runs; the longer form where the language has two */
  cancelAction: "Cancel",
  /** the only button of a notice */
  ok: "OK",
  /** red or coloured button of a question, beside "commonCancel" (verb): yes, do it. Not "check once more" */
  confirm: "Confirm",
  /** full-width button at the bottom of an introduction (verb): go on */
  continueButton: "Continue",
  /** menu entry and button beside code (verb): put it on the clipboard */
  copy: "Copy",
  /** toast: it is on the clipboard */
  copied: "Copied",
  /** toast after "copy" in the chat: it is on the clipboard */
  copiedToast: "Copied",
  /** button or menu entry (verb): change the text of an entry */
  edit: "Edit",
  /** entry of a question's menu in the chat (verb): change the question and send it again */
  editMenuItem: "Edit",
  /** button at the top or bottom of a form (verb): keep the changes, not "rescue" and not "spend less" */
  save: "Save",
  /** button under a picture or file (verb): store it on the phone */
  saveToDevice: "Save",
  /** button of the sheet for a video's ending (verb): put the choice into effect, not "request" */
  apply: "Apply",
  /** button of a form that goes to the service or the AI (verb): send it */
  submit: "Submit",
  /** button, and title of the dialog that it opens (verb): put one more into a list, such as a website */
  add: "Add",
  /** button (verb): take out of a list; the thing itself stays */
  remove: "Remove",
  /** red button or menu entry (verb): the thing is gone afterwards */
  deleteButton: "Delete",
  /** title of a question, above its explanation */
  deleteConfirm: "Are you sure to delete?",
  /** explanation under "deleteConfirm" and "memoDelete" */
  deletionCannotBeUndone: "Deletion cannot be undone.",
  /** toast: it is deleted */
  deletedSuccessfully: "Delete successfully",
  /** explanation in a question, under its title */
  cannotBeUndone: "This action cannot be undone.",
  /** explanation in a question, in red */
  cannotBeUndoneWarning: "This action cannot be undone.",
  /** button above a finished video (verb): make a file of it */
  exportButton: "Export",
  /** button beside a picture or value (verb): take another one */
  change: "Change",
  /** button at the top of a page, for screen readers: explains what it is about (noun) */
  help: "Help",
  /** link at the end of a notice (verb): look at it */
  view: "View",
  /** link beside a heading: the whole list */
  viewAll: "View all",
  /** as "tapToOpen", on the card of a chart, a drawing, a document or code */
  viewDetails: "View Details",
  /** title above a longer description (noun) */
  details: "Details",
  /** button (verb): open the thing */
  open: "Open",
  /** grey line on the card of a web page or mind map in the chat */
  tapToOpen: "Tap to open",
  /** red button of a question (verb): leave the page or the call */
  exit: "Exit",
  /** title of a question: the user leaves a page or a call */
  exitConfirm: "Confirm Exit?",
  /** button of that question: leave and drop what was changed */
  giveUp: "Give up",
  /** left button under the questions that the AI asks back, beside "submit" (verb): don't answer them */
  skip: "Skip",
  /** second button of a notice: not now */
  later: "Later",
  /** second button of a notice: not now, remind me another time */
  laterReminder: "Later",
  /**
   * first words of an instruction: the settings' icon and "settingsThenSearch" follow, "Go to (icon) Settings, then
   * Search Back Tap"
   */
  goTo: "Go to",
  /** button under an introduction: begin */
  startNow: "Start now",
  /** button of a notice: open the settings at once */
  setNow: "Set Now",
  /** button (verb): I have said or made what I wanted, go on with it; not "break off" */
  finish: "Finish",
  /** button at the top of a page whose work is over: close it */
  done: "Done",
  /** only button of a hint: understood, close it */
  gotIt: "Got it",
  /** second button of a hint: never show it again */
  dontRemindMe: "Don't remind me",
  /** beside a check box under a hint */
  dontRemindMeAgain: "Don't remind me again",
  /** button while what the user said is being translated */
  tapToCancel: "Tap to cancel",
  /** in place of a result: the user stopped the task */
  userCancelled: "User Cancelled",
  /** link at the end of a heading on the home page: all of these things */
  more: "More",
  /** names a menu or sheet that shows no title, for screen readers (noun) */
  menu: "Menu",
  /** menu entry or label: further information or functions */
  moreDetails: "More",
  /** under a shortened text or list (verb) */
  showMore: "Show More",
  /** under the whole text or list: shorten it again (verb) */
  showLess: "Show Less",
  /** beside the heading of a video's highlights, and on a row of pictures (verb): show them all */
  expand: "Expand",
  /** in the place of "expand" afterwards (verb): show only the heading again */
  fold: "Fold",
  /** beside a check mark above a list: choose every entry */
  selectAll: "Select All",
  /** at the bottom of the page on which one chooses the pictures for a video, while none is chosen */
  selectAtLeastOne: "Please select at least one",
  /** in place of "selectAtLeastOne"; {count} from 1 on */
  selectedCount: "{count} selected",
  /** at the end of the row "selectAll"; {count} from 0 on */
  itemsSelected: "{count} items selected",
  /** at the end of the row that opens the list of memories; {count} stands first, from 0 to 15. Must read well with 1 */
  itemCount: "{count} items",
  /** how many pictures to make; {count} from 1 on */
  countLabel: "Count: {count}",
  /** toast: the field is empty */
  enterContent: "Please enter content",
  /** grey hint in a text field */
  typeHere: "Type here...",
  /** under the field for one memory, left of the counter "120/100": what goes beyond the limit isn't kept */
  exceededText: "Exceeded text will not be effective",
  /** explanation in a question, under "unsavedChanges" */
  contentLostWarning: "If you leave now, your edited content will be lost.",
  /** title of a question: the user leaves a form */
  unsavedChanges: "Unsaved changes",
  /** button of a form: the AI improves the texts, then they are saved */
  enhanceAndSave: "Enhance and save",
  /** label of a field: the title of a conversation or note (noun) */
  titleLabel: "Title",
  /** in a list, for a conversation or note without a title */
  untitled: "Untitled",
  /** label or hint of a field: the name of a bot, a voice or a website, not of a person */
  nameLabel: "Name",
  /** above sample requests, a colon follows (noun) */
  example: "Example",
  /** value of a row: the preset choice */
  defaultLabel: "Default",
  /** name of the ordinary knowledge source and of the ordinary kind */
  generalLabel: "General",
  /** group of the more powerful models */
  advancedLabel: "Advanced",
  /** group of the simple models, and short label above the input while none is chosen */
  basicLabel: "Basic",
  /** title of a part of the memory page, beside a switch: what the user tells the AI about himself or herself */
  personalized: "Personalized",
  /** heading above things that the app proposes */
  recommended: "Recommend",
  /** in a list of languages and as a value: the app finds out by itself */
  autoLabel: "Auto",
  /** last of several choices: something else. Also the last reason in "sendFeedback" */
  other: "Other",
  /** one of several choices: nothing of these */
  noneLabel: "None",
  /** value: there is no limit */
  unlimited: "Unlimited",
  /** on a label in front of or behind a number, short for "maximum" */
  maximum: "Max",
  /** small label before a title in a list: this conversation is the open one */
  current: "Current",
  /** first of several choices: everything */
  all: "All",
  /** first tab above the user's bots: those used last */
  recent: "Recent",
  /** in the place of a name that the app doesn't know */
  unknown: "Unknown",
  /** grey value at the end of a row: it is on */
  enabled: "Enabled",
  /** grey value at the end of a row: it is off */
  disabled: "Disabled",
  /** button (verb): switch the function on */
  turnOn: "Turn on",
  /** button (verb): switch the function off */
  turnOff: "Turn off",
  /** value at the end of a row in the drawn settings of the phone, as the phone writes it */
  off: "Off",
  /** button of a question (verb): change to the other one */
  switchButton: "Switch",
  /** second step of the path Accessibility > Touch > Back Tap in the iPhone's settings, as the phone writes it */
  touch: "Touch",
  /**
   * between two names; with the blanks around it that the language writes. Arabic writes its word together with the
   * next one
   */
  and: " and ",
  /** names a kind of note: a passage that the user marked (noun) */
  highlight: "Highlight",
  /** names a kind of note: the summary of a web page that the user read (noun) */
  reading: "Reading",
  /** names a kind of document, not "to report abuse" (noun) */
  report: "Report",
  /** above something that is referred to, such as a source or a sample picture (noun) */
  reference: "Reference",
  /** button and key (verb): look for it */
  searchButton: "Search",
  /** button above a web page (verb): show it in the other language */
  translateButton: "Translate",
  /** entry of a menu, and the name of a kind of note: translate the text */
  translate: "Translate",
  /** when a chat was last used, at the end of its row: less than 2 minutes ago */
  justNow: "Just now",
  /** as "justNow"; {count} from 2 to 59 */
  minutesAgo: "{count} minutes ago",
  /** as "justNow" */
  oneHourAgo: "1 hour ago",
  /** as "justNow"; {count} from 2 to 23 */
  hoursAgo: "{count} hours ago",
  /** as "justNow"; {count} from 2 to 6 */
  daysAgo: "{count} days ago",
  /** heading of a group in the list of chats */
  today: "Today",
  /** as "today", and as "justNow" */
  yesterday: "Yesterday",
  /** as "justNow", on the seventh day: one week ago, not "within the last week" */
  lastWeek: "Last week",
  /** in place of a video, or toast: it could not be played */
  playFailed: "Play failed",
  /** under the progress of a picture or video that is late; the link "contactUs" follows */
  takingTooLong: "Taking too long?",

  // Home, first steps and navigation

  /** the app's first page, not a house: a tab, and the title of an empty page in the browser (noun) */
  home: "Home",
  /** large title of the page with banners, tools and news (verb) */
  discover: "Discover",
  /** title of the sheet with all small tools */
  quickApps: "Quick Apps",
  /** last tile of a row of tools: opens all of them */
  moreFeatures: "More features",
  /** heading above a row of small tools (noun) */
  tools: "Tools",
  /** under the app's icon on the home page and on shared pictures: name and slogan */
  appHeadline: "Tessor - All-in-One AI Assistant",
  /** first of the two title lines of the sign-in page: the words of "appHeadline" in their order, on two lines */
  allInOne: "All-in-One",
  /** second title line of the sign-in page, under "allInOne" */
  aiAssistant: "AI Assistant",
  /** under the title lines of the sign-in page: what the user can do here */
  chatWithTopModels: "Chat and create with all top AI models",
  /** above the marks of browsers and phones on the sign-in page */
  oneAccountAllDevices: "One Account for All Devices",
  /** names a strength of the app */
  personalizedAndFast: "Personalized & Fast",
  /** button; {name} is a bot or tool and begins with a capital */
  startWith: "Start with {name}",
  /** row of the settings and title of its sheet: how the home page looks */
  homepageMode: "Homepage mode",
  /** a choice of "homepageMode": few things */
  homepageSimplified: "Simplified",
  /** a choice of "homepageMode": all things */
  homepageAdvanced: "Advanced",

  // ChatScreenshot: a shortcut that starts a chat about what the screen shows

  /** under the name ChatScreenshot on a coloured card; <b> marks the yellow words */
  chatScreenshotIntro: "Just <b>double tap</b> to chat with your screen",
  /** title of the page and of step 1 */
  chatScreenshotInstall: "Install ChatScreenshot",
  /** black button of step 1: put the shortcut on the phone */
  chatScreenshotAddShortcut: "Add shortcut",
  /** the same button where the name fits in */
  chatScreenshotAddTitle: "Add ChatScreenshot Shortcut",
  /** title of step 2: how the shortcut is started */
  chatScreenshotSetUp: "Set up activation",
  /** grey line under "chatScreenshotSetUp" */
  chatScreenshotActivation: "You can activate ChatScreenshot by double or triple tapping the back of the phone.",
  /** follows "goTo" and an icon; keep the blank at the start. {setting} is "backTap" */
  settingsThenSearch: " <b>Settings</b>, then <b>Search {setting}</b>",
  /** grey lines under the row "backTap" in the drawn settings, as the phone writes them */
  chatScreenshotBackTapExplanation: "Double or triple tap on the back of your iPhone to perform actions quickly.",
  /**
   * grey heading above the user's shortcuts in the drawn settings, as the phone writes it: not a word inside a sentence
   */
  shortcut: "shortcut",
  /** name of the setting, as the phone writes it */
  backTap: "Back Tap",
  /** row under "backTap", as the phone writes it */
  doubleTap: "Double Tap",
  /** row under "doubleTap", as the phone writes it */
  tripleTap: "Triple Tap",
  /** first step of the path to "backTap", as the phone writes it */
  accessibility: "Accessibility",
  /** instruction; {feature} is "backTap" */
  turnOnFeature: "Turn on <b>{feature}</b>",
  /** instruction; use the words of "doubleTap" and "tripleTap" */
  selectTapThenChatScreenshot: "Select <b>Double Tap or Triple Tap</b>, then select <b>Tessor ChatScreenshot</b>",
  /** last line of the guide; keep the emoji */
  allSet: "You’re all set! 🎉",

  // Account, sign-in, settings and feedback

  /** two links side by side; keep the tags and the six blanks between them (one blank in zh_HK) */
  termsAndPrivacyLinks: "<terms>Terms of Use</terms>      <privacy>Privacy Policy</privacy>",
  /** small line at the bottom of the sign-in page; the tagged words are links */
  agreeToTerms: "By continuing you agree to our <terms>Terms of Use</terms> & <privacy>Privacy Policy</privacy>.",
  /** title of the page behind the link, and a row */
  termsOfUse: "Terms of Use",
  /** title of the page behind the link, and a row */
  privacyPolicy: "Privacy Policy",
  /** short link */
  terms: "Terms",
  /** short link */
  privacy: "Privacy",
  /** button of the sign-in page; ar, fa and hi write the service's name in their own script */
  continueWithGoogle: "Continue with Google",
  /** button of the sign-in page, under "continueWithGoogle" */
  continueWithEmail: "Continue with Email",
  /** title of a notice for somebody without an account */
  pleaseLogIn: "Please log in",
  /** text under "pleaseLogIn" */
  pleaseLogInOrCreateAccount: "Please log in or create a new account to continue.",
  /** title of a notice on the sign-in page: the login is no longer valid */
  loginExpiredTitle: "Auth Error",
  /** text under "loginExpiredTitle" */
  loginExpiredMessage: "Please log in again.",
  /** title of a notice on the sign-in page: signed in on too many devices */
  deviceLimitTitle: "Auth Error",
  /** text under "deviceLimitTitle" */
  deviceLimitMessage: "Login device exceed limit. Please log in again.",
  /** link in the corner of the sign-in page: use the app without an account */
  visitorMode: "Visitor Mode",
  /** in the place of the name of a user without an account */
  visitor: "Visitor",
  /** label in front of the user's address (noun) */
  email: "Email",
  /** grey hint in the field for the code that came by e-mail, when an account is deleted */
  enterVerificationCode: "Enter Verification Code",
  /** button beside that field: send the code */
  sendCode: "Send Code",
  /** above that field; {email} is the user's address */
  verifyEmail: "Verify Email: {email}",
  /**
   * in the place of "sendCode" until it can be tapped again; {seconds} counts down to 1, so take a form that reads well
   * with 1. Little room
   */
  secondsCountdown: "{seconds} Seconds",
  /** title of the page with the user's picture, name and number: his or her data */
  profile: "Profile",
  /** the user's picture at the top of the home page, for screen readers: opens the settings */
  account: "Profile",
  /** title above the cut-out of a new picture of the user */
  changeAvatar: "Change Avatar",
  /** grey line under the user's picture */
  clickToChangeAvatar: "Click to change avatar",
  /** row with the name of a person */
  profileName: "Name",
  /** title of the page for a new name */
  changeName: "Change Name",
  /** toast */
  nameEmpty: "Name cannot be empty",
  /** toast; the 20 is part of the text */
  nameTooLong: "Name too long, please limit to 20 characters.",
  /** row with the number of the account */
  userId: "User ID",
  /** row, title of the page and red button */
  deleteAccount: "Delete Account",
  /** first line of the sheet "deleteAccount" */
  deleteAccountConfirm: "Are you sure to delete your account?",
  /** text under "deleteAccountConfirm" */
  deleteAccountWarning:
    "Once your account is deleted, all your data will be permanently deleted and cannot be recovered.",
  /** above three reasons with check boxes */
  deleteAccountReasonPrompt: "Please let us know the reason for deleting your account:",
  /** reason 1 */
  deleteAccountReasonMultiple: "Multiple accounts - delete inactive ones",
  /** reason 2 */
  deleteAccountReasonPrivacy: "Privacy concerns",
  /** reason 3: something else, a text field follows */
  deleteAccountReasonOther: "Other",
  /** red row or button (verb) */
  logOut: "Log out",
  /** title of a question */
  logOutConfirm: "Are you sure to log out?",
  /** text under "logOutConfirm" ("loose" stands for "lose") */
  logOutExplanation: "You will not loose your data if you log out. You can still log in to this account.",
  /** button of that question (verb) */
  logOutConfirmButton: "Log out",
  /** title of the page and button that opens it */
  settings: "Settings",
  /** heading of a group of settings */
  settingsGeneral: "General",
  /** heading of a group of settings: what the app can do beside chats */
  settingsFeatures: "Features",
  /** link in the form of a bot: shows the rarely needed fields */
  moreSettings: "More settings",
  /** row of the settings and title of its page: light or dark look */
  colorScheme: "Color scheme",
  /** a choice of "colorScheme": bright, not "of little weight" */
  colorSchemeLight: "Light",
  /** a choice of "colorScheme" */
  colorSchemeDark: "Dark",
  /** a choice of "colorScheme": as the phone has it */
  colorSchemeSystem: "System",
  /** row: the app's language */
  language: "Language",
  /** title above a list of languages */
  selectLanguage: "Select Language",
  /** row of the chat's settings and title of its page: the language in which the AI answers */
  respondLanguage: "Respond language",
  /** row with a switch: the enter key sends the message */
  sendByEnter: "Send by Enter",
  /** grey line under "sendByEnter" */
  sendByEnterExplanation: "When enabled, the enter button on keyboard will be replaced by send",
  /** row with a switch: the phone vibrates lightly while an answer comes */
  hapticFeedback: "Haptic feedback",
  /** row of the settings, with the marks of other makers' chat apps in which Tessor can be used */
  messagingApps: "Messaging Apps",
  /** row and title of a page: the app and its version */
  about: "About",
  /** row: who makes the app */
  aboutUs: "About",
  /** row, and button behind "rateQuestion": rate the app in the store */
  rateUs: "Rate us",
  /** small card above a chat, in front of the button "rateUs" */
  rateQuestion: "Do you like Tessor?",
  /** row, and link behind "takingTooLong" */
  contactUs: "Contact us",
  /** title of a page or button */
  contactUsTitle: "Contact us",
  /** row of the settings */
  helpAndFeedback: "Help & Feedback",
  /** grey line under "helpAndFeedback", also in the menu at the app's icon */
  askTechnicalSupport: "Ask your question and get technical support right away.",
  /** title of the sheet in which the user says what was bad about an answer */
  sendFeedback: "Send Feedback",
  /** grey hint in the text field of "sendFeedback" */
  additionalDetails: "Additional details",
  /** toast after "like", "dislike" and "sendFeedback" */
  thanksForFeedback: "Thanks for your feedback",
  /** a reason in "sendFeedback": the answer is wrong */
  feedbackInaccurate: "Inaccurate",
  /** a reason in "sendFeedback": the answer is of no use */
  feedbackUnhelpful: "Unhelpful",
  /** a reason in "sendFeedback": the answer insults */
  feedbackOffensive: "Offensive",
  /**
   * under what the user told the AI, in front of a relative time as in "3 days ago": when it was last changed. English
   * has a blank before the colon
   */
  recentUpdates: "Recent updates :",
  /** label of an area that several people share (noun) */
  team: "Team",
  /** heading above the user's own and the teams' areas (noun) */
  workspace: "Workspace",
  /** row of the profile: go to another team's area */
  switchTeam: "Switch Team",
  /** title of the sheet with the areas */
  selectTeam: "Select Team",
  /** label of the user's own area, as opposed to "team" */
  teamPersonal: "Personal",
  /** small badge: only members of the team have it */
  teamExclusive: "Exclusive",
  /** notice above the home page; {name} is the team's */
  switchedToTeam: "Switched to「{name}」",
  /** title of a notice: the user wants to go to a team's area that can't be entered at the moment */
  workspaceLocked: "This team is locked",
  /** text under "workspaceLocked" */
  workspaceLockedExplanation: "The team's owner can unlock it.",
  /** red line under "workspaceLockedExplanation" */
  workspaceLockedWarning: "Until then, nobody can open its chats.",

  // Names of languages, each written in the language of the translation and with its capital: they stand alone in
  // lists, and are put into other texts as they are

  languageArabic: "Arabic",
  languageBengali: "Bengali",
  languageCantoneseHongKong: "Cantonese(Hong Kong)",
  languageCatalan: "Catalan",
  languageChinese: "Chinese",
  languageChineseHongKong: "Chinese(Hong Kong)",
  languageChineseSimplified: "Chinese(Simplified)",
  languageChineseTaiwan: "Chinese(Taiwan)",
  languageCroatian: "Croatian",
  languageCzech: "Czech",
  languageDanish: "Danish",
  languageDutch: "Dutch",
  languageEnglish: "English",
  languageFinnish: "Finnish",
  languageFrench: "French",
  languageGerman: "German",
  languageGreek: "Greek",
  languageHebrew: "Hebrew",
  languageHindi: "Hindi",
  languageHungarian: "Hungarian",
  languageIndonesian: "Indonesian",
  languageItalian: "Italian",
  languageJapanese: "Japanese",
  languageKorean: "Korean",
  languageMalay: "Malay",
  languageNorwegian: "Norwegian",
  languagePersian: "Persian",
  languagePolish: "Polish",
  languagePortuguese: "Portuguese",
  languagePortugueseBrazil: "Portuguese(Brazil)",
  languageRomanian: "Romanian",
  languageRussian: "Russian",
  languageSlovak: "Slovak",
  languageSpanish: "Spanish",
  languageSpanishLatinAmerica: "Spanish(Latin America)",
  languageSwedish: "Swedish",
  languageThai: "Thai",
  languageTurkish: "Turkish",
  languageUkrainian: "Ukrainian",
  languageVietnamese: "Vietnamese",

  // Chat and messages

  /** tab, heading and kind of a note: the talk with the AI (noun) */
  chat: "Chat",
  /** button: begin a new conversation. Also the title of one that has none yet */
  newChat: "New Chat",
  /** button under an empty list or a bot's description */
  startChat: "Start Chat",
  /** name of a function, above "chatAboutAnything": chat with the AI */
  chatting: "Chatting",
  /** explains "chatting", and the entry "newChat" of the menu at the app's icon */
  chatAboutAnything: "Chat with Tessor about anything that interests you.",
  /** in place of the list of chats */
  noChatYet: "No chat yet.",
  /** large line of the home page and of an empty chat: the AI says it */
  howCanIHelp: "How can I help you today?",
  /** first lines of a chat with the app's own assistant, above sample requests: the AI says it */
  greetingAssistant: "Hello, I am your All-in-One AI Assistant. How can I help you today?",
  /** grey hint in the field at the bottom of a chat (noun) */
  message: "Message",
  /** in place of a message that this version of the app can't show */
  unsupportedMessageType: "Unsupported Message Type",
  /** grey hint in the three fields under "suggestedReply" */
  enterSuggestedReply: "Enter suggested reply",
  /** title and row in the form of a bot: sentences for the user to tap, offered after the bot's first words */
  suggestedReply: "Suggested reply",
  /** above the questions that the AI proposes after its answer */
  questionsYouMayLike: "Questions you may be interested in:",
  /** grey line above the input, beside a cross: says that a question is being edited. Not a button */
  editQuestion: "Edit question",
  /** menu entry (verb): opens a menu with "makeShorter", "makeLonger", "changeTone" and "translate" */
  editResponse: "Edit response",
  /**
   * button under an answer, for screen readers, and menu entry: have the AI write a new answer. The user doesn't answer
   */
  answerAgain: "Answer again",
  /** menu entry and button (verb): have the AI write it once more */
  regenerate: "Regenerate",
  /** title or hint of a field: what the next version should do better */
  regenerationPrompt: "Enter Regeneration Prompt",
  /** grey hint in the field under the answer of a search: ask a further question */
  continueToAsk: "Continue to ask",
  /** wide button under a video's summary: go on about it in a chat */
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
  /** in the place or at the end of an answer that stopped before its end: the AI was writing, not the user */
  canceledWhileTexting: "Canceled while texting. Please retry.",
  /** menu entry and title of a sheet (verb): take the message over into one's own, not a price offer */
  quote: "Quote",
  /** menu entry, and title of the sheet that it opens: choose a part of the text */
  selectText: "Select text",
  /** menu entry (verb): the answer is good; not "similar to" */
  like: "Like",
  /** menu entry (verb): the answer is bad */
  dislike: "Dislike",
  /** entry above text chosen on a web page (verb): the AI explains it */
  explain: "Explain",
  /** menu entry; goes to the AI as the user's request */
  makeShorter: "Make it shorter",
  /** menu entry; goes to the AI as the user's request */
  makeLonger: "Make it longer",
  /** menu entry: opens "selectTone" */
  changeTone: "Change the tone",
  /**
   * goes to the AI as the user's request; {tone} is one of the seven tones below and begins with a capital, so a colon
   * in front of it where that would be wrong inside a sentence
   */
  changeToneTo: "Change the tone to be {tone}",
  /** title above the seven tones */
  selectTone: "Select Tone",
  /** a tone: kind and peaceable */
  toneAmicable: "Amicable",
  /** a tone: relaxed */
  toneCasual: "Casual",
  /** a tone: as among friends */
  toneFriendly: "Friendly",
  /** a tone: as at work */
  toneProfessional: "Professional",
  /** a tone: clever and amusing */
  toneWitty: "Witty",
  /** a tone: to laugh about */
  toneFunny: "Funny",
  /** a tone: as in an official letter */
  toneFormal: "Formal",
  /**
   * goes to the AI as the user's request; {language} is a name of the list above and begins with a capital: a colon as
   * in "changeToneTo"
   */
  translateTo: "Translate to {language}",
  /** goes to the AI with text chosen on a web page; keep $[lang], a language's name takes its place */
  translateTextInstruction: "Translate this text to $[lang].",
  /** goes to the AI with text chosen on a web page */
  clarifyTextInstruction: "Clarify this text and define any technical terms.",
  /** row under the browser's search field: look for the text on the clipboard */
  textYouCopied: "Text You Copied",
  /** button: send the newest photo in the chat */
  sendImage: "Send Image",
  /** small button under an answer: ask the stronger model the same */
  askModel: "Ask GPT-5",
  /** small button under an answer: let the AI look on the internet */
  searchTheWeb: "Search the web",
  /** blue link beside "compareTo": all models answer the question */
  compareAll: "Compare all",
  /** grey words in front of the bots whose answers can be compared with this one */
  compareTo: "Compare to",
  /** heading above what the AI thought before its answer (noun) */
  reasoning: "Reasoning",
  /** above an answer to come: the AI thinks; a number of seconds follows */
  thinking: "Thinking...",
  /** in the place of "thinking" afterwards; {seconds} from 0 on, one form for every number */
  thoughtFor: "Thought for {seconds} seconds",
  /** grey line under "thinking" from the tenth second on */
  complexIssue: "Current issue is complex and may take longer to process",
  /** link under an answer; {count} web pages, from 1 on */
  basedOnSources: "Based on {count} search sources",
  /** title: further information that goes along with a question */
  extraChatContext: "Extra chat context",

  // Chat: models and knowledge sources

  /** title of the sheet with the AI models (noun) */
  models: "Models",
  /** in place of the list of models */
  noModels: "No models",
  /** name, the same in every language */
  modelGpt5: "GPT-5",
  /** first entry of the list: the free, simple model */
  basicModel: "Basic Model",
  /** group in the list of models */
  standardModels: "Standard models",
  /** group in the list of models */
  advancedModels: "Advanced models",
  /** group in the list of models: those that think before they answer */
  reasoningModels: "Reasoning models",
  /** small badge on an AI model that the makers of this app have trained themselves */
  inHouseModel: "In-house",
  /** button beside an AI model, for screen readers: opens its description */
  aboutModel: "About {model}",
  /** menu entry: choose another AI model */
  switchModel: "Switch model",
  /** coloured button of the question "knowledgeSourceSwitchesModel" */
  switchModelButton: "Switch Model",
  /** title of the sheet with the AI models */
  switchModelTitle: "Switch Model",
  /** title of a list: where the AI looks for knowledge */
  knowledgeSource: "Knowledge Source",
  /** title of the sheet with the sources */
  chooseKnowledgeSource: "Choose Knowledge Source",
  /** in place of the list of sources */
  noKnowledgeSources: "No knowledge sources",
  /** grey line under "generalLabel" in that list */
  generalKnowledgeSourceDescription: "Search across a comprehensive knowledge base, ideal for most everyday use cases",
  /** question after the user has chosen a source; the model names stay */
  knowledgeSourceSwitchesModel:
    "Only GPT-5 and Claude 4.5 Sonnet support selecting knowledge sources. Once confirmed, the model will switch to GPT-5.",
  /** question after the user has chosen a model; "General" is "generalLabel" */
  modelSwitchesKnowledgeSource:
    "Only GPT-5 and Claude 4.5 Sonnet support selecting knowledge sources. Once confirmed, the knowledge source will switch to General.",

  // Chat: settings

  /** row of the settings and title of its page */
  chatSettings: "Chat settings",
  /** row of the chat's settings and title of its page */
  chatFontSize: "Chat font size",
  /** a choice of "chatFontSize" */
  fontSizeNormal: "Normal",
  /** a choice of "chatFontSize" */
  fontSizeLarge: "Large",
  /** grey line under the choices of "chatFontSize" */
  chatFontSizeExplanation: "Affects the text in the chat only, not the text on the interface.",
  /** row of the chat's settings and title of its page: how the chat moves by itself */
  autoScroll: "Auto Scroll",
  /** grey line under the choices of "autoScroll" */
  autoScrollExplanation: "Controls how the page scrolls after sending a message.",
  /** a choice of "autoScroll": follow the answer while it grows */
  scrollToBottom: "Always scroll to bottom",
  /** a choice of "autoScroll": the question moves to the top, the answer fills the space below it */
  scrollNewPage: "Turn a new page",

  // Chat: temporary chats

  /** entry of the chat's tools, and title of an empty temporary chat: it is not kept */
  temporaryChat: "Temporary Chat",
  /** under "temporaryChat". Such a chat neither appears in the history nor uses or creates memory */
  temporaryChatExplanation: "Temporary chat won't appear in history, use or create memory.",
  /** in place of the list of chats; English has no blank after the comma */
  temporaryChatNoHistory: "You are in a temporary chat,chat history is currently unavailable.",
  /** button under "temporaryChatNoHistory" */
  exitTemporaryChat: "Exit Temporary Chat",

  // Chat: skills, things that the AI may use in a chat

  /** row in the form of a bot and title of its sheet: what the AI may use (noun) */
  skills: "Skills",
  /** grey line under the title "skills" */
  skillEnabledHint: "Once the skill is enabled, you can use it by chatting with Tessor.",
  /** title of that sheet for the app's own assistant */
  customSkills: "Custom skills",
  /** grey line under the title "skills" of the bots that people make */
  customSkillsAdvancedOnly: "Custom skills only available in Advanced models",
  /** question after the user has chosen a model */
  skillModelSwitchTurnsOff:
    "Currently only GPT-5 and Claude 4.5 Sonnet support custom skills. After confirming the model switch, the skill will be turned off.",
  /** question after the user has switched a skill on */
  skillSelectionSwitchesModel:
    "Currently only GPT-5 and Claude 4.5 Sonnet support custom skills. After confirming the skill selection, the model will switch to GPT-5.",
  /** grey lines under a skill; Tessor in Latin letters */
  skillImageDescription:
    "Tessor can use GPT Image to create images based on your needs. Available on GPT-5 and Claude 4.5 Sonnet.",
  /** name of a skill: put events into the calendar */
  skillCalendar: "Book Calendar Events",
  /** grey lines under "skillCalendar"; Tessor in Latin letters */
  skillCalendarDescription:
    "Tessor can create calendar events based on your requests or flight screenshots. Available on GPT-5 and Claude 4.5 Sonnet.",
  /** name of a skill */
  skillMindMap: "Generate Mindmap",
  /** grey lines under "skillMindMap"; Tessor in Latin letters */
  skillMindMapDescription:
    "Tessor can generate a mind map based on your ideas. Available on basic model, GPT-5 and Claude 4.5 Sonnet.",
  /** title of a sheet and of a card in the chat: a drawing of ideas and their branches (noun) */
  mindMap: "Mind Map",
  /** text under that title; ar, fa, hi, ru and uk write Tessor in their own script */
  mindMapEnterIdeas: "Enter your ideas, Tessor will help you make a mind map.",
  /** link under the button "mindMapStart": opens the skill's switch */
  mindMapToggle: "Turn on/off mind mapping in chat",
  /** grey hint in the text field of that sheet */
  mindMapHint: "Describe your desired mind map here.",
  /** button of that sheet */
  mindMapStart: "Start Generate",

  // Chat: sample requests to the assistant, written as the user would say them

  /** sample request */
  promptBarbecue: "Write a text inviting my neighbors to a barbecue",
  /** sample request */
  promptExplainAi: "Explain AI to a 5-year-old kid",
  /** sample request */
  promptTripTokyo: "Plan a trip to Tokyo in April",
  /** sample request */
  promptPizzaNames: "Suggest some names for a pizza restaurant",
  /** sample request */
  promptPetHospital: "Design a database schema for a pet hospital",
  /** sample request */
  promptProductProposal: "Draft a proposal for a new product launch",
  /** sample request */
  promptSickLeave: "Write an email to request sick leave",
  /** sample request */
  promptOnlineSales: "Map out a strategy for increasing online sales",
  /** sample request */
  promptWeddingSong: "Compose a song to celebrate a friend's wedding",
  /** sample request */
  promptBirthdayPlaylist: "Create a playlist for a 30th birthday party",

  // Bots: assistants with a character or a task of their own

  /** title of the page with all bots; Chinese: 智能体, 智能體 */
  bots: "Bots",
  /** title or tab; Chinese: zh 智能体, zh_HK and zh_TW 機器人 */
  allBots: "All Bots",
  /** heading above a row of bots on the home page */
  popularBots: "Popular Bots",
  /** name of the bot that is offered to people who haven't talked to any: it grows ideas out of a loose thought */
  ideaGarden: "Idea Garden",
  /** entry of the drawer: the bots that the user made */
  myBots: "My Bots",
  /** tab, group and title: the bots that the user made */
  myBotsTab: "My Bots",
  /** in place of the bots that one can mention, or ask about a photo; Chinese: 智能体, 智能體 */
  noRelatedBots: "No related bots found",
  /** title of the sheet that opens at "@": address a bot in this one question; Chinese: 智能体, 智能體 */
  mentionBot: "Mention Bot",
  /** entry of the drawer and chip: look through all bots (verb) */
  explore: "Explore",
  /** button, and title of the form */
  createBot: "Create bot",
  /** invitation on a card above the bots */
  createOwnBot: "Create your own bot",
  /** toast: the form stays open, with what the user has written */
  createBotFailed: "Create bot failed",
  /** as "createBotFailed", for a bot that is already there */
  botNotSaved: "The bot could not be saved. Please try again.",
  /** toast: the bot isn't saved, since its new picture didn't reach the service */
  botPictureNotSent: "The picture could not be uploaded, so the bot isn't saved yet. Please try again.",
  /** title above the cut-out of a bot's new picture, and of the sheet with the two ways to one */
  botPicture: "Bot picture",
  /** title of the form, and entry of the bot's menu */
  editBot: "Edit bot",
  /** entry of the bot's menu */
  shareBot: "Share bot",
  /** below the title "shareBot", above the button "botChangePermissions": the bot's link would show nothing to others */
  shareBotKeptBack: "So far only you can open this bot.",
  /** in place of the hint "message" in the chat with a bot that is gone */
  botDeleted: "This bot has been deleted",
  /** in place of the first words of a bot that was opened by a link */
  botUnavailable: "This bot can't be opened. It may be private, or it was deleted.",
  /** title or menu entry */
  botSettings: "Bot settings",
  /** title of the form when it can't be changed, and entry of the bot's menu */
  botDetails: "Bot details",
  /** grey hint in a field of the form; Chinese: 智能体, 智能體 */
  botName: "Bot name",
  /** title of a field of the form */
  botDescription: "Bot description",
  /** title of the field that tells a bot what to be and how to answer */
  botInstructions: "Instructions",
  /** grey hint in that field; the bot is addressed as the AI would be */
  botInstructionsHint:
    "Example: You are an experienced science fiction writer. You excel at creating unique futuristic worlds and engaging storylines.",
  /** link in the form: the AI fills it in */
  botAutoCreate: "Auto-create",
  /** title of a field of the form: the bot's first words in a chat (noun) */
  botPrologue: "Prologue",
  /** grey hint in that field */
  botPrologueExplanation: "The first sentence to start a chat.",
  /** sample question on the page "chatFontSize", above "botReplyExample": which ones are there? */
  botPrologueExample: "What interesting folk stories are?",
  /** sample answer on the page "chatFontSize" */
  botReplyExample:
    "Folk stories are traditional stories passed down from generation to generation. They often reflect the culture and values of a society.",
  /** grey line under "suggestedReply" */
  botSuggestionsExplanation: "Displayed after the opening remarks to guide users to initiate a chat.",
  /** row in the form: which AI model answers for the bot (noun) */
  botModel: "Model",
  /** row in the form and title of its sheet: who may use the bot */
  botPermissions: "Permissions",
  /** title of that sheet for a bot that exists */
  botChangePermissions: "Change permissions",
  /** value of that row: everybody */
  botPublic: "Public",
  /** a choice in that sheet; keep the middle dot with its blanks */
  botPublicExplained: "Public · Anyone can chat",
  /** value of that row and a choice: nobody but the user */
  botPrivate: "Only myself",
  /** toast: the bot is saved and others find it */
  botPublished: "Published successfully",
  /** small grey line on a bot's card: everybody finds it */
  botIsPublished: "Published",
  /** small grey line on a bot's card; {name} is the person who made it */
  botByCreator: "By {name}",
  /** in place of the bots that were used last */
  noRecentBots: "No recent bots. The bots you chat with appear here.",
  /** explanation under "deleteConfirm"; {name} is a bot that the user made */
  deleteBotExplanation: "“{name}” will be gone for everybody. This cannot be undone.",
  /** entry of the bot's menu: keep it among the favourites */
  favoriteBot: "Favorite Bot",
  /** entry of the bot's menu, under "favoriteBot": keep the open conversation among the favourites */
  favoriteChat: "Favorite Chat",
  /** toast after "favoriteBot": it is among the favourites */
  botCollected: "Collected",
  /** toast: it is no longer there */
  botUncollected: "Removed from favorites",

  // History and favourites

  /** button and title: what was done earlier */
  history: "History",
  /** title above the list of chats */
  chatHistory: "Chat History",
  /** tab: all chats, beside "favoritesTab" */
  allHistory: "All History",
  /** in place of a list of earlier pages, pictures or searches */
  noHistory: "No history yet",
  /** in place of the list of chats; a whole sentence */
  noHistoryYet: "No history yet.",
  /** in place of the favourites among the chats; a long press on a chat opens a menu that can add it */
  noFavoriteChats: "No favorites yet. Hold a chat to add it.",
  /** toast */
  addedToHistory: "Added to history",
  /** small button above the input of the home page: go back to the newest conversation */
  lastChat: "Last chat",
  /** as "today": within the last seven days, but before yesterday */
  previous7Days: "Previous 7-day",
  /** as "today": within the last thirty days, but before "previous7Days" */
  previous30Days: "Previous 30-day",
  /** menu entry, and title of the dialog that it opens: rename a conversation */
  editTitle: "Edit title",
  /** grey hint in the field of that dialog */
  enterNewTitle: "Please input new title",
  /** question; the favourites stay */
  deleteAllConversationsConfirm: "Are you sure to delete all conversations? Favorites will be retained.",
  /** tab or title: the conversations among the favourites */
  starredChats: "Starred chats",
  /** question */
  deleteStarredChatsConfirm: "Delete all starred chats? This action cannot be undone.",
  /** menu entry (verb): add to the favourites */
  favorite: "Favorite",
  /** menu entry and title of a question (verb): take out of the favourites */
  unfavorite: "Unfavorite",
  /** menu entry (verb), longer than "unfavorite" */
  removeFromFavorites: "Remove from favorites",
  /** title of the page with the user's favourite websites (noun) */
  favorites: "Favorites",
  /** tab: the user's favourite chats or bots (noun) */
  favoritesTab: "Favorites",
  /** heading of the first group in the list of chats (noun) */
  favoritesGroup: "Favorites",
  /** title (noun) */
  myFavorites: "My Favorites",
  /** toast after "favorite" in the list of chats */
  favoriteAdded: "Added to Favorites",
  /** toast after "favorite" elsewhere */
  favoriteAddedNotice: "Added to Favorites",
  /** toast after "unfavorite" in the list of chats */
  favoriteRemoved: "Removed from Favorites",
  /** toast after "unfavorite" elsewhere */
  favoriteRemovedNotice: "Removed from Favorites",

  // Memory: what the AI remembers about the user

  /** entry of the chat's tools */
  memory: "Memory",
  /** title of the page, and of its introduction */
  memoryTitle: "Memory",
  /** title of the sheet with the list of memories */
  tessorMemory: "Tessor's Memory",
  /** title above the list of memories */
  memoryAboutYou: "Tessor's memory about you",
  /** title above the sample chat "memoryExampleRequest" */
  memoryExampleTitle: "Tessor's Memory Example",
  /** under the entry "memory": switch it on. Nothing has to be paid */
  memoryUnlock: "Unlock Memory for personalized responses.",
  /**
   * under the title of the introduction. "Memory" and "Learn from chat" are names, use "memoryTitle" and
   * "memoryLearnFromChat"
   */
  memoryExplanation:
    "The content of Memory will be applied in all your conversations with Tessor. Enable Learn from chat or provide your preferences for personalized responses.",
  /** first lines of the page, as "memoryExplanation"; ends with a blank. Tessor in Latin letters */
  memoryPageExplanation:
    "The content of Memory will be applied in all your conversations with Tessor. Enable Learn from Chat or provide your preferences for personalized responses. ",
  /** row with a switch: the AI learns from what the user writes */
  memoryLearnFromChat: "Learn from chat",
  /** grey lines under "memoryLearnFromChat"; Tessor in Latin letters */
  memoryLearnFromChatExplanation:
    "Enable Tessor to learn from your chat to update memory. Available in GPT-5 & Claude 4.5 Sonnet models.",
  /** toast or notice after switching it on */
  memoryLearnsNow: "Tessor can now learn from your chat and provide personalized responses.",
  /** box above the list of memories; the 15 is part of the text */
  memoryLimitExplanation:
    "Tessor will store up to 15 memories for you. When memory entries are full, no new entries will be added. Tessor will dynamically update and maintain existing memory content.",
  /** grey lines under "personalized": decide how Tessor understands you and answers; Tessor in Latin letters */
  memoryPersonalizedExplanation:
    "Personalized how Tessor understands you and how you want Tessor to respond. This memory won't be automatically updated or deleted.",
  /** bubble at "memoryResponseLabel"; ar, fa, ru and uk write Tessor in their own script */
  memoryPersonalizeExplanation:
    "Personalize how Tessor responds to you. These memories will not be automatically updated or deleted.",
  /** bubble at "memoryAboutYouLabel" */
  memoryAboutYouExplanation:
    "Enter your information to help Tessor better understand you. These memories will not be automatically updated or deleted.",
  /** title of a text field: what the user says about himself or herself */
  memoryAboutYouLabel: "About you",
  /** grey hint in that field; keep the three lines */
  memoryAboutYouPrompts: "Where are you from?\nWhat's your hobby and interest?\nWhat do you do?",
  /** title of a text field */
  memoryResponseLabel: "How would you like Tessor to respond?",
  /** grey hint in that field; keep the three lines */
  memoryResponsePrompts:
    "How would you like Tessor to address you?\nWhat tone should Tessor use when responding?\nHow long should Tessor's responses be?",
  /**
   * grey hint in the field that tells the app's own assistant what to be; keep the three lines; ar, fa, ru and uk write
   * Tessor in their own script
   */
  memoryBehaviourPrompts:
    "How formal or casual should Tessor be?\nShould Tessor have opinions on topics or remain neutral?\nHow and when should Tessor use tools?",
  /** grey hint in the field for one memory: the user speaks */
  memoryWriterExample: "Example: I'm an experienced science fiction writer.",
  /** sample chat: the user asks the AI */
  memoryExampleRequest: "When I need to refine a title, give me a bilingual version in English and French.",
  /** sample chat: the AI answers */
  memoryExampleReply: "Okay, I will provide a bilingual version in English and French when refining the title.",
  /** a memory that came out of the sample chat; short, about the user */
  memoryExampleTitlePreference: "Prefer English and French when refining the title.",
  /** a sample memory, as above */
  memoryExampleWorkingLanguage: "Use English and French as working language.",
  /** a sample memory, as above */
  memoryExampleTravel: "Loves to travel.",
  /** link at the end of the card "memoryStorageFull" (verb): open the list of memories */
  memoryManage: "Manage",
  /** row that opens the list of memories */
  memoryManageTitle: "Manage Memory",
  /** title of the dialog for a new memory */
  memoryCreate: "Create Memory",
  /** title of the dialog for an old memory */
  memoryEdit: "Edit Memory",
  /** in place of the list; ar, fa and ru write Tessor in their own script */
  memoryEmpty: "Tessor has no memory yet.",
  /** small line under an answer: the AI changed what it remembers */
  memoryUpdated: "Memory updated",
  /** as "memoryUpdated", and toast after "memoryAdopt" */
  memoryAdded: "New memory added",
  /** title of a card: there are 15 memories, no room for more */
  memoryStorageFull: "Memory storage is full",
  /** text under "memoryStorageFull" */
  memoryStorageFullExplanation: "Please clear any unnecessary memories before proceeding.",
  /** button (verb): the AI shall forget this */
  memoryForget: "Forget",
  /**
   * on the card of a proposed memory, behind a relative time as in "3 days ago Forgotten": would delete a memory. The
   * last word of the line, no date follows
   */
  memoryForgotten: "Forgotten",
  /** as "memoryForgotten": would be a new memory. The last word of the line, no date follows */
  memoryAddedOn: "Added",
  /**
   * on that card, in front of the memory that would be deleted. A proposal, nothing has happened yet. The card adds a
   * blank behind the colon
   */
  memoryUserForgets: "Users choose to forget:",
  /** title of a question */
  memoryDeleteConfirm: "Are you sure to delete the memory?",
  /** text above the memory in that question; no full stop; ar, fa, ru and uk write Tessor in their own script */
  memoryDeleteExplanation: "Tessor will delete this memory, and this action cannot be undone",
  /** title of a question: delete all memories */
  memoryClearConfirm: "Are you sure to clear your memory?",
  /** text under "memoryClearConfirm"; Tessor in Latin letters */
  memoryClearExplanation: "Tessor will forget all information about your chat, and this action cannot be undone.",
  /** link and title: changes that the AI proposes; a number follows */
  memorySuggestion: "Memory suggestion",
  /** first lines of that sheet, "memoryOnlyAdopted" follows; ar, fa, ru and uk write Tessor in their own script */
  memorySuggestionsExplanation: "Tessor will suggest or update memories based on your messages.",
  /** follows "memorySuggestionsExplanation"; "adopted" as in "memoryAdopt" */
  memoryOnlyAdopted: "Only adopted memories will be remembered and stored.",
  /** in place of the cards of that sheet */
  memoryNoSuggestions: "No suggestions",
  /** button of a card (verb): accept the proposal, not a child */
  memoryAdopt: "Adopt",
  /** button of a card (verb): refuse the proposal */
  memoryReject: "Reject",
  /** title of the question "memoryRejectAllConfirm" */
  memoryRejectSuggestion: "Reject suggestion",
  /** button above the cards, for screen readers */
  memoryRejectAll: "Reject all suggestions",
  /** question, above the button "memoryReject" */
  memoryRejectAllConfirm: "Are you sure to reject all suggestions?",
  /** toast after "memoryReject" */
  memoryAdoptionDeclined: "Adoption declined",
  /**
   * in front of the old text of a memory, above "memoryNow"; English has a blank before the colon. The card adds one
   * behind it
   */
  memoryBefore: "Before :",
  /** in front of the new text of a memory; as "memoryBefore" */
  memoryNow: "Now :",

  // Notes (memos)

  /** names the plain kind of note: written by the user (noun) */
  note: "Note",
  /** title of the page with the notes, in Latin letters everywhere */
  memo: "Memo",
  /** round button below the notes, for screen readers */
  memoCreate: "Create a Memo",
  /** title of a question */
  memoDelete: "Delete this Memo",
  /** in place of the list of notes */
  memoEmpty: "Create a Memo to start your knowledge database.",
  /** grey line above two choices, "onlyMe" and "anyoneWithLink" */
  memoWhoCanAccess: "Who can access this Memo",

  // Voice: reading aloud, dictation, calls

  /** menu entry (verb): have the answer read aloud. German: Vorlesen */
  speak: "Speak",
  /** row with a switch: answers are read aloud by themselves */
  autoReading: "Auto Reading",
  /** bar at the bottom of a chat: an answer is being read aloud */
  readingAloud: "Reading...",
  /** the same bar, before the voice begins */
  readingAloudLoading: "Reading loading...",
  /** toast: no reading aloud while the user dictates */
  readingUnavailable: "Voice input active, reading is unavailable",
  /** small cross in the same bar and button at an answer, for screen readers: it is silent from then on */
  stopReading: "Stop reading",
  /** toast: the voice for a part of the answer can't be had; the reading goes on */
  readingFailed: "Part of the answer can't be read aloud",
  /** button in the field for questions, for screen readers (verb): speak instead of typing */
  dictate: "Dictate",
  /** toast: a phrase that the user dictated got lost; the dictation goes on */
  dictationMissed: "Some of your words were not recognized",
  /** toast: there is none, it was unplugged, or another app has it */
  microphoneUnavailable: "The microphone is not available",
  /** row and title: how the AI sounds (noun) */
  voice: "Voice",
  /** on a wide button: speak while holding it */
  holdToSpeak: "Hold to speak",
  /** on a wide button, or under it */
  tapToSpeak: "Tap to speak",
  /** button: begin to translate what is said */
  startSpeaking: "Start speaking",
  /** on the page of a voice call until the user says the first words */
  startSpeakingHint: "Start speaking...",
  /** on the page of a voice chat: the AI waits for the user */
  pleaseSpeakListening: "Please speak. I am listening.",
  /** under the waves while the user speaks: send without a pause */
  tapToSendManually: "Tap to send manually",
  /** under the waves while the AI speaks: the user wants to say something */
  tapToInterrupt: "Tap to interrupt",
  /** above a button that the user holds while recording */
  swipeUpToCancel: "Swipe up to cancel",
  /** in its place, once the finger has slid far enough (verb): let go, and nothing is kept */
  releaseToCancel: "Release to cancel",
  /** as "swipeUpToCancel", with both ways to end */
  releaseToComplete: "Release to complete, swipe up to cancel",
  /** toast */
  recordingTooShort: "Recording time is too short",
  /** toast in a voice chat: no word of what the user said was understood */
  speechNotUnderstood: "I didn't understand that. Could you say it again, please?",
  /** in place of a translation: the interpreter has heard no word */
  speechMissed: "Sorry to miss what you said. Could you please repeat it?",
  /**
   * on the translator's page while it listens. {language1} and {language2} are names of the list above and begin with a
   * capital: a colon as in "changeToneTo"
   */
  speakLanguages: "Speak {language1} or {language2}",
  /** the question below "exitConfirm": end the voice chat */
  exitCurrentChatConfirm: "Are you sure you want to exit the current chat?",
  /** button with a telephone beside the field for questions, for screen readers: talk with the AI as on the phone */
  liveVoiceChat: "Live Voice Chat",
  /** on the page of a voice call that broke off; full stops as in "unknownErrorTryAgain" */
  callInterrupted: "The call is interrupted, tap to resume the call",

  // Voice: scenes of the live voice chat

  /** title of the sheet with the six scenes below */
  chatScene: "Chat scene",
  /** under the scene "Tessor" */
  sceneAssistantDescription: "Your go-to AI helper",
  /** under the scene "Tessor Pro" */
  sceneFastAssistantDescription: "Faster, smarter voice assistant",
  /** a scene: practise a job interview */
  sceneInterview: "Mock Interview",
  /** under "sceneInterview" */
  sceneInterviewDescription: "Your personal interview prep coach",
  /** a scene: practise speaking English */
  sceneEnglish: "English Chat",
  /** under "sceneEnglish" */
  sceneEnglishDescription: "Your friendly English chat companion",
  /** a scene: somebody to confide in */
  sceneConfidant: "Digital Confidant",
  /** under "sceneConfidant": the AI says it */
  sceneConfidantDescription: "I'm here to listen, anytime",
  /** a scene: the AI tells stories */
  sceneStory: "Story Time",
  /** under "sceneStory" */
  sceneStoryDescription: "Storyteller at your service",
  /** a scene: the AI mocks the user in a funny way */
  sceneRoast: "Roast Master",
  /** a scene: argue with the AI */
  sceneDebate: "Simulated Debate",

  // Voice: voices and cloning

  /** heading above the voices that the user made */
  myVoices: "My Voices",
  /** heading above the voices that come with the app */
  systemVoices: "System Voices",
  /** name that a cloned voice gets; {name} is the user's, a number may follow */
  voiceOf: "The Voice of {name}",
  /** grey line under the voices: which bots speak with the chosen one */
  voiceOnlyForBots: "Only applies to bots without custom voices",
  /** menu entry, and title of the dialog that it opens: a voice gets another name */
  renameVoice: "Rename",
  /** explanation under "deleteConfirm"; {name} is a voice that the user made */
  deleteVoiceExplanation: "The voice “{name}” will be gone. This cannot be undone.",
  /** button under the voices: make an artificial copy of one's own */
  cloneMyVoice: "Clone my voice",
  /** button in the form of a bot: copy a person's voice and manner from a video */
  cloneFromSocialMedia: "Clone from social media",
  /** hint that points at the row "voice" in the form of a bot */
  cloneOrChooseVoice: "Clone your voice or choose another voice",
  /** title above a list of languages: which one the user will read aloud, and the voice speak */
  cloneSelectLanguage: "Select language to clone",
  /** title above the text that the user reads aloud */
  clonePleaseRead: "Please read",
  /** between "clonePleaseRead" and that text */
  clonePleaseReadExplanation: "Please read the following text naturally and fluently in a quiet environment",
  /** above a turning ring */
  cloning: "Cloning, please wait...",
  /** toast */
  cloneSucceeded: "Cloned successfully",
  /** toast */
  cloneFailed: "Clone failed",

  // Voice: translator

  /** name of a tool: spoken translation (noun) */
  interpreting: "Interpreting",
  /** strength 1 in the translator's introduction, a title */
  translateAsYouTalk: "Translate as you talk",
  /** under "translateAsYouTalk" */
  translateAsYouTalkDescription: "Just speak and translation will be played.",
  /** strength 2 */
  accurateAndSmart: "Accurate and smart",
  /** under "accurateAndSmart" */
  accurateAndSmartDescription: "AI translation adapts to your every situation.",
  /** strength 3 */
  languagesAutoDetected: "Languages are auto-detected",
  /** under "languagesAutoDetected": from which language and into which */
  languagesAutoDetectedDescription: "Source and target will be detected automatically.",
  /** title above a list: the language that is translated from */
  sourceLanguage: "Source",
  /** title above a list: the language that is translated into */
  targetLanguage: "Target",
  /** on the translator's page, while the answer is awaited */
  translating: "Translating...",
  /** button between the two languages, for screen readers (verb): each takes the other's place */
  swapLanguages: "Swap the languages",

  // Search agent: the AI searches the web in several steps

  /** name of a tool and of a kind of note */
  aiSearch: "AI Search",
  /** title of the search agent's page when the question isn't known */
  tessorSearch: "Tessor Search",
  /** name of the better one, a title */
  tessorSearchPro: "Tessor Search Pro",
  /** heading above questions that the search asks back (verb), the user answers them before it goes on */
  searchAgentSays: "Search Agent Says",
  /** small button under an answer for which the AI searched the web: opens that search */
  smarterAnswers: "Get smarter answers in AI Search",
  /** grey hint in a search field, title or tool: a search (noun) */
  search: "Search",
  /** under a search field until the results come */
  searching: "Searching...",
  /** heading above the steps of a search */
  searchProcess: "Search Process",
  /** at the end of the line "searchProcess"; {count} from 2 on */
  searchStepsCompleted: "{count} steps completed",
  /** as "searchStepsCompleted", for 0 and 1: the same text but in de, uk and pt */
  searchStepCompleted: "{count} steps completed",
  /** heading above the web pages that an answer uses, their number follows; also the label above the input for where the AI looks for knowledge (noun) */
  sources: "Sources",
  /** title of the sheet with all of them */
  allSources: "All Sources",
  /** heading above the answer (noun) */
  answer: "Answer",
  /** grey hint in a field: the user answers a question that the AI asks back */
  inputYourThinking: "Input your thinking",
  /** last step of a search that the user stopped */
  stoppedAnswering: "You have stopped answering",
  /** heading under the browser's search field */
  recentSearches: "Recent Searches",
  /** sample search */
  searchExampleWeight: "How to lose weight",
  /** sample search: how to learn skiing */
  searchExampleSki: "Guide to ski",
  /** sample search */
  searchExampleNewYork: "Plan a trip to New York",
  /** as "memoWhoCanAccess" */
  whoCanAccessSearchResult: "Who can access this search result",

  // Browser

  /** grey hint in the search field of the discover page */
  searchOrEnterWebsite: "Search or enter website",
  /** grey hint in the browser's address field: words or a site's address */
  searchOrEnterAddress: "Search or enter website",
  /** label of a field: where a favourite website is found, not where somebody lives (noun) */
  address: "Address",
  /** tab of "browsingHistory": visited pages (noun) */
  website: "Website",
  /** tab of "browsingHistory": earlier searches (noun) */
  searchTab: "Search",
  /** title of the page with both */
  browsingHistory: "Browsing History",
  /** in place of a web page, above the buttons "retry" and "openInBrowser": the website keeps silent */
  siteSilent: "This site isn't answering.",
  /** as "siteSilent": there is no such website, or it is broken */
  siteUnreachable: "This site can't be reached.",
  /** as "siteSilent": its certificate is wrong, so it may be somebody else's */
  siteUnproven: "This site can't prove who it is. Somebody may be pretending to be it.",
  /** as "siteSilent": the address belongs to a home or company network */
  sitePrivate: "This address is in a private network, which Tessor can't reach.",
  /** as "siteSilent" */
  siteNotShown: "Tessor can't show this page.",
  /** as "siteSilent": the user has stopped it */
  pageStopped: "This page was stopped before it loaded.",
  /** button (verb): show the web page in the phone's own browser */
  openInBrowser: "Open in browser",
  /** row of the settings and title of its page */
  browserSettings: "Browser settings",
  /** row with a switch: tabs that nobody looked at close by themselves */
  autoClearTabs: "Auto Clear Tabs",
  /** a choice of "autoClearTabs": they stay */
  clearTabsNever: "Never",
  /** a choice of "autoClearTabs" */
  clearTabsAfterDay: "After 1 Day",
  /** a choice of "autoClearTabs" */
  clearTabsAfterWeek: "After 1 Week",
  /** a choice of "autoClearTabs" */
  clearTabsAfterMonth: "After 1 Month",
  /** title of a question and its button */
  closeAllTabs: "Close All Tabs",
  /** red row: delete what the browser has stored */
  clearBrowserData: "Clear Browser Data",
  /** title of a question */
  clearBrowserDataConfirm: "Are you sure to Clear browser data?",
  /** text under "clearBrowserDataConfirm" */
  clearBrowserDataExplanation: "This will delete all your browse history, file caches and cookies.",
  /** toast */
  browserDataCleared: "Browser data cleared",
  /** toast, in place of "browserDataCleared" */
  browserDataNotCleared: "Some browser data couldn't be cleared. Please try again.",
  /** button under a web page: go forward to the page that one has come back from */
  browserForward: "Forward",
  /** button and title: the browser's open pages (noun); {count} of them, from 1 on */
  browserTabsCount: "Tabs: {count}",
  /** title of the page with all tabs of the browser (noun) */
  browserTabs: "Tabs",
  /** button: open another tab in the browser */
  newBrowserTab: "New tab",
  /** button on a tab's card; {name} is the title of its page */
  closeBrowserTab: "Close tab: {name}",
  /** button: leave the browser */
  closeBrowser: "Close browser",
  /** text under "deleteConfirm": all visited pages disappear from the history */
  clearVisitsExplanation: "All visited pages will be removed from the history.",
  /** text under "deleteConfirm": all earlier searches disappear from the suggestions and the history */
  clearSearchesExplanation: "All earlier searches will be removed. Visited pages stay.",
  /** heading above answers that other people have published */
  answersOfOthers: "What others asked",
  /** button on a favourite website (verb): it comes first from now on */
  pinToTop: "Pin to top",
  /** in place of the visited pages */
  noVisitedPages: "No visited pages yet. What you open in the browser appears here.",
  /** in place of the earlier searches */
  noSearchesYet: "No searches yet. What you ask in the browser appears here.",
  /** toast: the user tapped "stopAnswer" on a search */
  searchNotStopped: "This search can't be stopped from here. It goes on.",
  /** toast: the user answered or skipped the questions under "searchAgentSays" */
  searchAnswerNotSent: "Your answer can't be sent to this search. It stays here.",
  /** in place of a search that somebody else has shared */
  searchUnavailable: "This search can't be opened. It may be private, or it was deleted.",
  /** in place of the favourite websites */
  noFavoritesYet: "No favorites yet. Go and add one.",
  /** grey line above the favourite websites, the user can sort them */
  topFourOnHomepage: "The top 4 will be displayed on the homepage",
  /** title of the bar that translates a web page */
  webTranslation: "Web translation",
  /** row with a switch: translate every page by itself */
  autoTranslate: "Auto Translate",
  /** row with a switch: show the translation beside the original text */
  parallelTranslate: "Parallel Translate",
  /** button in the place of "translateButton" afterwards */
  showOriginalText: "Show Original Text",
  /** row with a switch: translated words are underlined */
  showUnderline: "Show Underline",

  // Summaries of web pages, videos and files

  /** first tab above a video's summary, and tool for a web page (noun) */
  summary: "Summary",
  /** second tab: the most important moments of the video (noun) */
  highlights: "Highlights",
  /** heading above them in a chat */
  highlightsHeading: "Highlights:",
  /** in place of the highlights */
  noHighlights: "No highlights for this video",
  /** in place of the highlights */
  highlightsError: "Highlights generation error. Tap to retry.",
  /** in place of the summary */
  summaryError: "Summary generation error. Tap to retry.",
  /** toast or state: no summary could be made */
  summarizeError: "Summarize error",
  /** toast: nothing can be asked about the web page, since the app finds no text in it */
  pageUnreadable: "This page can't be read.",
  /** button and name of a quick action (verb) */
  summarize: "Summarize",
  /** button under a web page; goes to the AI as the user's request */
  summarizeThisPage: "Summary this page",
  /** button under a link to a video */
  summarizeVideo: "Summarize Video",
  /** on the button while the summary is being written */
  summarizing: "Summarizing...",
  /** toast: the user taps "continueInChat" too early */
  summarizingTryLater: "Summarizing... Please try again later.",
  /** on the button afterwards */
  summaryFinished: "Summary finished",
  /** toast */
  videoTooLong: "Video too long. Please try another or videos with subtitles.",
  /** label above an answer, and tool: the summary of a web page */
  articleSummary: "Article Summary",
  /** label above an answer, and tool */
  pdfSummary: "PDF Summary",
  /** name of a tool: reads a web page by its link */
  linkReader: "Link Reader",
  /** title of a sheet, and label above an answer */
  youtubeSummary: "YouTube Summary",
  /** text under "youtubeSummary" */
  youtubePasteExplanation: "Paste URL for a YouTube Video. Tessor will summarize it for you!",
  /** grey line in that sheet; a tap takes the link from the clipboard */
  youtubePasteHint: "Paste YouTube video link here",
  /** toast; {link} is what was on the clipboard */
  youtubeInvalidLink: "Invalid YouTube link: {link}",
  /** toast */
  youtubeClipboardEmpty: "The clipboard is empty. Please copy a YouTube video link first.",

  // Images

  /** names a picture that has no description, for screen readers (noun) */
  image: "Image",
  /** tab and title of the function that draws pictures (Chinese: 画图) */
  imageDrawing: "Image",
  /** kind of a file or note (Chinese: 圖片, 图片) */
  imageFile: "Image",
  /** small button above the input: the newest photograph on the phone (noun) */
  photo: "Photo",
  /** names what the AI does while it makes a picture in a chat (verb) */
  draw: "Draw",
  /** button or name of a tool */
  createImage: "Create Image",
  /** name of a tool */
  generateImage: "Generate Image",
  /** title of the page, and name of a skill (noun) */
  imageGeneration: "Image Generation",
  /** name of a tool */
  imageGenerator: "Image generator",
  /** name of a tool: pictures appear while the user types; th, vi, zh_HK and zh say real-time image generation */
  realtimeGeneration: "Realtime Generation",
  /** short button (verb): make the picture larger and sharper, and save it; HD in every language */
  highDefinition: "HD",
  /** entry beside "uploadPhoto": the AI makes the picture */
  aiGenerate: "AI generate",
  /** button (verb): make the picture or video */
  generateButton: "Generate",
  /** button under a template (verb): make the picture */
  generateImageButton: "Generate",
  /** the same button afterwards (verb): make it once more */
  regenerateImage: "Regenerate",
  /** in place of a picture or video while it is being made; also a toast when that begins */
  generating: "Generating...",
  /** in its place when that failed, above "retry"; also a toast */
  generationFailed: "Generation failed",
  /** in its place: the user made too many */
  generationLimitReached: "You've reached the creation limit. Please take a short break and try again later.",
  /** in its place before the first one */
  generatedImagePlaceholder: "The generated image will be displayed here",
  /** button in an empty list: make a picture */
  goCreate: "Go Create",
  /** link on the card for a photo: let the AI make the picture to begin with */
  startWithAiImage: "Start with AI Image",
  /** grey hint in a text field */
  describeImage: "Describe your desired image",
  /** in front of a value such as 16:9: width to height */
  aspectRatio: "Aspect Ratio",
  /** beside values such as 16:9: as wide and high as the picture itself */
  originalRatio: "Original",
  /** for screen readers: slider that enlarges a picture (noun) */
  pictureZoom: "Zoom",
  /** on an empty card: choose the picture to start from */
  selectOriginalImage: "Select original image",
  /** on that card afterwards (noun) */
  originalImage: "Original image",
  /** grey hint in a text field: how the persons shall stand, and where */
  describePoses: "Describe desired poses and scene",
  /** button and menu entry */
  uploadPhoto: "Upload photo",
  /** grey line on the empty card; keep the wide bar */
  supportedImageFormats: "Supported formats: JPG,PNG｜Maximum file size: 10 MB",
  /** on a card afterwards: a picture that the AI shall follow (noun) */
  referenceImage: "Reference image",
  /** on that card while it is empty */
  uploadReferenceImage: "Upload reference image",
  /** for screen readers: button between two photos (verb): each takes the other one's place */
  swapImages: "Swap the photos",
  /** for screen readers: button over a photo that the AI has changed (verb): shows it as it was, as long as it is held */
  holdToSeeOriginal: "Hold to see the original photo",
  /** entry of the menu of a picture or video that the AI made (verb): tell the service that it is abusive or wrong */
  reportResult: "Report",
  /** in place of a picture, above "retry" */
  imageLoadingError: "Image loading error",
  /** toast */
  imageFileMissing: "Image file does not exist",
  /** toast */
  imageSaveFailed: "Unable to save this image",
  /** toast; Photos is the phone's picture collection, as the phone writes it */
  imageSavedToPhotos: "Image saved to Photos",

  // Image tools

  /** heading above cards with ready-made beginnings for pictures and films (noun) */
  imageTemplates: "Templates",
  /** name of a tool */
  removeBackground: "Image remove background",
  /** name of a tool: take the words out of a picture */
  removeText: "Image remove text",
  /** name of a tool: take a thing out of a picture */
  removeObject: "Image remove object",
  /** name of a tool: make a picture larger and sharper */
  upscaleImage: "Image upscale",
  /** title of a chat; ja and Chinese with a wide colon */
  aiArtUpscale: "AI Art: Upscale",
  /** title of a chat; ja and Chinese with a wide colon */
  aiArtVariation: "AI Art: Variation",
  /** title of a chat; ja and Chinese with a wide colon */
  aiArtTextToImage: "AI Art: Text to image",
  /** name of a tool: the AI tells what a picture shows. Not a program to look at pictures */
  imageReader: "Image Reader",
  /** title above a picture: what shall the AI recognise in it? */
  identifyQuestion: "What do you want to identify?",
  /** above a photo while the AI looks at it */
  identifying: "Identifying...",
  /** suggestion beside a photo; goes to the AI as the user's request */
  extractTextFromImage: "Extract text from this image",
  /** suggestion beside a photo; goes to the AI as the user's request */
  describePicture: "Describe this picture",
  /** toast: the user has ended the dictation, and no word was understood */
  noTextDetected: "No text content detected.",

  // Image styles

  /** heading above the pictures of styles (noun) */
  style: "Style",
  /** small label on a model; {count} from 1 to 10 */
  styleCount: "{count} style",
  /**
   * small label on a model: more than that many; {count} is a full ten, the plus sign follows it at once in every
   * language
   */
  stylePlusCount: "{count}+ Style",
  /** small badge beside the name of a model: it was added lately. Also in front of the number of proposed memories */
  newBadge: "New",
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

  /** under the name of an image model: what it is good at */
  imageModelTypography: "Typography art and brand design oriented.",
  /** as "imageModelTypography" */
  imageModelArtistic: "Specialized in artistic creation with exceptional scene details.",
  /** as "imageModelTypography" */
  imageModelAbstract: "Excellence in abstract concept visualization.",
  /** as "imageModelTypography" */
  imageModelCharacters: "Professional-grade character and face generation.",
  /** as "imageModelTypography": it can write words into pictures */
  imageModelDiverse: "Diverse styles with text generation support.",
  /** as "imageModelTypography" */
  imageModelFast: "Fast generation while maintaining quality.",
  /** as "imageModelTypography" */
  imageModelNatural: "Optimized composition and natural visual rendering.",
  /** as "imageModelTypography": it understands requests better, and can write words into pictures */
  imageModelLanguage: "Enhanced language comprehension and text generation.",
  /** as "imageModelTypography" */
  imageModelDetails: "Superior language understanding with rich image details.",
  /** under the name of a video model */
  videoModelOpenSource:
    "Open-source image-to-video model that converts static images into short videos with fast generation speed.",
  /** under the name of a video model; 720p in every language */
  videoModelHighQuality: "Create 720p, 30fps high-quality videos in 2-5 minutes.",
  /** under the name of a video model */
  videoModelQuick: "Generates 10-second 720p videos at 25fps, quickly and efficiently.",
  /** under the name of a video model; MiniMax in Latin letters */
  videoModelMiniMax: "Text-to-video model by MiniMax, offering high-definition and smooth video creation.",
  /** name of a video model; most languages write it in their own script */
  videoModelHailuo: "Hailuo",

  // Videos

  /** tab, and heading above videos (noun) */
  video: "Video",
  /** tab or name of a tool (noun) */
  videoTab: "Video",
  /** title of the page (noun) */
  videoGeneration: "Video Generation",
  /** button under pictures in a chat */
  createVideo: "Create a video",
  /** button */
  generateVideo: "Generate Video",
  /** button under the newest picture of a "makeItMore" chat: make it once more */
  generateAgain: "Generate again",
  /** button on somebody else's video or picture: make one like it */
  generateMine: "Generate Mine",
  /** title of the page on which one chooses the pictures for a video */
  chooseToGenerate: "Choose to Generate",
  /** name of a tool: a video from a description */
  textToVideo: "Text to Video",
  /** on a tile of the video tab: a video from a description */
  textToVideoTool: "Text to Video",
  /** value and choice above the description: make the video from it alone */
  textToVideoMethod: "Text to video",
  /** name of a tool: a video from a picture */
  imageToVideo: "Image to Video",
  /** on a tile of the video tab: a video from a picture */
  imageToVideoTool: "Image to Video",
  /** value and choice above the description: make the video from a picture */
  imageToVideoMethod: "Image to video",
  /** on a tile of the video tab: ready effects */
  creativeEffects: "Creative effects",
  /** on an empty card: the picture that the video begins with */
  firstFrame: "First Frame",
  /** on an empty card: the picture that the video ends with */
  lastFrame: "Last Frame",
  /** on an empty card */
  clickToUploadImage: "Click to upload image here",
  /** grey hint in a text field */
  describeVideo: "Describe your desired video",
  /** grey hint in a text field beside a picture */
  addDescription: "Add additional description",
  /** title of the sheet with the models, and in the place of a model's name */
  selectModel: "Select Model",
  /** row: number of picture points, not a decision (noun) */
  resolution: "Resolution",
  /** row: how long the video gets */
  generateDuration: "Generate duration",
  /** row: "modeHighPerformance" or "modeHighQuality" */
  generateMode: "Generate mode",
  /** a choice of "generateMode": soon ready */
  modeHighPerformance: "High performance",
  /** a choice of "generateMode": better to look at */
  modeHighQuality: "High quality",
  /** row with a slider: how strongly things move */
  motionAmplitude: "Motion Amplitude",
  /** title of a field for a number that the random choices begin with; no plant (noun) */
  seed: "Seed",
  /** grey line below that field */
  seedExplanation: "Set the seed for consistent results, it will be randomly generated if not set.",
  /** title of a field: what shall not appear in the video */
  undesiredContent: "Undesired Content",
  /** grey hint in that field */
  undesiredContentHint:
    "Describe the content you do not want to appear in the video. For example: blur, distortion, disfigurement, low quality, collage, grainy, logo, abstract, illustration, computer-generated, warped",
  /** row with a slider: how freely the AI follows the description */
  creativityRatio: "Creativity Ratio",
  /** value at the end of that row: closely after the description; {value} is a number in parentheses */
  creativityStrict: "Strict Adherence {value}",
  /** as "creativityStrict": small changes; {value} is a number in parentheses */
  creativityMinor: "Minor Adjustment {value}",
  /** as "creativityStrict": freely after the description; {value} is a number in parentheses */
  creativityAdaptation: "Creative Adaptation {value}",
  /** as "creativityStrict": without regard to it; {value} is a number in parentheses */
  creativityFree: "Free Creation {value}",
  /** row: how the camera moves; its value is one of those below */
  cameraMotionStyle: "Camera Motion Style",
  /** grey lines under that row */
  cameraMotionExplanation:
    "If the camera motion style is not specified, the model will intelligently match based on the image or description.",
  /** no movement chosen */
  cameraNone: "None",
  /** down and away */
  cameraPanDownZoomOut: "Pan Down and Zoom Out",
  /** closer and up */
  cameraZoomInPanUp: "Zoom In and Pan Up",
  /** sideways */
  cameraHorizontalPanning: "Horizontal Panning",
  /** turning left, closer */
  cameraRotateLeftZoomIn: "Rotate Left and Zoom In",
  /** looks to the side from where it stands */
  cameraHorizontalTilting: "Horizontal Tilting",
  /** turning right, closer */
  cameraRotateRightZoomIn: "Rotate Right and Zoom In",
  /** turns about its own axis */
  cameraRotational: "Rotational Motion",
  /** looks up or down from where it stands */
  cameraVerticalTilting: "Vertical Tilting",
  /** up or down */
  cameraVerticalPanning: "Vertical Panning",
  /** away or closer */
  cameraZoom: "Zoom Out/In",
  /** in place of the video; {time} is a ready text such as "2 min" */
  generatingEstimatedTime: "Generating... Estimated time: {time}",
  /** in place of the video */
  generatingMinutes: "Generating, estimated to take 2-5 minutes. Please wait a moment~",
  /** under "generatingEstimatedTime"; keep the emoji, it is the icon */
  generatingInBackground:
    "After exiting the page, the AI will continue generating. Track progress via the ⏱️ icon in top-right. Feel free to explore the homepage.",
  /** under the percentage while a video is being put together */
  generatingKeepOpen: "Please don't close Tessor or lock your screen.",
  /** above the percentage: others come first */
  generatingInLine: "In line...",
  /** in place of the video before the first one */
  generatedVideoPlaceholder: "The generated video will be displayed here",
  /** question: the user leaves while the video is being put together */
  returnToEditing: "Return to Editing and the video will not be saved.",
  /** toast: too many pictures chosen */
  maximumImageCount: "Maximum image count limit exceeded",
  /** for screen readers: button on a video (verb) */
  videoPlay: "Play",
  /** for screen readers: button on a video (verb) */
  videoPause: "Pause",
  /** for screen readers: slider that leads to another moment of a video (noun) */
  videoPosition: "Position",
  /** for screen readers: shows and hides the buttons on a video (noun) */
  videoControls: "Controls",
  /** in place of a video */
  videoLoadFailed: "Unable to load video. Please check your network connection and try again.",
  /** in place of a video */
  videoPlayError: "An error occurred while playing this video. Please try again later.",
  /** in place of a video */
  videoPlayCodecError:
    "Unable to play this video due to codec incompatibility. The video format may not be supported on this device.",
  /** in place of a video */
  videoPlayResolutionError: "Unable to play this video. The resolution may be too high for this device.",

  // Videos: animation and endings

  /** name of a tool */
  animationMaker: "Animation maker",
  /** button (verb): make the still pictures move; "add an animation" in most languages */
  animate: "Animate",
  /** above the percentage */
  animationGenerating: "Animation generating...",
  /** toast */
  animationGenerated: "Animation generated",
  /** toast */
  animationFailed: "Animation generation failed",
  /** question; English has a wide question mark */
  animationRemoveConfirm: "Are you sure to remove the animation？",
  /** title of a card: bring your pictures to life */
  animationInvite: "Turn your creation alive",
  /** button under "animationInviteExplanation" (verb): have the pictures move */
  generateAnimation: "Generate",
  /** text under "animationInvite" */
  animationInviteExplanation: "Just wait for a moment, and your images will come to life with animation.",
  /** button: add a last scene to the video, two lines of talk between the user and the AI */
  addEnding: "Add Ending",
  /** the same button afterwards, and title of its sheet */
  editEnding: "Edit Ending",
  /** in place of the two lines */
  noEnding: "No Ending",
  /** toast */
  endingAdded: "Added to end of the video",
  /** under "noEnding" */
  endingInvite: "A great ending will make your video even more impressive!",
  /** ending 1: the user asks the AI */
  endingLikeStory: "How do you like this story?",
  /** ending 1: the AI answers */
  endingDream: "If this was a dream, I'd rather stay awake.",
  /** ending 2: the user asks the AI */
  endingStoryteller: "Do you think I'm a good storyteller?",
  /** ending 2: the AI answers */
  endingStopStories: "Please stop telling stories.",
  /** ending 3: the user asks the AI */
  endingHumorous: "Do you think you are very humorous?",
  /** ending 3: the AI answers */
  endingStopTelling: "Please stop telling stories.",
  /** ending 4: the user asks the AI */
  endingContinue: "Please continue",
  /** ending 4: the AI answers */
  endingDontWant: "I don't want to.",
  /** ending 5: the user asks the AI about the pictures of the film */
  endingPictures: "What do you think of these images?",
  /** ending 5: the AI answers: a masterpiece of the absurd */
  endingMasterpiece: "Masterpiece of absurd",
  /** for screen readers: button that shows another ready ending */
  anotherEnding: "Another ending",
  /** above the user's line of an ending, as in a chat */
  endingYou: "You",
  /** grey hint in the field for the user's line of an ending */
  endingYouHint: "What do you say at the end?",
  /** grey hint in the field for the AI's line of an ending */
  endingAnswerHint: "And what is the answer?",

  // Make it more: pictures that grow step by step from a sample sentence

  /** title of the chat: ask for more and more of the same picture; also the tool's name */
  makeItMore: "Make it more",
  /** under "deleteConfirm" */
  moreChatDeleteExplanation: "This conversation and its pictures will be gone from this device.",
  /** under "deleteConfirm": all conversations of this kind */
  moreHistoryClearExplanation: "All conversations of this list will be gone from this device.",
  /** title of the list with the music for a video (noun) */
  videoMusic: "Music",
  /** under "readyToShare": the phone wouldn't keep the video; the button "share" stands below */
  videoFinishedUnsaved: "It couldn't be saved to your device, but you can share it.",
  /** under "generationFailed", above the button "retry": the video */
  videoNotFinishedExplanation: "Your pictures are still here. Please try again.",
  /** in its place, and as a toast: there is no room for the video on the phone */
  videoNeedsSpace: "Your device is full. Free up some space, then try again.",
  /** in its place: the browser lacks what turns pictures into a video */
  videoNeedsEncoder: "This browser can't make videos. Please use another one.",
  /** first line of an empty chat */
  moreHeadline: "Creating has never been easier",
  /** under "moreHeadline": with a few simple words */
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

  /** title of a sheet and button: have the AI make them */
  artifactsCraft: "Craft Artifacts",
  /** grey lines under the name of a skill; Tessor in Latin letters */
  artifactsExplanation:
    "When enabled, you can have Tessor help you generate websites, charts, SVGs, and other content.",
  /** text under the title "artifactsCraft" */
  artifactsKinds: "Generate code snippets, documents, charts, or website designs",
  /** grey hint in the text field of that sheet */
  artifactsInvite: "Input creative ideas and let AI create shareable charts or webpages",
  /** sample request; goes to the AI as the user says it */
  artifactsExampleWebpage: "Build a company introduction webpage",
  /** sample request; goes to the AI as the user says it */
  artifactsExampleMindMap: "Create a new product launch mind map",
  /** button of that sheet (verb) */
  artifactsCreate: "Create",
  /** button in an empty list: open that sheet */
  createNow: "Create now",
  /** sample request under an Artifact: change it into something new */
  artifactRemix: "I'd like to remix this artifact, please suggest three ideas",
  /** title of the page with the Artifacts among the favourites */
  artifactsStarred: "Starred Artifacts",
  /** kind of an Artifact in that list (noun) */
  artifactWebPage: "Web page",
  /** kind of an Artifact in that list: a chart, a drawing, a document or code (noun) */
  artifactContent: "Content",
  /** in place of that list: "products" stands for Artifacts. English has no blank after the comma */
  artifactsNoneStarred: "Currently,there are no collected products",
  /** text of a question, under "unfavorite" */
  artifactUnfavoriteExplanation:
    "This Artifact will be removed from your favorites but will remain accessible from the chat history.",
  /** menu entry: others can open it by its link from then on */
  artifactRelease: "Release and share",
  /** title of the sheet that shows that link */
  artifactReleased: "This Artifact has been released",
  /** first line under "artifactReleased": everybody can open it */
  artifactReleasedPublic: "Released (Public)",
  /** text under "artifactReleasedPublic" */
  artifactReleasedExplanation: "Anyone can access it via link. Your chat remains private.",
  /** button of that dialog: open the published page */
  viewNow: "View now",
  /** button beside code: show how it will look (noun) */
  preview: "Preview",
  /** button in the place of "preview" afterwards: show the program code (noun) */
  code: "Code",
  /** button */
  copyCode: "Copy code",

  // Files, camera and tutoring

  /** kind of a file */
  filePdf: "PDF",
  /** toast: what the AI has made, a picture or video, was stored on the device */
  fileSaved: "File saved",
  /** toast */
  fileSaveFailed: "Unable to save this file",
  /** toast: a picture or file was stored. Also under "readyToShare": the video */
  savedToDevice: "Saved to your device",
  /** toast: it is in the phone's picture collection */
  savedToAlbum: "Saved to Album",
  /** button: put it into the phone's picture collection */
  saveToAlbum: "Save to Album",
  /** under the name of a file above the input, and a toast: a question has to wait for that file */
  uploading: "Uploading",
  /** in both places when that failed, under the name beside "retry"; also in place of an answer */
  uploadFailed: "Upload failed",
  /** toast; ": " and the reason follow */
  uploadFailedTitle: "Upload Failed",
  /** in place of a result: the file never arrived whole */
  uploadIncomplete: "Unable to complete uploading",
  /** toast: ten files are chosen already */
  uploadLimitReached: "File upload limit reached",
  /** under the name of a file: it is too large */
  fileSizeExceeds: "File size exceeds",
  /** toast, or under the name of a file that is too large; the unit MB follows or is understood */
  maximumFileSize: "Maximum file size: 50",
  /** under the name of a file: there is nothing in it */
  fileIsEmpty: "The file is empty",
  /** under the name of a file: the service can't read it */
  unableToParse: "Unable to parse",
  /** round button with a plus beside the input, for screen readers: shows the next three buttons */
  addAttachment: "Add photos and files",
  /** button with a camera, for screen readers (verb): opens the camera, and there takes the picture */
  takePhoto: "Take a photo",
  /** button with a picture, for screen readers (verb): opens the phone's photos */
  choosePhotos: "Choose photos",
  /** button with a paper clip, for screen readers (verb): opens the phone's files */
  chooseFiles: "Choose files",
  /** button beside the live picture, for screen readers (verb): from the camera on the back to that on the front */
  switchCamera: "Switch camera",
  /** button with a check mark under the photo just taken, for screen readers (verb): add it to the question */
  usePhoto: "Use this photo",
  /** in place of the live picture; the button "choosePhotos" stands below */
  noCamera: "No camera can be used here. You can choose a photo instead.",
  /** button in place of the live picture (verb): let the camera see */
  turnOnCamera: "Turn on camera",
  /** button beside the live picture, for screen readers (verb): the phone's own lamp */
  turnOnFlashlight: "Turn on flashlight",
  /** the same button afterwards */
  turnOffFlashlight: "Turn off flashlight",
  /** toast: the chosen file can't be shown */
  notAPicture: "This file isn't a picture that can be opened",
  /** for screen readers: one of four handles, with which the frame on a photo gets larger or smaller */
  frameCorner: "Corner of the frame",
  /** button above the photo, for screen readers (verb): the frame and the photo are where they were at first */
  resetFrame: "Reset frame",
  /** for screen readers, above the three choices that follow */
  tutoringSubject: "Subject",
  /** a choice under the camera: which subject the photographed task belongs to */
  tutoringMath: "Math",
  /** as "tutoringMath" */
  tutoringGeometry: "Geometry",
  /** as "tutoringMath": any of them */
  tutoringAllSubjects: "All Subjects",
  /** button under the photo (verb): solve the task */
  tutoringSolve: "Solve",
  /** under the photo while the app looks for the task */
  tutoringScanning: "Scanning...",
  /** under the frame in the camera: hold the phone so that the task is in the middle */
  tutoringCenterQuestion: "Center question within the view",
  /** toast: no task found; full stops as in "unknownErrorTryAgain" */
  tutoringNoQuestion: "Question not detected, please adjust the image and try again",

  // Sharing

  /** button and title of a sheet (verb): pass it on to others, not a part of something */
  share: "Share",
  /** left button under the chosen messages, beside "shareImage": pass them on as a link */
  shareLink: "Share Link",
  /** title or button: pass a link on */
  shareLinkTitle: "Share Link",
  /** button */
  copyLink: "Copy link",
  /** toast */
  linkCopied: "Link copied",
  /** toast */
  shareFailed: "Share failed",
  /** row: recommend the app to others; ar, fa and hi write Tessor in their own script */
  shareTessor: "Share Tessor",
  /** bubble that points at the button "shareBot", in the first chat with a bot that the user has just made */
  shareToFriends: "Share to Friends",
  /** right button under the chosen messages, beside "shareLink": pass them on as a picture. There is no picture yet */
  shareImage: "Share Image",
  /** title of the page on which one chooses messages */
  shareConversation: "Share Conversation",
  /**
   * grey line under the user's name on the picture that others get: a whole thought, such as "a conversation shared
   * with you"
   */
  shareConversationWithYou: "Share conversation with you",
  /** grey line beside the square code on the same picture: a phone's camera reads it and leads to the app */
  scanToGetApp: "Scan the code to get the app",
  /** at the bottom of that page while nothing is chosen */
  selectToShare: "Select to share",
  /** title of the sheet with the finished picture, and above a finished video */
  readyToShare: "Ready to Share",
  /** toast: the picture would get too large, choose fewer messages */
  imageSharingFailed: "Image sharing failed. Reduce selection and retry.",
  /** a choice under "memoWhoCanAccess", and on a bot's row */
  onlyMe: "Only me",
  /** a choice under "whoCanAccessSearchResult" */
  onlyMeOption: "Only Me",
  /** a choice under "memoWhoCanAccess": everybody who has the link */
  anyoneWithLink: "Anyone with link",
  /** a choice under "whoCanAccessSearchResult": everybody who has the link */
  anyoneWithLinkOption: "Anyone with Link",
  /** a choice in "botPermissions", and on a bot's row: everybody who has the link */
  anyoneWithALink: "Anyone with a link",

  // Permissions of the phone

  /**
   * text of a dialog. {permission} is one or more of the three names below, with their capital. Most put the path
   * between double quotes; ja names no path, th has it in English, zh_TW in corner brackets; fa and hi write Tessor in
   * their own script
   */
  permissionNeeded: 'Tessor needs permission of {permission} to continue. You can enable it in "Settings > Tessor"',
  /** the phone's camera; the same word as in "cameraBlocked" */
  permissionCamera: "Camera",
  /** the phone's microphone */
  permissionMicrophone: "Microphone",
  /** the phone turns speech into text */
  permissionSpeechRecognition: "Speech Recognition",

  // Common words: shared by dialogs, settings and all small parts of the interface

  /** in place of an answer, toast, and at the end of a list; a number in parentheses may follow on the next line */
  commonNetworkError: "Network error",
  /** toast: no answer came */
  commonRequestFailed: "Request failed. Please check your connection and try again.",
  /** beside or for a turning ring, also for screen readers */
  commonLoading: "Loading...",
  /** menu entry and button (verb): pass it on to others */
  commonShare: "Share",
  /** toast: what the user did has worked */
  commonSuccess: "Success",
  /** red button (verb) */
  commonDelete: "Delete",
  /** left button of every question (verb): close without doing it */
  commonCancel: "Cancel",
  /** button (verb): take another one */
  commonChange: "Change",
  /** the only button of a notice */
  commonOk: "OK",
  /** title or button (verb): delete all entries, not an adjective. The cross in a text field is "clearInput" */
  commonClear: "Clear",
  /** the cross in a text field, for screen readers: delete what was typed. Not only in search fields */
  clearInput: "Clear input",
  /** cross in a corner, for screen readers (verb): shut it, not "near" */
  commonClose: "Close",
  /** arrow in the top corner, for screen readers: to the page before */
  commonBack: "Back",
  /** row and title: the app's language */
  commonLanguage: "Language",
  /** row: the name of a person */
  commonName: "Name",
  /** button (verb): put one more into a list */
  commonAdd: "Add",
  /** row and link */
  commonTermsOfUse: "Terms of Use",
  /** row and link */
  commonPrivacyPolicy: "Privacy Policy",
  /** between the names in "permissionNeeded" */
  commonListSeparator: ", ",

  // The app in the browser

  /** whole page: the app runs in one tab of the browser at a time */
  openElsewhere: "Tessor is open in another tab.",
  /** button under "openElsewhere" and "tabSteppedBack": go on in this tab, the other one stops */
  openElsewhereUseHere: "Use here",
  /** whole page: the other tab took over */
  tabSteppedBack: "You are using Tessor in another tab now. This one has paused.",
  /** in place of the app: the browser is set to store nothing; "Reload" stands below */
  storageRefused: "Your browser keeps Tessor from storing anything. Allow site data for it, then reload.",
  /** message after a sign-in that failed: what websites may keep under this address is used up */
  storageFull: "Your browser has no room left for Tessor. Delete this site's data, then sign in again.",
  /** toast after a tap on a setting that can't be stored, for the same reason */
  settingNotStored: "Your browser has no room left for Tessor, so this setting stays as it was.",
  /** in place of the app, above "Retry", or message: the phone's storage is full, so no chat can be kept */
  deviceFull: "Your device is full. Free up some space so that Tessor can keep your chats.",
  /** whole page, above "reload": this copy of the app is too old */
  newerVersionStoredData: "A newer version of Tessor saved your data. Reload to update.",
  /** toast: the chats come back from the service */
  storedDataDamaged: "Saved data on this device was damaged. Your chats are being loaded again.",
  /** whole page, above "reload": the service does not answer */
  serviceUnreachable: "Tessor can't be reached. Please try again later.",
  /** text of a dialog, under its title "permissionMicrophone" */
  microphoneBlocked:
    "Your browser blocks the microphone. Allow it for this site in the browser settings, then try again.",
  /** text of a dialog, under its title "permissionCamera": the same word for it */
  cameraBlocked: "Your browser blocks the camera. Allow it for this site in the browser settings, then try again.",
  /** toast: the host of this app has no translator */
  translationUnavailable: "Translation is not available",
  /** whole page: the browser refuses functions without https */
  secureConnectionNeeded: "Tessor needs a secure connection. Open it with an address that starts with https.",
  /** whole page: the browser lacks functions that the app needs */
  browserTooOld: "Please update your browser to use Tessor.",
  /** title of a question; the address of a web page stands below, and the button "open" */
  openOutsideQuestion: "Open this page outside of Tessor?",
  /** toast: a link led to a chat that was deleted */
  conversationGone: "This chat no longer exists.",
  /** title of a question, above "notificationsExplanation" and the buttons "notNow" and "turnOn" */
  notificationsQuestion: "Turn on notifications?",
  /** under "notificationsQuestion" */
  notificationsExplanation: "Tessor can then tell you what is new while it is closed.",
  /** button: the question won't come again by itself */
  notNow: "Not now",
  /** button (verb): load the page again */
  reload: "Reload",
  /** button under an error: do it once more */
  tryAgain: "Try again",
} as const;
