/*
 * Lists the remembered items in a sheet, where the user can add, edit, delete or clear them. The
 * header and the body are separate components that both follow services.tessorMemory through
 * useNotifier, so a change made through one shows in the other without any state passed between
 * them. Adding and editing share one function, which repeats its question until the text is saved
 * or the user gives up. Deleting one item and clearing all of them wait for a confirmation first.
 */
import { UnsentText } from "../../data/UnsentText";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { RelativeTime } from "../../l10n/RelativeTime";
import { text } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { EmptyStateView } from "../../ui/controls/EmptyStateView";
import { FailureView } from "../../ui/controls/FailureView";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { Spinner } from "../../ui/controls/Spinner";
import { ListMenuPopover } from "../../ui/overlay/ListMenuPopover";
import { showConfirmDialog } from "../../ui/overlay/showConfirmDialog";
import { coverWhile } from "../../ui/overlay/showLoading";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { Icon } from "../../ui/theme/Icon";
import type { MemoryItem } from "../memoryRequests";
import { askForMemory } from "./askForMemory";
import { SheetHeader } from "./SheetHeader";
import styles from "./showMemoryItems.module.css";

/** Shows what the assistant remembers, for the user to correct. */
export function showMemoryItems(): void {
  const { tessorMemory } = services;
  // A list that is already there is shown as it is. Otherwise loading starts without being
  // awaited, so the sheet opens at once and draws a spinner meanwhile.
  if (!tessorMemory.items.all) void tessorMemory.load();
  void showAppSheet(<MemoryItemsSheet />, { header: <Header />, showClose: false, heightFactor: 0.9 });
}

function Header() {
  const texts = useTexts();
  const { items } = services.tessorMemory;
  // True also while the list hasn't been loaded, since undefined has no length. Clearing stays
  // disabled until there is something to clear.
  const isEmpty = useNotifier(items, ({ all }) => !all?.length);
  // An unloaded list and a full one both disable adding. An empty list that has been loaded allows
  // it, which is why this compares with undefined instead of looking at the length.
  const canAdd = useNotifier(items, ({ all, isFull }) => all !== undefined && !isFull);

  async function clear() {
    const isConfirmed = await showConfirmDialog({
      title: text("memoryClearConfirm"),
      content: text("memoryClearExplanation"),
      confirmText: text("deleteButton"),
    });
    // Not awaited: the header and the list redraw when the items notify them.
    if (isConfirmed) void items.clear();
  }
  return (
    <SheetHeader title={texts("tessorMemory")}>
      <SizedAssetIcon
        name="v5/line/trash"
        ariaLabel={texts("commonClear")}
        iconSize={20}
        boxSize={44}
        onTap={isEmpty ? undefined : clear}
      />
      <SizedAssetIcon
        name="v3/line/add_circle"
        ariaLabel={texts("memoryCreate")}
        iconSize={20}
        boxSize={44}
        onTap={canAdd ? () => write(text("memoryCreate")) : undefined}
      />
    </SheetHeader>
  );
}

/** Has a memory written, and asks again with the same words when they can't be saved. */
async function write(title: string, item?: MemoryItem): Promise<void> {
  // For a new memory the question starts empty, for an existing one with its present content.
  const initial = item?.content ?? "";
  // The key keeps drafts apart: each item has its own by its id, and all new memories share one.
  const typed = new UnsentText(item ? `memory/${item.id}` : "new memory", initial);
  const ask = () => askForMemory({ title, confirmText: text("save"), initial, typed });
  let content = await ask();
  // An empty or missing answer ends the loop before anything is saved, so an item can't be emptied
  // this way. When save gives a falsy result, the same question comes again. For example, an
  // answer whose save fails, followed by a dismissal, means two questions and one attempt to save.
  while (content && !(await coverWhile(services.tessorMemory.items.save(content, item)))) content = await ask();
  // Reached after a successful save and after giving up alike, so no draft outlives this call once
  // it ends normally.
  typed.forget();
}

function MemoryItemsSheet() {
  const texts = useTexts();
  const memory = services.tessorMemory;
  // Undefined until a list is there, which is not the same as an empty list; draw relies on the
  // difference.
  const all = useNotifier(memory.items, ({ all }) => all);
  const hasFailed = useNotifier(memory, ({ hasFailed }) => hasFailed);

  // Items that are there win over a failure, so a failed load doesn't hide them. After that a
  // loaded but empty list gets its own text, and only without any list do the failure and the
  // spinner come into question.
  function draw() {
    if (all?.length) {
      return (
        <ul className={styles.items}>
          {all.map((item) => (
            <MemoryItemRow key={item.id} item={item} />
          ))}
        </ul>
      );
    }
    if (all) return <EmptyStateView text={texts("memoryEmpty")} />;
    return hasFailed ? (
      <FailureView text={texts("networkErrorCheckConnection")} onRetry={() => memory.load()} />
    ) : (
      <Spinner />
    );
  }
  return (
    <>
      <p className={styles.explanation}>{texts("memoryLimitExplanation")}</p>
      {draw()}
    </>
  );
}

function MemoryItemRow({ item }: { item: MemoryItem }) {
  const texts = useTexts();
  const { items } = services.tessorMemory;
  // The dialog quotes the content, so that the user sees which of the items is about to go.
  async function remove() {
    const isConfirmed = await showConfirmDialog({
      title: text("memoryDeleteConfirm"),
      content: text("memoryDeleteExplanation"),
      confirmText: text("deleteButton"),
      children: (
        <p className={styles.quote} dir="auto">
          {item.content}
        </p>
      ),
    });
    if (isConfirmed) void items.remove(item);
  }
  return (
    <li className={styles.item}>
      <p className={styles.content} dir="auto">
        {item.content}
      </p>
      <span className={styles.foot}>
        <RelativeTime timeMs={item.updatedTime} />
        <ListMenuPopover
          label={texts("menu")}
          rows={[
            { label: texts("edit"), icon: "v3/line/pen", onTap: () => write(text("memoryEdit"), item) },
            { label: texts("deleteButton"), icon: "v5/line/trash", onTap: remove },
          ]}
        >
          <Icon name="v5/line/dots-vertical" size={20} />
        </ListMenuPopover>
      </span>
    </li>
  );
}
