import { FileRecord } from "../../data/records/FileRecord";
import { fileInfoFromRecord } from "../../data/uploads/fileInfoFromRecord";
import { integer, optional, record, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";

const Question = optional(record("PhotoQuestion", { content: optional(text) }));

/** Has the service read a question in an uploaded picture. Returns undefined when there is none. */
export const recognizePhotoQuestion = serviceCall("POST", "/photo_question/recognize", {
  fields: { fileName: text, fileSize: integer, fileType: text, objectUrl: text, taskId: text },
  reply: {
    read(json) {
      const content = Question.read(json)?.content;
      return content ? { content, file: fileInfoFromRecord(FileRecord.read(json)) } : undefined;
    },
  },
});
