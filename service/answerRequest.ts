import { accountCalls } from "./account/account";
import { profileCalls } from "./account/profile";
import { workspaceCalls } from "./account/workspaces";
import { agentCalls } from "./agent/agentCalls";
import { agentSockets } from "./agent/agentSockets";
import { answerFrom } from "./answerFrom";
import { answerSocketFrom } from "./answerSocketFrom";
import { artifactPages } from "./artifacts/artifactPages";
import { artifactCalls } from "./artifacts/artifacts";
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
import { galleryCalls } from "./gallery/gallery";
import { generationCalls } from "./generate";
import { artistCalls } from "./images/artistCalls";
import { drawnPictureCalls } from "./images/drawnPictures";
import { imageCalls } from "./images/imageCalls";
import { memoryCalls } from "./memory/memory";
import { moreCalls } from "./more/moreCalls";
import { notePages } from "./notes/notePages";
import { noteCalls } from "./notes/notes";
import { appPageCalls } from "./pages/appPages";
import { humanizerPages } from "./pages/humanizer";
import { pageCalls } from "./pages/pages";
import { pushCalls } from "./push";
import { questionCalls } from "./questions/questions";
import { quickActionGenerations } from "./reading/quickActions";
import { readingCalls } from "./reading/reading";
import { translatorCalls } from "./reading/translator";
import { searchCalls } from "./search/search";
import { sharedChatCalls, sharedChatPages } from "./sharing/sharedChats";
import { answersPages } from "./sites/answersPages";
import { interpretingCalls } from "./speech/interpreting";
import { speechCalls } from "./speech/speech";
import { voiceCalls } from "./speech/voices";
import { exampleVoiceCalls } from "./talk/exampleVoices";
import { talkSockets } from "./talk/talkSockets";
import { filmCalls } from "./videos/films";
import { sampleCalls } from "./videos/samples";
import { videoCalls } from "./videos/videoCalls";
import { watchingCalls } from "./watching/watching";

/** All that the local service answers. An area has its calls in a file or folder of its own and adds one line here. */
export const answerRequest = answerFrom({
  api: {
    ...accountCalls,
    ...agentCalls,
    ...artifactCalls,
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
    ...filmCalls,
    ...galleryCalls,
    ...generationCalls({ ...quickActionGenerations, ...titleGenerations }),
    ...historyCalls,
    ...imageCalls,
    ...interpretingCalls,
    ...memoryCalls,
    ...moreCalls,
    ...newsCalls,
    ...noteCalls,
    ...personaCalls,
    ...pictureCalls,
    ...profileCalls,
    ...pushCalls,
    ...questionCalls,
    ...readingCalls,
    ...readingReplyCalls,
    ...remoteFlagCalls,
    ...sampleCalls,
    ...searchCalls,
    ...sharedChatCalls,
    ...sourceIconCalls,
    ...speechCalls,
    ...videoCalls,
    ...voiceCalls,
    ...watchingCalls,
    ...workspaceCalls,
  },
  web: {
    ...answersPages,
    ...appPageCalls,
    ...artifactPages,
    ...createBotPages,
    ...exampleVoiceCalls,
    ...notePages,
    ...humanizerPages,
    ...offerPictureCalls,
    ...pageCalls,
    ...sharedBotPages,
    ...sharedChatPages,
    ...siteIconCalls,
    ...translatorCalls,
  },
});

/** All websockets that the local service opens. */
export const answerSocket = answerSocketFrom({ ...agentSockets, ...talkSockets });
