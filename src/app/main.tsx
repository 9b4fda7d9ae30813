import { startApp } from "./startApp";

if (isSecureContext) void startApp(); // otherwise the page says so by itself
