/** A site by the name that people know it by: its host without "www.". A text that is no address stays as it is. */
export function siteNameOf(address: string): string {
  const { hostname = "" } = URL.canParse(address) ? new URL(address) : {};
  return (hostname || address).replace(/^www\./i, "").toLowerCase();
}
