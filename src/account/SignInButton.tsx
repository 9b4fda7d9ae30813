import type { ReactNode } from "react";
import { isDebugBuild } from "../foundation/isDebugBuild";
import { pages } from "../ui/pages/pages";
import { Tappable } from "../ui/touch/Tappable";
import { useLongPress } from "../ui/touch/useLongPress";
import { uploadLogWithWord } from "../ui/uploadLogWithWord";
import styles from "./SignInButton.module.css";

interface SignInButtonProps {
  label: string;
  icon: ReactNode;
  primary?: boolean;
  onTap: () => unknown;
}

/** A long press sends the log to the service, also from users who can't sign in. In debug builds it opens "/dev". */
export function SignInButton({ label, icon, primary, onTap }: SignInButtonProps) {
  const longPress = useLongPress(sendLog);
  return (
    <Tappable {...longPress} className={styles.button} data-primary={primary || undefined} throttle={500} onTap={onTap}>
      <span className={styles.icon}>{icon}</span>
      <span className={styles.label}>{label}</span>
    </Tappable>
  );
}

function sendLog(): void {
  if (isDebugBuild()) void pages.push("/dev");
  else void uploadLogWithWord("signIn");
}
