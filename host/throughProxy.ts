import { type RequestOptions, request } from "node:http";
import { isIP } from "node:net";
import { connect } from "node:tls";

const connectTime = 15_000;

/**
 * Leads a request through an HTTP proxy ("host:port") with which a developer looks at the traffic. Certificates are
 * checked as ever: NODE_EXTRA_CA_CERTS names the one with which the proxy signs.
 */
export function throughProxy(proxy: string, { protocol, hostname, port }: URL): RequestOptions {
  const via = new URL(`http://${proxy}`);
  const secure = protocol === "https:";
  return {
    agent: undefined,
    createConnection(_options, opened) {
      const tunnel = request(via, {
        method: "CONNECT",
        path: `${hostname}:${port || (secure ? 443 : 80)}`,
        timeout: connectTime,
      });
      tunnel.on("connect", (_answer, socket) => {
        const servername = isIP(hostname) ? "" : hostname;
        opened(null, secure ? connect({ socket, host: hostname, servername }) : socket);
      });
      tunnel.on("timeout", () => tunnel.destroy(new Error("The proxy doesn't answer")));
      tunnel.on("error", (error) => opened(error, undefined as never));
      tunnel.end();
      return undefined;
    },
  };
}
