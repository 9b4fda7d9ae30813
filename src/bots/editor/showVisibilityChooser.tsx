/*
 * Lets the user choose who may use the bot, translating between one publish state and the two
 * flags in the form. publishStateOf reads the state from the form, and a tap writes it back as
 * flags and closes the sheet. The table of icons and texts per state is shared with the form's row
 * that opens this sheet.
 */
import { useNotifier } from "../../foundation/useNotifier";
import { type PlainMessageKey, text } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { ChoiceRow } from "../../ui/controls/settings/ChoiceRow";
import { SettingsCard } from "../../ui/controls/settings/SettingsCard";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { usePage } from "../../ui/pages/usePage";
import { Icon } from "../../ui/theme/Icon";
import type { IconName } from "../../ui/theme/icons";
import { PublishStateEnum, publishStateOf } from "./BotData";
import type { CreateBotViewModel } from "./CreateBotViewModel";
import { SheetRows } from "./SheetRows";

/**
 * How one publish state is presented. It holds message keys, not finished words, so the texts are
 * looked up when drawn.
 */
interface Visibility {
  readonly icon: IconName;
  /** Its name in the list of choices. */
  readonly choice: PlainMessageKey;
  /** Its name in the form. */
  readonly value: PlainMessageKey;
}

/**
 * The Record type makes the compiler demand an entry for each state. The two texts differ only for
 * everyOne, where the list explains more than the form.
 */
export const visibilities: Readonly<Record<PublishStateEnum, Visibility>> = {
  [PublishStateEnum.onlyMe]: { icon: "v3/line/lock", choice: "botPrivate", value: "botPrivate" },
  [PublishStateEnum.accessByLink]: { icon: "v3/line/link", choice: "anyoneWithALink", value: "anyoneWithALink" },
  [PublishStateEnum.everyOne]: { icon: "v3/line/people_circular", choice: "botPublicExplained", value: "botPublic" },
};

/** Lets the user decide who may use the bot once it is saved. */
export function showVisibilityChooser(editor: CreateBotViewModel): void {
  // A new bot has no uid yet, so its title doesn't speak of changing permissions.
  void showAppSheet(<VisibilityChooserSheet editor={editor} />, {
    title: text(editor.bot.uid ? "botChangePermissions" : "botPermissions"),
  });
}

function VisibilityChooserSheet({ editor }: { editor: CreateBotViewModel }) {
  const texts = useTexts();
  const sheet = usePage();
  const chosen = useNotifier(editor, ({ form }) => publishStateOf(form));

  function choose(state: PublishStateEnum) {
    // Both flags are set in one edit, so the former choice can't linger: onlyMe gives false and
    // false, accessByLink true and false, everyOne false and true.
    editor.edit({
      accessByLink: state === PublishStateEnum.accessByLink,
      isPublic: state === PublishStateEnum.everyOne,
    });
    sheet.close();
  }
  // The rows follow the order of PublishStateEnum's values, not that of the table above.
  return (
    <SheetRows>
      <SettingsCard choiceOf={texts("botPermissions")}>
        {Object.values(PublishStateEnum).map((state) => (
          <ChoiceRow
            key={state}
            leading={<Icon name={visibilities[state].icon} size={20} />}
            title={texts(visibilities[state].choice)}
            chosen={state === chosen}
            onTap={() => choose(state)}
          />
        ))}
      </SettingsCard>
    </SheetRows>
  );
}
