import { useEffect, useState } from "react";
import { services } from "../../../foundation/services";
import { EmptyStateView } from "../../../ui/controls/EmptyStateView";
import { Spinner } from "../../../ui/controls/Spinner";
import styles from "./MissingList.module.css";

/** In place of models or sources that the device doesn't have. Asks the service, and says so if it has none either. */
export function MissingList({ text }: { text: string }) {
  const [isLoading, setLoading] = useState(true);
  useEffect(() => {
    void services.appConfigManager.refreshModelConfigs().finally(() => setLoading(false));
  }, []);
  return <div className={styles.missing}>{isLoading ? <Spinner /> : <EmptyStateView text={text} />}</div>;
}
