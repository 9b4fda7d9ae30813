/*
 * Writes small conversations as strings, links them and compares the branch of each message, in
 * the order in which the messages were given. The root never shows up in a branch, because
 * branchTo stops at the node without a parent.
 */
import { expect, test } from "vitest";
import { branchTo, linkMessages } from "./messageTree";

/** "b<a" is message b, whose parent is a. */
function branchTexts(messages: string): string[] {
  // A link without "<", such as plain "b", leaves parentId undefined.
  const links = messages.split(" ").map((link) => link.split("<"));
  const nodes = linkMessages(links.map(([id = "", parentId]) => ({ id, parentId })));
  return nodes.map((node) =>
    branchTo(node)
      .map(({ id }) => id)
      .join(""),
  );
}

// In "b<c c<b", b comes first and hangs under c. Then c can't hang under b, which is already below
// it, and falls back to a: b's branch reads "acb".
test.each([
  ["versions of an answer and of a question", "a<_root_ b<a c<b d<b e<a", ["a", "ab", "abc", "abd", "ae"]],
  ["a missing parent", "a<_root_ b<a c<lost d<c", ["a", "ab", "abc", "abcd"]],
  ["a first message whose parent the device doesn't have", "b<a c<b", ["b", "bc"]],
  ["a first message that the service got before its parent", "b<a a<_root_ c<b", ["ab", "a", "abc"]],
  ["a message of an unknown kind, which names no parent", "a<_root_ b c<b", ["a", "ab", "abc"]],
  ["a second beginning", "a<_root_ b<a c<_root_ d<c", ["a", "ab", "c", "cd"]],
  ["a message under itself", "a<_root_ b<b c<b", ["a", "ab", "abc"]],
  ["two messages under each other", "a<_root_ b<c c<b d<c", ["a", "acb", "ac", "acd"]],
  ["a parent that comes later", "a<_root_ b<c c<a", ["a", "acb", "ac"]],
])("%s", (_, messages, branches) => {
  expect(branchTexts(messages)).toEqual(branches);
});
