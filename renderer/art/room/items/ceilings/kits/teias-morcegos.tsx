/*
 * Draws an item on the room's ceiling: a half web at the top centre, two bats swinging on threads
 * and a spider sliding up and down. The web is plain path data computed once when the module
 * loads, from polar positions around the point (120, 0), and both web strokes reuse it. The moving
 * parts are SVG groups, and the palette in `c` supplies fur, silk and eye colours.
 */
import {
  At,
  BothSides,
  Dot,
  each,
  Line,
  Oval,
  path,
  Scaling,
  seriesPath,
  Shape,
  SIDES,
  Sliding,
} from '../../../../kit/index.ts'
import { SwayGroup } from '../../../blocks/sway-group.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

const THREADS = 7
/**
 * The half step keeps the outer threads off the ceiling line: thread 0 lies near 13 degrees,
 * thread 3 at exactly 90 and thread 6 near 167. All the sines are positive, so the web stays below
 * y = 0.
 */
const threadAngle = (thread: number) => (Math.PI * (thread + 0.5)) / THREADS

const onWeb = (across: number, down: number, angle: number) =>
  path`${120 + across * Math.cos(angle)} ${down * Math.sin(angle)}`

function ringPath(size: number): string {
  // Thread 0 gives index 0, which is falsy, so it opens the path with M and the later ones add
  // curves. Each control point sits half a thread gap back and nearer the centre, which makes the
  // strand sag inward. For size 19 the knot on thread 3 is (120, 14.63).
  return seriesPath(THREADS, (thread) => {
    const angle = threadAngle(thread)
    const knot = onWeb(size, 0.77 * size, angle)
    return thread ? `Q${onWeb(0.86 * size, 0.66 * size, angle - Math.PI / 14)} ${knot}` : `M${knot}`
  })
}

const WEB =
  seriesPath(THREADS, (thread) => `M120 0L${onWeb(26, 20, threadAngle(thread))}`) +
  [7, 13, 19].map(ringPath).join('')

/** Without it they would vanish on a dark wall. */
const PALE_EDGE = { stroke: '#ffffffb3', strokeWidth: 1.1, paintOrder: 'stroke' }

/** Hangs head down from the origin. */
function Bat({ fur, eyes, begin }: { fur: string; eyes: string; begin: number }) {
  return (
    <g fill={fur} {...PALE_EDGE}>
      <Oval y={3} rx={2.2} ry={3} />
      <Line d="M-1 5.4l-.5 2M1 5.4l.5 2" stroke={fur} sw={0.7} />
      {each(SIDES, (side) => (
        <Dot x={0.9 * side} y={3.6} r={0.5} fill={eyes} stroke="none" />
      ))}
      <Scaling v="1 1;0.55 1;1 1" d={0.6} begin={begin}>
        <BothSides>
          <Shape d="M1.8 2Q5-1.6 9.2 1Q7.6 2.2 7.4 4.4Q5.8 3 4.6 5Q3.4 3.6 1.8 4.6Z" />
        </BothSides>
      </Scaling>
    </g>
  )
}

export function TeiasMorcegosArt({ c: [fur, silk, eyes] }: RoomArtProps) {
  // A bat's thread starts at its SwayGroup's pivot and overlaps the bat by one unit (20 against
  // 19, 26 against 25), so no gap opens.
  return (
    <g>
      <Shape d={WEB} stroke="#000" sw={0.7} o={0.2} />
      <Shape d={WEB} stroke={silk} sw={0.55} o={0.9} />
      {/* Each thread swings with its bat, which would otherwise leave it. */}
      <SwayGroup x={98} y={0} deg={6} dur={3}>
        <Shape d="M98 0V20" stroke={silk} sw={0.3} o={0.6} />
        <At x={98} y={19} scale={1.1}>
          <Bat fur={fur} eyes={eyes} begin={0} />
        </At>
      </SwayGroup>
      <SwayGroup x={143} y={0} deg={5} dur={3.6} begin={0.5}>
        <Shape d="M143 0V26" stroke={silk} sw={0.3} o={0.6} />
        <At x={143} y={25}>
          <Bat fur={fur} eyes={eyes} begin={0.3} />
        </At>
      </SwayGroup>
      <Sliding v="0 0;0 9;0 0" d={5} ease>
        <Shape d="M128 0V26" stroke={silk} sw={0.3} o={0.7} />
        <Dot x={128} y={27.5} r={2} fill={fur} {...PALE_EDGE} />
        <Dot x={128} y={25} r={1.2} fill={fur} />
        <BothSides x={128}>
          <Line d="M130 27l2.4-1.6M130 28l2.6.2M130 29l2 1.8" stroke={fur} sw={0.45} />
          <Dot x={128.6} y={24.8} r={0.35} fill={eyes} />
        </BothSides>
      </Sliding>
    </g>
  )
}
