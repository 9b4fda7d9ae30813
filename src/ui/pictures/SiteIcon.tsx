import { useEffect, useState } from "react";
import { Icon } from "../theme/Icon";
import styles from "./SiteIcon.module.css";
import { knownSiteIcon, loadSiteIcon } from "./siteIcons";
import { siteNameOf } from "./siteNameOf";

interface SiteIconProps {
  /** Of any page of the site. */
  address: string;
  size: number;
}

/** The sign of a website, or a globe as long as there is none. */
export function SiteIcon({ address, size }: SiteIconProps) {
  const site = siteNameOf(address);
  return <IconOfSite key={site} site={site} size={size} />; // another site starts anew
}

function IconOfSite({ site, size }: { site: string; size: number }) {
  const [icon, setIcon] = useState(() => knownSiteIcon(site));

  useEffect(() => {
    let wanted = true;
    void loadSiteIcon(site).then((loaded) => wanted && setIcon(loaded));
    return () => {
      wanted = false;
    };
  }, [site]);

  if (!icon) return <Icon name="v3/line/network" size={size} className={styles.globe} />;
  return (
    <img className={styles.icon} src={icon} width={size} height={size} alt="" onError={() => setIcon(undefined)} />
  );
}
