/**
 * Makes the music for films of growing pictures, with its covers, in `assets/media/more`. The loops are there already, so
 * this runs only when they are to change:
 *
 *     npm install --no-save @mediabunny/aac-encoder && node --import tsx scripts/makeFilmMusic.mjs
 *
 * Each loop is a whole number of AAC packets. Notes that ring past its end go on at its beginning, and an encoder needs
 * its past to begin well: so it is encoded three times in a row, and only the middle round is kept.
 */
import { mkdirSync, writeFileSync } from "node:fs";
import { registerAacEncoder } from "@mediabunny/aac-encoder";
import {
  AudioSample,
  AudioSampleSource,
  BufferSource,
  BufferTarget,
  EncodedAudioPacketSource,
  EncodedPacketSink,
  Input,
  MP4,
  Mp4OutputFormat,
  Output,
} from "mediabunny";
import { drawPicture } from "../service/images/drawPicture.ts";

const folder = new URL("../assets/media/more/", import.meta.url);
const rate = 48_000;
/**
 * An AAC packet holds this many samples of each channel, about 21.3 ms at this rate.
 */
const packetLength = 1024;
const turn = 2 * Math.PI;
/**
 * Takes its phase in turns, not radians, so `sine(f * t)` is a tone of f hertz.
 */
const sine = (phase) => Math.sin(turn * phase);
/**
 * Rises in a straight line from 0 to 1 and stays there; a note that began at full loudness would
 * click.
 */
const attack = (t, seconds) => Math.min(1, t / seconds);
/** The same noise each time. */
const noise = (t) => {
  // Derived from the sample's number, so a moment gives the same value in each run. The fraction
  // from 0 to 1 is then spread over -1 to 1: 0.75 becomes 0.5.
  const value = Math.sin(Math.round(t * rate) * 12.9898) * 43758.5453;
  return (value - Math.floor(value)) * 2 - 1;
};

