/*
 * Catches what a page throws while React draws it, logs the error and shows a failure view in the
 * page's place. A retry clears the flag, which mounts the children anew; if they throw again, the
 * failure view comes back.
 */
import { Component, type ReactNode } from "react";
import { logError } from "../../foundation/log/logger";
import { FailureView } from "../controls/FailureView";
import styles from "./PageBoundary.module.css";

interface PageBoundaryProps {
  children: ReactNode;
}

/** A page that fails to draw takes no other page with it. */
export class PageBoundary extends Component<PageBoundaryProps, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError() {
    return { failed: true };
  }

  override componentDidCatch(error: unknown) {
    logError("Route", "A page failed to draw.", error);
  }

  override render() {
    if (!this.state.failed) return this.props.children;
    return (
      <div className={styles.failure}>
        <FailureView onRetry={() => this.setState({ failed: false })} />
      </div>
    );
  }
}
