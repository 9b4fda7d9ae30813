/*
 * The bridge in a page's workers. Here browsers let `location` be replaced, so that scripts may stay as they are.
 */
import { here } from "./addresses";
import { facts } from "./facts";
import { withoutMark } from "./visitMark";
import "./sockets";
import "./workers";
import "./requests";

const address = withoutMark(location.href.replace(here, facts.origin));
const place = Object.create(Object.getPrototypeOf(location));
for (const part of ["href", "origin", "protocol", "host", "hostname", "port", "pathname", "search", "hash"] as const) {
  Object.defineProperty(place, part, { enumerable: true, value: new URL(address)[part] });
}
place.toString = () => address;
const own = { location: place, name: facts.name, origin: facts.origin };
for (const [name, value] of Object.entries(own)) Object.defineProperty(self, name, { configurable: true, value });
