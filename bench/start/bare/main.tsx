/*
 * Draws one button that counts its taps, with nothing but React, as a measure for the least a
 * start can take.
 */
import { useState } from "react";
import { createRoot } from "react-dom/client";

function Bare() {
  const [taps, setTaps] = useState(0);
  return (
    <button type="button" onClick={() => setTaps(taps + 1)}>
      Tapped {taps} times
    </button>
  );
}

createRoot(document.getElementById("root")!).render(<Bare />);
