/*
 * Draws a sleeping capsule hovering over a lit dock. The dock, light beam, rising rings and shadow
 * stay still, while the dome, bedding, hull and drifting letters share one slow vertical slide and
 * so move as a single body. Within that group the order is night sky, stars, bedding, shine, glass
 * edge and hull, so the hull hides the lower ends of what lies in the bed. Gradient and clip ids
 * start with uid, which keeps several capsules on a page apart.
 */
import {
  AnimAttr,
  AnimMotion,
  AnimTransform,
  At,
  BothSides,
  Box,
  Clip,
  Dot,
  each,
  Fade,
  fivePointStarPath,
  GroundShadow,
  Line,
  Linear,
  Oval,
  Shape,
  SIDES,
  Sliding,
  starPath,
  times,
  url,
} from '../../../../kit/index.ts'
import { darker, Glint, Halo, inked, lighter, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import { ShineBar } from '../../../blocks/shine-bar.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * Used three times: as the night sky, as the clip that keeps the moving shine inside the glass,
 * and as the outline painted over both. Its flat base at y = -30 is hidden by the trim bar, which
 * spans -32 to -28.4.
 */
const DOME = 'M-40-30C-42-54-22-62 0-62S42-54 40-30Z'
/**
 * Listed from left to right because one thin line joins them in this order, like a constellation.
 * The array infers as number[][], which is why the drawing rebuilds each entry as a pair for that
 * line. Nothing clips the stars, so a new one must lie inside the dome by its own coordinates.
 */
const STARS = [
  [-24, -50],
  [-10, -56],
  [6, -50],
  [20, -54],
  [29, -44],
]

/** A bed under a dome of stars, afloat over its dock. */
export function CapsulaSonoArt({ c: [hull, light, trim], uid }: RoomArtProps) {
  // The repeated animations are spread evenly over their cycle: two rings 1 second apart in 2
  // seconds, three letters 1.5 apart in 4.5. The letters have a base opacity of 0, so one that
  // hasn't begun stays hidden. The pulse line on the hull counts its length as 10 and its dash
  // pattern 8 2 also adds up to 10, so moving the offset from 10 to 0 shifts it by exactly one
  // period and loops without a jump.
  return (
    <At {...SLOT_ANCHOR.assento}>
      <Lighting uid={uid} colors={[hull, trim]} />
      <Linear id={`${uid}-night`} stops={['#1e1b4b', darker(light, 0.35)]} />
      <Linear
        id={`${uid}-lift`}
        dir="up"
        stops={[
          [0, light, 0.85],
          [1, light, 0.1],
        ]}
      />
      <GroundShadow cx={0} cy={-0.5} rx={36} />
      <Halo id={`${uid}-halo`} y={-40} r={44} color={light} o={0.4} pulse={4} />
      <Shape d="M-21-4.6H21L27 0H-27Z" {...lit(uid, trim)} />
      <Oval y={-4.6} rx={21} ry={2} {...inked(light)} />
      <Shape d="M-19-4.6H19L26-18H-26Z" fill={url(`${uid}-lift`)} />
      {times(2, (ring) => (
        <Oval y={-5} rx={20} ry={1.8} stroke={lighter(light, 0.6)} sw={0.6}>
          <AnimTransform type="translate" v="0 0;0 -8" d={2} b={ring} />
          <Fade v={[1, 0]} d={2} b={ring} />
        </Oval>
      ))}
      <Sliding v="0 0;0 -2.4;0 0" d={4} ease>
        <Rod d="M-29-54l-4-10" color={trim} sw={0.8} />
        <Dot x={-33.4} y={-65} r={1.7} fill="#f87171">
          <Fade v={[1, 0.3, 1]} d={1.6} />
        </Dot>
        <Shape d={DOME} fill={url(`${uid}-night`)} />
        <Line d={STARS.map(([x, y]) => [x, y] as const)} stroke={light} sw={0.3} o={0.6} />
        {each(STARS, ([x, y], star) => (
          <Shape d={starPath(x, y, 1.8)} fill="#fef9c3">
            <Fade v={[1, 0.3, 1]} d={2.6} b={0.6 * star} />
          </Shape>
        ))}
        {/* Pillow, teddy bear and quilt */}
        <Box x={-36} y={-39} w={18} h={10} r={4.6} turn={12} {...inked('#f8fafc', 0.4)} />
        <At x={-21} y={-39} turn={-18}>
          {each(SIDES, (side) => (
            <Dot x={3.6 * side} y={-3.6} r={1.9} {...inked('#c58a52', 0.35)} />
          ))}
          <Dot r={4.8} {...inked('#c58a52', 0.35)} />
          <Oval y={1.7} rx={2.1} ry={1.6} fill="#fde8c8" />
          <Line d="M-3-.7q.8.8 1.6 0M1.4-.7q.8.8 1.6 0M-.3 1.2h.6" stroke="#422006" sw={0.55} />
        </At>
        <Shape d="M-19-29Q-21-38-13-39Q0-42 12-38T37-29Z" {...inked('#6366f1', 0.4)} />
        <Line d="M-18-30q-1.4-6 3-8" stroke="#e0e7ff" sw={3} />
        {each(
          [
            [-6, -35],
            [4, -36.4],
            [13, -34],
            [23, -33.6],
          ],
          ([x, y]) => (
            <Shape d={fivePointStarPath(x, y, 1.7)} fill="#fde68a" />
          ),
        )}
        <Clip id={`${uid}-dome`} shape={DOME}>
          <ShineBar
            from={-62}
            to={60}
            y={-72}
            w={7}
            h={52}
            o={0.25}
            turn={[22, 0, -45]}
            dur={6}
            sweep={0.35}
          />
        </Clip>
        <Shape d={DOME} stroke={lighter(light, 0.5)} sw={1.1} />
        <Glint d="M-35-43q4-11 17-14" sw={1.5} o={0.55} />
        <Shape d="M-43-31H43C43-18 33-13 20-13H-20C-33-13-43-18-43-31Z" {...lit(uid, hull)} />
        <Box x={-44.6} y={-32} w={89.2} h={3.6} r={1.8} {...lit(uid, trim)} />
        <Line d="M-40-30.2H40" stroke={light} sw={0.9} />
        <Box x={-11} y={-25.4} w={22} h={8.4} r={2} {...inked('#0f172a')} />
        <Line
          d="M-8.6-21h4l1.4-2.6l2 5l1.6-3.6l1 1.2H8.6"
          pathLength={10}
          stroke={light}
          sw={0.7}
          strokeDasharray="8 2"
        >
          <AnimAttr a="stroke-dashoffset" v={[10, 0]} d={3} />
        </Line>
        <BothSides>
          <Dot x={29} y={-22} r={3.8} {...inked(trim)} />
          <Dot x={29} y={-22} r={2} fill={light} />
          <Line d="M15-23.6h6M15-21.2h6M15-18.8h6" stroke={trim} sw={0.7} />
        </BothSides>
        {times(3, (letter) => (
          <Line d="M-2-2H2L-2 2H2" stroke={lighter(light, 0.5)} sw={1} o={0}>
            <AnimMotion path="M12-63Q16-72 29-77" d={4.5} b={1.5 * letter} />
            <Fade v={[0, 1, 1, 0]} d={4.5} b={1.5 * letter} />
          </Line>
        ))}
      </Sliding>
    </At>
  )
}
