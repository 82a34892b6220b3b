/*
 * Draws two farm accessories that hang from shoulder points: a wicker basket of produce, and wings
 * made of wheat. The basket is drawn around its own centre, with the produce first so that the
 * wicker hides its lower part. The wings fan long leaves out from the root and lay shorter ones
 * over them.
 */
import { At, Box, Dot, each, Fade, Line, path, Shape, SIDES, times, type Side } from '../../kit/index.ts'
import { WheatEar } from '../../kit/wheat-ear.tsx'
import type { AccessoryGeometry } from '../geometry.ts'
import { shoulderPoint, SideGroup, SwingGroup } from '../kit/wings.tsx'

const WICKER_DARK = '#6d4826'

export function HarvestBasket(geo: AccessoryGeometry) {
  const { hy, R } = geo
  const origin = shoulderPoint(geo, -1, 0.95, 0.55)
  const rows = [-10, -4, 2, 8].map((y) => {
    // Follows the basket's slanting sides, 14 from the middle at y −15 and 11 at y 13, so a row
    // ends on the edge: at −10 it is about 13.5.
    const half = 14 - (3 * (y + 15)) / 28
    return path`M${-half} ${y}q${half} 2.4 ${2 * half} 0`
  })
  const ribs = [-8, -3, 3, 8].map((x) => path`M${x} -15L${0.86 * x} 15`)
  // The strap aims at a height given by the head, so the origin's y is taken off to bring it into
  // the basket's own numbers.
  return (
    <At {...origin} turn={-16} scale={1.2}>
      <Dot x={-7} y={-17} r={5} fill="#f97316" stroke="#c2410c" sw={0.4} />
      <Shape
        d="M1 -14Q-2 -20 0 -25Q2.4 -23 3 -20Q3.4 -24 5.6 -26Q8 -20 6 -14Z"
        fill="#65a30d"
        stroke="#3f6212"
        sw={0.3}
      />
      <Dot x={8} y={-16} r={4.4} fill="#e2355a" stroke="#9f1239" sw={0.3} />
      <Line d="M8 -20l0.8 -2.2" stroke="#3f6212" sw={0.8} />
      <WheatEar x={-1} y={-14} h={15} r={-8} />
      <Shape d="M-14 -15H14L11 13Q0 18.4 -11 13Z" fill="#b98a55" stroke={WICKER_DARK} sw={0.7} />
      <Line d={rows.join('')} stroke={WICKER_DARK} sw={0.55} />
      <Line d={ribs.join('')} stroke={WICKER_DARK} sw={0.35} o={0.7} />
      <Box x={-15.4} y={-17} w={30.8} h={3.6} r={1.6} fill="#8a6238" stroke="#5e4023" sw={0.5} />
      <Line
        d={path`M10 -15Q${0.5 * R} ${0.6 * (hy + 0.6 * R - origin.y)} ${0.75 * R} 2`}
        stroke="#7d5a35"
        sw={1.6}
      />
    </At>
  )
}

function WheatFeather({
  turn,
  length,
  width,
  index,
}: {
  turn: number
  length: number
  /**
   * The leaf's full breadth: a quadratic curve goes only halfway to its control point, so 10 gives
   * 5 on each side.
   */
  width: number
  index: number
}) {
  const [leaf, grain] = index % 2 ? ['#fbbf24', '#fff1a8'] : ['#f59e0b', '#fde047']
  // Drawn pointing up from the root and then turned, so a turn of 90 lies flat outwards. The ear
  // starts at 0.22 of the length and takes up 0.72, which leaves the leaf's tip bare.
  return (
    <At turn={turn}>
      <Shape
        d={path`M0 0Q${-width} ${-0.55 * length} 0 ${-length}Q${width} ${-0.55 * length} 0 0Z`}
        fill={leaf}
        stroke="#92400e"
        sw={0.45}
      />
      <WheatEar x={0} y={-0.22 * length} h={0.72 * length} fill={grain} dark="#a16207" />
    </At>
  )
}

// Turn and length.
const LONG_FEATHERS = [
  [20, 72],
  [35, 66],
  [50, 58],
  [65, 50],
  [80, 42],
  [100, 34],
]
/**
 * Their turns fall between those of long feathers, as 42 does between 35 and 50, so they cover the
 * gaps.
 */
const SHORT_FEATHERS = [
  [42, 36],
  [62, 32],
  [84, 28],
]

export function WheatWings(geo: AccessoryGeometry) {
  const root = (side: Side) => shoulderPoint(geo, side, 0.45, 0.55)
  // The sparkles lie outside the side groups, so they need the body's own position. They aren't
  // mirrored: two on the left at 18 and 23 beyond the body, two on the right at 28 and 33, each 7
  // higher than the last.
  return (
    <>
      {each(SIDES, (side) => (
        <SideGroup s={side} {...root(side)}>
          <SwingGroup values={[0, -11, 0]} dur={3.4}>
            {each(LONG_FEATHERS, ([turn, length], at) => (
              <WheatFeather turn={turn} length={length} width={10} index={at} />
            ))}
            {each(SHORT_FEATHERS, ([turn, length], at) => (
              <WheatFeather turn={turn} length={length} width={7} index={at + 1} />
            ))}
            <Shape d="M-2 2Q4 -15 22 -14Q17 0 -2 2Z" fill="#ca8a04" stroke="#713f12" sw={0.5} />
            <Line d="M2 -3Q8 -12 18 -12.4" stroke="#fef3c7" sw={0.7} />
          </SwingGroup>
        </SideGroup>
      ))}
      {times(4, (at) => (
        <Dot
          x={geo.bx + (at < 2 ? -1 : 1) * (geo.brx + 18 + 5 * at)}
          y={root(1).y - 14 - 7 * at}
          r={1.2}
          fill="#fff7d6"
          o={0}
        >
          <Fade v={[0, 1, 0]} d={2.2} b={0.6 * at} />
        </Dot>
      ))}
    </>
  )
}
