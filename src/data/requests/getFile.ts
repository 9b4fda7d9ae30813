/*
 * Asks for one file's record by its uid, in the same shape that `createFile` returns.
 */
import { text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";
import { FileRecord } from "../records/FileRecord";

export const getFile = serviceCall("POST", "/files/get_file", { fields: { fileUid: text }, reply: FileRecord });
