import type { ReactNode } from "react";
import { uploadLog } from "../foundation/log/uploadLog";
import { showToast } from "../ui/overlay/showToast";
import { Tappable } from "../ui/touch/Tappable";
import { useLongPress } from "../ui/touch/useLongPress";
import styles from "./SignInButton.module.css";

interface SignInButtonProps {
  label: string;
  icon: ReactNode;
  primary?: boolean;
  onTap: () => unknown;
}

/** Who can't sign in can still hand the log to the service, by a long press. */
export function SignInButton({ label, icon, primary, onTap }: SignInButtonProps) {
  const longPress = useLongPress(sendLog);
  return (
    <Tappable {...longPress} className={styles.button} data-primary={primary || undefined} throttle={500} onTap={onTap}>
      <span className={styles.icon}>{icon}</span>
      <span className={styles.label}>{label}</span>
    </Tappable>
  );
}

async function sendLog(): Promise<void> {
  showToast("start upload log");
  if (await uploadLog("signIn")) showToast("log upload success");
  else showToast("log upload fail", { type: "error" });
}
