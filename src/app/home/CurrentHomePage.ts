import { createContext, use } from "react";
import type { HomePageViewModel } from "./HomePageViewModel";

export const CurrentHomePage = createContext<HomePageViewModel | undefined>(undefined);

/** The home page that the component stands in. */
export function useHomePage(): HomePageViewModel {
  const home = use(CurrentHomePage);
  if (!home) throw new Error("This component doesn't stand on the home page.");
  return home;
}
