import type { ReactNode } from "react";
import { outsideAddress } from "../../foundation/requests/webAddresses";

interface LinkProps {
  /** Undefined while it is being written. */
  href: string | undefined;
  className: string | undefined;
  children: ReactNode;
}

/** A link whose address passes the gate. Of any other only the words stay. */
export function Link({ href, className, children }: LinkProps) {
  const address = href && outsideAddress(href)?.href;
  if (href !== undefined && !address) return children;
  return (
    <a className={className} href={address}>
      {children}
    </a>
  );
}
