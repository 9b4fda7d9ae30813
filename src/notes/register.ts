/*
 * Registers the notes' repository as an account service; the core database is read only when the
 * factory runs.
 */
import { registerAccountService, services } from "../foundation/services";
import { MemoRepository } from "./MemoRepository";

declare module "../foundation/services" {
  interface Areas {
    notes: true;
  }
  interface Services {
    memoRepository: MemoRepository;
  }
}

registerAccountService("memoRepository", () => new MemoRepository(services.coreDatabase));
