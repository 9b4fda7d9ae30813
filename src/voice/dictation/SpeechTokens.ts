import { logInfo } from "../../foundation/log/logger";
import { integer, type RecordOf, record, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";
import { commonHandleRespError } from "../../ui/commonHandleRespError";

const SpeechToken = record("SpeechToken", { token: text, region: text, expireIn: integer });
type SpeechToken = RecordOf<typeof SpeechToken>;

const fetchSpeechToken = serviceCall("GET", "/user/speech_token", { reply: SpeechToken });

/** Gets the tokens with which the service allows dictation. Each counts for some minutes. */
export class SpeechTokens {
  #current: SpeechToken | undefined;
  /** In s since the epoch. */
  #expiry = 0;

  /** Returns false when there is no token, and tells the user. */
  async ensureSpeechToken(): Promise<boolean> {
    const now = () => Math.floor(Date.now() / 1000);
    if (this.#current && now() < this.#expiry) return true;
    logInfo("record", "update token");
    const reply = await fetchSpeechToken();
    logInfo("record", `updated: ${reply.data !== undefined}`);
    if (commonHandleRespError(reply)) return false;
    this.#current = reply.data;
    this.#expiry = now() + reply.data.expireIn;
    return true;
  }
}
