import { accountCalls } from "./account/account";
import { profileCalls } from "./account/profile";
import { workspaceCalls } from "./account/workspaces";
import { answerFrom } from "./answerFrom";
import { answerSocketFrom } from "./answerSocketFrom";
import { botCalls } from "./bots/bots";
import { createBotPages } from "./bots/createBotPage";
import { botEditorCalls } from "./bots/editorCalls";
import { personaCalls } from "./bots/persona";
import { sharedBotPages } from "./bots/sharedBots";
import { chatCalls } from "./chat/chat";
import { compareCalls } from "./chat/compare";
import { conversationCalls } from "./chat/conversations";
import { historyCalls } from "./chat/history";
import { readingReplyCalls } from "./chat/readingReply";
import { titleGenerations } from "./chat/titles";
import { configCalls } from "./config/config";
import { newsCalls } from "./config/news";
import { remoteFlagCalls } from "./config/remoteFlags";
import { deviceCalls } from "./device";
import { offerPictureCalls } from "./drawings/offerPictures";
import { pictureCalls } from "./drawings/pictures";
import { siteIconCalls } from "./drawings/siteIcons";
import { sourceIconCalls } from "./drawings/sourceIcons";
import { feedbackCalls } from "./feedback";
import { fileReadingCalls } from "./fileReading";
import { fileCalls } from "./files";
import { generationCalls } from "./generate";
import { artistCalls } from "./images/artistCalls";
import { drawnPictureCalls } from "./images/drawnPictures";
import { imageCalls } from "./images/imageCalls";
import { memoryCalls } from "./memory/memory";
import { notePages } from "./notes/notePages";
import { noteCalls } from "./notes/notes";
import { appPageCalls } from "./pages/appPages";
import { homeOfferPages } from "./pages/homeOffers";
import { pageCalls } from "./pages/pages";
import { pushCalls } from "./push";
import { sharedChatCalls, sharedChatPages } from "./sharing/sharedChats";
import { speechCalls } from "./speech/speech";
import { voiceCalls } from "./speech/voices";

/** All that the local service answers. An area has its calls in a file or folder of its own and adds one line here. */
export const answerRequest = answerFrom({
  api: {
    ...accountCalls,
    ...artistCalls,
    ...botCalls,
    ...botEditorCalls,
    ...chatCalls,
    ...compareCalls,
    ...configCalls,
    ...conversationCalls,
    ...deviceCalls,
    ...drawnPictureCalls,
    ...feedbackCalls,
    ...fileCalls,
    ...fileReadingCalls,
    ...generationCalls({ ...titleGenerations }),
    ...historyCalls,
    ...imageCalls,
    ...memoryCalls,
    ...newsCalls,
    ...noteCalls,
    ...personaCalls,
    ...pictureCalls,
    ...profileCalls,
    ...pushCalls,
    ...readingReplyCalls,
    ...remoteFlagCalls,
    ...sharedChatCalls,
    ...sourceIconCalls,
    ...speechCalls,
    ...voiceCalls,
    ...workspaceCalls,
  },
  web: {
    ...appPageCalls,
    ...createBotPages,
    ...notePages,
    ...homeOfferPages,
    ...offerPictureCalls,
    ...pageCalls,
    ...sharedBotPages,
    ...sharedChatPages,
    ...siteIconCalls,
  },
});

/** All websockets that the local service opens. */
export const answerSocket = answerSocketFrom({});
