/**
 * The services that every page can rely on. Each is built when somebody first asks for it. An area that only some
 * pages need is a chunk of its own (`declareAreas`), and they name it in their routes. All but the sign-in page have
 * "chat" and "stores".
 */
import { declareAreas } from "../foundation/services";
import "../foundation/register";
import "../data/register";
import "../ui/register";
import "../account/register";
import "./initOnAccountReady";

/** The areas' files are listed beside the routes, which the sign-in page does without. */
declareAreas(async (name) => (await import("./routes")).areas[name]());
