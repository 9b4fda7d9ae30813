/** In bytes. The service takes only files that are smaller, and no empty ones. */
export const uploadLimit = 50 * 2 ** 20;

export function isUploadableSize({ size }: Blob): boolean {
  return size > 0 && size < uploadLimit;
}
