/*
 * Draws a dark crust with glowing pools, branching cracks, swelling bubbles and rising embers. The
 * cracks are painted three times from the same paths: a wide blurred glow, a lava line whose width
 * pulses, and a thin pale thread in the middle. The first two share their timing, so glow and line
 * swell together.
 */
import { round1 } from '#shared/numbers.ts'
import {
  AnimAttr,
  Blur,
  Dot,
  each,
  Fade,
  glowStops,
  hash01,
  Line,
  Oval,
  Radial,
  RisingMote,
  Shape,
  times,
  url,
} from '../../../kit/index.ts'
import { FloorBand } from '../../blocks/bands.tsx'
import type { RoomArtProps } from '../../drawer.ts'

/**
 * Branches start on a corner of another crack: the second leaves the first at 58 126 and the third
 * leaves the second at 104 132. Moving such a corner means moving the branch's start too. Each
 * string opens with an absolute M, so they can be joined into one path without stray connecting
 * lines.
 */
const CRACKS = [
  'M-10 112L18 120L30 114L58 126L50 138L80 146',
  'M58 126L88 122L104 132L100 144L124 150',
  'M104 132L132 128L150 138L176 132L196 142L240 136',
  'M88 122L98 110L92 104',
  'M150 138L158 150M176 132L188 120L214 118L240 108',
  'M30 114L24 104M196 142L204 150M18 120L6 134L-10 140',
]
/**
 * Centre and size of each pool. The oval is 1.4 by 0.45 times the size, so 30 gives radii of 42
 * and 13.5, flattened to lie on the floor.
 */
const POOLS = [
  [58, 126, 30],
  [120, 132, 36],
  [176, 134, 28],
  [90, 118, 18],
] as const
const BUBBLES = [
  [110, 140],
  [64, 118],
  [168, 124],
] as const
const ROCKS =
  'M40 132L49 128L56 133L48 139ZM132 112L142 109L148 114L139 118ZM186 128L195 125L200 131L191 134Z'

/**
 * Called with the same index for a crack's glow and for its line, which keeps them in step. Crack
 * 4 gets a period of 2.7 and an offset of 2.
 */
const pulse = (crack: number) => ({ d: 2 + 0.7 * (crack % 3), b: 0.5 * crack })

export function PisoLavaArt({ c: [crust, lava, heat], uid }: RoomArtProps) {
  // Bubbles have a resting radius of 0, so they stay unseen until their animation starts. Embers
  // get a negative begin, so they're already spread along their rise at first sight.
  return (
    <g>
      <Radial id={`${uid}-lh`} stops={glowStops(lava, 0.85, heat)} />
      <Blur id={`${uid}-lg`} by={2} margin={0.2} />
      <FloorBand fill={crust} />
      {each(POOLS, ([x, y, size], pool) => (
        <Oval x={x} y={y} rx={1.4 * size} ry={0.45 * size} fill={url(`${uid}-lh`)}>
          <Fade v={[0.5, 1, 0.5]} d={2.4 + 0.5 * pool} b={0.6 * pool} />
        </Oval>
      ))}
      <g filter={url(`${uid}-lg`)}>
        {each(CRACKS, (outline, crack) => (
          <Line d={outline} stroke={heat} sw={4}>
            <Fade v={[0.45, 1, 0.45]} {...pulse(crack)} />
          </Line>
        ))}
      </g>
      {each(CRACKS, (outline, crack) => (
        <Line d={outline} stroke={lava}>
          <AnimAttr a="stroke-width" v={[1, 2, 1]} {...pulse(crack)} />
        </Line>
      ))}
      <Line d={CRACKS.join('')} stroke="#fef3c7" sw={0.5} o={0.9} />
      <Shape d={ROCKS} fill="#000" o={0.3} />
      {each(BUBBLES, ([x, y], bubble) => (
        <Dot x={x} y={y} r={0} fill={lava} stroke="#fef3c7" sw={0.5}>
          <AnimAttr a="r" v={[0, 2.6, 0]} d={2.6 + 0.8 * bubble} b={bubble} />
        </Dot>
      ))}
      {times(14, (ember) => (
        <RisingMote
          x={8 + 224 * hash01(ember + 50)}
          y={146 - 20 * hash01(ember + 70)}
          r={round1(0.5 + 0.7 * hash01(ember))}
          fill={ember % 2 ? lava : '#fde68a'}
          rise={36}
          dur={3 + 3 * hash01(ember + 9)}
          begin={-5 * hash01(ember + 2)}
        />
      ))}
    </g>
  )
}
