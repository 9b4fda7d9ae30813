/*
 * Repacks a finished film without encoding it again: packets are read from the MP4, and those of a
 * music loop from disk, and written to a new file in memory. The order matters: tracks are added
 * before `start`, and `finalize` waits until both copies have closed their sources.
 */
import { readFileSync } from "node:fs";
import {
  BufferSource,
  BufferTarget,
  EncodedAudioPacketSource,
  type EncodedPacket,
  EncodedPacketSink,
  EncodedVideoPacketSource,
  Input,
  MP4,
  Mp4OutputFormat,
  Output,
} from "mediabunny";

const open = (file: Uint8Array) => new Input({ source: new BufferSource(file), formats: [MP4] });

/**
 * Puts the encoder's pictures into a file that can be sought, perhaps with music: its own has the index at the end, and
 * doesn't tell which pictures are whole.
 */
export async function finishFilm(film: Uint8Array, hasMusic: boolean): Promise<Uint8Array> {
  const target = new BufferTarget();
  const output = new Output({ format: new Mp4OutputFormat({ fastStart: "in-memory" }), target });
  const pictures = new EncodedVideoPacketSource("avc");
  const sound = new EncodedAudioPacketSource("aac");
  output.addVideoTrack(pictures);
  if (hasMusic) output.addAudioTrack(sound);
  await output.start();
  const track = (await open(film).getPrimaryVideoTrack())!;
  const seconds = await track.computeDuration();
  // Without music the second entry is `false`, which `Promise.all` takes as done.
  await Promise.all([copyPictures(track, pictures), hasMusic && copyMusic(sound, seconds)]);
  await output.finalize();
  return new Uint8Array(target.buffer!);
}

type Track<Kind extends "Video" | "Audio"> = NonNullable<Awaited<ReturnType<Input[`getPrimary${Kind}Track`]>>>;

async function copyPictures(track: Track<"Video">, pictures: EncodedVideoPacketSource): Promise<void> {
  const decoderConfig = (await track.getDecoderConfig())!;
  // Looks into the packets themselves to find the whole pictures, instead of relying on the file's
  // marks.
  for await (const packet of new EncodedPacketSink(track).packets(undefined, undefined, { verifyKeyPackets: true })) {
    await pictures.add(packet, { decoderConfig });
  }
  pictures.close();
}

/** The loop again and again, up to the film's end. */
async function copyMusic(sound: EncodedAudioPacketSource, seconds: number): Promise<void> {
  const music = open(readFileSync(new URL("../../assets/media/music/calm.m4a", import.meta.url)));
  const track: Track<"Audio"> = (await music.getPrimaryAudioTrack())!;
  const decoderConfig = (await track.getDecoderConfig())!;
  const packets: EncodedPacket[] = [];
  for await (const packet of new EncodedPacketSink(track).packets()) packets.push(packet);
  // The first packet's duration stands for all, so the loop has to consist of packets of equal
  // length.
  const length = packets[0]!.duration;
  for (let index = 0; index * length < seconds; index++) {
    // Each copy gets a new time, or the second round would start at zero again. With 3 packets of
    // 0.02 s, index 4 is packet 1 at 0.08 s. The last one may reach past the film's end by less
    // than its own length.
    await sound.add(packets[index % packets.length]!.clone({ timestamp: index * length }), { decoderConfig });
  }
  sound.close();
}
