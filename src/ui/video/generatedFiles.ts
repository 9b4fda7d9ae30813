import { FileCache } from "../../foundation/storage/FileCache";

/** The pictures and videos that the service has made for the user. */
export const generatedFiles = new FileCache("image_generation_cache", { maxDays: 90, maxFiles: 1000 });
