/*
 * Builds the objects that page handling shares and returns them as one record. One seal goes to
 * the owner names, profiles, sites and proofs, so what one part seals another can open. The sites
 * work on the same profiles that the record exposes, and visits and styles get those same sites.
 */
import type { Settings } from "../settings";
import { Visitors } from "../Visitors";
import { OwnerNames } from "./owners";
import { PageSites } from "./PageSites";
import { Profiles } from "./Profiles";
import { Proofs } from "./Proofs";
import { Seal } from "./Seal";
import { StylesAhead } from "./StylesAhead";
import { RewrittenScripts } from "./scripts/RewrittenScripts";
import { Visits } from "./Visits";

/** What everything in the process for web pages shares, with one of each. */
export interface PageServices {
  readonly settings: Settings;
  readonly visitors: Visitors;
  readonly names: OwnerNames;
  readonly profiles: Profiles;
  readonly sites: PageSites;
  readonly visits: Visits;
  readonly proofs: Proofs;
  readonly scripts: RewrittenScripts;
  readonly styles: StylesAhead;
}

export function pageServices(settings: Settings): PageServices {
  const seal = new Seal(settings.secret);
  // Made once and passed on: a second instance on the same folder wouldn't see this one's changes.
  const profiles = new Profiles(seal, settings.pagesFolder);
  const sites = new PageSites(settings, profiles, seal);
  return {
    settings,
    visitors: new Visitors(settings),
    names: new OwnerNames(seal),
    profiles,
    sites,
    visits: new Visits(settings, sites),
    proofs: new Proofs(settings, seal),
    scripts: new RewrittenScripts(),
    styles: new StylesAhead(settings, sites),
  };
}
