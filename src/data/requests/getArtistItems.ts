import { AppBotUid } from "../../foundation/enumerations";
import { flag, integer, keyed, list, optional, type RecordOf, record } from "../../foundation/record";
import type { ApiResult } from "../../foundation/requests/ApiResult";
import { services } from "../../foundation/services";
import { ArtistImageTask } from "../records/ArtistImageTask";

const ArtistItemsPage = record("ArtistItemsPage", {
  items: optional(list(ArtistImageTask)),
  total: integer,
  hasNext: keyed("hast_next", flag),
});
export type ArtistItemsPage = RecordOf<typeof ArtistItemsPage>;

/** All pictures that the user has asked the picture bot for. */
export function getArtistItems(): Promise<ApiResult<ArtistItemsPage>> {
  return services.apiClient.executeRequest("GET", "/artist_bot/list_items", {
    parameters: { limit: 9999, bot_uid: AppBotUid.artist },
    convert: ({ data }) => ArtistItemsPage.read(data),
  });
}
