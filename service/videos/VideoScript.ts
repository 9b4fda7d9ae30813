/** What the video tab gets, as tests want it: `control.of(VideoScript).sampleCount = 300`. */
export class VideoScript {
  sampleCount = 20;
}
