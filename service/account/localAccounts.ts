/**
 * The Google accounts that exist on the local service, with what the Google client would hand over for them.
 * One of them still has to confirm its address on the page "/email-auth" at each sign-in.
 */
export const localAccounts = [
  { google_id: "local-mira", access_token: "token-mira", name: "Mira Holt", email: "mira@example.com" },
  { google_id: "local-tomas", access_token: "token-tomas", name: "Tomas Reed", email: "tomas@example.com" },
  { google_id: "local-june", access_token: "token-june", name: "June Abara", email: "june@example.com" },
  { google_id: "local-noor", access_token: "token-noor", name: "Noor Salem", email: "noor@example.com" },
  { google_id: "local-ines", access_token: "token-ines", name: "Ines Duarte", email: "ines@example.com" },
] as const;

export const unconfirmedEmail = "june@example.com";

/** This person works in a team, too, and so chooses a workspace at each sign-in. */
export const teamEmail = "tomas@example.com";

/** The people who came to the service by a page about one of its tools, with that page. */
export const firstEntries: Readonly<Record<string, string>> = {
  "june@example.com": "/webapp/doc-chat",
  "ines@example.com": "/image-tools/ai-image-generator-from-text",
};
