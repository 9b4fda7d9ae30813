/*
 * Pairs elements on different pages by giving them the same name for `Flying`. The search field
 * leads to a page of its own, which the router pushes, while a picture opens in a sheet over this
 * page. The sheet holds a pager over the same list of names that drew the small pictures, so order
 * and names agree on both sides.
 */
import { useRef, useState } from "react";
import { Flying } from "../../../src/ui/flying/Flying";
import { Pager } from "../../../src/ui/pager/Pager";
import { pages } from "../../../src/ui/pages/pages";
import { usePage } from "../../../src/ui/pages/usePage";
import { useZoom } from "../../../src/ui/pictures/useZoom";
import { Tappable } from "../../../src/ui/touch/Tappable";
import lighthouse from "../gallery/lighthouse.svg";
import { Button, SamplePage } from "./samplePages";
import styles from "./samplePages.module.css";

/**
 * These serve as label, key, flying name and page position at once, so they have to be distinct.
 */
const names = ["left", "right"];
const field = { padding: 12, borderRadius: 16, background: "var(--colorSubtleFill)" };

/** What flies from here to the search page and to a large view. */
export function FlyingPage() {
  // The sheet gets its content as a function, and the tapped name goes along in it.
  const open = (name: string) => pages.openSheet(() => <LargeView name={name} />);
  return (
    <SamplePage title="Flying">
      <Tappable ariaLabel="Search" onTap={() => pages.push("/kit/flying/search")}>
        <Flying name="search" style={field}>
          Search
        </Flying>
      </Tappable>
      <div className={styles.dots}>
        {names.map((name) => (
          <Tappable key={name} ariaLabel={name} onTap={() => open(name)}>
            <Flying name={name} style={{ borderRadius: 16, overflow: "clip" }}>
              <img src={lighthouse} alt="" style={{ width: 120, height: 120, objectFit: "cover" }} />
            </Flying>
          </Tappable>
        ))}
      </div>
    </SamplePage>
  );
}

export function SearchPage() {
  // The name "search" has to equal the one on the page before, since it is what links the two
  // fields.
  return (
    <SamplePage title="Search">
      <Flying name="search" style={{ ...field, marginInlineStart: 44 }}>
        <input aria-label="Search" placeholder="Search" />
      </Flying>
      <Button label="Back" onTap={() => pages.back()} />
    </SamplePage>
  );
}

function LargeView({ name }: { name: string }) {
  // The tapped picture decides the first page: "right" is at index 1, so the pager starts there. A
  // name that isn't in the list would give -1. Later only turning changes the page.
  const [page, setPage] = useState(names.indexOf(name));
  return (
    <div className={styles.large}>
      <Pager page={page} onTurn={setPage} label="Pictures">
        {names.map((each) => (
          <LargePicture key={each} name={each} />
        ))}
      </Pager>
    </div>
  );
}

function LargePicture({ name }: { name: string }) {
  const page = usePage();
  const box = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);
  // Two nested elements, because the zoom takes the box and the content in it separately. The
  // callback closes the page that `usePage` finds around this picture.
  useZoom(box, content, () => page.close(), { inPager: true });
  return (
    <div ref={box} className={styles.largePicture}>
      <div ref={content} className={styles.largePicture}>
        <Flying name={name}>
          <img src={lighthouse} alt={`Large ${name}`} />
        </Flying>
      </div>
    </div>
  );
}