/** The loudness of each instrument at a moment, in seconds, for a tone of so many hertz. */
const instruments = {
  // A tone at 2f bends the phase, here in radians. Its strength fades faster than the note, which
  // so begins bright and ends mellow.
  piano: (t, f) =>
    Math.exp(-t * 2.2) * Math.sin(turn * f * t + 1.1 * Math.exp(-t * 5) * sine(2 * f * t)) * attack(t, 0.003),
  // The main tone is 2f, an octave above the key. The partial at 5.4f is no whole multiple and
  // dies sooner, so it colours only the strike.
  box: (t, f) =>
    Math.exp(-t * 3) * (sine(2 * f * t) + 0.3 * Math.exp(-t * 8) * sine(5.4 * f * t)) * attack(t, 0.001) * 0.7,
  marimba: (t, f) => (Math.exp(-t * 7) * sine(f * t) + 0.3 * Math.exp(-t * 25) * sine(3.93 * f * t)) * attack(t, 0.001),
  // Partial n fades at a rate of 3 + 2.5n, 5.5 for the first and 15.5 for the fifth, so the high
  // ones go first.
  pluck: (t, f) =>
    [1, 2, 3, 4, 5].reduce((sum, n) => sum + (Math.exp(-t * (3 + n * 2.5)) * sine(n * f * t)) / n, 0) *
    attack(t, 0.002) *
    0.8,
  pizzicato: (t, f) =>
    [1, 2, 3].reduce((sum, n) => sum + (Math.exp(-t * (11 + n * 6)) * sine(n * f * t)) / n, 0) * attack(t, 0.002),
  // The inner sine sways the phase by 0.004 of a turn five times a second, as a vibrato. The note
  // is silent from 1.1 s on.
  flute: (t, f) =>
    attack(t, 0.06) *
    Math.max(0, 1 - t / 1.1) *
    (sine(f * t + 0.004 * sine(5 * t)) + 0.12 * sine(2 * f * t) + 0.02 * noise(t)) *
    0.7,
  // The loudness reaches 0 at 3.6 s, just where `render` stops a note; a slower fall would be cut
  // off with a click. `pad` relies on the same length.
  strings: (t, f) =>
    attack(t, 0.5) *
    Math.max(0, 1 - t / 3.6) *
    [1, 2, 3, 4].reduce((sum, n) => sum + sine(n * f * t * (1 + n * 0.0006)) / n, 0) *
    0.5,
  pad: (t, f) =>
    attack(t, 0.7) *
    Math.max(0, 1 - t / 3.6) *
    (sine(f * t) + 0.5 * sine(f * 1.003 * t) + 0.15 * sine(2 * f * t)) *
    0.5,
  reed: (t, f) =>
    attack(t, 0.02) * Math.max(0, 1 - t / 0.32) * [1, 3, 5, 7].reduce((sum, n) => sum + sine(n * f * t) / n, 0) * 0.6,
  // Partial n takes 12n ms to rise, from 12 for the first to 72 for the sixth, so the tone
  // brightens as it swells.
  brass: (t, f) =>
    attack(t, 0.03) *
    Math.exp(-t * 6) *
    [1, 2, 3, 4, 5, 6].reduce((sum, n) => sum + (sine(n * f * t) / n) * attack(t, 0.012 * n), 0) *
    0.7,
  lead: (t, f) =>
    attack(t, 0.004) *
    Math.exp(-t * 5) *
    [1, 2, 3, 4, 5].reduce((sum, n) => sum + sine(n * f * t * 1.002) / n, 0) *
    0.5,
  bass: (t, f) => Math.exp(-t * 2.4) * attack(t, 0.008) * (sine(f * t) + 0.3 * sine(2 * f * t)),
  funk: (t, f) =>
    Math.exp(-t * 9) * attack(t, 0.002) * [1, 2, 3, 4].reduce((sum, n) => sum + sine(n * f * t) / n ** 0.8, 0) * 0.7,
  // The phase runs ahead at first, so the pitch falls from about 69 Hz (46 + 0.67 × 34) to 46.
  // Like `snare`, `hat` and `ride` this takes no pitch, so any digit in their patterns is the same
  // stroke.
  kick: (t) => Math.exp(-t * 11) * sine(46 * t + 0.67 * (1 - Math.exp(-t * 34))),
  snare: (t) => Math.exp(-t * 18) * (noise(t) * 0.7 + sine(185 * t) * 0.5),
  hat: (t) => Math.exp(-t * 70) * noise(t),
  ride: (t) => Math.exp(-t * 14) * noise(t) * (0.6 + 0.4 * sine(6200 * t)),
  bongo: (t, f) => Math.exp(-t * 16) * sine((f / 2) * t + 0.2 * (1 - Math.exp(-t * 50))),
};

/**
 * Chords are MIDI keys, counted in semitones, with 60 as middle C. In major and minor chords tone
 * 3 is the root an octave up, the same key as tone 4; in `seventh` it is the seventh.
 */
const major = (root) => [root, root + 4, root + 7, root + 12];
const minor = (root) => [root, root + 3, root + 7, root + 12];
const seventh = (root) => [root, root + 4, root + 7, root + 10];

/**
 * Each chord lasts a bar. A part is an instrument, what it plays in a bar (the tones of the chord, from 0; "." is a rest),
 * its loudness, how many octaves it is moved, and its side from -1 to 1. `swing` delays every second step.
 */
