import { Transform } from "node:stream";

const doctype = /^(?:\xef\xbb\xbf)?\s*(?:<!--(?:(?!-->)[\s\S])*-->\s*)*<!doctype[^>]*>/i;
/** A page that has no document type by now has none. */
const most = 1024;

/** Puts a tag in front of everything that a page's HTML says, but behind its document type. */
export function insertFirst(tag: string): Transform {
  let start: Buffer | undefined = Buffer.alloc(0);
  function put(stream: Transform, text: string): void {
    const end = doctype.exec(text)?.[0].length ?? 0;
    stream.push(text.slice(0, end) + tag + text.slice(end), "latin1");
    start = undefined;
  }
  return new Transform({
    transform(chunk: Buffer, _encoding, done) {
      if (!start) return done(null, chunk);
      start = Buffer.concat([start, chunk]);
      const text = start.toString("latin1");
      if (start.length >= most || doctype.test(text)) put(this, text);
      done();
    },
    flush(done) {
      if (start) put(this, start.toString("latin1"));
      done();
    },
  });
}
