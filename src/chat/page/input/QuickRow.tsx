/*
 * Offers a row of chips that lead into a chat: the last chat first, then one chip for each model,
 * then the default and the way to explore bots. The models come from the app config's notifier, so
 * the chips follow its list. A tap on a model or on the default first changes the model and then
 * opens the persona chat.
 */
import type { ModelInfo } from "../../../data/records/ModelInfo";
import { flattenModelGroups } from "../../../data/records/ModelListV2";
import { AppBotUid } from "../../../foundation/enumerations";
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { pages } from "../../../ui/pages/pages";
import { NetworkImageView } from "../../../ui/pictures/NetworkImageView";
import { Icon } from "../../../ui/theme/Icon";
import type { ChatInputHost } from "../../input/ChatInputHost";
import { openChat } from "../../openChat";
import { LastChatChip } from "./LastChatChip";
import { QuickChip } from "./QuickChip";
import styles from "./QuickRow.module.css";

/** Short ways into a chat for somebody who doesn't write yet. */
export function QuickRow({ host, isShown }: { host: ChatInputHost; isShown: boolean }) {
  return (
    // Hidden, it keeps its place in the strip.
    <div className={styles.row} hidden={!isShown}>
      <LastChatChip host={host} />
      <ModelQuickChips host={host} />
    </div>
  );
}

function ModelQuickChips({ host }: { host: ChatInputHost }) {
  const text = useTexts();
  const { appConfigManager } = services;
  // As long as there is no list, an empty object is flattened in its place.
  const models = flattenModelGroups(useNotifier(appConfigManager.tessorModelListV2) ?? {});
  // With a single model there is nothing to choose, and the default and explore chips go too. Two
  // models give four chips.
  if (models.length < 2) return null;

  // The default chip passes undefined in place of a model.
  const openWith = async (model: ModelInfo | undefined) => {
    const isChosen = await appConfigManager.changeTessorModel(model, host.lifetime);
    // The chat opens only after the change has been awaited and has reported success; otherwise
    // the user stays where they are.
    if (isChosen) await openChat({ botUid: AppBotUid.persona, showKeyboard: true });
  };
  return (
    <>
      {models.map((model) => (
        <QuickChip
          key={model.key}
          icon={
            <span className={styles.model}>
              <NetworkImageView url={model.iconUrl} width={20} height={20} fit="cover" />
            </span>
          }
          label={model.name}
          onTap={() => openWith(model)}
        />
      ))}
      <QuickChip
        icon={
          <span className={styles.brand}>
            <Icon name="v3/fill/chat_normal_model_icon" size={20} />
          </span>
        }
        label={text("defaultLabel")}
        onTap={() => openWith(undefined)}
      />
      <QuickChip
        icon={<Icon name="v5/line/geometry" size={20} />}
        label={text("explore")}
        onTap={() => pages.push("/bot_explore")}
      />
    </>
  );
}
