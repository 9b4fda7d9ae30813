/*
 * Shows the signed-in account's picture, name and email from the account manager, with a button
 * that leaves the sign-out to `confirmSignOut`.
 */
import { confirmSignOut } from "../../account/confirmSignOut";
import { UserAvatar } from "../../account/UserAvatar";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import styles from "./AccountSheet.module.css";

/** Who is signed in, and the way out. */
export function AccountSheet() {
  const text = useTexts();
  const { accountManager } = services;
  // In visitor mode only the name is replaced, by the translated word for a visitor. The picture
  // and the email still come from `userInfo`.
  const { avatar, name, email } = useNotifier(accountManager, ({ userInfo }) => userInfo);
  return (
    <div className={styles.account}>
      <UserAvatar url={avatar} size={72} />
      <p className={styles.name}>{accountManager.isVisitorMode ? text("visitor") : name}</p>
      <p className={styles.email}>{email}</p>
      <AppPillButton label={text("logOut")} type="secondary" size="large" width="100%" onTap={confirmSignOut} />
    </div>
  );
}
