/** In bytes. The service takes only files that are smaller. */
export const uploadLimit = 50 * 2 ** 20;
