/*
 * Draws a round iron garden table with a jug of tulips, lemonade and a hovering butterfly. The
 * legs and hanging rings come before the tabletop, which covers where they join it. The butterfly
 * is painted last, over the rest.
 */
import {
  At,
  BothSides,
  Dot,
  each,
  GroundShadow,
  Line,
  Oval,
  Scaling,
  Shape,
  Sliding,
  times,
} from '../../../../kit/index.ts'
import { darker, Glint, inked, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import { Leaf } from '../../../blocks/garden.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * Rows hold the flower head's x, y and turn. The upright middle tulip is last and so paints in
 * front.
 */
const TULIPS = [
  [-19, -30, -22],
  [-9, -30.4, 20],
  [-14, -32.4, 0],
]

export function MesaJardimArt({ c: [iron, petals, accent], uid }: RoomArtProps) {
  // The stems share a foot at -14,-23, inside the jug that is painted after them. The butterfly
  // nests two loops: a 6 s route that returns to its start at 26,-31, and a 0.5 s wing beat inside
  // it. Its body sits outside the wing beat, so it travels without being squeezed.
  return (
    <At {...SLOT_ANCHOR.mesa}>
      <Lighting uid={uid} colors={[iron]} />
      <GroundShadow cx={0} cy={1} rx={23} />
      <BothSides>
        <Rod d="M15-13C3-11 2-5 9-2S19 3 19-.6c0-2-2.6-2-2.6-.4" color={iron} sw={1.2} />
        <Rod d="M0-6h5M8-10c4 0 6 4 3 4.6" color={iron} sw={0.6} />
      </BothSides>
      <Rod d="M0-13V2" color={iron} sw={1.2} />
      {times(13, (scallop) => {
        // Subtracting 6 centres the 13 rings: x runs from -24 to 24 in steps of 4.
        const x = 4 * (scallop - 6)
        // Rings follow the front half of an ellipse 26 wide to each side and 3.6 deep: y is -10.8
        // in the middle and about -13 at the ends. If x went beyond 26, the square root would give
        // NaN.
        return <Dot x={x} y={-14.4 + 3.6 * Math.sqrt(1 - (x / 26) ** 2)} r={1.7} stroke={iron} sw={0.8} />
      })}
      <Oval y={-15.4} rx={27} ry={4} {...inked(darker(iron, 0.15))} />
      <Oval y={-16.4} rx={27} ry={3.8} {...lit(uid, iron)} />
      <Oval y={-16.4} rx={23} ry={2.6} stroke={accent} sw={0.6} strokeDasharray="1.2 1.2" />
      {/* Tulips in a jug, and lemonade */}
      {each(TULIPS, ([x, y, turn]) => (
        <>
          <Line d={`M-14-23Q-14-27 ${x} ${y}`} stroke="#4d9a3a" sw={0.7} />
          <At x={x} y={y} turn={turn}>
            <Shape d="M-2.4-4.6L-1-3L0-5L1-3L2.4-4.6C3.6 2-3.6 2-2.4-4.6Z" {...inked(petals, 0.3)} />
          </At>
        </>
      ))}
      {each([-160, -20], (turn) => (
        <Leaf x={-14} y={-24} length={7.4} turn={turn} girth={0.3} color="#4d9a3a" />
      ))}
      <Shape
        d="M-16.6-24.6h5.2l-.4 2C-8.4-20-10-16-11.6-16h-4.8C-18-16-19.6-20-16.2-22.6Z"
        {...inked(accent, 0.4)}
      />
      <Glint d="M-16.4-20.4v2.4" sw={0.6} />
      <Line d="M7.6-26c5 0 4.6 6.6.4 6.6" stroke="#e0f2fe" sw={1} />
      <Shape d="M-1.6-28H7.6L8.4-16H-.4L.2-26Z" {...inked('#e0f2fe', 0.35)} />
      <Shape d="M.6-24.6H7.4L7.9-16.6H.1Z" fill="#fde047" />
      <Dot x={4} y={-20.6} r={2.2} fill="#fef9c3" stroke="#eab308" sw={0.5} />
      <Line d="M2.4-20.6h3.2M4-22.2v3.2" stroke="#eab308" sw={0.3} />
      <Line d="M17.6-20l1-6l2.4-.6" stroke={petals} sw={0.7} />
      <Shape d="M14.6-22.6h5.2l-.6 6.6h-4Z" {...inked('#e0f2fe', 0.3)} />
      <Shape d="M15.2-21h4l-.4 4.5h-3.2Z" fill="#fde047" />
      <Sliding v="26 -31;22 -34;28 -34;26 -31" d={6} ease>
        <Scaling v="1 1;.3 1;1 1" d={0.5}>
          <BothSides>
            <Shape d="M0 0C1-4.4 5.4-3 3 0C4.4 3 .6 3.4 0 0Z" {...inked('#93c5fd', 0.25)} />
          </BothSides>
        </Scaling>
        <Line d="M0-1.2v2.8" stroke="#1f2937" sw={0.6} />
      </Sliding>
    </At>
  )
}
