import { registerService } from "../foundation/services";
import "../generation/register";
import { startWorkflow } from "./workflow/startWorkflow";

declare module "../foundation/services" {
  interface Areas {
    image: true;
  }
  interface Services {
    /** Makes something new of a photo that the user chooses. Call it right in the tap. */
    startWorkflow: typeof startWorkflow;
  }
}

registerService("startWorkflow", () => startWorkflow);
