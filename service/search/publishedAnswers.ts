/** Questions and answers that people have published, by language. */
export const publishedAnswers: Readonly<Record<string, readonly (readonly [question: string, answer: string])[]>> = {
  en: [
    [
      "How long should green tea steep?",
      "Two minutes are enough. **Longer** draws out what is bitter.\n\n- water at 75 °C\n- a warm pot",
    ],
    [
      "Why do cats knead?",
      "Kittens press their mother's belly for milk. Grown cats keep the habit where they feel safe.",
    ],
    [
      "How does a heat pump work?",
      "It takes heat from outside and brings it in, as a fridge does the other way round. One part of power moves three to four parts of heat.",
    ],
    [
      "What to pack for a week in the mountains",
      "Pack for the coldest evening and the wettest morning.\n\n1. a warm layer\n2. a dry one for the hut\n3. plasters",
    ],
    [
      "Why is the sky blue?",
      "Air scatters short waves of light more than long ones, so blue reaches us from everywhere.",
    ],
    [
      "How to keep basil alive in the kitchen",
      "Shops sell twenty small plants in one pot. Part them, and water from below.",
    ],
    ["How far can one see from a hill?", "From 100 m above the plain the horizon is some 36 km away."],
    [
      "Why does bread get stale?",
      "Its starch turns back into crystals and takes up the water. Warmth undoes that for an hour.",
    ],
    [
      "How to learn to juggle",
      "Begin with one ball, thrown to the height of the eyes. Add the next when the first bores you.",
    ],
    [
      "How do owls fly without a sound?",
      "The front edge of their feathers is like a comb. It parts the air into small, quiet whirls.",
    ],
    [
      "What is a good first programming language?",
      "One in which you can make something that you want this week. Most end up with the same ideas.",
    ],
    [
      "How to descale a kettle",
      "Fill it with water and a spoonful of citric acid, wait for an hour, then rinse twice. **Don't** boil the acid.",
    ],
    [
      "How long do batteries last in the cold?",
      "At -10 °C a phone has about two thirds of its charge. It comes back in the warmth.",
    ],
    ["Why do we yawn?", "Nobody knows for sure. It cools the head, and it is catching among friends."],
    [
      "How much water does a person need a day?",
      "Some two litres with all drinks and soups. Thirst is a good guide for most.",
    ],
    [
      "Which apples are good for a cake?",
      "Sour ones that keep their shape. Mix two kinds, and leave some pieces large.",
    ],
    ["How to fold a fitted sheet", "Put the corners into one another, lay it flat, and fold it in thirds."],
    [
      "How does a lock on a canal work?",
      "Water flows in or out by itself, until the boat stands as high as the next stretch.",
    ],
    ["When to plant tulips", "In autumn, as soon as the ground is cool. Three times as deep as the bulb is high."],
    [
      "Why do onions make us cry?",
      "Cut cells make a gas that turns into weak acid in the eye. A cold onion and a sharp knife help.",
    ],
    [
      "How to begin running again",
      "Walk two minutes, run one, ten times over. Stop while you would still like to go on.",
    ],
    [
      "What do the colours of cheese rinds mean?",
      "White ones are mould that was wished for. Red ones were washed with salt water.",
    ],
    ["How high do kites fly?", "On a normal line 30 to 100 m. Near airports lower, or not at all."],
    [
      "Why does metal feel colder than wood?",
      "Both are as cold as the room. Metal takes the hand's warmth away faster.",
    ],
    ["How to take photos of the moon", "Use a short time, as by day: the moon is a sunlit stone."],
    ["How does a compass stay level?", "Its case hangs in two rings, each free to turn one way."],
    ["Can one freeze soup with noodles?", "Freeze the soup and boil the noodles fresh. Frozen ones fall apart."],
    ["How do bees find their way home?", "They know the sun's way across the sky, and the smell of their hive."],
    ["Why are manhole covers round?", "A round one can't fall into its own hole."],
    [
      "How to sharpen a kitchen knife",
      "Hold it at 15 to 20 degrees on a wet stone. Ten strokes on each side, then fewer.",
    ],
    [
      "How to read a weather map",
      "Close lines mean wind. It blows along them, with the low on its left north of the equator.",
    ],
    ["How old do trees get?", "A birch a hundred years, an oak a thousand, some pines nearly five thousand."],
    ["What makes a good question?", "That its answer would change what you do next."],
    [
      "How to patch a bicycle tube",
      "Roughen it, let the glue dry until it is dull, then press the patch on for a minute.",
    ],
    ["How to get candle wax out of a table cloth", "Let it get hard, break it off, and iron the rest into paper."],
    [
      "Why do leaves turn red?",
      "The tree takes back its green and makes a red that shields what is left from the light.",
    ],
    [
      "How does a sourdough starter live?",
      "Yeast and bacteria share the flour. Feed both once a day, or once a week in the fridge.",
    ],
    ["How many stars can one see?", "On a dark night some three thousand at once, in a city fifty."],
    [
      "How to whistle with two fingers",
      "Fold the tongue back with them, close the lips around, and blow down over the lower lip.",
    ],
    ["What does a conductor do?", "Most of it before the concert. On the evening the hands only remind."],
    ["How to repot a cactus", "In spring, with dry earth and a folded newspaper around it."],
    ["Why is sea water salt?", "Rivers bring a little from the stones, and only the water leaves again."],
    ["How do trains take curves?", "Their wheels are cones. In a curve the outer one rolls on its wider part."],
    ["How to say no kindly", "Say it first, then the reason, and only one."],
    ["How to remember names", "Say it aloud at once, and once more when you part."],
    ["What is the difference between jam and jelly?", "Jam has the fruit in it, jelly only its juice."],
    ["How much sleep do children need?", "At six some ten hours, at twelve nine."],
    ["How to dry herbs", "In small bunches, upside down, in the shade. They are ready when they rustle."],
    ["Why do ships float?", "They push away as much water as they weigh, before they are full of it."],
    ["How to split wood", "Aim at the edge, not at the middle, and look at the block, not at the axe."],
    ["How loud is a whisper?", "About 30 decibels, a tenth as loud as talk to our ears."],
    ["How to make a paper boat", "A hat first, then open it and fold it into a square. Pull the corners apart."],
    ["When does a year have 53 weeks?", "When it begins on a Thursday, or on a Wednesday in a leap year."],
    ["How to choose a rucksack", "Its weight belongs on the hips. Try it with ten kilos in the shop."],
    ["Why do mirrors swap left and right?", "They don't. They swap front and back, and we turn around in mind."],
    ["How to cook rice without a recipe", "A finger's breadth of water above it, a lid, and no looking."],
    [
      "How do glasses darken by themselves?",
      "Grains in the glass change under ultraviolet light. Behind a windscreen there is hardly any.",
    ],
    ["What is the oldest bridge that is still in use?", "A small one of stone in Izmir, some 2,850 years old."],
    ["How to clean a cast iron pan", "With hot water and a brush. Dry it on the stove and rub in a drop of oil."],
    ["How to stop a door from squeaking", "Lift it out, grease the pins, and hang it in again."],
    ["Why do planes leave trails?", "The water in their exhaust freezes. Where the air is dry, it is gone at once."],
    ["How to tell a mushroom's age", "One can't. But when it can be bent, it is too old to eat."],
    ["How do swifts sleep?", "In the air, high up, for a few seconds at a time."],
    ["What helps against hiccups?", "Holding the breath helps some, a fright nobody. Most go after ten minutes."],
    ["How to begin a diary", "With one sentence a day, and at the same time."],
    ["How does noise cancelling work?", "A microphone hears the noise, and the loudspeaker plays its opposite."],
    ["Why is ice slippery?", "A film of water a few molecules thin lies on it even in the cold."],
    [
      "How to grow an avocado from its stone",
      "Half of it in water, the flat end down. It takes six weeks and then hurries.",
    ],
    ["Which way should a bedroom window face?", "East, for those who get up early, and north for all others."],
    ["How to pack a fragile plate", "On its edge, with paper on both sides. Lying flat it breaks."],
  ],
  de: [
    ["Wie lange zieht grüner Tee?", "Zwei Minuten reichen. Länger wird er bitter."],
    ["Warum ist der Himmel blau?", "Die Luft streut kurzes Licht stärker als langes."],
    ["Wie schärft man ein Küchenmesser?", "Im Winkel von 15 bis 20 Grad auf einem nassen Stein."],
    ["Wie faltet man ein Spannbettlaken?", "Die Ecken ineinanderstecken und in Dritteln falten."],
  ],
};
