/*
 * Shows pictures in their loaded, missing, waiting, tinted, cropped and animated forms. The
 * lighthouse is bundled, so its import is a URL that serves for the views, the full-screen picture
 * and the crop alike; the animation is likewise imported as a URL and not as parsed JSON. Cropping
 * runs from fetch to blob to cropImage, and the result returns to the page through state as an
 * image URL.
 */
import star from "lucide-static/icons/star.svg";
import { useState } from "react";
import { AppPillButton } from "../../../src/ui/controls/AppPillButton";
import { SizedAssetIcon } from "../../../src/ui/controls/SizedAssetIcon";
import { TapOpacity } from "../../../src/ui/controls/TapOpacity";
import { pages } from "../../../src/ui/pages/pages";
import { cropImage } from "../../../src/ui/pictures/crop/cropImage";
import { NetworkImageView } from "../../../src/ui/pictures/NetworkImageView";
import { SpinnerPlaceholder } from "../../../src/ui/pictures/SpinnerPlaceholder";
import { showZoomableImage } from "../../../src/ui/pictures/showZoomableImage";
import { VectorAnimationView } from "../../../src/ui/pictures/VectorAnimationView";
import lighthouse from "./lighthouse.svg";
import { Group, Piece } from "./Piece";
import animation from "./pulse.json?url";

/**
 * The overlay brings its own way out: its icon goes back one page, which relies on the zoomed
 * picture being the current page.
 */
function openPicture() {
  showZoomableImage({
    label: "A lighthouse",
    picture: <NetworkImageView url={lighthouse} />,
    overlay: <SizedAssetIcon name="v5/line/close" ariaLabel="Close" onTap={() => pages.back()} />,
  });
}

export function Pictures() {
  // Undefined until a first crop succeeds, which keeps the img element out of the page.
  const [avatar, setAvatar] = useState<string>();

  async function chooseAvatar() {
    // cropImage is given the bytes as a Blob, so the bundled URL has to be fetched first.
    const picture = await (await fetch(lighthouse)).blob();
    const cut = await cropImage(picture, { title: "Your avatar", round: true });
    // Without a result the previous avatar stays. A cut picture needs an object URL because the
    // src of an img takes a string, not a Blob.
    if (cut) setAvatar(URL.createObjectURL(cut));
  }
  return (
    <Group title="Pictures">
      <Piece title="From the web">
        <TapOpacity ariaLabel="Open the picture" onTap={openPicture}>
          <NetworkImageView url={lighthouse} alt="A lighthouse" height={200} fit="cover" />
        </TapOpacity>
      </Piece>
      <Piece title="Tiles" inRow>
        {(["cover", "contain"] as const).map((fit) => (
          <div key={fit} style={{ width: 96, aspectRatio: 1, borderRadius: 12, overflow: "hidden" }}>
            <NetworkImageView url={lighthouse} fit={fit} stretched />
          </div>
        ))}
      </Piece>
      <Piece title="Missing, still loading, coloured" inRow>
        <NetworkImageView url="/missing.png" alt="Missing" width={96} height={96} />
        <div style={{ width: 96, height: 96 }}>
          <SpinnerPlaceholder />
        </div>
        <NetworkImageView url={star} width={48} height={48} color="var(--colorBrand)" />
      </Piece>
      <Piece title="To crop" inRow>
        <AppPillButton label="Crop" type="secondary" onTap={chooseAvatar} />
        {avatar && <img src={avatar} alt="Your avatar" style={{ height: 96 }} />}
      </Piece>
      <Piece title="Animation">
        <div style={{ width: 120 }}>
          <VectorAnimationView src={animation} />
        </div>
      </Piece>
    </Group>
  );
}
