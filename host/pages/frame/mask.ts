/** Has a property of the browser's answer something else. */
export function mask(prototype: object, name: string, change: (value: string, it: unknown) => unknown): void {
  const native = Object.getOwnPropertyDescriptor(prototype, name)!;
  const get = function (this: unknown) {
    return change(native.get!.call(this), this);
  };
  Object.defineProperty(prototype, name, { ...native, get });
}
