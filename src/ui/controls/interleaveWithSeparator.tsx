/*
 * Puts the separator before every item but the first.
 */
import { Children, Fragment, type Key, type ReactNode } from "react";

/** The items with the separator between neighbours. */
export function interleaveWithSeparator(items: ReactNode, separator: ReactNode): ReactNode[] {
  // `toArray` drops null and booleans, so an absent item brings no separator.
  return Children.toArray(items).map((item, index) => (
    <Fragment key={(item as { key?: Key }).key ?? index}>
      {index > 0 && separator}
      {item}
    </Fragment>
  ));
}
