/*
 * Fills the page with a picture that opens an example film in the video player, above a headline
 * and an explanation. It holds no state; `covered` only sets the space kept free below.
 */
import { services } from "../../../foundation/services";
import { useTexts } from "../../../l10n/useTexts";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { pages } from "../../../ui/pages/pages";
import { Icon } from "../../../ui/theme/Icon";
import styles from "./MoreIntro.module.css";

/**
 * Written as `new URL` with `import.meta.url`, the path is resolved against this module and not
 * against the page's address.
 */
const film = new URL("../../../../assets/media/more/example.mp4", import.meta.url).href;
const picture = new URL("../../../../assets/media/more/example.jpg", import.meta.url).href;

/** What an empty conversation shows: an example of a film that it can lead to. */
export function MoreIntro({ covered }: { covered: number }) {
  const text = useTexts();
  const playExample = () => {
    services.eventTracker.reportEvent("mim_chat_example_video_click");
    void pages.push("/video_player", { assetPath: film, showCloseButton: true });
  };
  // The padding is the covered height plus a gap of 16: a bar of 120 px gives 136 px.
  return (
    <div className={styles.intro} style={{ paddingBlockEnd: covered + 16 }}>
      <TapOpacity className={styles.card} ariaLabel={text("videoPlay")} onTap={playExample}>
        <img src={picture} alt="" />
        <span className={styles.play}>
          <Icon name="v3/fill/play" size={32} />
        </span>
      </TapOpacity>
      <h2>{text("moreHeadline")}</h2>
      <p>{text("moreExplanation")}</p>
    </div>
  );
}
