import { type ReactNode, useEffect, useState } from "react";
import { Icon } from "../theme/Icon";
import styles from "./SiteIcon.module.css";
import { knownSiteIcon, loadSiteIcon } from "./siteIcons";

interface SiteIconProps {
  /** Of a page. Without an icon of its own it shows that of its site. */
  address: string;
  size: number;
  /** Stands there as long as there is no icon. A globe without one. */
  placeholder?: ReactNode;
}

/** The sign of a website. */
export function SiteIcon(props: SiteIconProps) {
  return <IconOfPage key={props.address} {...props} />; // another page starts anew
}

function IconOfPage({
  address,
  size,
  placeholder = <Icon name="v3/line/network" size={size} className={styles.globe} />,
}: SiteIconProps) {
  const [icon, setIcon] = useState(() => knownSiteIcon(address));

  useEffect(() => {
    let wanted = true;
    void loadSiteIcon(address).then((loaded) => wanted && setIcon(loaded));
    return () => {
      wanted = false;
    };
  }, [address]);

  if (!icon) return placeholder;
  return (
    <img
      className={styles.icon}
      src={icon.address}
      width={size}
      height={size}
      alt=""
      onError={() => setIcon(undefined)}
    />
  );
}
