import { beWatched, leaveSignals } from "./beWatched";
import { keptSecret } from "./keptSecret";
import { readSettings } from "./settings";
import { startHost } from "./startHost";
import { startProblem } from "./startProblem";

/** How `main.ts` begins this process. */
export interface HostStart {
  /** From its sources, which it serves as they are changed. */
  readonly isDev: boolean;
}

async function serve({ isDev }: HostStart): Promise<void> {
  const given = readSettings(process.env);
  const { appOrigin, localService, services } = given;
  const service = localService
    ? await (await import("../service/startBesideHost")).startBesideHost(Number(services.api.port), appOrigin)
    : undefined;
  const settings = {
    ...given,
    secret: given.secret ?? keptSecret(".local/secret"),
    pagesFolder: ".local/pages",
    localSites: service?.sites ?? {},
  };
  const host = isDev
    ? await startHost(settings, (await import("./serveSources")).serveSources)
    : await startHost(settings);
  console.log(`Tessor runs at ${host.url}`);
  if (!settings.foreignPages) {
    console.log("Other people's web pages open outside: they need a domain of their own in the setting PAGES_URL.");
  }

  await beWatched(async () => {
    await host.close();
    await service?.close();
  });
}

leaveSignals();
process.once("message", (start: HostStart) =>
  serve(start).catch((error) => {
    console.error(startProblem(error) ?? error);
    process.exit(1);
  }),
);
