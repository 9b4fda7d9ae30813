/*
 * Answers a chat message: the request is checked, one answer is chosen, the sent items are stored
 * in the user's conversation, and the answer is streamed while its reply is stored piece by piece.
 * The choice runs from the special to the general: the bot's photo answer, a page, attached files,
 * a mind map or artifact, and last the general answer. Choosing comes before storing, so a refusal
 * on the way leaves the conversation as it was. Incognito chats take the same steps on a separate
 * state.
 */
import type { Answer } from "../Answer";
import { answerTo } from "../answers/answerTo";
import { changedArtifact, mindMapAnswer, namesArtifact, namesMindMap, newArtifact } from "../artifacts/artifactAnswer";
import { characterOf } from "../bots/characterOf";
import { answerAboutPhoto } from "../bots/photoBots";
import type { Calls } from "../Call";
import { type Fields, isFields, object, objects, text } from "../fields";
import { answerAboutFiles } from "../fileReading";
import { learnFrom } from "../memory/learnFrom";
import { notifyIfAsked } from "../push";
import { answerFromPage, isPage, readPage } from "../reading/readPage";
import type { ChatItem } from "../State";
import { signedInUser } from "../sessions";
import { streamAnswer } from "../streamAnswer";
import { keepReply } from "./keepReply";
import { UserConversation } from "./UserConversation";

/** The opening message is a reply too, but it answers nobody. */
function isAnswer({ item_type, parent_item_id }: ChatItem): boolean {
  return item_type === "reply" && parent_item_id !== "_root_";
}

/** The bot may use a skill, or must. */
function hasSkill(body: Fields, uid: string, how: "enable" | "force_enable"): boolean {
  // Only a literal true counts: a skill that is listed with a missing or false flag isn't had.
  const { sys_skill_list: skills } = object(body, "tool_data");
  return Array.isArray(skills) && skills.some((skill) => isFields(skill) && skill.uid === uid && skill[how] === true);
}

/** The skill that draws mind maps. */
const mindMapSkill = "YoIBEcCH";

function mayDrawMaps(body: Fields): boolean {
  // This is another list than the one in hasSkill, and being listed is enough here, without a
  // flag.
  const { user_skill_list: skills } = object(body, "tool_data");
  return Array.isArray(skills) && skills.some((skill) => isFields(skill) && skill.uid === mindMapSkill);
}

/** The request forces a search, or names where to look. */
function mustSearch(body: Fields): boolean {
  // Only a missing knowledge_source counts as none, so even null or an empty text forces the
  // search.
  return object(body, "data").knowledge_source !== undefined || hasSkill(body, "web_access", "force_enable");
}

const filesOf = (question: Fields) => (question.file_infos ? objects(question, "file_infos") : []);

/** What the question is to have made, or changed. */
function artifactFor(body: Fields, question: Fields, conversation: UserConversation): Answer | undefined {
  const words = String(question.content ?? "");
  const { skill_type } = isFields(question.skill_card_info) ? question.skill_card_info : {};
  // The chosen card settles it, whatever the words say and whichever skills are listed.
  if (skill_type === "SkillCardType.mindMap") return mindMapAnswer(words);
  // The last stored question and the last stored reply are looked up separately; either is an
  // empty text if there is none.
  const [asked, answered] = ["question", "reply"].map((type) =>
    String(conversation.items.findLast(({ item_type }) => item_type === type)?.data.content ?? ""),
  );
  // Mind maps are tried before artifacts. The earlier question and answer are handed on only as a
  // pair, otherwise the words stand alone.
  if (namesMindMap(words) && mayDrawMaps(body)) {
    return mindMapAnswer(words, asked && answered ? { question: asked, answer: answered } : undefined);
  }
  const replies = conversation.items.filter(isAnswer).map(({ data }) => String(data.content ?? ""));
  const isWanted =
    hasSkill(body, "artifacts", "force_enable") || (hasSkill(body, "artifacts", "enable") && namesArtifact(words));
  // A change to an earlier artifact comes first and needs no skill; isWanted decides only about a
  // new one.
  return changedArtifact(words, replies) ?? (isWanted ? newArtifact(words) : undefined);
}

export const chatCalls: Calls = {
  "POST /custom_bot/chat": async (call) => {
    const { service, body } = call;
    const user = signedInUser(call);
    // These values aren't used further; they are read for the check that comes with reading.
    for (const name of ["language", "locale", "task_type", "task_uid"]) text(body, name);
    object(body, "tool_data");
    const data = object(body, "data");
    const items = objects(data, "items").map((item) => ({
      item_id: text(item, "item_id"),
      item_type: text(item, "item_type"),
      parent_item_id: text(item, "parent_item_id"),
      data: object(item, "data"),
    }));
    const questionId = text(data, "pre_parent_item_id");
    const state = data.is_incognito ? service.temporaryState : service.state;
    const conversation = new UserConversation(state, user, text(data, "conversation_id"));
    // The question is among the sent items or already stored under its id. With neither it is
    // empty, and so are its words and files.
    const question = (items.find(({ item_id }) => item_id === questionId) ?? conversation.item(questionId))?.data ?? {};
    const earlierReplies = conversation.items.filter(isAnswer).length;
    const words = String(question.content ?? "");
    const files = filesOf(question);
    const botUid = text(body, "bot_uid");
    const character = characterOf(service, user, botUid);
    const aboutPhoto = await answerAboutPhoto(service, botUid, files, words);
    // A page that the conversation is about is known for all that follows.
    const page = [...conversation.items.flatMap(({ data }) => filesOf(data)), ...files].findLast(isPage);
    // Stored files come before the new ones in the search, so findLast prefers a page sent now
    // over an earlier one. Without a page nothing is read.
    const aboutPage = page && answerFromPage(await readPage(service, page), words);
    // The first of them that isn't null or undefined wins. Without files the last one is false,
    // which lets scripted go on to artifacts.
    const aboutFiles = aboutPhoto ?? aboutPage ?? (files.length > 0 && (await answerAboutFiles(service, files, words)));
    // The present question may be stored already, so it is taken out by its id.
    const earlierQuestions = conversation.items
      .filter(({ item_type, item_id }) => item_type === "question" && item_id !== questionId)
      .map(({ data }) => String(data.content ?? ""));
    // Handed over as a function, so learnFrom runs only if scripted is called and gets as far as
    // answerTo. What has to be awaited was worked out above, because this function isn't async.
    const scripted = () =>
      aboutFiles ||
      artifactFor(body, question, conversation) ||
      answerTo(words, {
        earlierReplies,
        earlierQuestions,
        appOrigin: service.appOrigin,
        pictureOrigin: service.url,
        searches: mustSearch(body),
        character,
        learns: botUid === "tessor" && !data.is_incognito && learnFrom(service, user, words),
      });
    const answer = service.control.chooseAnswer(scripted);
    // A question that was refused above leaves nothing behind.
    conversation.open(botUid);
    for (const item of items) conversation.add(item);
    notifyIfAsked(call, user, words, text(data, "conversation_id"));
    const { at_bot_info, chat_model } = question;
    // The ids come from the client. Nothing of the reply is stored yet: keepReply returns a
    // function that adds it when it gets the first item.
    const onSent = keepReply(conversation, {
      item_id: text(data, "pre_generated_reply_id"),
      parent_item_id: questionId,
      data: { use_model: text(data, "use_model"), at_bot_info, chat_model, question_id: questionId },
    });
    await streamAnswer(call, answer, { events: true, onSent });
  },
};
