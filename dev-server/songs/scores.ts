import type { GrooveName } from './grooves.ts'

/**
 * Two bars. `words` has a hyphen between syllables, and each syllable one note of `tune`. The tune has a sign for
 * every eighth: a note, `-` to hold it, `.` for silence. Without words the band plays alone.
 */
export type Phrase = [chords: string, words?: string, tune?: string]

export interface Score {
  /** Eight letters: the ids of its recordings begin with them. */
  key: string
  title: string
  bpm: number
  groove: GrooveName
  /** The last chord rings on after these. */
  phrases: Phrase[]
  /** Its words are given out without times. */
  unsynced?: true
  /** There is no recording without the melody. */
  originalOnly?: true
}

const VARANDA_REFRAIN: Phrase[] = [
  ['F G', 'Vem pra va-ran-da, vem can-tar', 'C5 - A4 G4 A4 - C5 - B4 - A4 G4 - - . .'],
  ['Em Am', 'pu-xa a ca-dei-ra pra cá', 'B4 G4 G4 G4 B4 - G4 - . G4 A4 - - - . .'],
  ['F G', 'Com a va-ran-da a-ce-sa', 'C5 - A4 G4 A4 - C5 C5 D5 - B4 - - - . .'],
  ['C C', 'nin-guém vai em-bo-ra já', '. G4 E4 G4 A4 G4 - E4 C4 - - - - - . .'],
]
const ACAI_REFRAIN: Phrase[] = [
  ['C G', 'A-ça-í com gra-no-la (ô ô)', 'E4 G4 C5 - C5 C5 B4 - G4 - . . D5 - B4 -'],
  ['D G', 'ba-na-na por ci-ma (que bom)', '. A4 A4 - F#4 A4 B4 - G4 - . . D5 - B4 -'],
  ['C G', 'a co-lher vai e vol-ta (ô ô)', 'E4 G4 C5 - C5 C5 B4 - G4 - . . D5 - B4 -'],
  ['D G', 'e a fes-ta a-ni-ma', 'A4 A4 D5 - C5 A4 G4 - G4 - - - . . . .'],
]
const MARE_REFRAIN: Phrase[] = [
  ['G D', 'Ma-ré bo-a, dei-xa le-var', 'G4 B4 - B4 - G4 . . A4 F#4 E4 F#4 - - . .'],
  ['A D', 'ho-je eu não vou me a-pres-sar', 'E4 E4 E4 A4 A4 G4 F#4 E4 D4 - - - . . . .'],
]
const PARTIDA_REFRAIN: Phrase[] = [
  ['F G', 'Só mais u-ma par-ti-da', 'C5 - C5 - C5 A4 - C5 D5 - B4 - - - . .'],
  ['C Am', 'eu ju-ro que vou dor-mir', '. G4 C5 C5 B4 C5 - B4 A4 - - - . . . .'],
  ['F G', 'a-in-da te-nho vi-da', 'C5 - C5 - C5 A4 - C5 D5 - B4 - - - . .'],
  ['Em Am', 'e não pen-so em sa-ir', '. B4 B4 B4 G4 E4 - G4 A4 - - - - - . .'],
]
const CAFE_REFRAIN: Phrase[] = [
  ['Bbmaj7 Am7', 'Fi-ca mais um pou-co a-qui', 'D5 C5 D5 A4 - Bb4 A4 Bb4 C5 - - - . . . .'],
  ['C7 Fmaj7', 'que o di-a po-de es-pe-rar', 'G4 G4 Bb4 G4 A4 G4 E4 G4 F4 - - - - - . .'],
]

