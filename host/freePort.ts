import { createServer } from "node:net";

/** Systems take the ports above these for outgoing connections, and could so take one before its server begins. */
const [first, last] = [11_000, 32_000];

/** A port for tests. Service and host each need to know the other's address before they start. */
export function freePort(): Promise<number> {
  const port = Math.floor(first + Math.random() * (last - first));
  return new Promise((resolve) => {
    const server = createServer().once("error", () => resolve(freePort()));
    server.listen(port, "127.0.0.1", () => server.close(() => resolve(port)));
  });
}
