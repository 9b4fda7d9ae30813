import {
  BlobSource,
  BufferTarget,
  CanvasSource,
  canEncodeVideo,
  EncodedAudioPacketSource,
  type EncodedPacket,
  EncodedPacketSink,
  Input,
  MP4,
  Mp4OutputFormat,
  Output,
  VideoSampleSink,
} from "mediabunny";
import type { FilmNews, FilmRequest } from "./filmMessages";

const tell = (news: FilmNews) => postMessage(news);
const open = (file: Blob) => new Input({ source: new BlobSource(file), formats: [MP4] });

addEventListener("message", ({ data }: MessageEvent<FilmRequest>) => {
  makeFilm(data).then(
    (film) => tell({ film }),
    (failure) => tell({ failure }),
  );
});

/** Puts pictures and clips one after another and adds the music. Where one has another shape, it gets black bars. */
async function makeFilm({ parts, music, size: { width, height, rate } }: FilmRequest): Promise<Blob> {
  const encoding = { codec: "avc", bitrate: 5_000_000 } as const;
  if (!(await canEncodeVideo(encoding.codec, { ...encoding, width, height }))) {
    throw new DOMException("This browser encodes no such film.", "NotSupportedError");
  }
  const canvas = new OffscreenCanvas(width, height);
  const pen = canvas.getContext("2d", { alpha: false })!;
  const target = new BufferTarget();
  const output = new Output({ format: new Mp4OutputFormat({ fastStart: "in-memory" }), target });
  const pictures = new CanvasSource(canvas, { ...encoding, keyFrameInterval: 1 });
  const sound = new EncodedAudioPacketSource("aac");
  output.addVideoTrack(pictures, { frameRate: rate });
  output.addAudioTrack(sound);
  await output.start();

  const ends: number[] = [];
  // Counted from the film's beginning: if each part were rounded by itself, the errors would add up.
  for (const { seconds } of parts) ends.push((ends.at(-1) ?? 0) + seconds);
  const total = Math.round((ends.at(-1) ?? 0) * rate);
  const playing = copyMusic(sound, music, total / rate); // beside the pictures, since the file alternates between both
  playing.catch(() => {}); // `await playing` tells of a failure
  let done = 0;

  function draw(picture: { draw(x: number, y: number, width: number, height: number): void }, w: number, h: number) {
    const scale = Math.min(width / w, height / h);
    pen.fillRect(0, 0, width, height);
    picture.draw((width - w * scale) / 2, (height - h * scale) / 2, w * scale, h * scale);
  }
  async function addFrame() {
    await pictures.add(done / rate, 1 / rate); // waits while the encoder is busy, so that frames don't pile up
    done += 1;
    tell({ progress: done / total });
  }

  for (const [index, { file, isVideo }] of parts.entries()) {
    const first = done;
    const end = Math.round(ends[index]! * rate);
    if (isVideo) {
      const track = await open(file).getPrimaryVideoTrack();
      if (!track) throw new Error("A clip has no pictures.");
      const times = Array.from({ length: end - first }, (_, frame) => frame / rate);
      for await (const sample of new VideoSampleSink(track).samplesAtTimestamps(times)) {
        // Where a clip has nothing to show yet, or no more, the last picture stays.
        if (sample) {
          draw({ draw: (...place) => sample.draw(pen, ...place) }, sample.displayWidth, sample.displayHeight);
          sample.close(); // at once: each holds a whole picture outside the page's own memory
        }
        await addFrame();
      }
    } else {
      const bitmap = await createImageBitmap(file);
      draw({ draw: (...place) => pen.drawImage(bitmap, ...place) }, bitmap.width, bitmap.height);
      bitmap.close();
      while (done < end) await addFrame();
    }
  }
  pictures.close();
  await playing;
  await output.finalize();
  return new Blob([target.buffer!], { type: "video/mp4" });
}

/** Repeats the music up to the film's end. It's copied as AAC, since not every browser can encode that. */
async function copyMusic(sound: EncodedAudioPacketSource, music: Blob, seconds: number): Promise<void> {
  const track = await open(music).getPrimaryAudioTrack();
  const decoderConfig = await track?.getDecoderConfig();
  if (!track || !decoderConfig) throw new Error("The music has no sound.");
  const packets: EncodedPacket[] = [];
  for await (const packet of new EncodedPacketSink(track).packets()) packets.push(packet);
  const { duration } = packets[0]!;
  for (let index = 0; (index + 1) * duration <= seconds; index++) {
    await sound.add(packets[index % packets.length]!.clone({ timestamp: index * duration }), { decoderConfig });
  }
  sound.close();
}
