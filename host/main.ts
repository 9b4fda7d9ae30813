import { keptSecret } from "./keptSecret";
import { onEnd } from "./onEnd";
import { readSettings } from "./settings";
import { startHost } from "./startHost";
import { startProblem } from "./startProblem";

async function main(): Promise<void> {
  const given = readSettings(process.env);
  const settings = { ...given, secret: given.secret ?? keptSecret(".local/secret") };
  const { appOrigin, localService, services } = settings;
  const service = localService
    ? await (await import("../service/startBesideHost")).startBesideHost(Number(services.api.port), appOrigin)
    : undefined;
  const host = process.argv.includes("--dev")
    ? await startHost(settings, (await import("./serveSources")).serveSources)
    : await startHost(settings);
  console.log(`Tessor runs at ${host.url}`);

  onEnd(async () => {
    await host.close();
    await service?.close();
    process.exit();
  });
}

main().catch((error) => {
  console.error(startProblem(error) ?? error);
  process.exit(1);
});
