/*
 * Fills three shelves with books of varied size, colour and tilt, then paints the woodwork over
 * them. The layout is worked out anew for each drawing from hashes of shelf and book number,
 * without stored state. Boards and uprights come after the books to hide their overlapping edges.
 */
import { At, Box, each, hash01 } from '../../../kit/index.ts'
import { WallBand } from '../../blocks/bands.tsx'
import type { RoomArtProps } from '../../drawer.ts'

/**
 * Heights of the board tops. Books grow upwards from them and reach 25 at most, which fits the
 * step of 34.
 */
const SHELVES = [30, 64, 98]
const UPRIGHTS = [0, 56, 183, 236]
/** No book starts between these: the inner uprights stand there. */
const GAPS = [
  [52, 62],
  [178, 188],
]
const SHELF_END = 232

interface Book {
  x: number
  w: number
  h: number
  /** Its place in the palette. */
  binding: number
  leans: boolean
}

/**
 * Places books from left to right until one would pass SHELF_END. The loop has no other exit, and
 * it ends because x grows by at least 5.6 each time.
 */
function fillShelf(shelf: number): Book[] {
  const books: Book[] = []
  let x = 6
  for (;;) {
    // Just the start is tested, and strictly: 55 jumps to 62, while 52 stays and the upright
    // covers any overlap.
    for (const [from, to] of GAPS) if (x > from && x < to) x = to
    // Reads books.length, so all picks must come before the push. Salts give one book independent
    // values.
    const pick = (salt: number) => hash01(40 * shelf + books.length + salt)
    const w = 5 + Math.floor(5 * pick(0))
    if (x + w > SHELF_END) return books
    const leans = pick(300) > 0.9
    books.push({ x, w, h: 14 + Math.floor(12 * pick(100)), binding: Math.floor(8 * pick(200)), leans })
    // A leaning book leaves a wider gap after it.
    x += w + (leans ? 7 : 0.6)
  }
}

export function BibliotecaArt({ c: [wood, red, blue] }: RoomArtProps) {
  // Needs eight entries, as binding runs from 0 to 7.
  const bindings = [red, blue, '#22c55e', '#facc15', '#a855f7', '#f97316', '#e2e8f0', '#14b8a6']
  return (
    <g>
      <WallBand fill={wood} />
      <WallBand fill="#000" opacity={0.28} />
      {each(SHELVES, (y, shelf) =>
        each(fillShelf(shelf), ({ x, w, h, binding, leans }) => (
          <At x={x} y={y} turn={leans ? [-14, w, 0] : undefined}>
            <Box y={-h} w={w} h={h} fill={bindings[binding]} />
            {!leans && <Box y={-h} w={1} h={h} fill="#000" o={0.2} />}
            <Box x={1} y={3 - h} w={w - 2} h={1.4} fill="#fff" o={0.4} />
            {!leans && <Box x={1} y={-6} w={w - 2} h={1.4} fill="#fff" o={0.25} />}
          </At>
        )),
      )}
      {each(SHELVES, (y) => (
        <At y={y}>
          <Box w={240} h={4.5} fill={wood} />
          <Box w={240} h={1} fill="#fff" o={0.25} />
          <Box y={3.5} w={240} h={1} fill="#000" o={0.35} />
        </At>
      ))}
      {each(UPRIGHTS, (x) => (
        <Box x={x} w={4} h={104} fill={wood} />
      ))}
      <Box w={240} h={2.4} fill={wood} />
      {each(UPRIGHTS, (x) => (
        <Box x={x + 3} w={1} h={104} fill="#000" o={0.3} />
      ))}
    </g>
  )
}
