/*
 * Draws two beach pieces, a coconut palm with a pacing crab and a striped parasol with a ball. In
 * both, the tall part sits in a group that sways about its foot, and a still mound of sand is
 * painted afterwards to hide where it enters the ground.
 */
import {
  At,
  BothSides,
  Box,
  Dot,
  each,
  fivePointStarPath,
  GroundShadow,
  Line,
  Oval,
  path,
  Shape,
  Sliding,
  times,
  Turning,
} from '../../../../kit/index.ts'
import { darker, Glint, inked, lighter, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import { SwayGroup } from '../../../blocks/sway-group.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/** Each frond's side, direction and size. */
const FRONDS = [
  [-1, -50, 0.78],
  [1, -62, 0.75],
  [1, -28, 0.9],
  [-1, -14, 1],
  [1, 12, 0.95],
  [-1, 28, 0.95],
  [1, 52, 0.72],
]

/**
 * Drawn around its own centre, so x and y place that centre and the tilt does not move it.
 */
function Starfish({ x, y }: { x: number; y: number }) {
  return (
    <At x={x} y={y} turn={14}>
      <Shape d={fivePointStarPath(0, 0, 3.8, 0.5)} {...inked('#fb7185', 0.4)} />
      <Line d="M0 0h0M0-1.8h0M1.7-.5h0M-1.7-.5h0M1 1.4h0M-1 1.4h0" stroke="#fff1f2" sw={0.55} />
    </At>
  )
}

/**
 * The trunk is nine overlapping segments: they rise by 6.8 but are about 7.6 tall, so no gaps
 * open. The quadratic x bends the trunk, from -5 at the foot to 1.75 at ring 5 and back to about
 * -0.7 at ring 8, while turn goes from 20 to -13.6 and the width shrinks to 0.68.
 */
export function CoqueiroArt({ c: [green, trunk, nuts], uid }: RoomArtProps) {
  // A side of -1 makes the horizontal scale negative, so one right-hand frond shape serves both
  // sides, and a negative turn raises it on either. The swing ends on its starting angle to loop
  // without a jump, and durations from 3.6 to 5.4 keep the fronds from moving as one. Nuts follow
  // the fronds to cover where they meet.
  return (
    <At {...SLOT_ANCHOR.canto}>
      <Lighting uid={uid} colors={[green, trunk, nuts, '#f0d9a4']} />
      <GroundShadow cx={0} cy={-0.5} rx={23} />
      <SwayGroup x={-4} y={-3} deg={1.2} dur={6}>
        {times(9, (ring) => (
          <At
            x={-5 + 2.7 * ring - 0.27 * ring ** 2}
            y={-3 - 6.8 * ring}
            turn={20 - 4.2 * ring}
            scale={[1 - 0.04 * ring, 1]}
          >
            <Shape d="M-3.6 0L-5-7.6Q0-9 5-7.6L3.6 0Q0 1.6-3.6 0Z" {...lit(uid, trunk)} />
          </At>
        ))}
        {each(FRONDS, ([side, turn, size], frond) => (
          <At x={-1} y={-66} scale={[side * size, size]}>
            <Turning v={[turn - 3, turn + 3, turn - 3]} d={3.6 + 0.3 * frond} b={frond} ease>
              <Shape
                d="M0 0C6-12 24-11 27 6L22.6 1.6L22-2L20.4 2L16.6-.4L15.6-4L14.4.4L10.6-.4L9.4-3.6L8.4.6Z"
                {...lit(uid, green)}
              />
              <Line d="M1-.6C9-8 21-7 26 4" stroke={lighter(green, 0.4)} sw={0.5} />
            </Turning>
          </At>
        ))}
        {each(
          [
            [-4.6, -63],
            [2.6, -63],
            [-1, -59.4],
          ],
          ([x, y]) => (
            <At x={x} y={y}>
              <Dot r={3.5} {...lit(uid, nuts)} />
              <Line d="M-.9.4h0M.9.4h0M0 1.7h0" stroke={darker(nuts, 0.6)} sw={0.8} />
            </At>
          ),
        )}
      </SwayGroup>
      <Shape d="M-21 0Q-14-7-4-7T21 0Q0 3-21 0Z" {...lit(uid, '#f0d9a4')} />
      <Starfish x={-12} y={-3} />
      {/* A crab paces on the sand */}
      <Sliding v="8 -3;14 -2;8 -3" d={6} ease>
        <BothSides>
          <Line d="M2 0l2.6 1l.4 1.4M1.6.6l1.6 2M2.4-1l2.4-1.6M1.1-2v-1.6" stroke="#dc2626" sw={0.6} />
          <Shape d="M4.6-2.2q-2-2 0-3.6l.4 1.8l1.2-1.2q1.2 2.6-1.6 3Z" {...inked('#ef4444', 0.25)} />
          <Dot x={1.1} y={-3.8} r={0.9} fill="#fff" />
          <Dot x={1.1} y={-3.8} r={0.45} fill="#1c1917" />
        </BothSides>
        <Oval y={-0.6} rx={3.2} ry={2.1} {...inked('#ef4444', 0.3)} />
        <Line d="M-.9-.6q.9.9 1.8 0" stroke="#7f1d1d" sw={0.35} />
      </Sliding>
    </At>
  )
}

/**
 * Where the ribs meet the canopy's lower edge, from left to right. Panel widths of 6, 12, 16, 12
 * and 6 narrow towards the sides, which makes the canopy look round. The order must stay
 * ascending, since widths are computed as right minus left.
 */
const RIBS = [-26, -20, -8, 8, 20, 26]

export function GuardaSolArt({ c: [stripe, canvas, pole], uid }: RoomArtProps) {
  // Pole and canopy are drawn upright from the foot and then tilted by -7 as one, so the canopy's
  // coordinates can stay symmetrical around x = 0.
  return (
    <At {...SLOT_ANCHOR.canto}>
      <Lighting uid={uid} colors={[stripe, canvas, '#f0d9a4']} />
      <GroundShadow cx={0} cy={-0.5} rx={26} ry={3.6} o={0.18} />
      <SwayGroup x={8} y={0} deg={1} dur={5}>
        <At x={8} turn={-7}>
          <Rod d="M0 0V-82" color={pole} sw={1.7} />
          <Box x={-1.7} y={-36} w={3.4} h={4} r={0.8} {...inked(stripe, 0.35)} />
          <Line d="M0-50L-13-61M0-50L13-61" stroke={pole} sw={0.7} />
          {times(RIBS.length - 1, (panel) => {
            // Six ribs bound five panels, hence the loop to length - 1. Panel 1 spans -20 to -8,
            // so its hanging flap is 12 wide with its curve control at 6.
            const [left, right] = [RIBS[panel], RIBS[panel + 1]]
            // Even panels take the stripe colour, so with five panels the middle and both ends
            // match.
            const color = panel % 2 ? canvas : stripe
            // The flap goes first so that the panel covers its upper edge. Neighbouring panels
            // build their shared seam from the same rib value, for example a control at x = -17
            // for the rib at -20, so the seams meet exactly.
            return (
              <>
                <Shape
                  d={`M${left} -61v2q${(right - left) / 2} 6 ${right - left} 0v-2Z`}
                  {...inked(darker(color, 0.08), 0.4)}
                />
                <Shape
                  d={path`M0 -80Q${0.85 * left} -79 ${left} -61H${right}Q${0.85 * right} -79 0 -80Z`}
                  {...lit(uid, color)}
                />
              </>
            )
          })}
          <Dot y={-82} r={1.7} {...inked(canvas, 0.4)} />
        </At>
      </SwayGroup>
      <Shape d="M-4 0Q2-5 8-5T22 0Q8 2.4-4 0Z" {...lit(uid, '#f0d9a4')} />
      {/* A beach ball */}
      <At x={-13} y={-8} turn={22}>
        <Dot r={8} {...inked('#f8fafc')} />
        <Shape d="M0-8A8 8 0 0 0 0 8A5.4 8 0 0 1 0-8Z" fill="#38bdf8" />
        <Shape d="M0-8A8 8 0 0 1 0 8A5.4 8 0 0 0 0-8Z" fill="#facc15" />
        <Oval rx={2.4} ry={8} fill={stripe} />
        <Oval y={-6.8} rx={2} ry={1.1} fill="#fff" />
        <Glint d="M-6-1q0-3 2.4-4.4" o={0.7} />
      </At>
    </At>
  )
}
