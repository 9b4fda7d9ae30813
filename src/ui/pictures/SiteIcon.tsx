import { useEffect, useState } from "react";
import { Icon } from "../theme/Icon";
import styles from "./SiteIcon.module.css";
import { knownSiteIcon, loadSiteIcon } from "./siteIcons";

interface SiteIconProps {
  /** Of a page. Without an icon of its own it shows that of its site. */
  address: string;
  size: number;
}

/** The sign of a website, or a globe as long as there is none. */
export function SiteIcon({ address, size }: SiteIconProps) {
  return <IconOfPage key={address} address={address} size={size} />; // another page starts anew
}

function IconOfPage({ address, size }: SiteIconProps) {
  const [icon, setIcon] = useState(() => knownSiteIcon(address));

  useEffect(() => {
    let wanted = true;
    void loadSiteIcon(address).then((loaded) => wanted && setIcon(loaded));
    return () => {
      wanted = false;
    };
  }, [address]);

  if (!icon) return <Icon name="v3/line/network" size={size} className={styles.globe} />;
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
