/*
 * Defines the request for the picture bot's tasks and the shape of its reply.
 */
import { flag, integer, keyed, optional, record, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";
import { ArtistImageTask } from "../records/ArtistImageTask";
import { listById, sentCount } from "../records/listById";

/**
 * `sentCount` counts the same JSON array that `items` reads, including entries that were dropped
 * as unreadable. `hasNext` is read under the key `hast_next`.
 */
const ArtistItemsPage = record("ArtistItemsPage", {
  items: optional(listById("uid", ArtistImageTask)),
  sentCount: keyed("items", sentCount),
  total: integer,
  hasNext: keyed("hast_next", flag),
});

/** The pictures that the user has asked the picture bot for. */
export const getArtistItems = serviceCall("GET", "/artist_bot/list_items", {
  fields: { limit: integer, botUid: text },
  reply: ArtistItemsPage,
});
