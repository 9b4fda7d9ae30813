import { mkdtempSync, rmSync, writeFileSync } from "node:fs";
import type { ServerResponse } from "node:http";
import { connect } from "node:http2";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test } from "vitest";
import { listen, startTestHost } from "./testHost";

/** For "localhost", signed by itself and used by this test alone. */
const cert = `-----BEGIN CERTIFICATE-----
MIIBoTCCAUigAwIBAgIUVV5A64qf4rvPycsHCeriuDicyLAwCgYIKoZIzj0EAwIw
FDESMBAGA1UEAwwJbG9jYWxob3N0MCAXDTI2MTIzMTA2MTUxM1oYDzIxMjYxMjA3
MDYxNTEzWjAUMRIwEAYDVQQDDAlsb2NhbGhvc3QwWTATBgcqhkjOPQIBBggqhkjO
PQMBBwNCAARhEJeyNY52l83wJ5SWXQZJpIY+KbYsk2EAzBmaPaNeMY6bk4i6QbDn
snl0q4r/xWv1Of5ibPi4rTkmntC2JkfWo3YwdDAdBgNVHQ4EFgQUfcHWw9g9QAHA
JUpfl8OWC6ObCTMwHwYDVR0jBBgwFoAUfcHWw9g9QAHAJUpfl8OWC6ObCTMwDwYD
VR0TAQH/BAUwAwEB/zAhBgNVHREEGjAYgglsb2NhbGhvc3SCCyoubG9jYWxob3N0
MAoGCCqGSM49BAMCA0cAMEQCICuBg2i9XXct9tCRB4FxR1JJu/PZTM2hzZljMdBN
amKHAiBYAkpDQ/excTidGf3AgeN8V+FlS5Cgg/ehadrruYuImg==
-----END CERTIFICATE-----
`;
const key = `-----BEGIN PRIVATE KEY-----
MIGHAgEAMBMGByqGSM49AgEGCCqGSM49AwEHBG0wawIBAQQgs3FEppqCjAJhK7QU
TRtm6pGdvEFJDkl2682KNM8r8CShRANCAARhEJeyNY52l83wJ5SWXQZJpIY+KbYs
k2EAzBmaPaNeMY6bk4i6QbDnsnl0q4r/xWv1Of5ibPi4rTkmntC2JkfW
-----END PRIVATE KEY-----
`;

test("with a certificate replies stream over HTTP/2, and a cut one fails", async () => {
  const folder = mkdtempSync(join(tmpdir(), "host-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const [TLS_CERT, TLS_KEY] = [join(folder, "cert.pem"), join(folder, "key.pem")];
  writeFileSync(TLS_CERT, cert);
  writeFileSync(TLS_KEY, key);
  let reply!: ServerResponse;
  const service = await listen((_, response) => {
    reply = response;
    response.write("first");
  });
  const host = await startTestHost(service.url, { TLS_CERT, TLS_KEY });

  const session = connect(host.url, { ca: cert });
  onTestFinished(() => session.destroy());
  const chunks = session.request({ ":path": "/api/chat", origin: host.url }).iterator();
  expect(String((await chunks.next()).value)).toBe("first");
  reply.destroy();
  await expect(chunks.next()).rejects.toThrow("NGHTTP2_INTERNAL_ERROR");
});
