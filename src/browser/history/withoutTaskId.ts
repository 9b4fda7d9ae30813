/** The same search for everybody who has it in the history, also when another run has answered. */
export function withoutTaskId(address: string): string {
  if (!URL.canParse(address) || !address.includes("taskId=")) return address;
  const url = new URL(address);
  url.searchParams.delete("taskId");
  return url.href;
}
