/** The same three sentences in each language, so that one can stand for the translation of another. */
const sentences: Readonly<Record<string, readonly string[]>> = {
  en: [
    "Good morning, could you tell me how the weather will be tomorrow?",
    "We are looking for a small hotel near the station.",
    "Thank you very much, that was a great help.",
  ],
  "zh-CN": ["早上好，请问明天的天气怎么样？", "我们想找一家离车站近的小旅馆。", "非常感谢，您帮了大忙。"],
  "zh-TW": ["早安，請問明天的天氣怎麼樣？", "我們想找一家離車站近的小旅館。", "非常感謝，您幫了大忙。"],
  "yue-Hant-HK": ["早晨，請問聽日天氣點呀？", "我哋想搵間近車站嘅細酒店。", "多謝晒，你幫咗好大忙。"],
  ja: [
    "おはようございます、明日の天気はどうなりますか？",
    "駅の近くの小さなホテルを探しています。",
    "どうもありがとうございます、とても助かりました。",
  ],
  ko: [
    "안녕하세요, 내일 날씨가 어떨지 알려 주시겠어요?",
    "역 근처의 작은 호텔을 찾고 있어요.",
    "정말 감사합니다, 큰 도움이 되었어요.",
  ],
  es: [
    "Buenos días, ¿podría decirme qué tiempo hará mañana?",
    "Buscamos un hotel pequeño cerca de la estación.",
    "Muchas gracias, ha sido de gran ayuda.",
  ],
  "es-419": [
    "Buenos días, ¿me podría decir cómo va a estar el clima mañana?",
    "Estamos buscando un hotel pequeño cerca de la estación.",
    "Muchas gracias, fue de gran ayuda.",
  ],
  cs: [
    "Dobré ráno, můžete mi říct, jaké bude zítra počasí?",
    "Hledáme malý hotel blízko nádraží.",
    "Moc děkuji, velmi jste mi pomohli.",
  ],
  de: [
    "Guten Morgen, können Sie mir sagen, wie morgen das Wetter wird?",
    "Wir suchen ein kleines Hotel in der Nähe des Bahnhofs.",
    "Vielen Dank, das war eine große Hilfe.",
  ],
  fr: [
    "Bonjour, pourriez-vous me dire quel temps il fera demain ?",
    "Nous cherchons un petit hôtel près de la gare.",
    "Merci beaucoup, vous m'avez bien aidé.",
  ],
  id: [
    "Selamat pagi, bisakah Anda memberi tahu saya bagaimana cuaca besok?",
    "Kami mencari hotel kecil di dekat stasiun.",
    "Terima kasih banyak, itu sangat membantu.",
  ],
  it: [
    "Buongiorno, può dirmi che tempo farà domani?",
    "Cerchiamo un piccolo albergo vicino alla stazione.",
    "Grazie mille, mi è stato di grande aiuto.",
  ],
  nl: [
    "Goedemorgen, kunt u mij vertellen wat voor weer het morgen wordt?",
    "We zoeken een klein hotel in de buurt van het station.",
    "Hartelijk dank, dat heeft me erg geholpen.",
  ],
  pl: [
    "Dzień dobry, czy może mi pani powiedzieć, jaka jutro będzie pogoda?",
    "Szukamy małego hotelu blisko dworca.",
    "Bardzo dziękuję, to była duża pomoc.",
  ],
  "pt-PT": [
    "Bom dia, pode dizer-me como vai estar o tempo amanhã?",
    "Procuramos um hotel pequeno perto da estação.",
    "Muito obrigado, foi uma grande ajuda.",
  ],
  ru: [
    "Доброе утро, скажите, пожалуйста, какая завтра будет погода?",
    "Мы ищем небольшую гостиницу недалеко от вокзала.",
    "Большое спасибо, вы мне очень помогли.",
  ],
  tr: [
    "Günaydın, yarın havanın nasıl olacağını söyleyebilir misiniz?",
    "İstasyona yakın küçük bir otel arıyoruz.",
    "Çok teşekkür ederim, çok yardımcı oldunuz.",
  ],
  uk: [
    "Доброго ранку, скажіть, будь ласка, якою завтра буде погода?",
    "Ми шукаємо невеликий готель поблизу вокзалу.",
    "Щиро дякую, ви мені дуже допомогли.",
  ],
  th: ["สวัสดีตอนเช้า ช่วยบอกหน่อยได้ไหมว่าพรุ่งนี้อากาศจะเป็นอย่างไร", "เรากำลังหาโรงแรมเล็กๆ ใกล้สถานี", "ขอบคุณมาก ช่วยได้มากเลย"],
  hi: [
    "सुप्रभात, क्या आप बता सकते हैं कि कल मौसम कैसा रहेगा?",
    "हम स्टेशन के पास एक छोटा होटल ढूँढ रहे हैं।",
    "बहुत धन्यवाद, इससे बड़ी मदद मिली।",
  ],
  fa: [
    "صبح بخیر، می‌توانید بگویید فردا هوا چطور خواهد بود؟",
    "ما دنبال یک هتل کوچک نزدیک ایستگاه می‌گردیم.",
    "خیلی ممنون، کمک بزرگی بود.",
  ],
  ar: [
    "صباح الخير، هل يمكنك أن تخبرني كيف سيكون الطقس غدًا؟",
    "نبحث عن فندق صغير قريب من المحطة.",
    "شكرًا جزيلًا، كانت هذه مساعدة كبيرة.",
  ],
  vi: [
    "Chào buổi sáng, bạn có thể cho tôi biết thời tiết ngày mai thế nào không?",
    "Chúng tôi đang tìm một khách sạn nhỏ gần nhà ga.",
    "Cảm ơn rất nhiều, bạn đã giúp tôi rất nhiều.",
  ],
};

