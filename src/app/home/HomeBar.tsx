import { UserAvatar } from "../../account/UserAvatar";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { Icon } from "../../ui/theme/Icon";
import { AccountSheet } from "./AccountSheet";
import styles from "./HomeBar.module.css";

export function HomeBar() {
  const text = useTexts();
  const avatar = useNotifier(services.accountManager, ({ userInfo }) => userInfo.avatar);
  return (
    <header className={styles.bar}>
      <Icon name="v3/logo/tessor_new" size={28} />
      <h1 className={styles.name}>Tessor</h1>
      <TapOpacity ariaLabel={text("profile")} onTap={() => showAppSheet(<AccountSheet />, { title: text("profile") })}>
        <UserAvatar url={avatar} size={32} />
      </TapOpacity>
    </header>
  );
}
