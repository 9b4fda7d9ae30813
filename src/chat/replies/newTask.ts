import { clientLocale } from "../../foundation/device/clientLocale";
import { readSetting } from "../../foundation/storage/readSetting";

/** What everything that the service writes for the user is asked with. */
export function newTask(type: string) {
  return {
    task_uid: newTaskUid(),
    task_type: type,
    language: readSetting("currentRespondLanguage"),
    locale: clientLocale(),
  };
}

export function newTaskUid(): string {
  return `task:${crypto.randomUUID()}`;
}
