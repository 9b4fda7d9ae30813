/*
 * Shows a web page below a title bar. The model owns the frame and outlives a single drawing of
 * it: `TsWebView` only hides a frame it was given, and the model's `dispose` ends it.
 */
import { useNotifier } from "../../foundation/useNotifier";
import { AppPageFrame } from "../controls/page/AppPageFrame";
import { TopBar } from "../controls/page/TopBar";
import type { PageHandle } from "../pages/StackEntry";
import { useBackHandler, usePage } from "../pages/usePage";
import { TsWebView } from "./TsWebView";
import { TsWebViewPageViewModel } from "./TsWebViewPageViewModel";
import type { WebPageArgs } from "./webPageAddress";

interface TsWebViewPageProps extends WebPageArgs {
  path?: string;
}

export const model = ({ path, ...args }: TsWebViewPageProps, page: PageHandle) =>
  new TsWebViewPageViewModel(path, args, page);

export default function TsWebViewPage({ model }: { model: TsWebViewPageViewModel }) {
  const page = usePage();
  // `fillsScreen` belongs to the frame, but listening to the model is enough, as it passes on the
  // frame's changes.
  const { title, fillsScreen } = useNotifier(model, ({ title, frame }) => ({ title, fillsScreen: frame.fillsScreen }));
  // Stops a loading page or turns back within the frame first, whereas the bar's button closes the
  // whole page at once.
  useBackHandler(() => model.back());
  return (
    <AppPageFrame
      top={!fillsScreen && <TopBar title={title} onBack={() => page.close()} />}
      background="var(--colorPair_FFFFFF_1B1C1D)"
    >
      <TsWebView frame={model.frame} title={title} />
    </AppPageFrame>
  );
}
