import { here, told } from "./addresses";
import { facts } from "./facts";
import { mask } from "./mask";

/*
 * Addresses that requests and their answers tell, in a page and in its workers.
 */
mask(Request.prototype, "url", told);
mask(Request.prototype, "referrer", told);
mask(EventSource.prototype, "url", told);
// Many pages go on to where a call was led, say after a login.
const endOf = (answer: unknown) => (answer as Response).headers.get("x-host-end");
mask(Response.prototype, "url", (value, answer) => endOf(answer) ?? told(value));
mask(Response.prototype, "redirected", (value, answer) => value || endOf(answer) !== null);
mask(XMLHttpRequest.prototype, "responseURL", (value, call) => {
  return (value && (call as XMLHttpRequest).getResponseHeader("x-host-end")) || told(value);
});

/** The page's worker leaves calls alone while the host knows the page. Only then does an upload tell its progress. */
const longestMemory = 5000;
let lastWord = 0;
mask(XMLHttpRequest.prototype, "upload", (upload) => {
  if (Date.now() - lastWord > longestMemory) void fetch(`${here}/_host/written`).catch(() => {});
  lastWord = Date.now();
  return upload;
});

mask(PerformanceEntry.prototype, "name", told);
for (const kind of ["PerformanceEntry", "PerformanceResourceTiming", "PerformanceNavigationTiming"] as const) {
  const prototype = self[kind]?.prototype; // workers have no navigation
  if (!prototype) continue;
  const { toJSON } = prototype;
  prototype.toJSON = function () {
    return { ...toJSON.call(this), name: this.name };
  };
}
for (const { prototype } of [Performance, PerformanceObserverEntryList]) {
  const { getEntriesByName } = prototype;
  prototype.getEntriesByName = function (name, type) {
    const own = `${name}`.startsWith(`${facts.origin}/`) ? here + name.slice(facts.origin.length) : name;
    return getEntriesByName.call(this, own, ...(type === undefined ? [] : [type]));
  };
}
