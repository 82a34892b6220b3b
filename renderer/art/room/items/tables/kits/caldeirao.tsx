/*
 * Draws a cauldron bubbling over a log fire, with a flask, a shaker and a mushroom beside it.
 * Coordinates are relative to the table slot's anchor, so x 0 is the middle and negative y goes
 * up. The iron colour is listed in `Lighting` and passed to `lit` with the same `uid`; keep the
 * two matched when changing colours.
 */
import {
  AnimTransform,
  At,
  BothSides,
  Box,
  Dot,
  each,
  Fade,
  fivePointStarPath,
  GroundShadow,
  Line,
  Oval,
  Shape,
} from '../../../../kit/index.ts'
import { Glint, Halo, inked, lighter, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import { FlameFlicker } from '../../../blocks/fire.tsx'
import { SwayGroup } from '../../../blocks/sway-group.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * Rows hold an x offset and a radius. The row index sets timing and drift, so reordering changes
 * the movement as well as the stacking.
 */
const BUBBLES = [
  [-9, 1.6],
  [-3, 2.2],
  [3, 1.3],
  [8, 1.9],
  [0, 1],
]

export function CaldeiraoArt({ c: [iron, brew, froth], uid }: RoomArtProps) {
  // Logs and flames come after the pot and so stand in front of its base. The middle flame is the
  // largest and is painted last, over the outer two.
  return (
    <At {...SLOT_ANCHOR.mesa}>
      <Lighting uid={uid} colors={[iron]} />
      <GroundShadow cx={0} cy={1} rx={31} />
      <Halo id={`${uid}-fumes`} y={-22} r={19} color={brew} pulse={3} />
      <BothSides>
        <Rod d="M11-7q4 3 3.6 7.6h2" color={iron} sw={2.4} />
        <Dot x={19.4} y={-16} r={3} stroke="#6b7280" sw={1.1} />
      </BothSides>
      <Shape d="M-15-23C-24-12-16-3 0-3S24-12 15-23Z" {...lit(uid, iron)} />
      <Glint d="M-15-17q-1.4 5 2.4 8.4" sw={1.3} o={0.25} />
      <Shape d={fivePointStarPath(4, -12, 3)} stroke={brew} sw={0.5} o={0.8} />
      <Oval y={-23} rx={18} ry={4.2} {...inked(lighter(iron, 0.12))} />
      <Oval y={-23.4} rx={15.4} ry={2.9} fill={brew} />
      <Shape
        d="M-12-22H-2q-.6 1-.6 4a1.2 1.2 0 0 1-2.4 0q-.8-2-1.6 0v4a1.4 1.4 0 0 1-2.8 0v-4q0-2.6-2.6-4Z"
        fill={brew}
      />
      <Line d="M-10-23.6q5-1.8 10-.4M2-22.4q5 .4 8-1" stroke={froth} sw={0.6} />
      <SwayGroup x={6} y={-21} deg={9} dur={3}>
        <Rod d="M7.4-24L13-35" color="#a16207" sw={1.4} />
      </SwayGroup>
      {each(BUBBLES, ([x, r], bubble) => {
        // One object drives both rise and fade, keeping them in step. Bubble 3 gets a 3.1 s loop
        // and a `b` of 1.65; the differing lengths stop the bubbles from moving as a group.
        const timing = { d: 2.2 + 0.3 * bubble, b: 0.55 * bubble }
        // Bubbles rise 12 units, even ones drifting 2 right and odd ones 2 left. The white
        // highlight is sized from `r`, so it suits each bubble.
        return (
          <At x={x} y={-24}>
            <AnimTransform type="translate" v={`0 0;${bubble % 2 ? -2 : 2} -12`} sum {...timing} />
            <Fade v={[0, 1, 1, 0]} k={[0, 0.1, 0.85, 1]} {...timing} />
            <Dot r={r} fill={brew} fillOpacity={0.6} stroke={froth} sw={0.45} />
            <Dot x={-r / 3} y={-r / 3} r={r / 4} fill="#fff" />
          </At>
        )
      })}
      <Rod d="M-10 2L8-.4M10 2L-8-.4" color="#78350f" sw={2} />
      {each(
        [
          [-6, 0.8],
          [6, 0.75],
          [0, 1.05],
        ],
        ([x, size], flame) => (
          <FlameFlicker x={x} y={0.6} s={size} begin={-0.3 * flame} />
        ),
      )}
      {/* What goes into it */}
      <Shape d="M-28.4-10h2.8v3.4a4.2 4.2 0 1 1-2.8 0Z" {...inked('#e0f2fe', 0.35)} />
      <Shape d="M-30.5-3.4h7a3.55 3.55 0 1 1-7 0Z" fill={brew} />
      <Box x={-28.2} y={-12} w={2.4} h={2.2} r={0.4} fill="#a16207" />
      <Box x={25.4} y={-3.6} w={3} h={5} r={1.2} {...inked('#fef3c7', 0.3)} />
      <Shape d="M22-3q1-5.4 5-5.4T32-3Z" {...inked('#dc2626', 0.35)} />
      <Line d="M25-5h0M27.4-6.6h0M29.4-4.6h0" stroke="#fff" sw={1.2} />
    </At>
  )
}
