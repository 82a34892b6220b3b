/*
 * Draws a planet mobile: a sun on a central cord and four smaller bodies hung from a curved rod.
 * Two motions add up, as the whole mobile sways slowly while each hanging body swings about its
 * own knot. The rod is painted after those threads and covers their tops.
 */
import type { ReactNode } from 'react'
import { At, Dot, fivePointStarPath, Line, Oval, polar, Shape, Turning } from '../../../../kit/index.ts'
import { Halo, inked, lighter, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import { SwayGroup } from '../../../blocks/sway-group.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/** Swings on a thread from (x, y); its children are drawn about the thread's end. */
function Hanging({ x, y, drop, children }: { x: number; y: number; drop: number; children: ReactNode }) {
  // A longer thread swings more slowly: a drop of 11 takes 4.1 seconds, a drop of 34 takes 6.4.
  // The negative begin starts the bodies at different points of their swing. The thread runs to
  // the origin of the children, so it's painted first and disappears behind them.
  return (
    <SwayGroup x={x} y={y} deg={4} dur={3 + drop / 10} begin={-drop}>
      <Line d={`M${x} ${y}v${drop}`} stroke="#cbd5e1" sw={0.35} />
      <At x={x} y={y + drop}>
        {children}
      </At>
    </SwayGroup>
  )
}

/**
 * The variant colours the sun and two planets; red and grey are fixed. A colour used with lit is
 * also listed in Lighting, so a new body's colour belongs in both places. The x and y of a Hanging
 * lie on or close to the rod's curve, as (-15, 7) does, and need working out again if the rod
 * changes.
 */
export function MobilePlanetasArt({ c: [sun, ocean, giant], uid }: RoomArtProps) {
  // The ringed planet gets its whole ring first, then the ball, then the ring's front half again,
  // so the ring seems to pass around it. The sun's 24 points, 15 degrees apart, alternate between
  // radius 11 and 7.6 and make 12 rays. Only the rays are inside Turning, so the face stays
  // upright, and a full 360 degrees lets the loop restart unnoticed.
  return (
    <At {...SLOT_ANCHOR.teto}>
      <Lighting uid={uid} colors={[sun, ocean, giant, '#ef4444', '#cbd5e1']} />
      <Shape d="M-3.4 0a3.4 2.4 0 0 0 6.8 0Z" {...inked('#94a3b8')} />
      <SwayGroup x={0} y={0} deg={2} dur={8}>
        <Hanging x={-28} y={11} drop={11}>
          <Dot r={5.4} {...lit(uid, ocean)} />
          <Shape
            d="M-3.6-3.6Q-1-5.4 0-3T-1.4-.4T-1 3.6Q-3 2.6-3 .4T-3.6-3.6ZM2-1Q4-2.6 5-.4Q5 2 3 3.4Q1.6 1.6 2-1Z"
            fill="#4ade80"
          />
          <Line d="M0 5.4v6" stroke="#cbd5e1" sw={0.35} />
          <Dot y={13} r={2.3} {...lit(uid, '#cbd5e1')} />
          <Line d="M-.7 12.4h0M.8 13.8h0" stroke="#94a3b8" sw={0.9} />
        </Hanging>
        <Hanging x={-15} y={7} drop={32}>
          <Dot r={4} {...lit(uid, '#ef4444')} />
          <Line d="M-2.6-1h2.4M.4 1.4h2.2" stroke="#991b1b" sw={0.8} />
        </Hanging>
        <Hanging x={14} y={7} drop={34}>
          <Shape d={fivePointStarPath(0, 0, 4, 0.5)} {...inked('#fde68a', 0.35)} />
        </Hanging>
        <Hanging x={25} y={10} drop={16}>
          <At turn={-22}>
            <Oval rx={9.4} ry={2.4} stroke="#fde68a" sw={1.3} />
            <Dot r={5.6} {...lit(uid, giant)} />
            <Line d="M-4.6-2.4Q0-1.2 4.6-2.4" stroke={lighter(giant, 0.5)} sw={0.9} />
            <Shape d="M-9.4 0a9.4 2.4 0 0 0 18.8 0" stroke="#fde68a" sw={1.3} />
          </At>
        </Hanging>
        <Line d="M0 2V16" stroke="#cbd5e1" sw={0.45} />
        <Rod d="M-28 11Q0 0 25 10" color="#94a3b8" sw={0.7} />
        <At y={22}>
          <Halo id={`${uid}-halo`} y={0} r={16} color={sun} />
          <Turning v={[0, 360]} d={40}>
            <Shape
              d={Array.from({ length: 24 }, (_, tip) => polar(tip % 2 ? 7.6 : 11, 15 * tip))}
              {...inked(lighter(sun, 0.4), 0.3)}
            />
          </Turning>
          <Dot r={7.2} {...lit(uid, sun)} />
          <Line
            d="M-3.8-.8q1.1-1.6 2.2 0M1.6-.8q1.1-1.6 2.2 0M-1.8 2q1.8 2 3.6 0"
            stroke="#7c2d12"
            sw={0.65}
          />
          <Line d="M-4.4 1.6h.5M3.9 1.6h.5" stroke="#f87171" sw={1.7} />
        </At>
      </SwayGroup>
    </At>
  )
}
