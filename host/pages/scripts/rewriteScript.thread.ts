export { rewriteScript as default } from "./rewriteScript";
