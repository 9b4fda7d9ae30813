import { SettingError } from "./settings";

const portProblems: Record<string, string> = {
  EADDRINUSE: "is in use. The setting PORT names another one",
  EACCES: "needs more rights. The setting PORT names another one",
  EADDRNOTAVAIL: "can't be opened, because this machine doesn't have the address in the setting HOST",
};

/** One line for whoever starts the host, if the failure is one that they can mend. */
export function startProblem(error: unknown): string | undefined {
  if (error instanceof SettingError) return error.message;
  const { code = "", port } = error as NodeJS.ErrnoException & { port?: number };
  return portProblems[code] && `Port ${port} ${portProblems[code]}.`;
}
