/*
 * Draws a neon city at night, from back to front: sky and glow, three rows of buildings with lit
 * windows, neon signs, a mast light, two flying cars, a street glow and rain. The skyline and its
 * window paths are worked out once, when the module loads, and shared by every wall drawn; only
 * the colours and ids depend on the props. Window paths are grouped by light colour, so a row
 * needs two or three shapes for its windows instead of one for each pane. The signs and the mast
 * are placed by hand against the front row.
 */
import {
  AnimAttr,
  AnimTransform,
  At,
  Blur,
  Box,
  Dot,
  each,
  Fade,
  hash01,
  Line,
  Linear,
  Oval,
  path,
  Shape,
  Sliding,
  times,
  url,
} from '../../../kit/index.ts'
import { WallBand } from '../../blocks/bands.tsx'
import type { RoomArtProps } from '../../drawer.ts'

/**
 * The top is a y coordinate, so a smaller number means a taller building.
 */
type Building = readonly [x: number, width: number, top: number]

/**
 * The distances taken from 104 are building heights: 36 plus up to 34 puts the tops between y 34
 * and 70 lower limits of 68. Each property hashes with its own offset, so position, width and
 * height vary independently.
 */
const BACK_ROW = Array.from({ length: 13 }, (_, at): Building => [
  19 * at - 8 + 5 * hash01(at + 300),
  13 + 9 * hash01(at + 310),
  104 - (36 + 34 * hash01(at + 320)),
])
const MIDDLE_ROW = Array.from({ length: 9 }, (_, at): Building => [
  28 * at - 6 + 6 * hash01(at + 330),
  18 + 9 * hash01(at + 340),
  104 - (30 + 36 * hash01(at + 350)),
])
/**
 * Placed by hand because other art relies on it. The tower at 104, 30 wide with its top at 14,
 * carries the mast at its middle, x 119, and the tall pink sign ends at its left wall.
 */
const FRONT_ROW: Building[] = [
  [-4, 32, 44],
  [30, 28, 60],
  [58, 24, 38],
  [82, 20, 54],
  [104, 30, 14],
  [136, 24, 46],
  [158, 30, 30],
  [190, 26, 58],
  [214, 32, 40],
]

/** The lit windows of a row of buildings, as one path for each colour of light. */
function windowLightPaths(buildings: Building[], seed: number, colors: number, chance: number): string[] {
  // One path for each colour, starting empty so that panes can be appended; a colour that no pane
  // draws stays an empty path.
  const paths = Array<string>(colors).fill('')
  buildings.forEach(([left, width, top], building) => {
    // Panes are 1.7 wide and set 4 apart, and the test leaves a margin at the right wall. A
    // building at -4 that is 32 wide gets seven columns, from x -2 to 22.
    for (let x = left + 2; x + 2.4 < left + width; x += 4) {
      // Floors are 5 apart and stop before y 98. A top of 44 gives ten, from y 48 to 93.
      for (let y = top + 4; y < 98; y += 5) {
        const roll = hash01(seed + 97 * building + 3.1 * x + 1.7 * y)
        // The one roll decides both whether a pane is lit and its colour. With a chance of 0.3 and
        // three colours, a roll of 0.25 gives 2.5, so index 2. The strict comparison keeps the
        // index below the number of colours.
        if (roll < chance) paths[Math.floor((roll / chance) * colors)] += path`M${x} ${y}h1.7v2.2h-1.7Z`
      }
    }
  })
  return paths
}

/**
 * Ordered back to front, since later rows cover earlier ones. The third argument of each call is
 * the number of colours and has to match the length of that row's list in the component.
 */
const SKYLINE = [
  { buildings: BACK_ROW, fill: '#1b1646', windows: windowLightPaths(BACK_ROW, 11, 2, 0.22), lit: 0.6 },
  { buildings: MIDDLE_ROW, fill: '#121333', windows: windowLightPaths(MIDDLE_ROW, 23, 3, 0.28), lit: 0.9 },
  { buildings: FRONT_ROW, fill: '#080b1c', windows: windowLightPaths(FRONT_ROW, 37, 3, 0.3), lit: 0.9 },
]
const ROOF_LINES = FRONT_ROW.map(([x, width, top]) => `M${x} ${top}h${width}`).join('')

/**
 * Each group's flicker has its own period, so the signs fall out of step. The dashed tower lines
 * repeat every 7 units, and their offset moves by 14, two whole repeats, so the loop shows no
 * jump.
 */
