/*
 * Asks for a summary of a page in two stages within one reply: the page's file is uploaded first,
 * then the summary is requested and streamed. The question is shown at once with the file as it is
 * then, and is replaced under the same id when the upload is through. `afterUpload` joins both
 * stages into a single stream, so the reply can read or cancel them as one.
 */
import type { ChatBot } from "../../../data/records/ChatBot";
import type { MessageData } from "../../../data/records/MessageContent";
import { attachmentStepFailedError } from "../../../data/records/MessageError";
import { WebPageInfo } from "../../../data/records/WebPageInfo";
import type { FileUpLoadTask } from "../../../data/uploads/FileUpLoadTask";
import { ChatItemCmdItemType, ChatItemDataType } from "../../../foundation/enumerations";
import type { ChatStream } from "../../../foundation/requests/StreamingApiClient";
import { text } from "../../../l10n/texts";
import { questionData } from "../../input/questionData";
import { newMessage } from "../../newMessage";
import type { OpenConversation } from "../../OpenConversation";
import type { ChatStreamItem } from "../ChatStreamItem";
import { newOpening } from "../newOpening";
import { newTask } from "../newTask";
import { postStream } from "../postStream";
import { ReadingReply } from "../ReadingReply";
import { type PageArticle, uploadArticle } from "./PageArticle";
import { showUploadWith } from "./uploadOfMessage";

/** Asks for a summary of a web page, as a question with the page in it. `onSummarized` hears when it's complete. */
export async function startPageSummary(
  conversation: OpenConversation,
  bot: ChatBot | undefined,
  article: PageArticle,
  onSummarized: () => void,
): Promise<void> {
  const { record, messageList } = conversation;
  const before = messageList.shownItems.flatMap(({ data }) => data ?? []);
  // An opening is made only for a conversation that shows nothing, so the question below has a
  // parent in either case.
  const opening = before.length ? [] : [newOpening(record.id, bot)];
  const parent = before.at(-1) ?? opening[0]!;
  const upload = await uploadArticle(article);
  const asked = questionAfter(parent, upload, article, record.id);
  // The upload is tied to the question's id, which the later version keeps.
  showUploadWith(asked.co!.itemId!, upload);
  const message = newMessage({
    conversationId: record.id,
    itemType: ChatItemCmdItemType.reply,
    parentItemId: asked.co?.itemId,
    data: { type: ChatItemDataType.readEnhance, content: "" },
    userId: asked.co?.userId,
  });
  // Replaced once the upload is through. `before` is a function so that it reads the question when
  // it's called, with the uploaded file in it.
  let question = asked;
  const ask = () =>
    afterUpload(upload, () => {
      // Built anew because the file's state has changed since `asked` was made. Passing `asked`
      // keeps the id, so the reply's parent id still points at this question.
      question = questionAfter(parent, upload, article, record.id, asked);
      void conversation.addMessages([question]);
      return postStream("/reading/gen_reading", summaryRequest(upload));
    });
  const reply = new ReadingReply(conversation, message, ask, {
    before: () => [...before, ...opening, question],
    onComplete: onSummarized,
  });
  // The first version of the question goes in here, before the upload has to be finished.
  const changes = { origin: article.url, originPageTitle: article.title };
  await conversation.startReply(reply, [...opening, asked, message], changes);
}

/** The question with the file as far as it is known. A newer one takes the former one's place. */
function questionAfter(
  parent: MessageData,
  upload: FileUpLoadTask,
  { title, url }: PageArticle,
  conversationId: string,
  former?: MessageData,
): MessageData {
  const data = questionData({ text: text("summarizeThisPage"), files: [upload.state.value.file] });
  return newMessage({
    conversationId,
    itemId: former?.co?.itemId,
    itemType: ChatItemCmdItemType.question,
    parentItemId: parent.co?.itemId,
    data: { ...data, web_page_info: WebPageInfo.write({ title, url, type: "summary" }) },
    userId: parent.co?.userId,
  });
}

function summaryRequest(upload: FileUpLoadTask): object {
  // `language` and `locale` are sent twice, in the task itself and within its data.
  const task = newTask("summary");
  const { language, locale } = task;
  // Only the file list is taken from the question's form. It reads the upload's state at this
  // moment, so the request has to be built after the upload.
  const files = questionData({ text: "", files: [upload.state.value.file] }).file_infos;
  return {
    ...task,
    data: { file_infos: files, language, locale, type: "webpage", use_model: "gpt-3.5", version: 2 },
  };
}

/** The stream that follows on the upload, or says why there is none. */
function afterUpload(upload: FileUpLoadTask, post: () => ChatStream<ChatStreamItem>): ChatStream<ChatStreamItem> {
  // Stays undefined until the upload has succeeded. A cancel before then reaches only the upload,
  // and a later one the stream as well.
  let stream: ChatStream<ChatStreamItem> | undefined;
  return {
    cancel() {
      upload.cancel();
      stream?.cancel();
    },
    async *[Symbol.asyncIterator]() {
      // The upload starts when the reply begins to read, not when this object is made.
      const isThere = await upload.start();
      // `post` reads the uploaded file from the task's state, so it has to run before the task is
      // cancelled below. The error is picked up before that for the same reason.
      if (isThere) stream = post();
      const { error } = upload.state.value;
      upload.cancel(); // its file isn't needed any more
      if (stream) yield* stream;
      else yield { item: { text: "", error: attachmentStepFailedError(error) } };
    },
  };
}
