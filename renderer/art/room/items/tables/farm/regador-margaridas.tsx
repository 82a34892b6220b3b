/*
 * Draws a watering can filled with swaying daisies, with a drop falling from its spout. The
 * flowers are painted before the can, whose body and dark opening then hide the stems' lower ends.
 * Sway and drip are separate loops that share no timing.
 */
import {
  AnimTransform,
  At,
  Dot,
  each,
  Fade,
  GroundShadow,
  Line,
  Oval,
  Shape,
  times,
} from '../../../../kit/index.ts'
import { SwayGroup } from '../../../blocks/sway-group.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Outlines use this fixed colour, so they keep their shade when the palette's `tin` changes.
 */
const EDGE = '#4b6b70'

/**
 * Here x and y mark the flower head, and `scale` enlarges the head but not the stem. Different
 * `begin` values keep the flowers from swaying in step.
 */
const DAISIES = [
  { x: 110, y: 106, scale: 1.05, begin: 0 },
  { x: 118, y: 102, scale: 1.2, begin: -1 },
  { x: 127, y: 108, scale: 1, begin: -2 },
  { x: 104, y: 112, scale: 0.85, begin: -1.5 },
]

export function RegadorMargaridasArt({ c: [tin, petals, heart] }: RoomArtProps) {
  // Nine petals at 40 degree steps fill the circle, and the heart covers their inner ends. The
  // stem for 110,106 bends through 109,116, halfway up from its foot at y 126. The drop hangs for
  // 1.5 s, then falls 22 units in the next 1.5 s, fading from 2.1 s on.
  return (
    <g>
      <GroundShadow cx={118} cy={143} rx={24} />
      {each(DAISIES, ({ x, y, scale, begin }) => (
        <SwayGroup x={x} y={126} deg={3} dur={3.2} begin={begin}>
          <Shape d={`M${x} 126Q${x - 1} ${(y + 126) / 2} ${x} ${y}`} stroke="#4d7c0f" sw={0.9} />
          <At x={x} y={y} scale={scale}>
            {times(9, (petal) => (
              <Oval
                y={-3.2}
                rx={1.1}
                ry={2.5}
                turn={[40 * petal, 0, 0]}
                fill={petals}
                stroke="#d6d3d1"
                sw={0.2}
              />
            ))}
            <Dot r={1.6} fill={heart} stroke="#ca8a04" sw={0.3} />
          </At>
        </SwayGroup>
      ))}
      <Shape d="M100 133L86 116L89 114L105 129Z" fill={tin} stroke={EDGE} sw={0.6} />
      <Shape d="M83 116L90 111L92 114L85 119Z" fill="#94b6ba" stroke={EDGE} sw={0.5} />
      <Shape d="M133 120C150 120 150 138 135 142" stroke={EDGE} sw={2.2} />
      <Shape d="M111 118Q122 108 133 118" stroke={EDGE} sw={1.8} />
      <Shape d="M99 120H136V138Q136 142 132 142H103Q99 142 99 138Z" fill={tin} stroke={EDGE} sw={0.7} />
      <Oval x={117.5} y={120} rx={18.5} ry={3} fill="#3f5a5e" stroke={EDGE} sw={0.6} />
      <Shape d="M99.5 126Q117.5 129 135.5 126M100.5 136Q117.8 139 135 136" stroke={EDGE} sw={0.5} />

      <Line d="M104 124V139" stroke="#fff" sw={1.6} o={0.28} />
      <Shape d="M123 129Q129 132 123 135Q125.4 132 123 129Z" fill="#000" o={0.1} />
      <Dot x={129} y={134} r={1.2} fill="#a16207" o={0.55} />
      <Dot x={112} y={138} r={0.8} fill="#a16207" o={0.5} />
      <Shape d="M84 118C85.2 120.6 84.7 121.4 84 121.4S82.8 120.6 84 118Z" fill="#7dd3fc">
        <Fade v={[0, 1, 1, 0]} k={[0, 0.1, 0.7, 1]} d={3} />
        <AnimTransform type="translate" v="0 0;0 0;0 22" k={[0, 0.5, 1]} d={3} />
      </Shape>
    </g>
  )
}
