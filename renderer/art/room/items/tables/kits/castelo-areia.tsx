/*
 * Draws a sandcastle in a moat, with a waving pennant and a bucket and spade. One path function
 * shapes the tall middle tower and the two side towers. Painting goes from back to front: moat,
 * pennant, middle tower, wall, side towers, gate. Sand and water are both listed in `Lighting`,
 * since both are used with `lit`.
 */
import {
  AnimAttr,
  At,
  Box,
  each,
  Fade,
  fivePointStarPath,
  GroundShadow,
  Line,
  Oval,
  path,
  seriesPath,
  Shape,
  SIDES,
} from '../../../../kit/index.ts'
import { darker, inked, lighter, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/** A tower from a bucket, standing on the origin. */
function towerPath(half: number, height: number): string {
  // A fifth of the width, for three merlons and two gaps: half 5.4 gives 2.16.
  const merlon = (2 * half) / 5
  // Two repeats cover four fifths; the `H` that follows in the outline draws the last merlon.
  const battlements = seriesPath(2, () => path`h${merlon}v2h${merlon}v-2`)
  // With half 7 and height 19, the side climbs from -7.8,0 to -6.2,-15, then steps out to -7 for a
  // collar 4 high.
  return path`M${-half - 0.8} 0L${0.8 - half} ${4 - height}H${-half}V${-height}${battlements}H${half}v4h-.8L${half + 0.8} 0Z`
}

export function CasteloAreiaArt({ c: [sand, flag, water], uid }: RoomArtProps) {
  // Sharing `wall` gives the sand surfaces one finish, while `hollow` darkens the openings.
  const [wall, hollow] = [lit(uid, sand), darker(sand, 0.55)]
  // Just the control points depend on `wave`, so the pennant stays fixed to its pole while it
  // bends. The animation starts and ends at -1.4 and so repeats without a jump.
  const pennant = (wave: number) => `M0-37.4q4 ${wave} 8 1.8q-4 ${wave + 1} -8 2Z`
  // The wall's four 6-unit repeats plus a last 3 run from -13.5 to 13.5. Side towers reach in to
  // 11 and cover its ends; the wall in turn hides the middle tower's foot at y -8.
  return (
    <At {...SLOT_ANCHOR.mesa}>
      <Lighting uid={uid} colors={[sand, water]} />
      <GroundShadow cx={0} cy={1} rx={35} />
      <Oval y={-1.6} rx={33} ry={5.4} {...wall} />
      <Oval y={-2.2} rx={27} ry={4} fill={water} />
      <Line d="M-22-.8h5M12 .4h6M-12 .6h4" stroke="#fff" sw={0.5}>
        <Fade v={[0.9, 0.2, 0.9]} d={3} />
      </Line>
      <Line d="M0-30V-37.6" stroke="#78350f" sw={0.6} />
      <Shape d={pennant(-1.4)} fill={flag}>
        <AnimAttr a="d" v={[-1.4, 1.6, -1.4].map(pennant)} d={1.6} />
      </Shape>
      <Shape d="M-4.6-25L0-32.4L4.6-25Z" {...wall} />
      <At y={-8}>
        <Shape d={towerPath(7, 19)} {...wall} />
      </At>
      <Shape d={`M-13.5-2.4V-15${seriesPath(4, () => 'h3v2h3v-2')}h3V-2.4Z`} {...wall} />
      {each(SIDES, (side) => (
        <At x={16.4 * side} y={-2.4}>
          <Shape d={towerPath(5.4, 19)} {...wall} />
          <Shape d="M-1.2-9v-2.6a1.2 1.2 0 0 1 2.4 0V-9Z" fill={hollow} />
          <Line d="M-4.4-15h8.8M-4-6h2.4M1-3.6h3" stroke={darker(sand)} sw={0.45} />
        </At>
      ))}
      <Shape
        d="M-1.4-17.4v-2.8a1.4 1.4 0 0 1 2.8 0v2.8ZM-3.6-2.4V-7a3.6 3.6 0 0 1 7.2 0v4.6Z"
        fill={hollow}
      />
      <Line d="M-5-6.6a5 5 0 0 1 10 0" stroke="#fff7ed" sw={1.2} strokeDasharray="0 1.95" />
      <Shape d="M-3.4-2.6h6.8L5 2.4H-5Z" {...inked('#b07a45', 0.35)} />
      <Line d="M-3.8-1h7.6M-4.3.7h8.6" stroke="#78350f" sw={0.3} />
      <Shape d={fivePointStarPath(16.6, -7.6, 2.6, 0.5)} {...inked(flag, 0.3)} />
      <Shape d="M-16.4-4.2l-2.4-2.6q2.4-2.8 4.8 0Z" {...inked('#fff1f2', 0.3)} />
      {/* The builder's bucket and spade */}
      <Line d="M25-7q4.4-9 9 0" stroke="#fff7ed" sw={0.6} />
      <Shape d="M25-7h9l-1.2 8.6h-6.6Z" {...lit(uid, water)} />
      <Box x={24.4} y={-7.8} w={10.2} h={1.7} r={0.8} {...inked(lighter(water), 0.3)} />
      <At x={-28} turn={-14}>
        <Rod d="M0-5V-12m-1.8 0h3.6" color={flag} sw={1} />
        <Shape d="M-2.6-6h5.2v4Q0 1.6-2.6-2Z" {...inked(flag, 0.4)} />
      </At>
    </At>
  )
}
