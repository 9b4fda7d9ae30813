/*
 * Draws the tappable head of the settings page from the account manager's user info. Visitor mode
 * decides everything that differs: the picture, the name, whether there is an e-mail line, and
 * where a tap leads. A signed-in user goes to the profile page, while a visitor first gets a
 * dialog whose second action leaves the visitor session and opens the sign-in page.
 */
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { text as appText } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { showMessageDialog } from "../../ui/overlay/showMessageDialog";
import { pages } from "../../ui/pages/pages";
import { UserAvatar } from "../../ui/pictures/UserAvatar";
import { Icon } from "../../ui/theme/Icon";
import styles from "./SettingsProfileHeader.module.css";

/** Who is signed in, and the way to their profile. A visitor can sign in instead. */
export function SettingsProfileHeader() {
  const text = useTexts();
  const { accountManager } = services;
  // Name and e-mail address may be missing even for a signed-in user; the text for "unknown" then
  // takes their place.
  const { avatar, name, email } = useNotifier(accountManager, ({ userInfo }) => userInfo);
  const isVisitor = accountManager.isVisitorMode;
  return (
    <TapOpacity className={styles.header} onTap={isVisitor ? offerSignIn : openProfile}>
      <UserAvatar url={isVisitor ? undefined : avatar} size={72} />
      <span className={styles.name}>
        <span dir="auto">{isVisitor ? text("visitor") : (name ?? text("unknown"))}</span>
        <Icon name="v5/line/arrow_right" size={14} className={styles.arrow} />
      </span>
      {!isVisitor && (
        <span className={styles.email} dir="auto">
          {email ?? text("unknown")}
        </span>
      )}
    </TapOpacity>
  );
}

function openProfile(): void {
  services.eventTracker.reportEvent("settings_profile_click");
  void pages.push("/home/setting_profile");
}

/**
 * Runs outside rendering, where hooks can't be used, so it takes its texts from `appText`. The
 * first action is empty and adds no handler; only the second one starts the sign-in.
 */
function offerSignIn(): void {
  showMessageDialog({
    tag: "visitor",
    title: appText("pleaseLogIn"),
    content: appText("pleaseLogInOrCreateAccount"),
    actions: [{}, { onTap: signIn }],
  });
}

/**
 * The order matters: the visitor session is ended before the sign-in page opens. If `logout`
 * rejects, the page isn't opened.
 */
async function signIn(): Promise<void> {
  await services.accountManager.logout();
  await pages.go("/signin", { source: "normal" });
}