/** Codes come as "es_419" and as "es-419". */
function sentencesIn(code: string): readonly string[] {
  // Cantonese has a key that can't be derived from this code, so it is mapped by hand.
  const tag = code === "zh_HK" ? "yue-Hant-HK" : code.replaceAll("_", "-");
  const [language = ""] = tag.split("-");
  // The first key with the same language wins, so the order of the table counts: "zh" finds
  // "zh-CN", and "pt_BR" finds "pt-PT".
  const sameLanguage = Object.keys(sentences).find((each) => each.split("-")[0] === language);
  // An exact key goes first, which gives "es_419" its own sentences and not those of "es". A
  // language that the table lacks falls back to English.
  return sentences[tag] ?? sentences[sameLanguage ?? "en"]!;
}

/** The sentences from this number on, as one text. */
function speechFrom(first: number, known: readonly string[], count = known.length): string {
  // The remainder lets any number from 0 up serve as a start: from 2, three sentences are those at
  // 2, 0 and 1, and 4 starts at 1 again.
  return Array.from({ length: count }, (_, index) => known[(first + index) % known.length]).join(" ");
}

/** The sentences that these heard words begin, whole and in another language. */
export function sameSentences(language: string, target: string, heard: string, first = 0): string {
  // `heard` should begin at the same `first` in the same language, because only its length is
  // compared and not its words.
  const known = sentencesIn(language);
  // Finds the fewest sentences that are at least as long as what was heard. The first English one
  // has 65 characters and the first two have 116 with the space between, so 19 characters give
  // index 0 and 72 give index 1. An empty text gives index 0 as well. One longer than all three
  // sentences gives -1 and so an empty result.
  const begun = known.findIndex((_, index) => speechFrom(first, known, index + 1).length >= heard.length);
  // The translation takes as many sentences from the same start, which fits because each language
  // lists the same ones in the same order.
  return speechFrom(first, sentencesIn(target), begun + 1);
}

/**
 * What a recogniser would have heard so far: one word for each 0.4 s of loud sound, none for silence. It begins with the
 * sentence of this number and goes on with the next.
 */
export function heardWords(language: string, loudSeconds: number, first = 0): string {
  const text = speechFrom(first, sentencesIn(language));
  // Chinese, Japanese and Thai don't put spaces between words, so splitting at spaces wouldn't do.
  // The segmenter takes tags with hyphens and throws at "es_419", hence the replacement.
  const parts = [...new Intl.Segmenter(language.replaceAll("_", "-"), { granularity: "word" }).segment(text)];
  // Spaces and punctuation are segments too and mustn't count as words. The small addition makes
  // up for rounding: 1.2 / 0.4 comes out just below 3 and would lose a word. Sound that goes on
  // beyond the last word adds nothing.
  const words = parts.filter(({ isWordLike }) => isWordLike).slice(0, Math.floor(loudSeconds / 0.4 + 1e-6));
  const last = words.at(-1);
  // Cutting the text itself, instead of joining the words, keeps the punctuation between them: 0.8
  // s of English gives "Good morning" and 1.2 s "Good morning, could". The mark after the last
  // word is left out, so growing results each begin with the one before.
  return last ? text.slice(0, last.index + last.segment.length) : "";
}

/** What it makes of a whole recording: sentences, as people speak them, however short the sound was. */
export function heardSentences(language: string, loudSeconds: number, first: number): string {
  // With the same language on both sides, `sameSentences` only completes what was begun. Even
  // without a single heard word it returns the sentence at `first`, so callers must deal with
  // silence themselves.
  return sameSentences(language, language, heardWords(language, loudSeconds, first), first);
}
