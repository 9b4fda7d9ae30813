/*
 * Writes artifacts with `writeArtifact` and reads them back from whole answers, so both directions
 * have to agree. The cases cover repeated ids, fences inside the content, pasting elsewhere and
 * blocks that are cut short.
 */
import { expect, test } from "vitest";
import { artifactsIn, replaceArtifacts, spellOutArtifacts, writeArtifact } from "./writtenArtifacts";

const artifact = (id: string, content: string) => ({ id, name: `The ${id}`, type: "code.python", content });

test("an answer's artifacts are read as they stand, and one that is written twice counts with its later text", () => {
  const early = writeArtifact({ ...artifact("one-a", "early"), isComplete: true }, true);
  // Neither the inner fence nor the line "id: 7" may be taken for the block's own end or id.
  const other = writeArtifact({ ...artifact("one-b", "```js\nid: 7\n```"), isComplete: true }, true);
  // Without its end it reads as incomplete, although `isComplete` is true here. It has to come
  // last, as nothing closes it.
  const later = writeArtifact({ ...artifact("one-a", "la\nter"), isComplete: true }, false);
  const answer = `Look:\n${early}\nand\n${other}\nagain\n${later}`;
  expect(replaceArtifacts(answer, ({ name }) => name)).toBe("Look:\nThe one-a\nand\nThe one-b\nagain\nThe one-a");
  expect([...artifactsIn(answer).values()]).toEqual([
    { ...artifact("one-a", "la\nter"), isComplete: false },
    { ...artifact("one-b", "```js\nid: 7\n```"), isComplete: true },
  ]);
});

// The fence must outgrow those in the content: three backticks inside call for four outside.
// Markdown goes in without a fence.
test.each([
  ["code.python", "print(1)", "```python\nprint(1)\n```"],
  ["html", "<p>\n```\n</p>", "````html\n<p>\n```\n</p>\n````"],
  ["markdown", "# Dear reader", "# Dear reader"],
])("pasted elsewhere, an artifact of the type %s is %s", (type, content, pasted) => {
  const written = writeArtifact({ ...artifact("one-a", content), type, isComplete: true }, true);
  expect(spellOutArtifacts(`Look:\n${written}\nDone.`)).toBe(`Look:\nThe one-a\n\n${pasted}\nDone.`);
});

// Blocks with no id or hardly begun, and a fence of three backticks where artifacts have four.
test.each([
  "````artifact",
  "````artifact\nid: a",
  "````artifact\nname: a\ntype: html\n````",
  "```artifact\nid: a\nname: b\n```",
])("%j is no artifact", (text) => expect(artifactsIn(text).size).toBe(0));
