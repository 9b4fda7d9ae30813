/*
 * What the host and its scripts tell each other in an address under a site's name, such as the visit that a frame comes
 * for. Neither the site nor its pages get to see it.
 */
const mark = /#?[?&#]_host=(\w+)(?=#|$)/;

export const markIn = (address: string) => mark.exec(address)?.[1];

export const withoutMark = (address: string) => address.replace(mark, "");

export const withMark = (path: string, visit: string) => `${path}${path.includes("?") ? "&" : "?"}_host=${visit}`;
