/*
 * Runs before a page's own scripts. What it hides is comfort for honest pages: a hostile one gets the originals from a
 * fresh frame, so all that must hold is checked by the host and the app.
 */
import "./facts";
import "./strangers";
import "./history";
import "./cookies";
import "./leaving";
import "./proof";
import "./sockets";
import "./workers";
import "./sharing";
import "./dialogs";
import "./calls";
import "./callsElsewhere";
import "./reports";
import "./madeCode";
import "./real";
import "./requests";
import "./masks";
import "./digests";