const tracks = [
  {
    name: "whats_in_the_biscuit_tin",
    cover: "a cake and three balloons on a spring meadow",
    seconds: 8,
    chords: [major(60), minor(57), major(65), major(67)],
    parts: [
      ["marimba", "0.2.3.2.4.3.2.1.", 0.2, 1, 0.4],
      ["pluck", "..12..12..12..12", 0.08, 0, -0.5],
      ["bass", "0.......2.......", 0.26, -2, 0],
      ["hat", "..0...0...0...0.", 0.07, 0, 0.3],
    ],
  },
  {
    name: "the_party_troll",
    cover: "a mushroom in the forest at night, balloons",
    seconds: 7.5,
    chords: [minor(50), minor(50), major(58), major(57)],
    parts: [
      ["reed", "0.0.3.2.0.0.4.3.", 0.13, 0, -0.3],
      ["brass", "..1...1...1..11.", 0.11, 0, 0.5],
      ["bass", "0...2...0...2...", 0.34, -1, 0],
      ["kick", "0...0...0...0...", 0.36, 0, 0],
      ["snare", "....0.......0.0.", 0.16, 0, 0.1],
    ],
  },
  {
    name: "monkeybiz",
    cover: "a tree in the jungle with a butterfly, summer",
    seconds: 7,
    swing: 0.25,
    chords: [seventh(55), seventh(55), seventh(60), seventh(62)],
    parts: [
      ["bongo", "2.02.2042.02.204", 0.26, 0, -0.4],
      ["marimba", "0..2.3..4.3..1..", 0.2, 1, 0.4],
      ["funk", "0..0..2.0..0..3.", 0.2, -2, 0],
      ["hat", "0.000.000.000.00", 0.05, 0, 0.5],
    ],
  },
  {
    name: "bookmark_in_a_book",
    cover: "a book and a cup, autumn morning",
    seconds: 9,
    chords: [major(65), minor(62), major(58), major(60)],
    parts: [
      ["box", "0.1.2.4.3.2.", 0.15, 0, 0.4],
      ["pad", "0...........", 0.08, 0, 0],
      ["pad", "1...........", 0.08, 0, 0.3],
      ["bass", "0.......2...", 0.16, -2, 0],
    ],
  },
  {
    name: "hopeful_piano",
    cover: "sunrise over a lake with two birds",
    seconds: 9,
    chords: [major(60), major(67), minor(57), major(65)],
    parts: [
      ["piano", "0.1.2.3.4.5.6.5.", 0.17, 0, 0.3],
      ["piano", "0.......0.......", 0.2, -1, -0.3],
      ["strings", "1...............", 0.05, 0, 0.4],
      ["strings", "2...............", 0.05, 0, -0.4],
    ],
  },
  {
    name: "relaxing_light_background",
    cover: "a swan on a calm lake in the fog",
    seconds: 12,
    chords: [major(53), minor(57), major(60), major(55)],
    parts: [
      ["pad", "0.......", 0.12, 0, -0.5],
      ["pad", "1.......", 0.12, 0, 0.5],
      ["pad", "2.......", 0.1, 0, 0],
      ["box", "..4...3.", 0.08, 0, 0.6],
      ["bass", "0.......", 0.14, -1, 0],
    ],
  },
  {
    name: "tears",
    cover: "an umbrella in the rain at dusk",
    seconds: 12,
    chords: [minor(57), major(53), minor(50), major(52)],
    parts: [
      ["piano", "4...3.2.", 0.17, 0, 0.2],
      ["piano", "0.2.1.2.", 0.1, -1, -0.3],
      ["strings", "0.......", 0.08, 0, -0.4],
      ["strings", "2.......", 0.08, 0, 0.4],
    ],
  },
  {
    name: "fun_comedy",
    cover: "a penguin with an umbrella on the beach",
    seconds: 7,
    chords: [major(48), [47, 50, 53, 56], major(48), seventh(55)],
    parts: [
      ["reed", "0...2...0...2.1.", 0.2, 0, -0.2],
      ["pizzicato", "..3...3...3..43.", 0.22, 1, 0.4],
      ["marimba", "........4.5.6...", 0.14, 1, 0.6],
      ["snare", "............0..0", 0.09, 0, 0],
    ],
  },
  {
    name: "life_of_a_wandering_wizard",
    cover: "a castle in the mountains at midnight, an owl",
    seconds: 10,
    chords: [minor(50), major(60), major(55), minor(50)],
    parts: [
      ["flute", "4...3.4.5...2...", 0.15, 1, 0.3],
      ["pluck", "0.1.2.3.4.3.2.1.", 0.14, 0, -0.4],
      ["strings", "0...............", 0.06, 0, 0],
      ["bongo", "0.....0...0.....", 0.16, -1, 0.2],
    ],
  },
  {
    name: "pizzicato",
    cover: "three red apples on a table, yellow",
    seconds: 6.5,
    chords: [major(67), major(60), major(62), major(67)],
    parts: [
      ["pizzicato", "0.2.1.2.3.2.1.2.", 0.3, 0, -0.4],
      ["pizzicato", "4.......5...4.3.", 0.26, 1, 0.5],
      ["pizzicato", "0.......2.......", 0.36, -1, 0],
    ],
  },
  {
    name: "swing",
    cover: "a guitar in the city at night",
    seconds: 8,
    swing: 0.33,
    chords: [seventh(58), seventh(63), seventh(58), seventh(65)],
    parts: [
      ["bass", "0.1.2.3.", 0.34, -2, 0],
      ["ride", "0.000.00", 0.08, 0, 0.4],
      ["brass", "...2..2.", 0.12, 0, -0.4],
      ["brass", "...3..3.", 0.12, 0, -0.2],
      ["lead", "4..5.43.", 0.09, 0, 0.4],
    ],
  },
  {
    name: "that_funk_show",
    cover: "a motorcycle in the city at sunset, violet",
    seconds: 7.5,
    chords: [seventh(52), seventh(52), seventh(57), seventh(52)],
    parts: [
      ["funk", "0..0..3.0.0.2.3.", 0.3, -1, 0],
      ["lead", "..2..2....2..22.", 0.12, 1, 0.5],
      ["kick", "0.....0...0.....", 0.36, 0, 0],
      ["snare", "....0.......0..0", 0.2, 0, 0],
      ["hat", "0000000000000000", 0.06, 0, -0.3],
    ],
  },
  {
    name: "young_and_alive",
    cover: "three kites over a meadow, summer day",
    seconds: 7.5,
    chords: [major(62), major(69), minor(59), major(67)],
    parts: [
      ["lead", "0.2.4.2.0.2.5.4.", 0.12, 1, 0.4],
      ["pluck", "0.0.0.0.1.1.1.1.", 0.12, 0, -0.4],
      ["bass", "0.0.0.0.0.0.0.0.", 0.24, -2, 0],
      ["kick", "0...0...0...0...", 0.34, 0, 0],
      ["hat", "..0...0...0...0.", 0.1, 0, 0.2],
      ["snare", "....0.......0...", 0.12, 0, 0],
    ],
  },
];

