import type { PageOpening, PagePlace, PageQuestion } from "../../src/ui/web/frameMessages";
import { visitAddress } from "./NameRequest";
import { isNobody, type Owners, shareOf } from "./owners";
import type { PageCaller } from "./PageCaller";
import type { PageServices } from "./PageServices";
import { addressAt, type PageSite } from "./PageSites";
import { PageRefusal } from "./pageErrors";
import { browserHeaders } from "./siteHeaders";

/** The host keeps it for each person. In characters. */
const longestEnvironment = 3000;
const longestAddress = 200_000;
/** For a frame on its way. A page with more in its history comes back without it. */
const longestPlace = 100_000;
const longestFileName = 1000;

/** Asks a site for a page, and returns where one frame of the app gets it. A number says why there is none, as in HTTP. */
export async function openPage(
  question: PageQuestion,
  caller: PageCaller,
  { settings, sites, visits, proofs }: PageServices,
): Promise<PageOpening | 400 | 403 | 404 | 413> {
  const { leave, inner, restore, environment } = question;
  const address = String(question.url ?? leave?.address);
  const isLong = JSON.stringify(environment ?? {}).length > longestEnvironment;
  if (isLong || address.length > longestAddress) return 413;
  if (!URL.canParse(address) || !/^https?:/i.test(address)) return 400;
  const url = sites.publicAddress(new URL(address));

  const asker = await caller.owners();
  const named = leave && sites.siteAt(question.from);
  const leader = named && caller.has(named.owners) && mayLead(named, asker) ? named : undefined;
  const isInner = leave?.embedded !== undefined || inner;
  if (isInner && !leader) return 404; // from before the host's last start
  // Signing in leads through several pages before there is a session.
  const owners = asker ?? leader?.owners ?? caller.nobody();
  sites.prepareService(owners.session, caller.session, environment);
  const within = pageAround(leader, question);
  const from = leadingAddress(leader, question);
  if (leader && from) sites.keepCookies(leader, textsIn(leave?.cookies), from, false);
  try {
    const site = sites.siteFor(url, owners, within);
    const headers = browserHeaders(caller.request, settings);
    const posted = visits.find(leave?.form);
    const visit =
      leader && posted?.sender === leader.name
        ? posted
        : visits.begin({
            url,
            owners,
            within,
            from,
            headers,
            restore: placeText(restore),
            download: fileName(leave?.download),
          });
    const [origin, proof] = [sites.originOf(site), proofs.markOf(owners)];
    const direct = visitAddress(origin, url, visit.id);
    // Pages can learn where the frames within them are led.
    const isProven = isInner || question.proof === proof;
    if (!isProven) visit.hadItsWay = true;
    return {
      id: visit.id,
      address: isProven ? direct : proofs.wayTo(direct, owners),
      origin,
      site: site.origin,
      proof,
    };
  } catch (error) {
    if (error instanceof PageRefusal) return 403;
    throw error;
  }
}

/** After signing in, a person goes on from the pages of before. No other account's page leads anywhere. */
const mayLead = ({ owners }: PageSite, asker: Owners | undefined) =>
  isNobody(owners.session) || shareOf(owners.session) === (asker && shareOf(asker.session));

/** The page whose frame this is for: the one that leads, or the one around it when a frame leads itself on. */
function pageAround(leader: PageSite | undefined, { leave, inner }: PageQuestion): PageSite | undefined {
  if (leave?.embedded !== undefined) return leader;
  return inner ? (leader?.within ?? leader) : undefined;
}

/** The address of the page that leads there, or led there before. One that the host doesn't know stays unnamed. */
function leadingAddress(leader: PageSite | undefined, { leave, ledBy }: PageQuestion): URL | undefined {
  if (leader) return addressAt(leader, leave?.path);
  if (leave) return new URL("about:blank");
  return URL.canParse(String(ledBy)) ? new URL(String(ledBy)) : undefined;
}

/**
 * A long name keeps its end, which says what kind of file it is. The copy has no half characters, and doesn't keep the
 * long text in memory.
 */
const fileName = (name: unknown) =>
  typeof name === "string" ? String(Buffer.from(name.slice(-longestFileName))) : undefined;

/** Kept as a text: as an object it could take twenty times as much memory as it had characters. */
function placeText(place: PagePlace | undefined): string | undefined {
  const text = place && JSON.stringify(place);
  return text && text.length <= longestPlace ? text : undefined;
}

const textsIn = (list: unknown) =>
  Array.isArray(list) ? list.filter((it): it is string => typeof it === "string") : [];
