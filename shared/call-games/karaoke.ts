import { accentFold } from '../accents.ts'

export const KARAOKE_MODES = [
  {
    id: 'juntos',
    name: 'Todos juntos',
    desc: 'Todo mundo canta a música inteira ao mesmo tempo. Quem acertar mais palavras ganha.',
  },
  {
    id: 'revezamento',
    name: 'Revezamento',
    desc: 'Cada trecho é de uma pessoa, na vez dela. Só conta o que é seu.',
  },
  {
    id: 'coro',
    name: 'Revezamento com coro',
    desc: 'Os versos são revezados e o refrão é de todo mundo.',
  },
  {
    id: 'memoria',
    name: 'De cor',
    desc: 'A letra some: só aparecem as primeiras letras. Vale 20% a mais.',
  },
] as const
export type KaraokeMode = (typeof KARAOKE_MODES)[number]['id']

export interface LyricLine {
  /** The words; empty while only instruments play. */
  x: string
  /** Start in seconds, when it is known. */
  t: number | null
}

/** Spoken and written forms of one word; who sings either is understood. */
const COLLOQUIAL_PAIRS = [
  ['pra', 'para'],
  ['pro', 'para'],
  ['ta', 'esta'],
  ['to', 'estou'],
  ['ce', 'voce'],
  ['cê', 'você'],
  ['tá', 'está'],
  ['tô', 'estou'],
  ['né', 'não'],
  ['num', 'nao'],
  ['tamo', 'estamos'],
  ['tava', 'estava'],
] as const

const VOCABULARY_MAX = 1500

/** Blanks take their place, so every other letter stays where it was. */
export const withoutAsides = (text: string): string =>
  text.replace(/\([^)]*\)/g, (aside) => ' '.repeat(aside.length))

/** The words of a text, without accents. */
export function tokenizeLyric(text: string): string[] {
  return accentFold(text)
    .replace(/[^a-z0-9' ]+/g, ' ')
    .replaceAll("'", '')
    .split(/\s+/)
    .filter((word) => word !== '')
}

/** The words that count in a line: what stands in parentheses need not be sung. */
export function lyricLineWords(text: string): string[] {
  return tokenizeLyric(withoutAsides(text))
}

/** The words, accents and all, that the speech recognition may expect in these lines. */
export function lyricVocabulary(lines: readonly Pick<LyricLine, 'x'>[]): string[] {
  const words = new Set<string>()
  for (const { x } of lines) {
    const pieces = withoutAsides(x)
      .normalize('NFC')
      .toLowerCase()
      .replace(/[^\p{L}\p{N}' -]+/gu, ' ')
      .split(/[\s-]+/)
    for (const piece of pieces) {
      const word = piece.replace(/^'+|'+$/g, '')
      if (word) words.add(word)
    }
  }
  for (const [spoken, written] of COLLOQUIAL_PAIRS) {
    if (words.has(spoken)) words.add(written)
    else if (words.has(written)) words.add(spoken)
  }
  return [...words].slice(0, VOCABULARY_MAX)
}

/** Which lines a singer sings. `owners` names each line's singer, null for a line of everybody. */
export function singableLines(
  lines: readonly Pick<LyricLine, 'x'>[],
  owners: readonly (string | null)[] | null | undefined,
  singer: string,
): boolean[] {
  return lines.map(({ x }, i) => {
    const owner = owners?.[i] ?? null
    return (owner === null || owner === singer) && lyricLineWords(x).length > 0
  })
}
