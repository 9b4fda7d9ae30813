/** The device's name is among them because a visitor signs in with it. */
const secretFields = [
  "access_token",
  "auth_code",
  "code",
  "device_id",
  "device_identifier",
  "id_token",
  "password",
  "pre_sign_url",
  "push_token",
  "session",
  "session_id",
  "special_id",
  "token",
  "verification_code",
];

const secretInJson = new RegExp(`("(?:${secretFields.join("|")})"\\s*:\\s*")(?:[^"\\\\]|\\\\.)+`, "g");

/** Hides the texts of secret fields in JSON that goes to the log. Numbers stay: the reply's `code` is one. */
export function maskSecrets(json: string): string {
  return json.replace(secretInJson, "$1***");
}

/** The name of a call to the service is no secret, an address with anything behind it may be one. */
const callName = /^https?:\/\/[^/]+\/api(\/\w+){1,2}(?=[{,]|$)/;

/** Leaves only the host of an address. What a person reads, searches or keeps stands behind it. */
export function maskAddresses(text: string): string {
  return text
    .replace(/\b(https?:\/\/[^\s/?#"'<>]+)[/?#][^\s"'<>]+/g, (address, origin) =>
      callName.test(address) ? address : `${origin}/…`,
    )
    .replace(/\b(mailto|tel):[^\s"'<>]+/g, "$1:…");
}

/** Fields as the log shows them: "{page: 2, size: 20}". */
export function describeFields(fields: object): string {
  const parts = Object.entries(fields).map(([name, value]) => {
    if (secretFields.includes(name)) return `${name}: ***`;
    return `${name}: ${typeof value === "object" ? maskSecrets(JSON.stringify(value)) : value}`;
  });
  return `{${parts.join(", ")}}`;
}
