/*
 * Draws what shows above the wall: clouds, two ranges of hills, a path up to the water, a chapel,
 * houses and trees. Shapes are painted from far to near, so the order of the elements matters. The
 * hill outlines are fixed and built once at module load, while the houses are worked out from a
 * place and a width. Much of the lower part is later covered by the wall, whose top is at y 84.
 */
import { Box, each, Line, path, Shape, url } from '#art/kit/index.ts'
import {
  Cloud2D,
  openCurvePath,
  type Painted,
  ridgeFillPath,
  ridgePoints,
  Tree2D,
} from '../../world/scenery/index.ts'

const FAR_HILLS = ridgeFillPath(ridgePoints(-10, 490, 62, 6, 40, 3), 120)
/**
 * The curve alone is open; the tail takes it down to y 120 and back to x -10 to make a shape that
 * can be filled. It runs 10 past the map on both sides, so no end shows.
 */
const NEAR_HILL = `${openCurvePath([
  [-10, 86],
  [120, 74],
  [240, 56],
  [360, 72],
  [490, 82],
])}V120H-10Z`
/**
 * Left edge, foot and width. The feet lie behind the wall, so it is mainly the roofs that show.
 */
const HOUSES = [
  [8, 100, 34],
  [44, 96, 30],
  [150, 98, 28],
]

/** The village and the hills behind the wall. */
export function FairSkyline({ p }: Painted) {
  return (
    <>
      <Cloud2D p={p} x={170} y={22} w={62} seed={31} />
      <Cloud2D p={p} x={330} y={14} w={44} seed={32} opacity={0.8} />
      <Cloud2D p={p} x={440} y={30} w={56} seed={33} opacity={0.88} />
      <Shape d={FAR_HILLS} fill={url(`${p}hillFar`)} />
      <Shape d={NEAR_HILL} fill={url(`${p}hill`)} />
      <Shape d="M232 104Q236 88 250 80Q262 72 262 61H268Q270 74 258 82Q248 90 248 104Z" fill="#dcc497" />
      <Shape d="M246 60Q252 56 270 56Q292 56 296 59.4Q292 62 270 62Q250 62 246 60Z" fill="#5d9cc0" />
      <Line d="M254 59.4Q270 58 288 59.2" stroke="#d6eef8" sw={0.8} />
      <Chapel />
      {each(HOUSES, ([x, y, w]) => (
        <House {...{ p, x, y, w }} />
      ))}
      <Tree2D p={p} x={110} y={104} s={1.05} seed={52} />
      <Tree2D p={p} x={186} y={102} s={0.8} seed={53} kind="round" />
      <Tree2D p={p} x={326} y={104} s={0.95} seed={54} />
      <Tree2D p={p} x={396} y={104} s={1.15} seed={55} />
      <Tree2D p={p} x={462} y={104} s={0.9} seed={56} kind="round" />
    </>
  )
}

const Chapel = () => (
  <g transform="translate(206 58)">
    <Shape d="M-6 0V-9L0-14L6-9V0Z" fill="#b8402c" />
    <Line d="M-7-8.4L0-14.2L7-8.4" stroke="#f1ebe0" sw={1} />
    <Shape d="M-1.6 0V-4Q0-6 1.6-4V0Z" fill="#7a2416" />
  </g>
)

/**
 * The chimney is painted first, so the roof hides its foot and only the upper part stands out.
 */
function House({ p, x, y, w }: Painted & Record<'x' | 'y' | 'w', number>) {
  // The roof juts out 3 on each side. For the first house, 8, 100, 34, it spans 5 to 45, with
  // eaves at 87 and the peak at 74.
  const [left, right, eaves, peak] = [x - 3, x + w + 3, y - 13, y - 26]
  const tileLine = (share: number) => {
    // w / 2 + 3 is half the roof's width, so a line ends right on the slopes: share 0.5 on the
    // first house gives an inset of 10 and a line from 15 to 35 at y 80.5.
    const inset = share * (w / 2 + 3)
    return path`M${left + inset} ${eaves - 13 * share}H${right - inset}`
  }
  return (
    <>
      <Box x={x + 0.7 * w} y={y - 28} w={4} h={14} fill="#7a5a48" />
      <Box x={x} y={y - 14} w={w} h={14} fill={url(`${p}plaster`)} />
      <Shape d={path`M${left} ${eaves}L${x + w / 2} ${peak}L${right} ${eaves}Z`} fill={url(`${p}roof`)} />
      <Line d={[0.25, 0.5, 0.75].map(tileLine).join('')} stroke="#6d2a18" sw={0.6} o={0.5} />
      <Box x={x + 5} y={y - 10} w={5} h={5} fill="#8fb7c9" stroke="#6b5a48" sw={0.8} />
    </>
  )
}
