/*
 * Draws a decorated tree with sagging light strings, presents, a pulsing star and falling snow.
 * Wires and bulbs are worked out once at module load from the tier sizes, so they follow the slope
 * of the branches. The component then paints trunk, tiers, wires, bulbs, presents and star in that
 * order, each layer over the last.
 */
import {
  AnimAttr,
  At,
  Box,
  cyclePick,
  Dot,
  each,
  Fade,
  fivePointStarPath,
  GroundShadow,
  Line,
  Oval,
  path,
  Scaling,
  Shape,
} from '../../../../kit/index.ts'
import { DecorTwinkleStar } from '../../../blocks/decor-twinkle-star.tsx'
import { Speck } from '../../../blocks/speck.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

const AXIS = 211
const BLUE = '#38bdf8'
/**
 * Neighbouring tiers overlap, as the second starts at 80 while the first ends at 90. They are
 * painted in this order, so a lower tier's tip lies over the skirt above it. Strings refer to
 * tiers by index, so reordering this list moves the lights too.
 */
const TIERS = [
  { top: 68, base: 90, half: 13, bulge: 5 },
  { top: 80, base: 110, half: 21, bulge: 6 },
  { top: 96, base: 132, half: 28, bulge: 7 },
]
/**
 * This is the depth of the curve's control point, and a quadratic curve reaches half of it: a wire
 * hangs 3.4 at its middle.
 */
const WIRE_SAG = 6.8
/** `down` is how far down its tier a string hangs. */
const STRINGS = [
  { tier: 0, down: 0.75, count: 3 },
  { tier: 1, down: 0.55, count: 4 },
  { tier: 1, down: 0.9, count: 5 },
  { tier: 2, down: 0.45, count: 5 },
  { tier: 2, down: 0.82, count: 6 },
].map(({ tier, down, count }) => {
  const { top, base, half } = TIERS[tier]
  // The tier's side is a quadratic curve with its control point at 0.55 of the way, and this is
  // that curve solved at `down`: 2 × 0.55 = 1.1 and 1 - 1.1 = -0.1. Changing 0.55 in `Tier` means
  // changing both numbers here.
  const share = 1.1 * down - 0.1 * down ** 2
  // The same share serves height and width, and 0.86 keeps the wire ends inside the edge. For tier
  // 0 at 0.75 the share is 0.769, so y is about 84.9 and reach about 8.6.
  return { y: top + (base - top) * share, reach: 0.86 * half * share, count }
})
const BULBS = STRINGS.flatMap(({ y, reach, count }) =>
  Array.from({ length: count }, (_, bulb) => {
    // Half steps keep bulbs off the wire ends: three bulbs sit at 1/6, 1/2 and 5/6.
    const along = (bulb + 0.5) / count
    // This is the wire's own curve at `along`, so bulbs sit exactly on it. On the first string the
    // middle bulb lands at x 211 and 3.4 below the ends. A change to the wire path below must be
    // repeated here.
    return { x: AXIS + reach * (2 * along - 1), y: y + 2 * WIRE_SAG * along * (1 - along) }
  }),
)
const SNOWFLAKES = [
  { x: 190, y: 80, begin: 0 },
  { x: 201, y: 76, begin: 1.3 },
  { x: 224, y: 78, begin: 2.4 },
  { x: 233, y: 82, begin: 0.8 },
]

/**
 * Works in coordinates centred on the trunk, so the left half is the right half with its signs
 * flipped.
 */
function Tier({ top, base, half, bulge, fill }: (typeof TIERS)[number] & { fill: string }) {
  const [waist, middle] = [0.55 * half, top + 0.55 * (base - top)]
  // Starts with its own move command, so it can open both the full outline and the shaded right
  // half.
  const rightSide = path`M0 ${top}Q${waist} ${middle} ${half} ${base}`
  // The shade follows exactly half of the bottom curve: its control point and its end both lie at
  // `base + bulge / 2`, 92.5 for the top tier. The dashed white line along the hem stops 1 short
  // of both corners.
  return (
    <At x={AXIS}>
      <Shape
        d={path`${rightSide}Q0 ${base + bulge} ${-half} ${base}Q${-waist} ${middle} 0 ${top}Z`}
        fill={fill}
      />
      <Shape
        d={path`${rightSide}Q${half / 2} ${base + bulge / 2} 0 ${base + bulge / 2}Z`}
        fill="#000"
        o={0.16}
      />
      <Line
        d={path`M0 ${top + 3}Q${-0.8 * waist} ${middle} ${-0.8 * half} ${base - 2}`}
        stroke="#fff"
        sw={1.4}
        o={0.15}
      />
      <Line
        d={path`M${1 - half} ${base}Q0 ${base + bulge} ${half - 1} ${base}`}
        stroke="#fff"
        sw={2}
        strokeDasharray="5 2.2"
        o={0.85}
      />
    </At>
  )
}

