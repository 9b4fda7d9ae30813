/*
 * Lets the user pick one of the local service's accounts, in place of Google's own window. The
 * accounts are fetched behind a loading sign and listed in a sheet. The tapped account closes the
 * sheet and so becomes the result of `chooseLocalAccount`.
 */
import { list, type RecordOf, record, text } from "../foundation/record";
import { serviceCall } from "../foundation/requests/serviceCall";
import { text as appText } from "../l10n/texts";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { TapOpacity } from "../ui/controls/TapOpacity";
import { hideLoading, showLoading } from "../ui/overlay/showLoading";
import { showAppSheet } from "../ui/pages/showAppSheet";
import { usePage } from "../ui/pages/usePage";
import { UserAvatar } from "../ui/pictures/UserAvatar";
import styles from "./chooseLocalAccount.module.css";
import type { GoogleAccount } from "./GoogleAccount";

/**
 * The first two fields are what `askGoogle` returns as well, so an entry can be passed on whole as
 * a `GoogleAccount`. The other three serve the list.
 */
const LocalAccount = record("LocalAccount", {
  googleId: text,
  accessToken: text,
  name: text,
  email: text,
  avatar: text,
});
type LocalAccount = RecordOf<typeof LocalAccount>;

const getLocalAccounts = serviceCall("GET", "/user/local_accounts", {
  reply: record("LocalAccounts", { accounts: list(LocalAccount) }),
});

/** As `askGoogle`, with made-up accounts that the local service has. */
export async function chooseLocalAccount(): Promise<GoogleAccount | undefined> {
  showLoading();
  const reply = await getLocalAccounts();
  // Comes before the check for errors, so that the loading sign is gone whether the sheet follows
  // or not.
  hideLoading();
  // A failed request ends like a choice of no account: the caller gets undefined and no exception.
  // Past this line the reply has its data.
  if (commonHandleRespError(reply)) return undefined;
  return showAppSheet<LocalAccount>(<LocalAccountList accounts={reply.data.accounts} />, {
    title: appText("continueWithGoogle"),
  });
}

function LocalAccountList({ accounts }: { accounts: readonly LocalAccount[] }) {
  // The sheet in which this list stands. What `close` is given is what `showAppSheet` resolves to.
  const sheet = usePage();
  return (
    <ul className={styles.list}>
      {accounts.map((account) => (
        <li key={account.googleId}>
          <TapOpacity className={styles.account} onTap={() => sheet.close(account)}>
            <UserAvatar url={account.avatar} size={40} />
            <span className={styles.names}>
              <span className={styles.name}>{account.name}</span>
              <span className={styles.email}>{account.email}</span>
            </span>
          </TapOpacity>
        </li>
      ))}
    </ul>
  );
}
