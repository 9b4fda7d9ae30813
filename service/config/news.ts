import type { Calls } from "../Call";
import { offerPictures } from "../drawings/offerPictures";
import { envelope } from "../envelope";
import { isFields } from "../fields";
import { ConfigScript } from "./ConfigScript";

/** What the local service announces as new, when it isn't started by a test. */
export const announcementFor = (appOrigin: string) => ({
  version: 1,
  title: "Notifications are here",
  subtitle: 'Write "notify me in 20 s", close the app, and wait.',
  image: offerPictures(appOrigin, "banner", 250).banner_image_url,
  button_title: "Chat with Tessor",
  button_url: `${appOrigin}/?botUid=tessor`,
});

/** What the app asks at its start about itself. */
export const newsCalls: Calls = {
  "GET /version/get": ({ service }) => {
    const { version } = service.control.of(ConfigScript).configurations;
    return envelope({
      platform: "android",
      change_log_content: "",
      last_version: "0.1.0",
      has_new_version: false,
      update_title: "",
      update_message: "",
      ...(isFields(version) && version),
    });
  },

  "POST /mobile/mobile_new_function": ({ service }) => {
    const { new_function_popup } = service.control.of(ConfigScript).configurations;
    return envelope({ new_function_popup });
  },
};
