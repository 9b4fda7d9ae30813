import { createContext, use } from "react";
import type { HomePageViewModel } from "./HomePageViewModel";

export const CurrentHomePage = createContext<HomePageViewModel | undefined>(undefined);

/** Returns the view model of the home page around the component. */
export function useHomePage(): HomePageViewModel {
  const home = use(CurrentHomePage);
  if (!home) throw new Error("This component doesn't stand on the home page.");
  return home;
}
