/**
 * Registers the services that every page can use. Each is built when it's first used. An area that only some pages need
 * is a chunk of its own (`declareAreas`), and their routes name it. All pages but the sign-in page have "chat" and
 * "stores".
 */
import { declareAreas } from "../foundation/services";
import "../foundation/register";
import "../data/register";
import "../ui/register";
import "../account/register";
import "./initOnAccountReady";

/** The list of the areas' files is long, so it stands beside the routes, which the sign-in page doesn't load. */
declareAreas(async (name) => (await import("./routes")).areas[name]());
