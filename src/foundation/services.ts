import { loadCode } from "../platform/loadCode";
import { type Account, currentAccount } from "./account";

/**
 * The app's services by name. An area adds its own to this interface where it registers them:
 *
 *   declare module "../foundation/services" {
 *     interface Services { accountManager: AccountManager }
 *   }
 *
 * A caller then writes `services.accountManager` with full types and without importing the area.
 */
// biome-ignore lint/suspicious/noEmptyInterface: the areas fill it by declaration merging
export interface Services {}

interface Registration {
  create(account: Account): unknown;
  readonly belongsToAccount: boolean;
}

const registrations = new Map<string, Registration>();
const instances = new Map<string, unknown>();
const underConstruction = new Set<string>();

/** Registers a service that is built on its first use and stays as long as the app. */
export function registerService<Name extends keyof Services>(name: Name, create: () => Services[Name]): void {
  register(name, { create, belongsToAccount: false });
}

/**
 * Registers a service that each account has its own of. It is built on its first use, and its `dispose`, if it has
 * one, runs when the account ends. `services.name` is the current account's: code that waits reads it before.
 */
export function registerAccountService<Name extends keyof Services>(
  name: Name,
  create: (account: Account) => Services[Name],
): void {
  register(name, { create, belongsToAccount: true });
}

function register(name: string, registration: Registration): void {
  if (registrations.has(name)) throw new Error(`The service "${name}" is registered already.`);
  registrations.set(name, registration);
}

/** For tests: puts another service in place of the registered one, if there is one. */
export function replaceService<Name extends keyof Services>(name: Name, create: () => Services[Name]): void {
  registrations.set(name, { create, belongsToAccount: false });
  instances.delete(name);
}

/** For tests: forgets every registration, so that one test leaves nothing to the next. */
export function resetServices(): void {
  registrations.clear();
  instances.clear();
  currentAccount.value.services.clear();
}

export const services: Readonly<Services> = new Proxy({} as Services, {
  get(_target, name) {
    if (typeof name !== "string") return undefined;
    const registration = registrations.get(name);
    if (!registration) throw new Error(`No service "${name}" is registered. Is its area loaded?`);
    const account = currentAccount.value;
    const built = registration.belongsToAccount ? account.services : instances;
    if (built.has(name)) return built.get(name);
    if (underConstruction.has(name)) throw new Error(`Service "${name}" needs itself while it is being built.`);
    underConstruction.add(name);
    try {
      const service = registration.create(account);
      built.set(name, service);
      return service;
    } finally {
      underConstruction.delete(name);
    }
  },
});

/**
 * The areas whose services come as a chunk of their own. An area adds its name where it registers them:
 * `interface Areas { voice: true }`.
 */
// biome-ignore lint/suspicious/noEmptyInterface: the areas fill it by declaration merging
export interface Areas {}

export type AreaName = keyof Areas;
export type AreaLoaders = { readonly [Name in AreaName]: () => Promise<unknown> };

let load: (name: AreaName) => Promise<unknown> = async () => {};
const loadedAreas = new Map<string, Promise<unknown>>();

/** Tells how the chunk is loaded that registers an area's services. */
export function declareAreas(loadChunk: typeof load): void {
  load = loadChunk;
}

/** Loads an area once. After a failure (a lost connection, say) the next call tries again. */
export function loadArea(name: AreaName): Promise<unknown> {
  const loaded = loadedAreas.get(name);
  if (loaded) return loaded;
  const loading = loadCode(() => load(name)).catch((error) => {
    loadedAreas.delete(name);
    throw error;
  });
  loadedAreas.set(name, loading);
  return loading;
}
