/*
 * Makes the memory known to the app's services, to the compiler through the merged declarations
 * and at run time through the two registrations at the end.
 */
import { registerAccountService, registerService, services } from "../foundation/services";
import { TessorMemory } from "./TessorMemory";

declare module "../foundation/services" {
  interface Areas {
    memory: true;
  }
  interface Services {
    /** Shows what the assistant wants to remember, for the user to decide. */
    showMemorySuggestions: () => Promise<void>;
    tessorMemory: TessorMemory;
  }
}

registerService("showMemorySuggestions", () => async () => {
  // The page's code is loaded when it is first asked for. If that fails, the promise rejects and
  // neither the event nor the sheet follows.
  const { showMemorySuggestions } = await import("./page/showMemorySuggestions");
  services.eventTracker.reportEvent("tessor_memory_show");
  showMemorySuggestions();
});
registerAccountService("tessorMemory", () => new TessorMemory());
