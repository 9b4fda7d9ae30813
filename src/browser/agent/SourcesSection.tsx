/*
 * Shows two of the found pages as cards and opens a sheet with the full list on demand. Cards and
 * rows both open a page through `search.openSource` and share one line for the site's name and
 * number. The section is memoized by its sources, compared one by one: `processOf` builds a new
 * array for each piece that arrives, but an array with the same source objects in it causes no new
 * drawing.
 */
import { memo } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { text as textOf } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { KeyedList } from "../../ui/controls/lists/KeyedList";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { usePage } from "../../ui/pages/usePage";
import { SiteIcon } from "../../ui/pictures/SiteIcon";
import { Icon } from "../../ui/theme/Icon";
import type { AgentSource } from "./agentMessages";
import type { SearchAgent } from "./SearchAgent";
import type { SearchAgentViewModel } from "./SearchAgentViewModel";
import styles from "./SourcesSection.module.css";

interface SourcesSectionProps {
  search: SearchAgentViewModel;
  agent: SearchAgent;
  sources: readonly AgentSource[];
}

/** The first pages that the agent has found, and the way to all of them. */
export const SourcesSection = memo(
  function SourcesSection({ search, agent, sources }: SourcesSectionProps) {
    const text = useTexts();
    return (
      <section className={styles.section}>
        <div className={styles.header}>
          <h3 className={styles.heading}>{text("sources")}</h3>
          <span className={styles.count}>{sources.length}</span>
          <TapOpacity className={styles.all} onTap={() => showSources({ search, agent, sources })}>
            {text("viewAll")}
            <Icon name="v5/line/arrow_right" size={16} />
          </TapOpacity>
        </div>
        <div className={styles.cards}>
          {sources.slice(0, 2).map((source, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a page can be found twice
            <TapOpacity key={`${index} ${source.url}`} className={styles.card} onTap={() => search.openSource(source)}>
              <span className={styles.title} dir="auto">
                {source.title}
              </span>
              <SourceSite agent={agent} source={source} mark="" />
            </TapOpacity>
          ))}
        </div>
      </section>
    );
  },
  (before, { sources }) =>
    before.sources.length === sources.length && before.sources.every((source, index) => source === sources[index]),
);

/**
 * The sheet gets the sources as they were at the tap. It is opened outside of any component, which
 * is why the title comes from the plain text function and not from the hook.
 */
function showSources(props: SourcesSectionProps): void {
  void showAppSheet(<SourceList {...props} />, { title: textOf("allSources"), heightFactor: 0.8 });
}

function SourceList({ search, agent, sources }: SourcesSectionProps) {
  const sheet = usePage();
  // `keyOf` sees only the item, so the position is packed into the row. The URL couldn't serve as
  // the key, since it may be missing or occur twice.
  const rows = sources.map((source, index) => ({ source, key: String(index) }));
  return (
    <KeyedList items={rows} keyOf={({ key }) => key} className={styles.list}>
      {({ source }) => (
        <TapOpacity
          className={styles.row}
          onTap={() => {
            // The sheet closes even for a source without a URL, for which `openSource` does
            // nothing.
            sheet.close();
            search.openSource(source);
          }}
        >
          <span className={styles.rowTitle} dir="auto">
            {source.title}
          </span>
          <span className={styles.snippet} dir="auto">
            {source.snippet}
          </span>
          <SourceSite agent={agent} source={source} mark="#" />
        </TapOpacity>
      )}
    </KeyedList>
  );
}

function SourceSite({ agent, source, mark }: { agent: SearchAgent; source: AgentSource; mark: string }) {
  // Used as the icon's key: when the count changes, React mounts a new `SiteIcon` in place of the
  // old one, which gives a picture that didn't come another try.
  const loads = useNotifier(agent.icons, ({ loads }) => loads);
  // With the name "Owl News" and index 3, a row reads "Owl News · #3" and a card "Owl News · 3".
  // Without an index, nothing follows the mark; without a URL, a planet stands in for the site's
  // icon.
  const { url, siteName = "", idx } = source;
  return (
    <span className={styles.site}>
      {url ? <SiteIcon key={loads} address={url} size={16} /> : <Icon name="v3/line/browser_planet" size={16} />}
      <span className={styles.siteName}>{`${siteName} · ${mark}${idx ?? ""}`}</span>
    </span>
  );
}
