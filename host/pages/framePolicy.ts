/** A page's content security policy, changed so that the app may frame the page and the page may run the bridge. */
export function framePolicy(policies: string, appOrigin: string, bridge: string): string {
  return policies
    .split(",")
    .map((policy) => {
      const directives = policy
        .split(";")
        .map((directive) => directive.trim())
        .filter((directive) => directive && !/^(frame-ancestors|upgrade-insecure-requests)\b/i.test(directive));
      const scripts = ["script-src-elem", "script-src", "default-src"]
        .map((name) => directives.findIndex((directive) => directive.toLowerCase().startsWith(`${name} `)))
        .find((index) => index >= 0);
      if (scripts !== undefined) directives[scripts] = `${directives[scripts]!.replace(/ 'none'/i, "")} ${bridge}`;
      return [...directives, `frame-ancestors 'self' ${appOrigin}`].join("; ");
    })
    .join(", ");
}
