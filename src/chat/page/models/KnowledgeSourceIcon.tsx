import type { KnowledgeSource } from "../../../data/records/KnowledgeSource";
import { NetworkImageView } from "../../../ui/pictures/NetworkImageView";
import { Icon } from "../../../ui/theme/Icon";

interface KnowledgeSourceIconProps {
  source: KnowledgeSource | undefined;
  size: number;
  chosen?: boolean;
}

/** Stands for a knowledge source, and without one for general knowledge. */
export function KnowledgeSourceIcon({ source, size, chosen = false }: KnowledgeSourceIconProps) {
  const icon = <Icon name="v3/line/normal_knownlege" size={size} />;
  if (!source) return icon;
  return (
    <NetworkImageView
      url={chosen ? source.selectIconUrl : source.iconUrl}
      width={size}
      height={size}
      color={chosen ? "var(--colorBrand)" : "var(--colorPair_20262E_DFE1E2)"}
      placeholder={null} // two drawings in one another can't be read
      errorView={icon}
    />
  );
}
