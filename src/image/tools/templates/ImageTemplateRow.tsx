/*
 * Lists the templates as a row of cards, each of which leads to its template's target when tapped.
 * The templates come in through the props and keep their order; nothing is loaded or stored here
 * apart from the pictures. ImageTab renders this only for a list that isn't empty.
 */
import type { ImageToolTemplate } from "../../../data/records/config/ImageToolHomePageConfig";
import offerCards from "../../../generation/tools/OfferCards.module.css";
import { follow, targetOfTemplate } from "../../../generation/tools/Target";
import { useTexts } from "../../../l10n/useTexts";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { NetworkImageView } from "../../../ui/pictures/NetworkImageView";
import styles from "./ImageTemplateRow.module.css";

/** Ready-made starting points, side by side. */
export function ImageTemplateRow({ templates }: { templates: readonly ImageToolTemplate[] }) {
  const text = useTexts();
  return (
    <ul className={offerCards.row} aria-label={text("imageTemplates")}>
      {templates.map((template) => (
        <li key={`${template.image} ${template.title}`}>
          <ImageTemplateCard template={template} />
        </li>
      ))}
    </ul>
  );
}

/**
 * The target is worked out at the tap, not in the render. Placeholder and error view are null, so
 * a picture that is loading or has failed leaves just the title and, for new ones, the badge.
 */
function ImageTemplateCard({ template }: { template: ImageToolTemplate }) {
  return (
    <TapOpacity className={styles.card} onTap={() => follow(targetOfTemplate(template))}>
      <NetworkImageView url={template.image} stretched fit="cover" placeholder={null} errorView={null} />
      <span className={styles.title} dir="auto">
        <span>{template.title}</span>
      </span>
      {template.isNew && <span className={styles.badge}>New</span>}
    </TapOpacity>
  );
}
