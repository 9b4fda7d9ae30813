/**
 * Holds the scenes of the talks as plain data: a voice, the words of a sample, perhaps an opening,
 * and answers as functions of what was heard. A scene has two names that may differ: a client
 * starts a talk by the outer key, while the route for sample sounds searches by `exampleKey`, so
 * `StoryTime` is heard as "storyTeller". That search takes the first match, so two scenes must not
 * share an `exampleKey`. It must hold no hyphen either, because the route cuts the name there.
 */
interface Scene {
  /**
   * Handed to `speak` together with `example`, so the sample is heard in the scene's own voice.
   */
  readonly voice: string;
  /** The name under which the scene can be heard before it is chosen. */
  readonly exampleKey: string;
  /**
   * Separate from `opening`, even where both hold the same words, as in `VentingCompanion`: a
   * change to one leaves the other as it was.
   */
  readonly example: string;
  /** What it says before the user has said anything. The plain assistant waits. */
  readonly opening?: string;
  /**
   * Each makes a whole reply from the heard words, though only the first ones of `Tessor` and
   * `TessorPro` use them. These put the words between quotation marks with their own punctuation
   * and add none: "My garden." becomes “My garden.” and the next sentence follows.
   */
  readonly answers: readonly ((heard: string) => string)[];
}

/** By the `scene_id` that a client names. */
export const scenes: Readonly<Record<string, Scene>> = {
  Tessor: {
    voice: "nova",
    exampleKey: "tessor",
    example: "Hello, I am Tessor. Ask me whatever you like.",
    answers: [
      (heard) =>
        `You said: “${heard}” That is a good subject for a talk. Shall we begin with what matters most to you?`,
      () => "I see. There are two ways to look at it, and the simple one is often right. What do you think yourself?",
      () => "Gladly. Tell me a little more, and I will keep my answer short, since nobody likes to hear a long list.",
    ],
  },
  TessorPro: {
    voice: "alloy",
    exampleKey: "tessorPro",
    example: "Hello, this is Tessor Pro. I think fast and speak plainly.",
    opening: "Hello, this is Tessor Pro. What are we going to work on today?",
    answers: [
      (heard) => `So this is about “${heard}” Let us take it apart. First the goal, then the time that you have.`,
      () => "Good. I would do the hardest part first and leave the rest for tomorrow. Does that sound right?",
    ],
  },
  MockInterview: {
    voice: "onyx",
    exampleKey: "mockInterview",
    example: "Good morning. Please take a seat, and tell me about yourself.",
    opening: "Good morning, and thank you for coming. Please tell me about yourself.",
    answers: [
      () => "Thank you. Now tell me about a time when something went wrong, and what you did about it.",
      () => "That was a clear answer. Why do you want to work with us, and not somewhere else?",
    ],
  },
  EnglishChatPartner: {
    voice: "fable",
    exampleKey: "englishTrainer",
    example: "Hi there! Let us have a chat, and your English will follow.",
    opening: "Hi there! How was your day? Tell me one thing that you liked about it.",
    answers: [
      () => "Nicely said! And what did you do after that? Try to say it in two sentences.",
      () => "I understand you very well. Here is a new word for you: splendid. Can you use it?",
    ],
  },
  VentingCompanion: {
    voice: "shimmer",
    exampleKey: "vendingCompanion",
    example: "I am here, and I have time. What is on your mind?",
    opening: "I am here, and I have time. What is on your mind?",
    answers: [
      () => "That sounds hard. Thank you for telling me. How do you feel about it now?",
      () => "I can hear that it matters to you. Take your time, there is no hurry.",
    ],
  },
  StoryTime: {
    voice: "echo",
    exampleKey: "storyTeller",
    example: "Once upon a time there was a lighthouse that was afraid of the dark.",
    opening: "Once upon a time there was a lighthouse that was afraid of the dark. Who shall come to help it?",
    answers: [
      () => "And so it was. They climbed the long stairs together, and the light came on. What happened next?",
      () => "Nobody had thought of that, least of all the old captain. He laughed, and the sea laughed with him.",
    ],
  },
};
