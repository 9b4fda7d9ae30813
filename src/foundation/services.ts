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

type Factories = { [Name in keyof Services]?: () => Services[Name] };

const factories: Factories = {};
const instances = new Map<string, unknown>();
const underConstruction = new Set<string>();

/** Registers a service that is built on its first use. Registering a name again replaces the service, as tests do. */
export function registerService<Name extends keyof Services>(name: Name, create: () => Services[Name]): void {
  (factories as Record<string, () => unknown>)[name] = create;
  instances.delete(name);
}

export function hasService(name: string): boolean {
  return name in factories;
}

/** Forgets every registration, so that one test leaves nothing to the next. */
export function resetServices(): void {
  for (const name of Object.keys(factories)) delete (factories as Record<string, unknown>)[name];
  instances.clear();
}

export const services: Readonly<Services> = new Proxy({} as Services, {
  get(_target, name) {
    if (typeof name !== "string") return undefined;
    if (instances.has(name)) return instances.get(name);
    const create = (factories as Record<string, (() => unknown) | undefined>)[name];
    if (!create) throw new Error(`No service "${name}" is registered. Is its area loaded?`);
    if (underConstruction.has(name)) throw new Error(`Service "${name}" needs itself while it is being built.`);
    underConstruction.add(name);
    try {
      const instance = create();
      instances.set(name, instance);
      return instance;
    } finally {
      underConstruction.delete(name);
    }
  },
});

const areas = new Map<string, () => Promise<unknown>>();
const loadedAreas = new Map<string, Promise<unknown>>();

/** Names the chunk that registers an area's services. */
export function declareArea(name: string, load: () => Promise<unknown>): void {
  areas.set(name, load);
}

/** Loads an area once. After a failure (a lost connection, say) the next call tries again. */
export function loadArea(name: string): Promise<unknown> {
  const loaded = loadedAreas.get(name);
  if (loaded) return loaded;
  const load = areas.get(name);
  if (!load) return Promise.reject(new Error(`No area "${name}" is declared.`));
  const loading = load().catch((error) => {
    loadedAreas.delete(name);
    throw error;
  });
  loadedAreas.set(name, loading);
  return loading;
}
