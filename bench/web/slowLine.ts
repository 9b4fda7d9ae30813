import type { AddressInfo } from "node:net";
import { connect, createServer, type Server, type Socket } from "node:net";

/** Leads to a port of this machine as over a line on which a question and its answer take so many ms together. */
export async function slowLine(target: number, time: number, port = 0): Promise<{ port: number; server: Server }> {
  const pass = (from: Socket, to: Socket) => {
    from.on("data", (data) => setTimeout(() => to.write(data), time / 2));
    from.on("close", () => setTimeout(() => to.destroy(), time / 2));
    from.on("error", () => {});
  };
  const server = createServer((near) => {
    near.pause();
    // Opening a connection is a question, too.
    setTimeout(() => {
      const far = connect(target, "127.0.0.1");
      pass(near, far);
      pass(far, near);
      near.resume();
    }, time);
  });
  await new Promise<void>((resolve) => server.listen(port, "127.0.0.1", resolve));
  return { port: (server.address() as AddressInfo).port, server };
}
