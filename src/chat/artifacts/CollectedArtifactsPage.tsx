/*
 * Lists the starred artifacts, with pull to refresh and further loading at the end. The view model
 * holds the list and the paging state that both controls share. What stands below the rows depends
 * on whether the list is still unknown, empty or filled, and an empty one invites the user to
 * create something.
 */
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { FailureView } from "../../ui/controls/FailureView";
import { KeyedList } from "../../ui/controls/lists/KeyedList";
import { LoadMoreFooter } from "../../ui/controls/lists/LoadMoreFooter";
import { PullToRefresh } from "../../ui/controls/lists/PullToRefresh";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { Spinner } from "../../ui/controls/Spinner";
import { pages } from "../../ui/pages/pages";
import type { PageProps } from "../../ui/pages/routes";
import { usePage } from "../../ui/pages/usePage";
import { Icon } from "../../ui/theme/Icon";
import { CollectedArtifactItem } from "./CollectedArtifactItem";
import styles from "./CollectedArtifactsPage.module.css";
import { CollectedArtifactsViewModel } from "./CollectedArtifactsViewModel";
import { openCraftArtifact } from "./openCraftArtifact";

export const model = () => new CollectedArtifactsViewModel();

/**
 * Renamed to `list` because the module's own `model` is the factory above.
 */
export default function CollectedArtifactsPage({
  model: list,
}: PageProps<"/collected_artifacts", CollectedArtifactsViewModel>) {
  const text = useTexts();
  // Undefined until a list is there, which is different from an empty one; `drawEnd` relies on
  // this.
  const artifacts = useNotifier(list, ({ starred }) => starred);
  const hasFailed = useNotifier(list, ({ hasFailed }) => hasFailed);

  // With three artifacts the footer loads more; with an empty list the invitation shows; with
  // undefined it is the spinner or, after a failure, the retry. The failure is looked at only in
  // that last case, so a failed refresh doesn't hide rows that are already there.
  function drawEnd() {
    if (artifacts?.length) {
      return <LoadMoreFooter controller={list.paging} onLoad={() => list.loadCollectedArtifacts(true)} />;
    }
    if (artifacts) return <NothingStarred />;
    return (
      <div className={styles.instead}>
        {hasFailed ? <FailureView onRetry={() => list.loadCollectedArtifacts()} /> : <Spinner />}
      </div>
    );
  }
  // Refreshing and retrying load without an argument, while the footer passes true to ask for
  // more. The empty, waiting and failed states are drawn as the footer of an empty list, which
  // keeps them inside the area that can be pulled.
  return (
    <AppPageFrame top={<TopBar title={text("artifactsStarred")} />}>
      <PullToRefresh controller={list.paging} onRefresh={() => list.loadCollectedArtifacts()}>
        <KeyedList
          items={artifacts ?? []}
          keyOf={({ uid }) => uid ?? ""}
          footer={drawEnd()}
          className={styles.list}
          ariaLabel={text("artifactsStarred")}
        >
          {(artifact) => (
            <CollectedArtifactItem
              artifact={artifact}
              onOpen={() => pages.push("/artifact_detail", { artifact })}
              onUnstar={(uid) => list.unstarCollectedArtifact(uid)}
            />
          )}
        </KeyedList>
      </PullToRefresh>
    </AppPageFrame>
  );
}

function NothingStarred() {
  const text = useTexts();
  const page = usePage();
  // This page is closed first, and only then is the creation opened.
  function create() {
    page.close();
    void openCraftArtifact();
  }
  return (
    <div className={styles.empty}>
      <span className={styles.star}>
        <Icon name="v5/fill/added_favorite" size={52} />
      </span>
      <p>{text("artifactsNoneStarred")}</p>
      <AppPillButton label={text("createNow")} icon={<Icon name="v5/line/little_star" size={16} />} onTap={create} />
    </div>
  );
}
