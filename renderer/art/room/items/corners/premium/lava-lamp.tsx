/*
 * Draws a lava lamp whose wax blobs rise and sink inside tinted glass. The glass outline serves as
 * both the visible body and a clip, and the metal cap is painted last over its top edge.
 */
import { AnimAttr, Clip, Dot, Fade, GroundShadow, Line, Oval, Shape, url } from '../../../../kit/index.ts'
import { trapezoidPath } from '../../../blocks/outlines.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Used for the fill and the clip alike, so a new shape changes both together.
 */
const GLASS = 'M206.5 119L202 76Q202 71 205 69H217Q220 71 220 76L215.5 119Z'

export function LavaLampArt({ c: [wax, paleWax, metal], uid }: RoomArtProps) {
  // The wax pool is wider than the glass at its height and needs the clip; the highlight reuses
  // that clip by id. The blobs are not clipped, so their paths must stay within the walls by their
  // numbers alone. Their cycles of 7, 9 and 5.5 seconds keep the pattern from repeating soon.
  return (
    <g>
      <GroundShadow cx={211} cy={142} rx={14} />
      <Oval x={211} y={100} rx={24} ry={34} fill={wax} o={0.09}>
        <Fade v={[0.09, 0.18, 0.09]} d={4} />
      </Oval>
      <Shape d={trapezoidPath([122, 206, 216], [140, 203, 219])} fill={metal} />
      <Shape d="M205 140L207 128" stroke="#fff" sw={1} o={0.2} />
      <Shape d={trapezoidPath([119, 207, 215], [123, 205, 217])} fill={metal} />
      <Shape d={GLASS} fill={wax} o={0.28} />
      <Clip id={`${uid}-glass`} shape={GLASS}>
        <Oval x={211} y={113} rx={7} ry={4} fill={wax} />
      </Clip>
      <Dot x={211} y={110} r={3} fill={wax}>
        <AnimAttr a="cy" v={[110, 82, 110]} d={7} />
        <AnimAttr a="r" v={[3, 5.2, 3]} d={7} />
      </Dot>
      <Dot x={209} y={88} r={3} fill={paleWax} o={0.85}>
        <AnimAttr a="cy" v={[88, 108, 88]} d={9} />
        <AnimAttr a="cx" v={[209, 213, 209]} d={9} />
      </Dot>
      <Dot x={213} y={106} r={2.2} fill={wax}>
        <AnimAttr a="cy" v={[106, 90, 106]} d={5.5} />
      </Dot>
      <Line
        d="M205 75L204 83M205 90L204.5 110"
        stroke="#fff"
        sw={1.6}
        o={0.4}
        clipPath={url(`${uid}-glass`)}
      />
      <Shape d="M203 72L204.5 66H217.5L219 72Q211 67 203 72Z" fill={metal} />
      <Dot x={211} y={64} r={2.4} fill={metal} />
    </g>
  )
}
