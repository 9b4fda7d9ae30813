/*
 * Builds the menu of an open artifact from the view model's state: two views to choose from, then
 * starring, copying and publishing. Each entry calls the model, whose notifications redraw the
 * open menu, so entries become usable as the copy or the code arrives.
 */
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { Menu, type MenuItem } from "../../ui/overlay/Menu";
import { copyText } from "../../ui/reply/copyText";
import type { ArtifactDetailViewModel } from "./ArtifactDetailViewModel";
import { showArtifactPublished } from "./showArtifactPublished";

/** What one can do with an open artifact. */
export function ArtifactMenu({ model }: { model: ArtifactDetailViewModel }) {
  const text = useTexts();
  const isPreview = useNotifier(model, ({ isPreview }) => isPreview);
  const isStarred = useNotifier(model, ({ artifact }) => artifact?.isFavorite === true);
  // Starring and publishing address the service's copy by its uid, so both stay disabled until
  // there is one.
  const isKept = useNotifier(model, ({ artifact }) => artifact?.uid !== undefined);
  const code = useNotifier(model, ({ code }) => code);

  // An artifact that is already public gets its link without another request; a failed publishing
  // gives no link. The model may have been disposed during the wait, and then no dialog may
  // appear.
  async function share(): Promise<void> {
    const link = await model.shareArtifact();
    if (link && !model.disposed) void showArtifactPublished(link);
  }
  const star: MenuItem = {
    label: text(isStarred ? "unfavorite" : "favorite"),
    icon: isStarred ? "v3/fill/un_favorite" : "v5/line/favorite",
    disabled: !isKept,
    onTap: () => model.toggleArtifactFavorite(),
  };
  // Undefined means the text isn't there yet; an empty text can still be copied.
  const copy: MenuItem = {
    label: text("copyCode"),
    icon: "v5/line/copy",
    disabled: code === undefined,
    onTap: () => copyText(code ?? ""),
  };
  const publish: MenuItem = {
    label: text("artifactRelease"),
    icon: "v5/line/release_share",
    disabled: !isKept,
    onTap: share,
  };
  // Both views read one flag, so exactly one is checked. Where the artifact can't be kept,
  // starring and publishing are left out instead of disabled, which leaves four of the six
  // entries.
  const items: readonly MenuItem[] = [
    { label: text("preview"), icon: "v3/line/view", checked: isPreview, onTap: () => model.setPreview(true) },
    { label: text("code"), icon: "v5/line/code", checked: !isPreview, onTap: () => model.setPreview(false) },
    "line",
    ...(model.canBeKept ? [star] : []),
    copy,
    ...(model.canBeKept ? [publish] : []),
  ];
  return <Menu items={items} card />;
}
