/**
 * The services that every page can rely on. Each is built when somebody first asks for it. An area that only some
 * pages need gets its name here (`declareArea`), and they name it in their routes.
 */
import "../foundation/register";
import "../data/register";
import "../ui/register";
import "../account/register";
import "../chat/register";
import "./initOnAccountReady";
