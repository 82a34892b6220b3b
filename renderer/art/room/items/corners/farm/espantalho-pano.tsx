/*
 * Draws a patched scarecrow swaying on a post, with a crow beside its head. Shirt, arms, head and
 * hat move as one group about (211, 92), while the post and the crow stay outside it. The outline
 * of the shirt and the straw in the sleeves are path strings built once, when the module loads.
 */
import {
  Box,
  Dot,
  GroundShadow,
  Line,
  Oval,
  path,
  seriesPath,
  Shape,
  sinHash,
  Sliding,
} from '../../../../kit/index.ts'
import { SwayGroup } from '../../../blocks/sway-group.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

const INK = '#1c1917'
const SEAM = '#7c2d12'

/**
 * The hem runs from right to left and zigzags between about 123 and 127 to look torn.
 */
const SHIRT =
  'M197 92H225L229 100L225 126L220 123L217 127L213 124L209 127L205 124L201 127L198 123L197 122L193 96Z'
const SLEEVE_STRAW = seriesPath(4, (stalk) => {
  // The four stalks start 2 apart, from y 95 to 101, inside the cuff. `fall` runs from -1.5 to
  // 1.5, so the upper ones point up and the lower ones down, like a fan.
  const [y, fall] = [95 + 2 * stalk, stalk - 1.5]
  // One stalk for each sleeve, mirrored by sign. The seed is shifted by 5 on the right, so the two
  // sides don't get matching lengths.
  return path`M188 ${y}l${-4 - 3 * sinHash(stalk)} ${fall}M234 ${y}l${4 + 3 * sinHash(stalk + 5)} ${fall}`
})

function Crow() {
  // The values are full positions, not small offsets: they both place the crow at (228, 94) and
  // lift it by 0.6. Its shapes are therefore drawn around its feet at the origin.
  return (
    <Sliding v="228 94;228 93.4;228 94" d={1.6}>
      <Oval y={-2.4} rx={3.4} ry={2.6} fill="#1f2937" />
      <Dot x={2.4} y={-5} r={1.9} fill="#1f2937" />
      <Dot x={3} y={-5.4} r={0.45} fill="#fff" />
      <Shape d="M4.2-5L6.2-4.5L4.2-4Z" fill="#f59e0b" />
    </Sliding>
  )
}

export function EspantalhoPanoArt({ c: [shirt, sack, patch] }: RoomArtProps) {
  const cloth = { fill: shirt, stroke: SEAM, sw: 0.7 }
  // Carries no colour, so each patch passes its own stroke next to it.
  const stitched = { sw: 0.5, strokeDasharray: '1 0.8' }
  const straw = { fill: '#c9a06c', stroke: '#7d5a35', sw: 0.6 }
  // The post is painted first, so the clothes and the head hide its upper part.
  return (
    <g>
      <GroundShadow cx={211} cy={146} rx={15} />
      <Line d="M211 146V82" stroke="#6b4423" sw={3} />
      <Shape d="M211 146V82" stroke="#8a5a2b" sw={1.2} />
      <SwayGroup x={211} y={92} deg={2.5} dur={4.4}>
        <Line d="M186 96H236" stroke="#6b4423" sw={2.6} />
        <Shape d={SHIRT} {...cloth} />
        <Shape d="M197 92L188 94L189 102L198 100ZM225 92L234 94L233 102L224 100Z" {...cloth} />
        <Box x={202} y={104} w={7} h={7} turn={[-8, 205, 107]} fill={patch} stroke="#365314" {...stitched} />
        <Box x={215} y={110} w={6} h={6} turn={10} fill="#fde68a" stroke="#a16207" {...stitched} />
        <Line d={SLEEVE_STRAW} stroke="#d9a520" sw={0.8} />

        <Dot x={211} y={80} r={11} fill={sack} stroke="#a16207" sw={0.8} />
        <Shape d="M204 88Q211 92 218 88" stroke={SEAM} strokeDasharray="1.4 1" />
        <Line d="M205 76l4 4m0-4l-4 4M214 76l4 4m0-4l-4 4" stroke={INK} sw={1.1} />
        <Line d="M205 85Q211 88 217 85" stroke={INK} sw={0.9} />
        <Shape d="M205 85v1.6M209 86.3v1.6M213 86.3v1.6M217 85v1.6" stroke={INK} sw={0.5} />
        <Oval x={211} y={71.5} rx={16} ry={3.2} {...straw} />
        <Shape d="M202 71C202 59 220 59 220 71Z" {...straw} />
        <Shape d="M202.4 69Q211 71 219.6 69L219.2 67Q211 69 202.8 67Z" fill="#7f1d1d" />
      </SwayGroup>
      <Crow />
    </g>
  )
}