/**
 * Key 69 is 440 Hz and 12 keys double or halve it, so 57 gives 220.
 */
const pitch = (key) => 440 * 2 ** ((key - 69) / 12);

/**
 * Mixes a track into a left and a right side of `length` samples. Notes are added onto what is
 * there, with places counted round the loop, then come the echoes, and the loudness is set last,
 * because it has to measure the finished mix.
 */
function render({ chords, parts, swing = 0 }, length) {
  const sides = [new Float32Array(length), new Float32Array(length)];
  const bar = length / chords.length;
  for (const [instrument, pattern, loudness, octave, side] of parts) {
    // The pattern's length sets the step, so 8, 12 or 16 characters fill the same bar. With 4
    // chords in 384,000 samples a bar has 96,000, and a sixteenth of it is 6,000, or 0.125 s.
    const step = bar / pattern.length;
    const play = instruments[instrument];
    for (const [place, chord] of chords.entries()) {
      for (const [index, tone] of [...pattern].entries()) {
        if (tone === ".") continue;
        // `tone` is a character, which the arithmetic turns into a number. Tones past the chord's
        // end go on an octave higher: 5 on `major(60)` is 64 + 12 = 76, before the part's own
        // octave is added.
        const key = chord[tone % chord.length] + 12 * Math.floor(tone / chord.length) + 12 * octave;
        // With a swing of 0.25, step 1 starts at 1.25 steps, while step 2 stays at 2.
        const start = Math.round(place * bar + (index + (index % 2 ? swing : 0)) * step);
        const accent = index % 4 === 0 ? 1 : 0.82;
        // Each note is computed for 3.6 s, when even the piano, the slowest to decay, is below a
        // thousandth. A loop shorter than that would lay a note over its own beginning.
        for (let i = 0; i < rate * 3.6; i++) {
          const value = play(i / rate, pitch(key)) * loudness * accent;
          const at = (start + i) % length;
          // Neither side goes silent: a `side` of 1 gives 0.6 left and 1.4 right, and 0.4 gives
          // 0.84 and 1.16.
          sides[0][at] += value * (1 - side * 0.4);
          sides[1][at] += value * (1 + side * 0.4);
        }
      }
    }
  }
  // A little room: echoes of the whole loop, which go round as well.
  const wet = sides.map((dry, side) =>
    dry.map((value, i) =>
      [1499, 2711, 4217, 7019, 11003].reduce(
        (sum, delay, n) => sum + dry[(i - delay - side * 331 + length) % length] * 0.14 * 0.8 ** n,
        value,
      ),
    ),
  );
  // All are equally loud, and none is cut.
  const power = Math.sqrt(wet[0].reduce((sum, value) => sum + value * value, 0) / length);
  // Brings the left side's root mean square to 0.16 and scales the right by the same factor, which
  // keeps their balance. `tanh` hardly changes quiet samples and bends peaks to stay within -1 and
  // 1: 0.8 becomes 0.66.
  return wet.map((side) => side.map((value) => Math.tanh((value / power) * 0.16)));
}

