/** The search field, as which it flies from one page to the other. */
export const searchFieldName = "bot_search_bar";
