/** The name that the search field has on both pages, so that it flies from one to the other. */
export const searchFieldName = "bot_search_bar";
