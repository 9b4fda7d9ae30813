import { Toaster, type ToastOptions } from "./Toaster";

export const toaster = new Toaster();

/** Tells the user something in passing. */
export function showToast(message: string, options?: ToastOptions): void {
  toaster.show(message, options);
}
