/*
 * Draws one settings row whose trailing part is a strip of chat app logos followed by an arrow.
 * The strip is only a picture: a tap anywhere goes to the row's own handler, which hands an in-app
 * path to the deep link router instead of pushing a page itself.
 */
import { JumpTypeEnum } from "../../foundation/enumerations";
import { services } from "../../foundation/services";
import { useTexts } from "../../l10n/useTexts";
import { SettingsRow } from "../../ui/controls/settings/SettingsRow";
import { Icon } from "../../ui/theme/Icon";
import type { IconName } from "../../ui/theme/icons";
import styles from "./MessagingAppsRow.module.css";

/**
 * The logos appear in this order. Each name also serves as the React key, so it may occur only
 * once.
 */
const apps: readonly IconName[] = [
  "v3/logo/third/whats_app_icon",
  "v3/logo/third/messenger_app_icon",
  "v3/logo/third/line_app_icon",
  "v3/logo/third/telegram_app_icon",
];

/** Tells that the assistant can be used in other makers' chat apps, and leads to the service's page about that. */
export function MessagingAppsRow() {
  const text = useTexts();
  return (
    <SettingsRow
      title={text("messagingApps")}
      icon="v5/line/im"
      trailing={
        <>
          <span className={styles.apps}>
            {apps.map((name) => (
              <span key={name} className={styles.app}>
                <Icon name={name} size={16} />
              </span>
            ))}
          </span>
          <Icon name="v5/line/arrow_right" size={14} className={styles.arrow} />
        </>
      }
      onTap={() => services.deepLinkRouter.route("/im_integration", JumpTypeEnum.inApp)}
    />
  );
}
