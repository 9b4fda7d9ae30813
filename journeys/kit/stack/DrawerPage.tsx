/*
 * Shows a pager of three pages inside a frame with a tab bar, all of it wrapped in a drawer. One
 * page number in state ties tab bar and pager together: both read it and both set it, so a tap on
 * a tab and a turned page end in the same value. The drawer is opened through a controller that
 * the first page's button and the drawer share.
 */
import { useState } from "react";
import { KeyedList } from "../../../src/ui/controls/lists/KeyedList";
import { AppPageFrame } from "../../../src/ui/controls/page/AppPageFrame";
import { TabBar } from "../../../src/ui/controls/TabBar";
import { Drawer } from "../../../src/ui/drawer/Drawer";
import { DrawerController } from "../../../src/ui/drawer/DrawerController";
import { Pager } from "../../../src/ui/pager/Pager";
import { pages } from "../../../src/ui/pages/pages";
import { Button, SamplePage } from "./samplePages";

/**
 * Made outside the component, so that a new render keeps the same controller.
 */
const drawer = new DrawerController();
/**
 * The ids 0 to 999 double as keys.
 */
const notes = Array.from({ length: 1000 }, (_, id) => ({ id }));

/** Pages that turn under a finger, and a drawer with a long list at their side. */
export function DrawerPage() {
  const [page, setPage] = useState(0);
  const list = (
    <KeyedList items={notes} keyOf={({ id }) => String(id)}>
      {({ id }) => <Button label={`Old note ${id}`} onTap={() => pages.push("/kit/note", { id })} />}
    </KeyedList>
  );
  return (
    <Drawer controller={drawer} content={list} label="Notes">
      <AppPageFrame top={<TabBar labels={["First", "Second", "Third"]} selected={page} onSelect={setPage} />}>
        <Pager page={page} onTurn={setPage}>
          <SamplePage title="First page">
            <Button label="Notes" onTap={() => drawer.open()} />
          </SamplePage>
          <SamplePage title="Second page">
            {notes.slice(0, 40).map(({ id }) => (
              <p key={id}>Line {id}</p>
            ))}
          </SamplePage>
          <SamplePage title="Third page">
            <input aria-label="Text" />
          </SamplePage>
        </Pager>
      </AppPageFrame>
    </Drawer>
  );
}
