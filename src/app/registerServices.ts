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

declareAreas({
  bots: () => import("../bots/register"),
  browser: () => import("../browser/register"),
  chat: () => import("../chat/register"),
  config: () => import("../config/register"),
  files: () => import("../files/register"),
  image: () => import("../image/register"),
  launch: () => import("./launch/register"),
  memory: () => import("../memory/register"),
  notes: () => import("../notes/register"),
  pageMethods: () => import("./pageMethods"),
  stores: () => import("../data/stores/register"),
  voice: () => import("../voice/register"),
});
