/*
 * Offers two ways to one photo and closes the page with its local path as the answer. While the
 * view model has no `picturePath`, the live picture is shown, with buttons to choose a photo, take
 * one or switch the lens. A photo just taken waits for confirmation, but a chosen one is the
 * answer at once. Closing with a path doesn't remove the file, which then belongs to whoever
 * opened the page.
 */
import { useRef } from "react";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import type { PageProps } from "../../ui/pages/routes";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { useBackHandler, usePage } from "../../ui/pages/usePage";
import { LocalImageView } from "../../ui/pictures/LocalImageView";
import styles from "./CameraPage.module.css";
import { CameraViewModel } from "./CameraViewModel";
import { LivePicture } from "./LivePicture";

/**
 * `isAsked` keeps its default of true, so the camera turns on as soon as the page is seen.
 */
export function model(_parameters: object, page: PageHandle): CameraViewModel {
  return new CameraViewModel(page);
}

/** Takes a photo for a question, or lets the user choose one. */
export default function CameraPage({ model: camera }: PageProps<"/camera", CameraViewModel>) {
  const text = useTexts();
  const page = usePage();
  // `LiveVideo` fills this from within `LivePicture`. It's null behind the spinner, a fault or a
  // taken photo, so the shutter checks it first.
  const video = useRef<HTMLVideoElement>(null);
  const picture = useNotifier(camera, ({ picturePath }) => picturePath);
  const isMissing = useNotifier(camera, ({ fault }) => fault !== undefined);
  // A step back from a taken photo only drops it and brings back the live picture. Without a
  // photo, false leaves the step to the page.
  useBackHandler(() => {
    if (!picture) return false;
    camera.discardPicture();
    return true;
  });

  const answer = (path: string, source: "camera" | "photo") => {
    services.eventTracker.reportEvent("chat_attach_image", { source });
    page.close(path);
  };
  const choose = async () => {
    // The list is empty when nothing was chosen or the file couldn't be kept. Then `path` is
    // undefined and the page stays open.
    const [path] = await services.fileManager.pickPhoto();
    if (path) answer(path, "photo");
  };
  return (
    <div className={styles.page}>
      <header className={styles.top}>
        <SizedAssetIcon name="v3/line/close" ariaLabel={text("commonClose")} iconSize={24} onTap={() => page.back()} />
      </header>
      <main className={styles.area}>
        {picture ? (
          <LocalImageView path={picture} alt={text("photo")} className={styles.picture} />
        ) : (
          <LivePicture camera={camera} video={video} />
        )}
      </main>
      {picture ? (
        <footer className={`${styles.bar} ${styles.confirm}`}>
          <SizedAssetIcon
            className={styles.check}
            name="v3/line/check"
            ariaLabel={text("usePhoto")}
            iconSize={24}
            boxSize={64}
            onTap={() => answer(picture, "camera")}
          />
        </footer>
      ) : (
        <footer className={styles.bar}>
          <SizedAssetIcon
            className={styles.side}
            name="v3/line/image"
            ariaLabel={text("choosePhotos")}
            iconSize={24}
            boxSize={48}
            onTap={() => void choose()}
          />
          <SizedAssetIcon
            name="v3/fill/take_camera"
            ariaLabel={text("takePhoto")}
            iconSize={78}
            boxSize={78}
            onTap={isMissing ? undefined : () => video.current && camera.takePicture(video.current)}
          />
          <SizedAssetIcon
            className={styles.side}
            name="v3/line/switch_camera"
            ariaLabel={text("switchCamera")}
            iconSize={24}
            boxSize={48}
            onTap={isMissing ? undefined : () => camera.switchLens()}
          />
        </footer>
      )}
    </div>
  );
}