function NeonSigns({ pink, cyan }: { pink: string; cyan: string }) {
  return (
    <g fill="none" strokeLinecap="round">
      <g stroke={pink}>
        <Fade v={[1, 1, 0.25, 1, 0.55, 1, 1]} k={[0, 0.5, 0.53, 0.57, 0.6, 0.64, 1]} d={4.3} />
        <Box x={97} y={26} w={7} h={38} r={1.5} sw={1.2} />
        <Line d="M99.5 32h2M99.5 40h2M99.5 48h2M99.5 56h2" sw={1.6} />
      </g>
      <g stroke={cyan}>
        <Fade v={[1, 1, 1, 0.3, 1, 0.4, 1]} k={[0, 0.3, 0.7, 0.72, 0.76, 0.8, 1]} d={3.1} />
        <Box x={137} y={56} w={30} h={12} r={2} sw={1.1} />
        <Line d="M141 62l4-4l4 8l4-8l4 8l4-8l4 8l4-4" sw={1.2} />
      </g>
      <g stroke={pink} strokeWidth={1.1}>
        <Fade v={[1, 0.35, 1, 1, 0.6, 1]} k={[0, 0.2, 0.25, 0.6, 0.65, 1]} d={5.2} />
        <Dot x={70} y={50} r={7} />
        <Dot x={70} y={50} r={3} stroke={cyan} />
        <Line d="M70 57V64" />
      </g>
      <Line d="M196 74H210M205 70L210 74L205 78" stroke={cyan} sw={1.2}>
        <Fade v={[1, 0.2, 1]} d={1.8} />
      </Line>
      <Line d="M6 56H20M6 62H15" stroke={pink} sw={1.3}>
        <Fade v={[1, 1, 0.3, 1]} k={[0, 0.6, 0.65, 1]} d={2.7} />
      </Line>
      <Line d="M107 20V100M131 20V100" stroke={cyan} sw={0.7} strokeDasharray="2 5">
        <AnimAttr a="stroke-dashoffset" v={[0, -14]} d={1.4} />
      </Line>
      <Line d="M104 30H134M104 74H134" stroke={pink} sw={0.9} />
    </g>
  )
}

/**
 * Drawn facing right with the trail behind it at negative x. The car that flies left is the same
 * drawing mirrored.
 */
function FlyingCar({ trail }: { trail: string }) {
  return (
    <>
      <Shape d="M-9 0H0" stroke={trail} o={0.8} />
      <Box y={-1} w={5} h={2} r={1} fill="#f8fafc" />
      <Dot x={5} r={1.2} fill="#fde68a" />
    </>
  )
}

export function ParedeCyberpunkArt({ c: [night, pink, cyan], uid }: RoomArtProps) {
  const id = `${uid}-cy`
  // Indexed by row and then by light, in the order of the skyline. The second colour in each row
  // is the one that pulses.
  const lights = [
    [pink, cyan],
    [cyan, '#fde68a', pink],
    [cyan, pink, '#fde68a'],
  ]
  // Drawn twice, first through the blur as a halo and then sharp on top, so any change to the
  // signs reaches both.
  const signs = <NeonSigns pink={pink} cyan={cyan} />
  return (
    <g>
      <Linear
        id={`${id}-1`}
        stops={[
          [0, '#05030f'],
          [0.55, night],
          [1, '#6b1d5c'],
        ]}
      />
      <Linear
        id={`${id}-2`}
        stops={[
          [0, pink, 0],
          [1, pink, 0.35],
        ]}
      />
      <Blur id={`${id}-3`} by={1.5} margin={0.1} />
      <WallBand fill={url(`${id}-1`)} />
      <Oval x={120} y={92} rx={120} ry={30} fill={pink} o={0.28}>
        <Fade v={[0.2, 0.38, 0.2]} d={5} />
      </Oval>
      {each(SKYLINE, ({ buildings, fill, windows, lit }, row) => (
        <g fill={fill}>
          {each(buildings, ([x, width, top]) => (
            <Box x={x} y={top} w={width} h={106 - top} />
          ))}
          {each(windows, (panes, light) => (
            <Shape d={panes} fill={lights[row][light]} o={lit}>
              {light === 1 && <Fade v={[0.95, 0.45, 0.95]} d={3 + row} />}
            </Shape>
          ))}
        </g>
      ))}
      <Shape d={ROOF_LINES} stroke={cyan} sw={0.6} o={0.6} />
      <g filter={url(`${id}-3`)} opacity={0.85}>
        {signs}
      </g>
      {signs}
      <Shape d="M119 14V3" stroke="#94a3b8" sw={0.8} />
      <Dot x={119} y={3} r={3.2} fill="#f87171" o={0.1}>
        <Fade v={[0.1, 0.5, 0.1]} d={1.4} />
      </Dot>
      <Dot x={119} y={3} r={1.3} fill="#f87171">
        <Fade v={[1, 0.2, 1]} d={1.4} />
      </Dot>
      <Sliding v="-14 22;254 18" d={11} b={2}>
        <FlyingCar trail={cyan} />
      </Sliding>
      <Sliding v="254 36;-14 40" d={15} b={8}>
        <At scale={[-1, 1]}>
          <FlyingCar trail={cyan} />
        </At>
      </Sliding>
      <Box y={90} w={240} h={14} fill={url(`${id}-2`)} />
      {times(34, (drop) => {
        // Drops start anywhere from 0 to 250 and drift 14 to the left as they fall, so starting
        // past the right edge keeps that side wet.
        const x = 250 * hash01(drop + 700)
        return (
          <Line d="M0 0L-1.4 5" stroke="#bae6fd" sw={0.5} o={0.45}>
            <AnimTransform
              type="translate"
              v={[
                [x, -8],
                [x - 14, 110],
              ]}
              d={0.8 + 0.5 * hash01(drop + 720)}
              b={hash01(drop + 740)}
            />
          </Line>
        )
      })}
    </g>
  )
}
