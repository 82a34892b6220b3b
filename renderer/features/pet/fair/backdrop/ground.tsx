/*
 * Paints the ground of the square: rows of cobbles, the avenue from the gate, and the ringed
 * compass. The rows are laid out once at module load, and each becomes an SVG pattern plus a box
 * filled with it, so a few stones repeat across the full width. Stones grow row by row to give
 * depth, and the light and the wall's shadow are laid over them. The avenue and the compass are
 * separate, to be painted on top of the cobbles.
 */
import { Box, Dot, each, Line, Oval, path, Shape, url } from '#art/kit/index.ts'
import type { Painted } from '../../world/scenery/index.ts'
import { FAIR_GROUND_Y } from './defs.tsx'

/** Stones grow towards the viewer; the farthest rows hold two tiles. */
function layRows(): Record<'y' | 'h' | 's', number>[] {
  const rows = []
  for (let y = FAIR_GROUND_Y; y < 300;) {
    // 0 at the wall and nearly 1 at the front; 196 is 300 less the ground line, so it must change
    // with FAIR_GROUND_Y.
    const depth = (y - FAIR_GROUND_Y) / 196
    const s = 3.4 + 8 * depth
    // A tile is 2 * s high, so a row holds whole tiles: the first has s 3.4 and h 13.6, and the
    // next starts at 117.6. The cap trims the last row to end at 300, which also ends the loop.
    const h = Math.min(300 - y, (depth < 0.3 ? 4 : 2) * s)
    rows.push({ y, h, s })
    y += h
  }
  return rows
}
/**
 * The index of a row here is also its pattern's number and shifts its colours.
 */
export const COBBLE_ROWS = layRows()

/** Where a stone begins, in stone heights, and its kind. The last two are one stone, cut by the tile's edge. */
const STONES = [
  [0, 0, 0],
  [1.8, 0, 1],
  [3.6, 0, 2],
  [0.9, 1, 2],
  [2.7, 1, 0],
  [4.5, 1, 1],
  [-0.9, 1, 1],
]
/**
 * Gradient names without the prefix; a stone's kind plus its row number, modulo 3, picks one.
 */
const STONE_FILLS = ['stoneA', 'stoneB', 'stoneC']

/**
 * Each pattern starts at its row's y, so courses aren't cut at the top, and 3.7 further right than
 * the last, so joints don't line up. The boxes are 0.4 too high on purpose: the next row covers
 * the excess and no seam shows.
 */
export function FairCobbles({ p }: Painted) {
  return (
    <>
      {each(COBBLE_ROWS, ({ y, h, s }, i) => (
        <>
          <pattern
            id={`${p}row${i}`}
            patternUnits="userSpaceOnUse"
            x={3.7 * i}
            y={y}
            width={5.4 * s}
            height={2 * s}
          >
            <Box w={5.4 * s} h={2 * s} fill="#9a8668" />
            {each(STONES, ([column, course, kind]) => {
              // The 0.35 inset on each side leaves a joint 0.7 wide in every row, however large
              // the stones. At s 3.4 a stone is 6.12 - 0.7 = 5.42 wide.
              const [x, top, w] = [column * s + 0.35, course * s + 0.35, 1.8 * s - 0.7]
              const r = 0.32 * s
              return (
                <>
                  <Box x={x} y={top} w={w} h={s - 0.7} r={r} fill={url(p + STONE_FILLS[(kind + i) % 3])} />
                  <Line
                    d={path`M${x + r} ${top + 0.5}H${x + w - r}`}
                    stroke="#f3ead8"
                    sw={0.4 + 0.05 * s}
                    strokeOpacity={0.3}
                  />
                </>
              )
            })}
          </pattern>
          <Box y={y} w={480} h={h + 0.4} fill={url(`${p}row${i}`)} />
        </>
      ))}
      <Box y={FAIR_GROUND_Y} w={480} h={196} fill={url(`${p}light`)} />
      <Shape d="M0 104H480V130Q240 138 0 130Z" fill="#3b2d1c" o={0.18} />
    </>
  )
}

/** From the gate into the square. */
export const FairAvenue = () => (
  <>
    <Shape d="M212 104H268Q274 136 306 156H174Q206 136 212 104Z" fill="#cdbb9a" o={0.55} />
    <Line
      d="M212 104Q206 136 174 156M268 104Q274 136 306 156"
      stroke="#8a7458"
      sw={2.4}
      strokeLinecap="butt"
    />
    <Line
      d="M214 104Q208.4 136.8 177 157M266 104Q271.6 136.8 303 157"
      stroke="#e8dcc4"
      sw={0.8}
      o={0.8}
      strokeLinecap="butt"
    />
  </>
)

/**
 * From the outside in. Each ry is about 0.46 of its rx, which makes the circles look laid flat on
 * the ground, and a new ring should keep that ratio.
 */
const RINGS = [
  { rx: 128, ry: 59, width: 8, color: '#cdbb9a' },
  { rx: 112, ry: 51, width: 7.4, color: '#d8c8aa' },
  { rx: 96, ry: 44, width: 6.8, color: '#cbb896' },
  { rx: 80, ry: 37, width: 6.2, color: '#d9caad' },
  { rx: 64, ry: 30, width: 5.6, color: '#cdbb9a' },
]

/** The compass in the middle of the square. */
export const FairRose = () => (
  <>
    <Oval x={240} y={224} rx={134} ry={62} fill="#6d5a43" o={0.5} />
    {each(RINGS, ({ rx, ry, width, color }, i) => (
      <Oval x={240} y={222} rx={rx} ry={ry} stroke={color} sw={width} strokeDasharray={`${8 + i} 1.4`} />
    ))}
    <g transform="translate(240 222)">
      <Oval rx={54} ry={25} fill="#e3d6bc" stroke="#9b8462" sw={1.2} />
      <Line d="M-30-14L30 14M-30 14L30-14" stroke="#a88d68" sw={1.4} />
      <Shape d="M-48 0L0-5L48 0L0 5Z" fill="#7d6a52" />
      <Shape d="M48 0L0 5V0ZM-48 0L0-5V0Z" fill="#5f4f3b" />
      <Shape d="M0-22L6 0L0 22L-6 0Z" fill="#b5653b" />
      <Shape d="M0-22L6 0H0ZM0 22L-6 0H0Z" fill="#8f4a28" />
      <Dot r={4} fill="#d4a24a" stroke="#7d5a2a" sw={1} />
    </g>
    <Line d="M120 192A136 62.7 0 0 1 300 166" stroke="#fff8e6" sw={1.2} o={0.35} />
  </>
)
