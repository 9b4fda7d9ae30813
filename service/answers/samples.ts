/** Pieces of answers that show what a reply can hold. */

export const table = `### Ways to get to work

| Way | Time | Cost a month | Best for |
|:--|--:|--:|:--|
| On foot | 45 min | 0 € | clearing your head |
| Bicycle | 15 min | 8 € | most days |
| Bus | 20 min | 49 € | rain |
| Car | 12 min | 180 € | heavy bags |

On most days the bicycle wins: it is nearly as fast as the car and costs almost nothing.`;

export const formula = `### How savings grow

An amount $P$ that earns the yearly rate $r$, paid out $n$ times a year, grows in $t$ years to

$$
A = P \\left(1 + \\frac{r}{n}\\right)^{nt}
$$

With \\(P = 1000\\), \\(r = 0.05\\) and monthly interest, ten years give $A \\approx 1647$. Of the 647 that were earned, 147 are interest on interest.`;

export const code = `### Grouping a list

\`\`\`typescript
function groupBy<Item, Key>(items: Item[], keyOf: (item: Item) => Key): Map<Key, Item[]> {
  const groups = new Map<Key, Item[]>();
  for (const item of items) {
    const key = keyOf(item);
    const group = groups.get(key);
    if (group) group.push(item);
    else groups.set(key, [item]);
  }
  return groups;
}

const byLength = groupBy(["tea", "rice", "egg", "salt"], (word) => word.length);
console.log(byLength.get(3)); // ["tea", "egg"]
\`\`\`

The \`Map\` keeps the groups in the order in which their first item came.`;

export const list = `### A weekend away

1. **The evening before**
   - charge the phone and the lamp
   - look at the weather once, not five times
2. **In the bag**
   - a warm layer, even in summer
   - water and something to eat
   - a book
3. **At the door**
   - keys
   - windows closed

If the bag is full, take one thing out again. You will not miss it.`;

export const poem = `### What the tide reads

The morning tide comes in to read
the notes we scribbled in the sand.
It takes the words it seems to need
and leaves the others close at hand.

By noon the beach is blank and bright,
a page for anyone who came.
We wrote our plans there late last night.
The sea kept all, and signed no name.`;

export const joke = "What did the tea say when somebody wanted an answer at once? “Let me steep on it.”";

export function everything(pictureAddress: string): string {
  return `# Everything at once

A paragraph with **bold**, *italic*, ~~struck~~ and \`inline code\`, a [link](https://daily.test/beginners) and a formula such as $e^{i\\pi} + 1 = 0$.

> Simple things should stay simple.
>
> > A quote can hold another one.

## Lists

- first
  - nested
    - and deeper
- second

1. one
2. two

- [x] done
- [ ] still to do

${table}

${formula}

${code}

\`\`\`json
{ "name": "tea", "minutes": 4, "milk": false }
\`\`\`

## A picture

![A square with two letters](${pictureAddress})

<p>An <b>HTML</b> block with a <a href="https://example.com">link</a>.</p>

---

###### The smallest heading

That was everything.`;
}

export const longRead = `## 1. Begin smaller than feels right

Most plans fail in their first week, and nearly always for the same reason: the first step was too big. Choose one that you could take on a bad day, tired and short of time. It will look almost silly on paper. That is a good sign, because a step that small gets taken, and a step that gets taken can grow.

## 2. Look at what is really there

Before you change anything, spend a little while only watching. Write down what happens, not what should happen. People are often surprised here: the thing that seemed to be the problem turns out to be harmless, and something quiet in the corner eats all the time.

## 3. Change one thing

When two things change at once, you learn nothing from either. Pick the one that you suspect most, leave the rest alone, and give it long enough to show an effect. If nothing happens, put it back. A change that doesn't help is one more thing to look after.

## 4. Make the good way the easy way

Willpower is a poor tool for everyday work. Put what you need within reach and what distracts you out of sight. Lay things out the evening before. A small arrangement, made once, saves a small decision every day, and those add up faster than any burst of effort.

## 5. Keep a short record

Three lines a day are enough: what you did, how it went, what you would try next. After a month you hold something that no book can give you, which is a description of how this works *for you*. Read it before you ask anyone else for advice.

## 6. Ask somebody who is one step ahead

Experts have forgotten what was hard. Somebody who got past your present difficulty a few months ago still remembers exactly where the ground was slippery. Ask a narrow question, and offer something in return, if only the story of how it went.

## 7. Expect the dull middle

The start is exciting and the end is satisfying. In between lies a long flat stretch where nothing seems to move. Nothing is wrong there. It helps to know that it comes, and to have decided in advance what the smallest acceptable day looks like.

## 8. Stop before you are empty

Leave a little undone each time, and note where you would go on. The next start then costs nothing, because you are not beginning again but only continuing. People who work this way rarely look busy, and they get a great deal done.

## 9. Look back at the right moment

Judge the work after a week or a month, never after a single day. Single days are mostly noise. Compare with where you began, not with where somebody else is now, and keep what worked even if you can't explain why it did.

## 10. Decide what enough means

Without an end, every result is a disappointment. Say now what would be good enough, write it down, and when you get there, stop or choose something new on purpose. Either is fine. Drifting on out of habit is the only thing to avoid.`;
