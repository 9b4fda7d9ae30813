import { publishedAnswers } from "./publishedAnswers";

export interface PublishedSearch {
  readonly id: string;
  readonly question: string;
  readonly answer: string;
}

/** As the real service has them: most ids have a kind before a colon, some none, and some have another colon. */
const idOf = (language: string, index: number) => `${language}-${index}${index % 9 === 4 ? ":2" : ""}`;

/** What others have asked and published, the newest first. */
export function publishedSearches(locale: string): readonly PublishedSearch[] {
  const language = publishedAnswers[locale] ? locale : "en";
  return publishedAnswers[language]!.map(([question, answer], index) => ({
    id: idOf(language, index),
    question,
    answer,
  }));
}

export function publishedSearch(id: string): PublishedSearch | undefined {
  return publishedSearches(id.split("-")[0]!).find((search) => search.id === id);
}
