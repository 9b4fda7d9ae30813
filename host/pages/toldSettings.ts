import type { Settings } from "../settings";

/** What the process for web pages is told, as JSON. The certificate and other routes' secrets stay with the host. */
export function settingsToTell({ certificate, stepSignature, translator, trustedProxy, ...told }: Settings) {
  return told;
}

export function toldSettings(told: ReturnType<typeof settingsToTell>): Settings {
  // JSON has made texts of them.
  const services = Object.entries(told.services).map(([role, address]) => [role, new URL(address)]);
  return {
    ...told,
    services: Object.fromEntries(services),
    certificate: undefined,
    stepSignature: undefined,
    translator: undefined,
    trustedProxy: "host",
  };
}
