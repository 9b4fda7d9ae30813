import { use } from "react";
import { TapOpacity } from "../controls/TapOpacity";
import { Link } from "./Link";
import styles from "./ReferenceBadge.module.css";
import { ReferenceTapHandler } from "./ReferenceTapHandler";

interface ReferenceBadgeProps {
  number: string;
  /** The address of the source, where the text has one. */
  href?: string | undefined;
}

/** The number of one of the reply's sources. */
export function ReferenceBadge({ number, href }: ReferenceBadgeProps) {
  const handler = use(ReferenceTapHandler);
  if (href !== undefined) {
    return (
      <Link className={styles.badge} href={href}>
        {number}
      </Link>
    );
  }
  return (
    <TapOpacity className={styles.badge} onTap={() => handler?.onTapReference(number)}>
      {number}
    </TapOpacity>
  );
}
