/**
 * Runs a command-line program that was compiled for WASI and returns the bytes of the one file that it writes.
 * `node:wasi` isn't used, since it ends the whole process when texts and voices change for a while.
 */
export async function runWasi(program: WebAssembly.Module, args: readonly string[]): Promise<Uint8Array> {
  const ok = 0;
  const badFile = 8;
  const folder = 3;
  const file = 4;
  const written: Buffer[] = [];
  let printed = "";
  let exitCode: number | undefined;
  let memory: WebAssembly.Memory;
  // The memory moves whenever it grows, so nobody keeps a view of it.
  const bytes = (at: number, length: number) => Buffer.from(memory.buffer, at, length);
  const write = (at: number, ...values: number[]) => {
    for (const [index, value] of values.entries()) bytes(at + 4 * index, 4).writeUInt32LE(value);
    return ok;
  };

  const calls = {
    args_sizes_get(count: number, size: number) {
      write(count, args.length);
      return write(size, Buffer.byteLength(args.join(" ")) + 1);
    },
    args_get(list: number, start: number) {
      let at = start;
      for (const [index, arg] of args.entries()) {
        const text = Buffer.from(`${arg}\0`);
        write(list + 4 * index, at);
        bytes(at, text.length).set(text);
        at += text.length;
      }
      return ok;
    },
    clock_time_get: (_clock: number, _precision: bigint, at: number) => write(at, 0, 0),
    // One folder, "/", is open from the start. Whatever the program opens in it is the file.
    fd_prestat_get: (fd: number, at: number) => (fd === folder ? write(at, 0, 1) : badFile),
    fd_prestat_dir_name(_fd: number, at: number) {
      bytes(at, 1).write("/");
      return ok;
    },
    path_open: (...values: number[]) => write(values.at(-1)!, file),
    fd_fdstat_get(_fd: number, at: number) {
      bytes(at, 24).fill(255); // all rights
      return ok;
    },
    fd_fdstat_set_flags: () => ok,
    fd_close: () => ok,
    fd_seek: () => badFile,
    fd_read: () => badFile,
    fd_write(fd: number, parts: number, count: number, at: number) {
      let length = 0;
      for (let part = parts; part < parts + 8 * count; part += 8) {
        const chunk = bytes(bytes(part, 4).readUInt32LE(), bytes(part + 4, 4).readUInt32LE());
        if (fd === file) written.push(Buffer.from(chunk));
        else printed += chunk;
        length += chunk.length;
      }
      return write(at, length);
    },
    proc_exit(code: number) {
      exitCode = code;
      throw new Error(`${args[0]} ended with ${code}: ${printed}`);
    },
  };

  const { exports } = await WebAssembly.instantiate(program, { wasi_snapshot_preview1: calls });
  memory = exports.memory as WebAssembly.Memory;
  try {
    (exports._start as () => void)();
  } catch (error) {
    if (exitCode !== 0) throw error;
  }
  return new Uint8Array(Buffer.concat(written));
}
