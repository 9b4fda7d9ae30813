import { logDebug, logError, logWarning } from "../../foundation/log/logger";
import { mapOf, type RecordOf, record, text } from "../../foundation/record";
import { webAddress } from "../../foundation/requests/webAddresses";
import { services } from "../../foundation/services";
import { FileCache } from "../../foundation/storage/FileCache";
import { timeMsToIso } from "../../foundation/values/dates";
import { siteNameOf } from "../pictures/siteNameOf";

const tag = "FaviconManager";
/** Of one site. Each visit writes them all. */
const mostPages = 100;
/** In bytes. Small icons can lie in their addresses. Where they are too many, the known ones stand in for the others. */
const longestList = 300_000;

const SiteFavicons = record("SiteFavicons", {
  domain: text,
  icons: mapOf(record("SiteFavicon", { url: text, icon: text, updatedAt: text })),
});
type SiteFavicons = RecordOf<typeof SiteFavicons>;

/** Remembers which icons the visited pages of a site have. */
export class FaviconManager {
  readonly #cache = new FileCache("favicon_cache", { maxDays: 30, maxFiles: 1000, largestFile: longestList });
  /** The icons themselves, by their addresses. A page can name any file as its icon, which must not fill the device. */
  readonly pictures = new FileCache("favicon_pictures", { maxDays: 30, maxFiles: 500, largestFile: 300_000 });
  #writing: Promise<void> = Promise.resolve();

  /** `page` and `icon` are addresses. */
  putFavicon(page: string, icon: string): Promise<void> {
    if (!webAddress(page) || services.temporaryChat.isOn) return Promise.resolve(); // it would tell what was read there
    // One after the other: the second would write what it read before the first.
    this.#writing = this.#writing
      .then(() => this.#put(page, icon))
      .catch((error) => logError(tag, "Failed to put favicon", error));
    return this.#writing;
  }

  /** The address of the page's icon, else of another one of its site. Undefined when none is known. */
  async iconOf(page: string): Promise<string | undefined> {
    try {
      const icons = (await this.#read(siteNameOf(page)))?.icons ?? {};
      return icons[page]?.icon || Object.values(icons)[0]?.icon;
    } catch (error) {
      logError(tag, "Failed to get favicon", error);
      return undefined;
    }
  }

  /** Icons tell which sites were visited. */
  async clear(): Promise<void> {
    const cleared = this.#writing.then(() => this.#cache.clear());
    this.#writing = cleared.catch(() => {});
    await Promise.all([cleared, this.pictures.clear()]);
  }

  async #put(url: string, icon: string): Promise<void> {
    const domain = siteNameOf(url);
    const { [url]: _, ...others } = (await this.#read(domain))?.icons ?? {};
    const icons = Object.entries({ ...others, [url]: { url, icon, updatedAt: timeMsToIso(Date.now()) } });
    const favicons = { domain, icons: Object.fromEntries(icons.slice(-mostPages)) };
    await this.#cache.putFile(domain, new Blob([JSON.stringify(SiteFavicons.write(favicons))]));
    logDebug(tag, `putFavicon ${domain}`);
  }

  async #read(domain: string): Promise<SiteFavicons | undefined> {
    const file = await this.#cache.getFile(domain);
    try {
      return file && SiteFavicons.read(JSON.parse(await file.text()));
    } catch (error) {
      logWarning(tag, "Failed to parse favicon cache", error);
      return undefined;
    }
  }
}
