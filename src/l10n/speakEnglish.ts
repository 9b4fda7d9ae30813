import { loadTexts } from "./texts";

// Unit tests read the app's texts as they are in English.
await loadTexts("en");
