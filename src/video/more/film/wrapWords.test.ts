/*
 * Checks where `wrapWords` breaks lines, with a room of 10 signs.
 */
import { expect, test } from "vitest";
import { wrapWords } from "./wrapWords";

const letters = new Intl.Segmenter();
/**
 * Counts graphemes, the segmenter's default, so a family emoji made of several code points is 1
 * wide and must never be split.
 */
const widthOf = (text: string) => [...letters.segment(text)].length;

test.each([
  ["words", "make it more, and more!", ["make it", "more, and", "more!"]],
  ["a word that is too long", "oh Donaudampfschiff", ["oh Donauda", "mpfschiff"]],
  ["no gaps between words", "把它变得更加疯狂一些吧好吗", ["把它变得更加疯狂一些", "吧好吗"]],
  ["lines of one's own", "one\n\ntwo", ["one", "", "two"]],
  [
    "whole signs",
    "👨‍👩‍👧👨‍👩‍👧👨‍👩‍👧 👨‍👩‍👧👨‍👩‍👧👨‍👩‍👧👨‍👩‍👧👨‍👩‍👧👨‍👩‍👧👨‍👩‍👧👨‍👩‍👧",
    ["👨‍👩‍👧".repeat(3), "👨‍👩‍👧".repeat(8)],
  ],
])("%s", (_, text, lines) => {
  expect(wrapWords(text, 10, widthOf)).toEqual(lines);
});
