import "./secureConnection"; // first, since without https the others may fail before the user is told
import { startApp } from "./startApp";

if (isSecureContext) void startApp();
