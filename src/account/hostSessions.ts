/** Hands a session over to the host, which keeps it, and answers the mark that stands for it. */
export async function keepSession(id: string): Promise<string> {
  const response = await fetch("/session", {
    method: "POST",
    headers: { "content-type": "application/json" },
    body: JSON.stringify({ id }),
  });
  if (!response.ok) throw new Error(`The host did not take the session: ${response.status}`);
  const { mark } = (await response.json()) as { mark: string };
  return mark;
}

/** Deletes a session from this browser. */
export async function forgetSession(mark: string): Promise<void> {
  await fetch(`/session/${mark}`, { method: "DELETE", keepalive: true });
}
