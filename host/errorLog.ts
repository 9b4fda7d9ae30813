import type { FastifyError, FastifyInstance } from "fastify";

/** Where the host writes its own faults. When the disk is full or nobody reads them any more, the host goes on. */
export const errorLog = { level: "error", stream: process.stderr.on("error", () => {}) } as const;

/** A fault's own words stand in the log alone: they can name addresses and files that are nobody else's business. */
export function keepFaults(app: FastifyInstance): void {
  app.setErrorHandler((error: FastifyError, request, reply) => {
    const { statusCode: status = 500 } = error;
    if (status < 500) return reply.send(error);
    request.log.error({ err: error, route: request.routeOptions.url });
    return reply.code(status).send();
  });
}