/**
 * Encodes the three rounds into an MP4 file in memory, reads its packets back and copies the
 * middle ones, without encoding them again, into a second file, which it returns. Each side must
 * hold `packets` × 1,024 samples.
 */
async function encode(sides, packets) {
  const length = packets * packetLength;
  const output = new Output({ format: new Mp4OutputFormat(), target: new BufferTarget() });
  const source = new AudioSampleSource({ codec: "aac", bitrate: 96_000 });
  output.addAudioTrack(source);
  await output.start();
  // The format is planar: first the whole left side, then the whole right one.
  const data = new Float32Array(length * 2);
  data.set(sides[0]);
  data.set(sides[1], length);
  for (let round = 0; round < 3; round++) {
    const timestamp = (round * length) / rate;
    const sample = new AudioSample({ data, format: "f32-planar", numberOfChannels: 2, sampleRate: rate, timestamp });
    await source.add(sample);
    sample.close();
  }
  // Finalizing gets the last packets out of the encoder and completes the buffer that is read
  // next.
  await output.finalize();
  const input = new Input({ source: new BufferSource(output.target.buffer), formats: [MP4] });
  const track = await input.getPrimaryAudioTrack();
  // The copied packets still need the decoder settings of the file they come from, so these go
  // along with them.
  const decoderConfig = await track.getDecoderConfig();
  // `fastStart` puts the index before the sound, so a player can begin before it has the whole
  // file.
  const loop = new Output({ format: new Mp4OutputFormat({ fastStart: "in-memory" }), target: new BufferTarget() });
  const copy = new EncodedAudioPacketSource("aac");
  loop.addAudioTrack(copy);
  await loop.start();
  // Counts from the start of the middle round: with 375 packets the first round is -375 to -1 and
  // the kept one 0 to 374, whose times so begin at 0. The sound repeats after that many packets,
  // so the end of the cut leads into its beginning.
  let index = -packets;
  for await (const packet of new EncodedPacketSink(track).packets()) {
    const times = { timestamp: (index * packetLength) / rate, duration: packetLength / rate };
    if (index >= 0 && index < packets) await copy.add(packet.clone(times), { decoderConfig });
    index += 1;
  }
  await loop.finalize();
  return Buffer.from(loop.target.buffer);
}

// Has to come before the first `encode`, which asks for the codec `aac`.
registerAacEncoder();
mkdirSync(folder, { recursive: true });
for (const [index, track] of tracks.entries()) {
  // Rounding to whole packets shifts the length a little: 7.5 s would be 351.6 packets, so it
  // becomes 352, or 7.509 s.
  const packets = Math.round((track.seconds * rate) / packetLength);
  const file = await encode(render(track, packets * packetLength), packets);
  writeFileSync(new URL(`${track.name}.m4a`, folder), file);
  // The seed is the track's place in the list plus 3, so a track put in before others changes
  // their seeds too.
  writeFileSync(
    new URL(`${track.name}.jpg`, folder),
    await drawPicture(track.cover, { seed: index + 3, width: 156, height: 156 }),
  );
  console.log(track.name, `${file.length >> 10} KB`);
}
// Ends the process even if something still keeps the event loop alive.
process.exit();
