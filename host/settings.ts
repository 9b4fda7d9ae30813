import { createPublicKey, type KeyObject } from "node:crypto";
import { readFileSync } from "node:fs";
import { BlockList, isIP, isIPv6 } from "node:net";
import { createSecureContext, type SecureContextOptions } from "node:tls";
import type { PublicHosts, ServiceRole, StartRecord } from "../src/foundation/startRecord";
import { isSameSite } from "./pages/siteCookies";

export interface Settings {
  readonly port: number;
  /** The address of this machine on which the host listens. */
  readonly host: string;
  /** Where browsers find the app, and the only origin whose requests the host answers. */
  readonly appOrigin: string;
  /** Where browsers find web pages: "*" stands for a name that the host makes for each session and site. */
  readonly pagesOrigin: string;
  /** Whether that is a domain of its own, where others' pages can set no cookies for the app. They need one. */
  readonly foreignPages: boolean;
  /** Where the cookies of web pages lie, sealed. Without it they are gone with the process. */
  readonly pagesFolder: string | undefined;
  /** Host names of web pages that this machine plays, with their addresses. No other private address is asked. */
  readonly localSites: Readonly<Record<string, string>>;
  /** "name:password" for the development host, in debug builds. */
  readonly developmentLogin: string | undefined;
  readonly services: Readonly<Record<ServiceRole, URL>>;
  /** Whether the service is the local one, which starts together with the host. */
  readonly localService: boolean;
  /** Reads the certificate and its key, which are renewed while the host runs. */
  readonly certificate: (() => SecureContextOptions) | undefined;
  readonly debugBuild: boolean;
  readonly publicHosts: Readonly<Record<"production" | "development", PublicHosts>>;
  readonly trustedDomains: readonly string[];
  /** Hosts whose links open the app. */
  readonly linkHosts: readonly string[];
  /** Other services that the page asks by itself. */
  readonly outsideAddresses: Pick<
    StartRecord,
    "errorReportAddress" | "ipLocationAddress" | "attributionAddress" | "remoteFlagsAddress" | "pushAddress"
  >;
  readonly storeAddress: string | undefined;
  readonly shortcutAddress: string | undefined;
  /** Where bots are made in the web, and what opens that page where only developers may see it. */
  readonly createBotAddress: string | undefined;
  readonly developmentShareToken: string | undefined;
  readonly siteIconAddress: string | undefined;
  readonly googleClientId: string | undefined;
  /** Where else the service lets files be uploaded. */
  readonly storageOrigins: readonly string[];
  /** The proxy in front of the host, which is believed about callers. The process for web pages believes the host. */
  readonly trustedProxy: BlockList | "host" | undefined;
  /** Seals the addresses of web pages. Hosts that stand behind one address need the same. */
  readonly secret: string | undefined;
  /** What the service wants the steps of a growing picture to be signed with. */
  readonly stepSignature: { readonly secret: string; readonly publicKey: KeyObject } | undefined;
  /** Turns web pages into other languages. */
  readonly translator: { readonly address: URL; readonly key: string | undefined } | undefined;
  readonly mediaLimit: number;
  readonly uploadLimit: number;
}

/** Its message is one line for the person that starts the host. */
export class SettingError extends Error {}

const roles = ["api", "web", "search", "agent", "artifacts"] as const satisfies ServiceRole[];

function forEachRole<T>(make: (role: ServiceRole) => T): Record<ServiceRole, T> {
  return Object.fromEntries(roles.map((role) => [role, make(role)])) as Record<ServiceRole, T>;
}

/** In characters. */
const shortestSecret = 32;

/** An address as links show it: https goes without saying. */
const nameOf = ({ protocol, host, origin }: URL) => (protocol === "https:" ? host : origin);

