import type { en } from "./en";

/** English for the time before any texts have come, and for a start at which none come at all. */
export const firstWords: Partial<typeof en> = {
  commonNetworkError: "Network error",
  commonLoading: "Loading...",
  commonShare: "Share",
  commonSuccess: "Success",
  commonDelete: "Delete",
  commonCancel: "Cancel",
  commonChange: "Change",
  commonOk: "OK",
  commonLanguage: "Language",
  serviceUnreachable: "Tessor can't be reached. Please try again later.",
  reload: "Reload",
  storageRefused: "Your browser keeps Tessor from storing anything. Allow site data for it, then reload.",
  unsupportedMessageType: "Unsupported Message Type",
};
