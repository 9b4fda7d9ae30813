/*
 * Draws the profile as a column of cards from the account manager's user info and the current
 * workspace. The cards for workspace, name and email are left out when there is no value, while
 * the user id has its card in any case. Tapping the name opens its own page, and tapping the email
 * or the id copies it. In a debug build the id's title also shows a second id, but what gets
 * copied is still the uid. Changing the picture returns nothing to this page, which redraws when
 * the account manager reports new user info.
 */
import { isDebugBuild } from "../../foundation/isDebugBuild";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { CardColumn } from "../../ui/controls/settings/CardColumn";
import { SettingsCard } from "../../ui/controls/settings/SettingsCard";
import { SettingsRow } from "../../ui/controls/settings/SettingsRow";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { pages } from "../../ui/pages/pages";
import { UserAvatar } from "../../ui/pictures/UserAvatar";
import { copyText } from "../../ui/reply/copyText";
import { Icon } from "../../ui/theme/Icon";
import { confirmSignOut } from "../confirmSignOut";
import { WorkspaceAvatar } from "../workspaces/WorkspaceAvatar";
import { changeAvatar } from "./changeAvatar";
import styles from "./ProfilePage.module.css";

/** The user's account: what can be changed about it, and the buttons to change the workspace and to sign out. */
export default function ProfilePage() {
  const text = useTexts();
  // Read in the render and not once for the module, since teamAccount is registered per account.
  const { accountManager, teamAccount } = services;
  // The picture, name, email and ids below all come from this one object, so a single drawing
  // doesn't mix two states of the user.
  const user = useNotifier(accountManager, ({ userInfo }) => userInfo);
  // Subscribed to for the redraw alone, so its result is dropped. Without it, a change of
  // workspace would leave the former one on the page until something else redraws it.
  useNotifier(teamAccount.workspaceState);
  const { currentWorkspace } = teamAccount;
  // Shared by the two rows that copy their value when tapped.
  const copyIcon = <Icon name="v3/line/copy" size={20} className={styles.icon} />;
  return (
    <AppPageFrame top={<TopBar title={text("profile")} />}>
      <CardColumn>
        <TapOpacity className={styles.header} onTap={changeAvatar}>
          <UserAvatar url={user.avatar} size={80} />
          <span className={styles.caption}>{text("clickToChangeAvatar")}</span>
        </TapOpacity>
        {currentWorkspace && (
          <SettingsCard>
            <SettingsRow
              title={text("team")}
              value={
                <span className={styles.workspace}>
                  <WorkspaceAvatar workspace={currentWorkspace} size={16} />
                  {currentWorkspace.workspaceName}
                </span>
              }
            />
          </SettingsCard>
        )}
        {user.name && (
          <SettingsCard>
            <SettingsRow
              title={text("profileName")}
              value={user.name}
              onTap={() => pages.push("/home/change_username")}
            />
          </SettingsCard>
        )}
        {user.email && (
          <SettingsCard>
            <SettingsRow
              title={text("email")}
              value={user.email}
              trailing={copyIcon}
              onTap={() => copyText(user.email!, text("copied"))}
            />
          </SettingsCard>
        )}
        <SettingsCard>
          <SettingsRow
            title={isDebugBuild() ? `${text("userId")}(${user.id})` : text("userId")}
            value={user.uid}
            trailing={copyIcon}
            onTap={() => copyText(user.uid, text("copied"))}
          />
        </SettingsCard>
        <SettingsCard>
          <SettingsRow title={text("deleteAccount")} onTap={() => pages.push("/home/delete_account")} />
        </SettingsCard>
        <div className={styles.ways}>
          <SettingsCard>
            <SettingsRow title={text("switchTeam")} centered onTap={() => services.teamAccount.chooseWorkspace()} />
          </SettingsCard>
          <SettingsCard>
            <SettingsRow title={text("logOut")} centered danger onTap={confirmSignOut} />
          </SettingsCard>
        </div>
      </CardColumn>
    </AppPageFrame>
  );
}
