/*
 * Sorts a failure by its class first and by its system code second, and names what to change.
 * Undefined means that no advice fits.
 */
import { SettingError } from "./settings";

/** One line for the person that starts the host, if they can mend the failure. */
export function startProblem(error: unknown): string | undefined {
  if (error instanceof SettingError) return error.message;
  const { code, path, port } = error as NodeJS.ErrnoException & { port?: number };
  switch (code) {
    case "EADDRINUSE":
      return `Port ${port} is in use. The setting PORT names the one for the app, and the local service takes the next.`;
    case "EROFS":
    case "EACCES":
      // EACCES comes from files and ports alike; a path in the error tells that it was a file.
      if (path) return `Whoever starts the app must be able to write ${path}.`;
      return `Port ${port} needs more rights. The setting PORT names another one.`;
    case "EADDRNOTAVAIL":
    case "ENOTFOUND":
    case "EAI_AGAIN":
      return "This machine doesn't have the address in the setting HOST.";
    default:
      return undefined;
  }
}
