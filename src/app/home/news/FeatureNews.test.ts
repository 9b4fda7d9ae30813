/*
 * Walks one picture announcement through its life against fake services: unnumbered, new, tab
 * opened, notice shown, and finally a newer one after notices were declined. The steps build on
 * each other, since the ids that earlier steps store decide what later ones see.
 */
import { expect, test, vi } from "vitest";
import type { MediaPopupConfig } from "../../../data/records/config/MediaPopupConfig";
import { registerFakeServices } from "../../../foundation/fakeServices";
import { replaceService } from "../../../foundation/services";
import { writeSetting } from "../../../foundation/storage/readSetting";
import { ValueStream } from "../../../platform/ValueStream";
import { FeatureNews } from "./FeatureNews";

const popup = (id: number | undefined, title = ""): MediaPopupConfig => ({ id, title });

test("the newest announcement marks its tab until that is opened, and has one notice, unless nobody wants any", () => {
  registerFakeServices();
  const [imagePopupList, videoPopupList] = [0, 1].map(() => new ValueStream<readonly MediaPopupConfig[]>([]));
  const refresh = vi.fn(async () => {});
  const manager = {
    ...{ imagePopupList, videoPopupList },
    ...{ refreshImagePopups: refresh, refreshVideoPopups: refresh },
  };
  // Must come before the FeatureNews objects are made, because their constructor subscribes to the
  // manager's list and calls its refresh.
  replaceService("appContentConfigManager", () => manager as never);
  const [image, video] = [new FeatureNews("image"), new FeatureNews("video")];
  const state = (news: FeatureNews) => [news.isMarked, news.unshown?.title];
  const told = vi.fn();
  image.subscribe(told);

  imagePopupList!.set([popup(undefined, "unnumbered")]);
  expect(state(image)).toEqual([false, undefined]);
  // Two popups share the highest id, 5, and the later one wins. The video list stays empty, so its
  // state must not change.
  imagePopupList!.set([popup(3, "old"), popup(5, "first"), popup(5, "later")]);
  expect([state(image), state(video)]).toEqual([
    [true, "later"],
    [false, undefined],
  ]);

  image.unmark();
  expect(state(image)).toEqual([false, "later"]);
  image.markShown(image.unshown!);
  expect(state(image)).toEqual([false, undefined]);
  // A new object gives the same answer because the seen and shown ids live in the settings, not in
  // the object.
  expect(state(new FeatureNews("image"))).toEqual([false, undefined]);

  // Forgets the earlier notifications, so that the check below counts only those from here on.
  told.mockClear();
  void writeSetting("notShowNewFeature", true);
  imagePopupList!.set([popup(6, "next")]);
  expect(told).toHaveBeenCalled();
  // 6 is above the stored 5, so the mark returns, while the declined setting holds back only the
  // notice.
  expect(state(image)).toEqual([true, undefined]);
});