/**
 * Placed in room coordinates and painted after the lights, so the boxes stand in front of the
 * lowest branches. The blue box keeps its colour in all variants.
 */
function Presents({ gold, red }: { gold: string; red: string }) {
  return (
    <g>
      <Box x={187} y={128} w={14} h={12} r={1.5} fill={red} />
      <Shape d="M193 128h2.6v12H193ZM187 133h14v2.4H187Z" fill={gold} />
      <Oval x={192} y={126.6} rx={2.6} ry={1.6} turn={-25} fill={gold} />
      <Oval x={196.6} y={126.6} rx={2.6} ry={1.6} turn={25} fill={gold} />
      <Box x={222} y={131} w={12} h={9} r={1.5} fill={BLUE} />
      <Shape d="M227 131h2.4v9H227ZM222 134.4h12v2H222Z" fill="#fff" o={0.9} />
      <Box x={207} y={134} w={9} h={7} r={1.2} fill={gold} />
      <Box x={210.6} y={134} w={1.8} h={7} fill={red} />
    </g>
  )
}

export function ArvoreLuzesArt({ c: [needles, gold, red] }: RoomArtProps) {
  return (
    <g>
      <GroundShadow cx={AXIS} cy={142} rx={29} ry={3.6} />
      <Box x={206.5} y={128} w={9} h={13} r={1.5} fill="#78350f" />
      {each(TIERS, (tier) => (
        <Tier {...tier} fill={needles} />
      ))}
      <Oval x={AXIS} y={72} rx={3.2} ry={2.2} fill="#fff" o={0.9} />
      {each(STRINGS, ({ y, reach }) => (
        <Shape
          d={path`M${AXIS - reach} ${y}q${reach} ${WIRE_SAG} ${2 * reach} 0`}
          stroke="#422006"
          sw={0.7}
        />
      ))}
      {each(BULBS, (bulb, at) => {
        // Halo and core share this timing, so they swell and brighten together. The index runs on
        // across the strings, and the remainder keeps delays under 2 seconds: bulb 5 waits 1.85,
        // bulb 6 only 0.22.
        const twinkle = { d: 1.9, begin: (0.37 * at) % 2 }
        // The colour is set on the group because neither dot names a fill.
        return (
          <g fill={cyclePick([gold, red, BLUE, '#fff7ed'], at)}>
            <Dot {...bulb} r={3} o={0.3}>
              <AnimAttr a="r" v={[2.2, 4.4, 2.2]} {...twinkle} />
              <Fade v={[0.12, 0.6, 0.12]} {...twinkle} />
            </Dot>
            <Dot {...bulb} r={1.35}>
              <Fade v={[0.6, 1, 0.6]} {...twinkle} />
            </Dot>
          </g>
        )
      })}
      <Presents gold={gold} red={red} />
      <At x={AXIS} y={64}>
        <Dot r={8} fill={gold} o={0.4}>
          <AnimAttr a="r" v={[8, 12, 8]} d={2.2} />
          <Fade v={[0.4, 0.1, 0.4]} d={2.2} />
        </Dot>
        <Scaling v={[1, 1.14, 1]} d={2.2}>
          <Shape d={fivePointStarPath(0, 0, 7, 0.4)} fill={gold} stroke="#fff" sw={0.6} />
          <Shape d="M0-4.2L1-1.4L0 0L-1-1.4Z" fill="#fff" o={0.7} />
        </Scaling>
      </At>
      {each(SNOWFLAKES, (flake) => (
        <Speck
          {...flake}
          r={1}
          fill="#fff"
          peak={0.9}
          way={[
            [0, 0],
            [-3, 16],
          ]}
          dur={4}
        />
      ))}
      <DecorTwinkleStar x={186} y={110} s={2.6} dur={3.1} begin={0.6} />
    </g>
  )
}
