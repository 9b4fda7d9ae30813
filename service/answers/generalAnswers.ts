/** Answers to questions that ask for nothing special. They take turns, so that asking again gives something new. */
export const generalAnswers: readonly ((topic: string) => string)[] = [
  (topic) => `Happy to help with “${topic}”.

The quickest way in is to say what a good result would look like for you. Once that is clear, most of the smaller choices make themselves, and the rest can wait.

Then work in short rounds: try the simplest version, see what it gets wrong, and change **one** thing at a time. Three small attempts teach you more than one big plan.

If you tell me where you stand right now, I can be more specific.`,

  (topic) => `Let me take “${topic}” from the other end: what usually goes wrong?

Mostly it is one of two things. People start with the details before they know what they are for, or they follow advice that was made for somebody in a different situation. Both cost more time than they save.

So begin with your own case. What do you have already, what is missing, and by when do you need it? With these three answers the next step is often obvious, and it is usually smaller than it looked.

Which of the three is the hardest to answer?`,

  (topic) => `There are two sides to “${topic}”: what is true in general, and what matters to you.

In general, a simple approach that you keep up beats a clever one that you drop after a week. That holds for learning, cooking and money alike.

What matters to you is harder to see from here. A good test is to imagine that it is all done. What would you do first the next morning? Whatever comes to mind is probably the part to begin with today.

Shall I turn this into a short plan?`,

  (topic) => `Good question. In short: “${topic}” is easier than it sounds once you split it up.

Take the part that you understand best and finish it completely, even if it isn't the most important one. It gives you something solid to stand on. Next comes the part that everything else depends on. What remains is often optional.

One more thing: give yourself a point at which you stop and look back. Without it, small problems grow quietly.

Would an example help?`,
];

export const greeting = `Hello! It's good to see you.

Ask me whatever is on your mind, or tell me what you are working on. A few words are enough to begin.`;

/** Ends the first answer of a conversation, and those to questions about the assistant itself. */
export const hint = `

*I run on your own machine, and my answers are prepared. Ask me for a **table**, a **formula**, some **code**, a **drawing** or a **search** to see what replies can look like.*`;

export const thanked = "You're welcome! I'm here when there is more.";

export const drawn = "Here it is. Ask me to draw it again at night or in the snow, and I change the picture.";

export const learned = "Good to know. The line above shows what I would remember. Tap it to decide.";