export const SCORES: Score[] = [
  {
    key: 'varandaA',
    title: 'Varanda Acesa',
    bpm: 104,
    groove: 'pop',
    phrases: [
      ['C F'],
      ['C G', 'A noi-te ca-iu de-va-gar', '. G4 E4 G4 A4 G4 E4 G4 D4 - - - . . . .'],
      ['Am F', 'tem luz no quin-tal pra vo-cê', '. A4 E4 A4 C5 B4 A4 G4 A4 - - - . . . .'],
      ['C G', 'a re-de já vai ba-lan-çar', '. G4 E4 G4 A4 G4 E4 G4 D4 - - - . . . .'],
      ['F G', 'e tem tan-ta coi-sa pra ver', '. A4 A4 G4 F4 G4 A4 C5 B4 - - - . . . .'],
      ...VARANDA_REFRAIN,
      ['Am G'],
      ...VARANDA_REFRAIN,
    ],
  },
  {
    key: 'acaiComG',
    title: 'Açaí com Granola',
    bpm: 120,
    groove: 'baiao',
    phrases: [
      ['F G'],
      ['G G', 'Deu três da tar-de, que ca-lor', '. D4 G4 G4 B4 G4 B4 D5 B4 - - - . . . .'],
      ['F G', 'a tur-ma to-da der-re-teu', '. C5 A4 A4 F4 F4 A4 A4 G4 - - - . . . .'],
      ['G G', 'me traz um co-po, por fa-vor', '. D4 G4 G4 B4 G4 B4 D5 B4 - - - . . . .'],
      ['F G', 'que o ro-xi-nho é só meu', '. C5 A4 A4 F4 F4 A4 A4 G4 - - - . . . .'],
      ...ACAI_REFRAIN,
      ['F G'],
      ...ACAI_REFRAIN,
    ],
  },
  {
    key: 'mareBoaa',
    title: 'Maré Boa',
    bpm: 88,
    groove: 'reggae',
    phrases: [
      ['D A'],
      ['D A', 'A-cor-dei ce-do pra ver o mar', 'F#4 F#4 A4 - F#4 E4 D4 F#4 - F#4 E4 - - - . .'],
      ['Bm G', 'o ven-to vei-o me bus-car', '. D4 F#4 F#4 B4 A4 F#4 A4 G4 - - - . . . .'],
      ...MARE_REFRAIN,
      ['Bm G'],
      ['Em A'],
      ['D A', 'Pé na a-rei-a, sol de ve-rão', 'F#4 F#4 A4 - F#4 E4 D4 F#4 - F#4 E4 - - - . .'],
      ['Bm G', 'um co-co e um vi-o-lão', '. D4 F#4 F#4 B4 A4 F#4 A4 G4 - - - . . . .'],
      ...MARE_REFRAIN,
    ],
  },
  {
    key: 'soMaisUm',
    title: 'Só Mais Uma Partida',
    bpm: 132,
    groove: 'arcade',
    phrases: [
      ['Am F'],
      ['C G'],
      ['Am F', 'O re-ló-gio já deu du-as', 'A4 A4 C5 A4 A4 G4 A4 - F4 - - - . . . .'],
      ['C G', 'e nin-guém quer des-li-gar', 'E4 E4 G4 - G4 E4 G4 - D4 - - - . . . .'],
      ['Am F', 'a der-ro-ta foi das fei-as', 'A4 A4 C5 A4 A4 G4 A4 - F4 - - - . . . .'],
      ['C G', 'mas a-go-ra vai vi-rar', 'E4 E4 G4 - G4 E4 G4 - B4 - - - . . . .'],
      ...PARTIDA_REFRAIN,
      ['Dm Em'],
      ...PARTIDA_REFRAIN,
    ],
  },
  {
    key: 'cafeNaJa',
    title: 'Café na Janela',
    bpm: 96,
    groove: 'bossa',
    unsynced: true,
    phrases: [
      ['Gm7 C7'],
      ['Fmaj7 Dm7', 'Chei-ro de ca-fé na ja-ne-la', 'A4 G4 A4 G4 C5 - A4 G4 A4 - F4 - - - . .'],
      ['Gm7 C7', 'pão de quei-jo pra di-vi-dir', 'G4 F4 Bb4 A4 - G4 F4 D4 E4 - - - . . . .'],
      ['Fmaj7 Dm7', 'a ma-nhã fi-cou a-ma-re-la', 'A4 G4 A4 G4 C5 - A4 G4 A4 - F4 - - - . .'],
      ['Gm7 C7', 'e o ga-to não quer sa-ir', 'G4 F4 Bb4 A4 - G4 F4 D4 E4 - - - . . . .'],
      ...CAFE_REFRAIN,
      ['Dm7 C7'],
      ...CAFE_REFRAIN,
    ],
  },
  {
    key: 'boaNoite',
    title: 'Boa Noite, Turma',
    bpm: 78,
    groove: 'waltz',
    originalOnly: true,
    phrases: [
      ['G D'],
      ['G Em', 'A lu-a já su-biu', '. D4 G4 A4 B4 A4 G4 - - - . .'],
      ['C D', 'a ru-a se ca-lou', '. E4 G4 A4 C5 B4 A4 - - - . .'],
      ['G Em', 'o so-no já pe-diu', '. D4 G4 A4 B4 A4 G4 - - - . .'],
      ['C D', 'a ca-sa sos-se-gou', '. E4 G4 A4 C5 B4 A4 - - - . .'],
      ['C G', 'Bo-a noi-te, tur-ma', 'G4 A4 C5 - C5 - B4 - G4 - - .'],
      ['D G', 'a-ma-nhã tem mais', 'F#4 G4 A4 - F#4 - G4 - - - - .'],
      ['C G', 'Que o mun-do dur-ma', 'G4 A4 C5 - C5 - B4 - G4 - - .'],
      ['D G', 'e so-nhe em paz', 'F#4 G4 A4 - F#4 - G4 - - - - .'],
      ['C G'],
    ],
  },
]
