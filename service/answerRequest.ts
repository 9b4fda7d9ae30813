import { accountCalls } from "./account";
import { answerFrom } from "./answerFrom";
import { appPageCalls } from "./appPages";
import { botCalls } from "./bots";
import { chatCalls } from "./chat";
import { configCalls } from "./config";
import { conversationCalls } from "./conversations";
import { deviceCalls } from "./device";
import { fileReadingCalls } from "./fileReading";
import { fileCalls } from "./files";
import { historyCalls } from "./history";
import { homeOfferPages } from "./homeOffers";
import { pageCalls } from "./pages";
import { pictureCalls } from "./pictures";
import { profileCalls } from "./profile";
import { remoteFlagCalls } from "./remoteFlags";
import { sharedBotPages } from "./sharedBots";
import { siteIconCalls } from "./siteIcons";
import { workspaceCalls } from "./workspaces";

/** All that the local service answers. An area has its calls in a file or folder of its own and adds one line here. */
export const answerRequest = answerFrom({
  api: {
    ...accountCalls,
    ...botCalls,
    ...chatCalls,
    ...configCalls,
    ...conversationCalls,
    ...deviceCalls,
    ...fileCalls,
    ...fileReadingCalls,
    ...historyCalls,
    ...pictureCalls,
    ...profileCalls,
    ...remoteFlagCalls,
    ...workspaceCalls,
  },
  web: {
    ...appPageCalls,
    ...homeOfferPages,
    ...pageCalls,
    ...sharedBotPages,
    ...siteIconCalls,
  },
});
