import { createContext } from "react";

/** Reports what the user does with the pictures below. A page without it reports nothing. */
export const PictureEvents = createContext<((event: string) => void) | undefined>(undefined);
