/** What users read aloud to make a voice of their own, under the names that the wire has for the languages. */
export const textsToRead: Readonly<Record<string, readonly string[]>> = {
  English: [
    "Every morning the baker opens his window, and the smell of fresh bread wanders down the street before anybody is awake.",
    "We took the early train to the coast, walked along the harbour, and watched the boats come home with the evening light.",
  ],
  spanish: [
    "Cada mañana el panadero abre su ventana, y el olor a pan recién hecho recorre la calle antes de que nadie despierte.",
    "Tomamos el primer tren a la costa, paseamos por el puerto y vimos volver los barcos con la luz de la tarde.",
  ],
  french: [
    "Chaque matin, le boulanger ouvre sa fenêtre, et l'odeur du pain frais descend la rue avant que quelqu'un ne se réveille.",
    "Nous avons pris le premier train pour la côte, longé le port et regardé les bateaux rentrer dans la lumière du soir.",
  ],
  german: [
    "Jeden Morgen öffnet der Bäcker sein Fenster, und der Duft von frischem Brot zieht durch die Straße, bevor jemand wach ist.",
    "Wir nahmen den frühen Zug an die Küste, gingen am Hafen entlang und sahen die Boote im Abendlicht heimkehren.",
  ],
  Chinese: [
    "每天清晨，面包师打开窗户，新鲜面包的香味便飘满整条街道，那时大家都还没有醒来。",
    "我们乘早班火车去海边，沿着港口散步，看着渔船在傍晚的阳光里慢慢归来。",
  ],
  Japanese: [
    "毎朝、パン屋さんが窓を開けると、まだ誰も起きていない通りに焼きたてのパンの香りが広がります。",
    "私たちは朝早い電車で海辺へ行き、港に沿って歩き、夕方の光の中を船が帰ってくるのを眺めました。",
  ],
  Korean: [
    "매일 아침 빵집 주인이 창문을 열면, 아직 아무도 깨지 않은 거리에 갓 구운 빵 냄새가 퍼집니다.",
    "우리는 이른 기차를 타고 바닷가로 가서 항구를 따라 걸으며, 저녁 빛 속에 배들이 돌아오는 것을 바라보았습니다.",
  ],
  arabic: [
    "كل صباح يفتح الخباز نافذته، فتنتشر رائحة الخبز الطازج في الشارع قبل أن يستيقظ أحد.",
    "ركبنا القطار الباكر إلى الساحل، وتمشينا على طول الميناء، وشاهدنا القوارب تعود مع ضوء المساء.",
  ],
};
