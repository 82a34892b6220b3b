/*
 * Draws a small glass house on a stone plinth, with plants, flowers and crystals inside. The
 * contents are painted first, then the translucent glass and the frame over them, so they look as
 * if they stand behind the panes. Everything rises from y = 139, the top of the plinth, which the
 * outline, the stems and the bars share.
 */
import {
  AnimTransform,
  At,
  BothSides,
  Box,
  Dot,
  each,
  Fade,
  GroundShadow,
  Line,
  Linear,
  seriesPath,
  Shape,
  SIDES,
  times,
  TwinkleStar,
  url,
} from '../../../../kit/index.ts'
import { CrystalShard } from '../../../blocks/crystal-shard.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * The bars drawn later follow this outline. The roof climbs 26 over 25 across, so at x = 198 and
 * 224 it is at about 89.5, where the side uprights stop.
 */
const HOUSE = 'M186 139V102L211 76L236 102V139Z'

/**
 * Holds x, the height of the bloom and the petal colour; a larger y means a shorter stem, 9 units
 * for 130. `as const` keeps x and y typed as numbers, where a plain array would mix them with the
 * strings.
 */
const FLOWERS = [
  [193, 121, '#f472b6'],
  [203, 124, '#fde047'],
  [230, 118, '#f472b6'],
  [222, 127, '#fb923c'],
  [214, 130, '#c084fc'],
] as const

/** Pairs of leaves up a stem that stands on the plinth. */
function LeafyPlant({ x, pairs, color }: { x: number; pairs: number; color: string }) {
  // Leaf pairs sit 6 apart, starting 3 above the plinth. With four pairs the stem is 24 tall, the
  // leaves start at 3, 9, 15 and 21, and the tip leaf reaches from 22 to 31.
  return (
    <At x={x} y={139} fill={color}>
      <Shape d={`M0 0V${-6 * pairs}`} stroke={color} sw={0.8} />
      <BothSides>
        {times(pairs, (pair) => (
          <Shape d={`M0 ${-3 - 6 * pair}q1-6 7-6q-1 6-7 6Z`} />
        ))}
      </BothSides>
      <Shape d={`M0 ${2 - 6 * pairs}q-3.6-5 0-9q3.6 4 0 9Z`} />
    </At>
  )
}

export function EstufaCristalArt({ c: [glass, frame, leaves], uid }: RoomArtProps) {
  // The plinth's joints fall at 193, 202 and so on to 229, cutting its width of 54 into six stones
  // of 9. The glint crosses the glass in the first quarter of its 7 s cycle, 1.75 s, and its fade
  // must end at that same key time, or it would stay visible where it stops.
  return (
    <g>
      <Linear
        id={`${uid}-gl`}
        dir="diagonal"
        stops={[
          [0, '#fff', 0.55],
          [0.5, glass, 0.28],
          [1, '#fff', 0.45],
        ]}
      />
      <GroundShadow cx={211} cy={146} rx={30} ry={3.6} />
      <Box x={184} y={139} w={54} h={7} fill="#a8a29e" stroke="#57534e" sw={0.6} />
      <Shape
        d={`M184 142.5H238${seriesPath(5, (joint) => `M${193 + 9 * joint} 139v7`)}`}
        stroke="#57534e"
        sw={0.4}
      />

      <LeafyPlant x={195} pairs={4} color={leaves} />
      <LeafyPlant x={227} pairs={4} color={leaves} />
      <LeafyPlant x={209} pairs={1} color="#65a30d" />
      {each(FLOWERS, ([x, y, petals]) => (
        <>
          <Shape d={`M${x} 139V${y}`} stroke="#3f6212" sw={0.5} />
          <Dot x={x} y={y} r={2} fill={petals} />
          <Dot x={x} y={y} r={0.7} fill="#fff7d6" />
        </>
      ))}
      <Shape d="M211 139V124" stroke="#92400e" sw={1.6} />
      <CrystalShard x={211} y={124} w={9} h={22} a="#7dd3fc" b="#0284c7" c="#e0f2fe" />
      {each(SIDES, (side) => (
        <CrystalShard
          x={211 + 6 * side}
          y={126}
          w={6}
          h={13}
          tilt={24 * side}
          a="#a5f3fc"
          b="#0891b2"
          c="#fff"
        />
      ))}

      <Shape d={HOUSE} fill={url(`${uid}-gl`)} stroke={frame} sw={1.3} />
      <Shape d="M186 106H236M186 122H236M198 139V89.5M211 139V76M224 139V89.5" stroke={frame} sw={0.6} />
      <Shape d="M186 102H236M198 89.5L211 102L224 89.5" stroke={frame} sw={0.5} />
      <Shape d="M211 76V68" stroke={frame} sw={0.9} />
      <Shape d="M211 69l7 2l-7 2Z" fill="#b91c1c" />
      <Dot x={211} y={68} r={1} fill="#fde047" />
      <Line d="M191 134L201 92" stroke="#fff" sw={2} o={0}>
        <AnimTransform type="translate" v="-6 0;36 0;36 0" k={[0, 0.25, 1]} d={7} />
        <Fade v={[0, 0.5, 0, 0]} k={[0, 0.12, 0.25, 1]} d={7} />
      </Line>
      <TwinkleStar x={205} y={88} />
      <TwinkleStar x={227} y={102} r={1.2} fill="#bae6fd" begin={-1} />
    </g>
  )
}
