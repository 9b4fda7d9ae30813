/*
 * Adds the voice services to the shared service types and registers a factory for each under the
 * same key. The registrations run when this module is imported.
 */
import { registerAccountService, registerService } from "../foundation/services";
import { FileCache } from "../foundation/storage/FileCache";
import { Dictations } from "./dictation/Dictations";
import { ReadAloud } from "./readAloud/ReadAloud";
import { startVoiceCall } from "./startVoiceCall";

declare module "../foundation/services" {
  interface Areas {
    voice: true;
  }
  interface Services {
    dictation: Dictations;
    readAloud: ReadAloud;
    /** Speech that was played lately, so that the service needn't make it again. */
    speechCache: FileCache;
    startVoiceCall: typeof startVoiceCall;
  }
}

registerAccountService("dictation", () => new Dictations());
registerAccountService("readAloud", () => new ReadAloud());
registerService("speechCache", () => new FileCache("VoiceTranslateTTSCacheManager", { maxDays: 1, maxFiles: 200 }));
// The service is the function itself: the factory returns it without calling it, so no call begins
// here.
registerService("startVoiceCall", () => startVoiceCall);
