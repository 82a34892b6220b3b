import { type LyricLine, tokenizeLyric, withoutAsides } from '#shared/call-games/karaoke.ts'

/** What stands between two blanks, or the blanks themselves. */
export interface LyricPiece {
  text: string
  /** Its marks among those of its line: a hyphen joins two words, and an aside has none. */
  from: number
  to: number
  isAside: boolean
}

export interface CutLine {
  pieces: LyricPiece[]
  /** Its marks among those of the song. */
  from: number
  to: number
}

export function cutLyrics(lines: LyricLine[]): CutLine[] {
  let inSong = 0
  return lines.map(({ x }) => {
    // The words are counted as the server counts them, or the rest of the line would be coloured one word off.
    const sung = withoutAsides(x)
    let inLine = 0
    const pieces = [...x.matchAll(/\s+|\S+/g)].map(({ 0: text, index }) => {
      const own = sung.slice(index, index + text.length)
      const words = tokenizeLyric(own).length
      return { text, from: inLine, to: (inLine += words), isAside: !words && own !== text }
    })
    return { pieces, from: inSong, to: (inSong += inLine) }
  })
}

/** The best of its words'. */
export const markOf = ({ from, to }: LyricPiece, marks: string): number =>
  Math.max(0, ...Array.from(marks.slice(from, to), (digit) => Number(digit) || 0))

export const maskWord = (text: string): string => text.normalize('NFC').replace(/(?<=\p{L})\p{L}/gu, '·')
