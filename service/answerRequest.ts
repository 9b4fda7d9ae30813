import { accountCalls } from "./account";
import { answerFrom } from "./answerFrom";
import { appPageCalls } from "./appPages";
import { botCalls } from "./bots";
import { chatCalls } from "./chat";
import { compareCalls } from "./compare";
import { configCalls } from "./config";
import { conversationCalls } from "./conversations";
import { deviceCalls } from "./device";
import { feedbackCalls } from "./feedback";
import { fileReadingCalls } from "./fileReading";
import { fileCalls } from "./files";
import { historyCalls } from "./history";
import { homeOfferPages } from "./homeOffers";
import { newsCalls } from "./news";
import { offerPictureCalls } from "./offerPictures";
import { pageCalls } from "./pages";
import { pictureCalls } from "./pictures";
import { profileCalls } from "./profile";
import { pushCalls } from "./push";
import { readingReplyCalls } from "./readingReply";
import { remoteFlagCalls } from "./remoteFlags";
import { sharedBotPages } from "./sharedBots";
import { siteIconCalls } from "./siteIcons";
import { sourceIconCalls } from "./sourceIcons";
import { workspaceCalls } from "./workspaces";

/** All that the local service answers. An area has its calls in a file or folder of its own and adds one line here. */
export const answerRequest = answerFrom({
  api: {
    ...accountCalls,
    ...botCalls,
    ...chatCalls,
    ...compareCalls,
    ...configCalls,
    ...conversationCalls,
    ...deviceCalls,
    ...feedbackCalls,
    ...fileCalls,
    ...fileReadingCalls,
    ...historyCalls,
    ...newsCalls,
    ...pictureCalls,
    ...profileCalls,
    ...pushCalls,
    ...readingReplyCalls,
    ...remoteFlagCalls,
    ...sourceIconCalls,
    ...workspaceCalls,
  },
  web: {
    ...appPageCalls,
    ...homeOfferPages,
    ...offerPictureCalls,
    ...pageCalls,
    ...sharedBotPages,
    ...siteIconCalls,
  },
});