export function readSettings(environment: Readonly<Record<string, string | undefined>>): Settings {
  const text = (name: string): string | undefined => environment[name]?.trim() || undefined;

  function wrong(name: string, expected: string): never {
    throw new SettingError(`The setting ${name} must be ${expected}, not "${text(name)}".`);
  }

  function wholeNumber(name: string, usual: number, most: number): number {
    const value = Number(text(name) ?? usual);
    return Number.isInteger(value) && value > 0 && value <= most ? value : wrong(name, `a number from 1 to ${most}`);
  }

  function address(name: string): URL | undefined {
    const value = text(name);
    if (value === undefined) return undefined;
    const url = URL.canParse(value) ? new URL(value) : undefined;
    const whole = url && /^https?:$/.test(url.protocol) && url.pathname === "/" && !url.search && !url.hash;
    return whole ? url : wrong(name, "an address such as https://example.com, without a path");
  }

  const words = (name: string): string[] | undefined =>
    text(name)
      ?.split(/[\s,]+/)
      .filter(Boolean);

  function origins(name: string): string[] {
    const addresses = (words(name) ?? []).map((host) => (/^https?:\/\//.test(host) ? host : `https://${host}`));
    const fits = (each: string) => URL.canParse(each) && new URL(each).pathname === "/";
    return addresses.every(fits)
      ? addresses.map((each) => new URL(each).origin)
      : wrong(name, "a list of host names such as files.example.com");
  }

  /** One address, or a range such as 10.0.0.0/8. */
  function ipRange(name: string): BlockList | undefined {
    const value = text(name);
    if (value === undefined) return undefined;
    const [, address = "", bits] = /^([^/]+)(?:\/(\d+))?$/.exec(value) ?? [];
    const family = isIPv6(address) ? "ipv6" : "ipv4";
    const range = new BlockList();
    try {
      range.addSubnet(address, Number(bits ?? (family === "ipv6" ? 128 : 32)), family);
    } catch {
      return wrong(name, "an IP address, or a range such as 10.0.0.0/8");
    }
    return range;
  }

  function outsideAddress(name: string): string | undefined {
    const value = text(name);
    return !value || (URL.canParse(value) && /^https?:/.test(value)) ? value : wrong(name, "an http or https address");
  }

  function file(name: string): Buffer | undefined {
    const path = text(name);
    try {
      return path === undefined ? undefined : readFileSync(path);
    } catch {
      return wrong(name, "a file that can be read");
    }
  }

  function certificate(): Settings["certificate"] {
    const read = () => ({ cert: file("TLS_CERT"), key: file("TLS_KEY") });
    const { cert, key } = read();
    if (!cert && !key) return undefined;
    if (!cert || !key) throw new SettingError("The settings TLS_CERT and TLS_KEY belong together: one is missing.");
    try {
      createSecureContext({ cert, key });
    } catch {
      throw new SettingError("The settings TLS_CERT and TLS_KEY must name a certificate and its key, both as PEM.");
    }
    return read;
  }

  /** Whoever knows one web page's name could try out a short one. Its value isn't for the log. */
  function secret(): string | undefined {
    const value = text("SECRET");
    if (value === undefined || value.length >= shortestSecret) return value;
    throw new SettingError(
      `The setting SECRET must have at least ${shortestSecret} characters that nobody can guess, such as those that "openssl rand -hex 32" prints.`,
    );
  }

  function stepSignature(): Settings["stepSignature"] {
    const [secret, key] = [text("STEP_SECRET"), file("STEP_KEY")];
    if (!secret && !key) return undefined;
    if (!secret || !key)
      throw new SettingError("The settings STEP_SECRET and STEP_KEY belong together: one is missing.");
    try {
      return { secret, publicKey: createPublicKey(key) };
    } catch {
      return wrong("STEP_KEY", "a file with a public key as PEM");
    }
  }

  function hostNames(name: string, usual: PublicHosts): PublicHosts {
    const given = Object.fromEntries((words(name) ?? []).map((pair) => pair.split("=")));
    const known = Object.entries(given).every(([role, host]) => roles.includes(role as ServiceRole) && host);
    return known ? { ...usual, ...given } : wrong(name, `a list such as "api=api.example.com web=example.com"`);
  }

  const port = wholeNumber("PORT", 3000, 65534);
  const tls = certificate();
  const appUrl = address("APP_URL") ?? new URL(`${tls ? "https" : "http"}://localhost:${port}`);
  if (isIP(appUrl.hostname.replace(/[[\]]/g, ""))) {
    wrong("APP_URL", "an address with a host name, because web pages get names below it");
  }
  // Names directly below "localhost" would each be a domain of their own, and hide faults.
  const below = appUrl.hostname === "localhost" ? "*.pages" : "*";
  const pagesUrl = address("PAGES_URL") ?? new URL(`${appUrl.protocol}//${below}.${appUrl.host}`);
  if (!pagesUrl.hostname.startsWith("*.")) wrong("PAGES_URL", "an address such as https://*.example.com");

  const api = address("API_URL");
  const orphan = api ? undefined : roles.map((role) => `${role.toUpperCase()}_URL`).find(text);
  if (orphan) throw new SettingError(`The setting ${orphan} needs API_URL beside it.`);
  const services = forEachRole(
    (role) => address(`${role.toUpperCase()}_URL`) ?? api ?? new URL(`http://127.0.0.1:${port + 1}`),
  );

  // The local service is reached through the host alone, also by a phone.
  const serviceHosts = forEachRole((role) => nameOf(api ? services[role] : appUrl));
  const publicHosts = {
    production: hostNames("PRODUCTION_HOSTS", serviceHosts),
    development: hostNames("DEVELOPMENT_HOSTS", serviceHosts),
  };
  const domains =
    words("TRUSTED_DOMAINS") ??
    Object.values(publicHosts).flatMap((hosts) =>
      Object.values(hosts).map((host) => host.replace(/^http:\/\/|:\d+$/g, "")),
    );

  const debugBuild = text("DEBUG_BUILD") ?? "0";
  if (!/^[01]$/.test(debugBuild)) wrong("DEBUG_BUILD", "0 or 1");

  // The local service plays one.
  const translator = address("TRANSLATOR_URL") ?? (api ? undefined : services.web);

  return {
    port,
    host: text("HOST") ?? "127.0.0.1",
    appOrigin: appUrl.origin,
    pagesOrigin: `${pagesUrl.protocol}//${pagesUrl.host}`,
    foreignPages: !isSameSite(appUrl, pagesUrl),
    pagesFolder: undefined,
    localSites: {},
    developmentLogin: debugBuild === "1" ? text("DEVELOPMENT_LOGIN") : undefined,
    services,
    localService: !api,
    certificate: tls,
    debugBuild: debugBuild === "1",
    publicHosts,
    trustedDomains: [...new Set(domains.map((domain) => `.${domain.toLowerCase().replace(/^\./, "")}`))],
    linkHosts: origins("LINK_HOSTS").map((origin) => new URL(origin).host),
    outsideAddresses: {
      errorReportAddress: outsideAddress("ERROR_REPORT_URL"),
      ipLocationAddress: outsideAddress("IP_LOCATION_URL"),
      attributionAddress: outsideAddress("ATTRIBUTION_URL"),
      remoteFlagsAddress: outsideAddress("REMOTE_FLAGS_URL"),
      pushAddress: outsideAddress("PUSH_URL"),
    },
    storeAddress: outsideAddress("STORE_URL"),
    shortcutAddress: outsideAddress("SHORTCUT_URL"),
    createBotAddress: address("CREATE_BOT_URL")?.origin,
    developmentShareToken: debugBuild === "1" ? text("DEVELOPMENT_SHARE_TOKEN") : undefined,
    siteIconAddress: address("SITE_ICON_URL")?.origin,
    googleClientId: text("GOOGLE_CLIENT_ID"),
    storageOrigins: origins("STORAGE_HOSTS"),
    trustedProxy: ipRange("TRUSTED_PROXY"),
    secret: secret(),
    stepSignature: stepSignature(),
    translator: translator && { address: translator, key: text("TRANSLATOR_KEY") },
    mediaLimit: wholeNumber("MEDIA_LIMIT_MB", 50, 100_000) * 2 ** 20,
    uploadLimit: wholeNumber("UPLOAD_LIMIT_MB", 2048, 100_000) * 2 ** 20,
  };
}
