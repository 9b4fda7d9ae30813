const observer = new ResizeObserver((entries) => {
  for (const { target } of entries) {
    if (target.scrollWidth > target.clientWidth) target.setAttribute("tabindex", "0");
    else target.removeAttribute("tabindex");
  }
});

/** For the `ref` of a box that scrolls sideways: the keyboard stops there only while more is in it than fits. */
export function focusWhileScrollable(box: Element | null): () => void {
  observer.observe(box!); // React passes null only to those that don't answer a clean-up
  return () => observer.unobserve(box!);
}
