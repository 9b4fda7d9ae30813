/*
 * Shows carousels and a tab bar with its pager, filled from one list of news. A tap on a card
 * writes its title into the heading of the first piece, whichever carousel the card is in. Tab bar
 * and pager share the `page` state: either one changes it through `setPage`, and both are drawn
 * from it.
 */
import { useState } from "react";
import { Carousel } from "../../../src/ui/controls/Carousel";
import { TabBar } from "../../../src/ui/controls/TabBar";
import { TapOpacity } from "../../../src/ui/controls/TapOpacity";
import { Pager } from "../../../src/ui/pager/Pager";
import { Group, Piece } from "./Piece";

const news = [
  { title: "Turn your words into a picture", color: "#6841ea" },
  { title: "Ask a whole book", color: "#0f76bc" },
  { title: "Talk instead of typing", color: "#00804a" },
];

/** What turns under a finger, and by itself. */
export function Turning() {
  // Counts from zero, so the sample starts on "Page 1", the second of three.
  const [page, setPage] = useState(1);
  const [opened, setOpened] = useState("nothing");
  // Both carousels draw from these elements, the second one from the first two. The titles are the
  // keys, so they must differ from each other.
  const cards = news.map(({ title, color }) => (
    <TapOpacity key={title} onTap={() => setOpened(title)} style={{ width: "100%", paddingInline: 6 }}>
      <div style={{ minHeight: 120, padding: 16, borderRadius: 16, background: color, color: "#fff" }}>{title}</div>
    </TapOpacity>
  ));
  return (
    <Group title="Turning">
      <Piece title={`Opened: ${opened}`}>
        <Carousel ariaLabel="News" interval={2000}>
          {cards}
        </Carousel>
      </Piece>
      <Piece title="With neighbours, only by hand">
        <Carousel ariaLabel="Two" extent={0.8} dots={false}>
          {cards.slice(0, 2)}
        </Carousel>
      </Piece>
      <Piece title="Tabs with their pages">
        <TabBar labels={news.map((_, index) => `Page ${index}`)} selected={page} onSelect={setPage} />
        <div style={{ display: "flex", height: 240 }}>
          <Pager page={page} onTurn={setPage}>
            {news.map(({ title }) => (
              <p key={title} style={{ padding: 16 }}>
                {title}
              </p>
            ))}
          </Pager>
        </div>
      </Piece>
    </Group>
  );
}
