/*
 * Serves a page with a player and a ten-minute WAV file, which is computed on the first request
 * for it and then kept in one shared buffer. Range requests are answered with a slice of that
 * buffer, which lets the player seek.
 */
import { html } from "../pages/html";
import { sitePage } from "./sitePage";
import type { Site } from "./startSites";

const frame = { name: "Radio Kettle", links: { Radio: "/", News: "https://daily.test/" } };

const [rate, minutes] = [8000, 10];
/** Each minute a tone of its own, so that one hears where one is. */
const programme = Buffer.alloc(44 + rate * 60 * minutes);

function record(): Buffer {
  // The written file begins with "R", so a first byte other than 0 means that the work is done.
  if (programme[0]) return programme;
  const size = programme.length;
  programme.write("RIFF");
  programme.writeUInt32LE(size - 8, 4);
  programme.write("WAVEfmt ", 8);
  programme.writeUInt32LE(16, 16);
  programme.writeUInt16LE(1, 20);
  programme.writeUInt16LE(1, 22);
  programme.writeUInt32LE(rate, 24);
  programme.writeUInt32LE(rate, 28);
  programme.writeUInt16LE(1, 32);
  programme.writeUInt16LE(8, 34);
  programme.write("data", 36);
  programme.writeUInt32LE(size - 44, 40);
  for (let at = 44; at < size; at++) {
    const seconds = (at - 44) / rate;
    // Six steps make an octave: minute 0 sounds at 220 Hz, minute 6 at 440 Hz.
    const tone = 220 * 2 ** (Math.floor(seconds / 60) / 6);
    // 8-bit samples are unsigned with silence at 128, so the values stay between 116 and 140.
    programme[at] = 128 + 12 * Math.sin(2 * Math.PI * tone * seconds) * Math.abs(Math.sin(Math.PI * seconds));
  }
  return programme;
}

/** Something to play and to seek in. */
export const radio: Site = ({ url, headers }) => {
  if (url.pathname === "/programme.wav") {
    const sound = record();
    const [, from = "0", to] = /bytes=(\d+)-(\d*)/.exec(headers.range ?? "") ?? [];
    // An open range such as "bytes=100-" leaves `to` empty, and the end becomes the last byte.
    const end = Math.min(Number(to || Infinity), sound.length - 1);
    const range = { "content-range": `bytes ${from}-${end}/${sound.length}`, "accept-ranges": "bytes" };
    return {
      status: headers.range ? 206 : 200,
      headers: { "content-type": "audio/wav", ...(headers.range && range) },
      body: sound.subarray(Number(from), end + 1),
    };
  }
  const player = html`<h1>Ten quiet minutes</h1><video controls src="/programme.wav"></video>`;
  return sitePage(frame, frame.name, player);
};
