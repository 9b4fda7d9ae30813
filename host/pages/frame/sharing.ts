import { realAddress } from "./addresses";
import { tell } from "./tell";

// Frames may not open the phone's share sheet, so the app does.
const canShare = (data?: ShareData) => !!data && !data.files?.length;
Object.defineProperties(Navigator.prototype, {
  canShare: { configurable: true, value: canShare },
  share: {
    configurable: true,
    async value({ title = "", text = "", url }: ShareData) {
      tell({ type: "share", title, text, ...(url !== undefined && { url: realAddress(url).href }) });
    },
  },
});
