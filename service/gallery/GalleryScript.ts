/** What the image tab's gallery has, as tests want it. */
export class GalleryScript {
  /** How many examples. */
  count = 420;
  /** Each picture is painted, which takes a moment. Without it they are the covers that the app has built in. */
  isPainted = false;
}
