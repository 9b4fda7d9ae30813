import "./secureConnection"; // first, because others may fail before they can say why
import { startApp } from "./startApp";

if (isSecureContext) void startApp();
