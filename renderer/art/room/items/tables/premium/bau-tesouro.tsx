/*
 * Draws an open treasure chest in absolute coordinates centred on x 120. The lid, the heap of
 * gold, coins and gems are painted first and the chest's front afterwards, so the treasure seems
 * to sit inside. Sparkles come last, above everything.
 */
import { Box, Dot, each, Fade, GroundShadow, Line, Oval, Shape } from '../../../../kit/index.ts'
import { AnimatedSparkle } from '../../../blocks/animated-sparkle.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Outlines the coins and metal fittings and fills the rivets.
 */
const BRONZE = '#b45309'
/**
 * Used for the chest's outline, the plank seams and the keyhole.
 */
const DARK_WOOD = '#451a03'
/**
 * Centres of the coins. Later entries overlap earlier ones, so the order is the stacking. The
 * lowest, at y 124.5, reaches 126.2 with its radius of 1.7 and stays just clear of the front
 * panel, which begins at 127 and would cut off anything lower.
 */
const COINS = [
  [106, 121],
  [114, 117.5],
  [123, 116],
  [131, 119.5],
  [136, 123],
  [118, 122],
  [126, 122.5],
  [110, 124.5],
]

/**
 * Colours are used flat and nothing here defines an id, so uid is not taken from the props.
 */
export function BauTesouroArt({ c: [wood, gold, coin] }: RoomArtProps) {
  // Common look of straps, bands, lock and clasp. The lock sets sw after the spread, which is why
  // its 0.7 wins over the 0.5 here.
  const fitting = { fill: gold, stroke: BRONZE, sw: 0.5 }
  // The heap's path goes down to y 128, one unit behind the front panel, so no gap opens between
  // them. Rivets are placed from their strap: 103 + 2.5 = 105.5 is the middle of a strap 5 wide.
  // The bands start at 96 and are 48 wide, standing out by one unit on either side of the body.
  return (
    <g>
      <GroundShadow cx={120} cy={143} rx={27} o={0.2} />
      <Oval x={120} y={116} rx={30} ry={14} fill={gold} o={0.1}>
        <Fade v={[0.06, 0.2, 0.06]} d={2.2} />
      </Oval>
      <Shape d="M97 128L100 109.5Q120 103 140 109.5L143 128Z" fill="#5b2a0d" stroke={gold} sw={1.2} />
      <Shape d="M102 110.5Q120 105 138 110.5" stroke={gold} sw={0.8} o={0.7} />
      <Shape d="M99 128Q106 113 120 112Q134 113 141 128Z" fill={gold} />
      {each(COINS, ([x, y]) => (
        <>
          <Oval x={x} y={y} rx={3.4} ry={1.7} fill={coin} stroke={BRONZE} sw={0.5} />
          <Oval x={x} y={y} rx={1.7} ry={0.8} stroke={BRONZE} sw={0.4} />
        </>
      ))}
      <g stroke="#fff" strokeWidth={0.3}>
        <Shape d="M117.2 113.6L118.4 116L117.2 118L116 116Z" fill="#ef4444" />
        <Dot x={109} y={119} r={1.8} fill="#38bdf8" />
        <Dot x={132} y={117.5} r={1.7} fill="#4ade80" />
      </g>
      <Line d="M142 130Q148 129 149 135" stroke={gold} sw={1.6} />
      <Dot x={148} y={135} r={1.6} {...fitting} />

      <Box x={97} y={127} w={46} h={15} r={1.5} fill={wood} stroke={DARK_WOOD} sw={0.8} />
      <Shape d="M97 132H143M97 137H143" stroke={DARK_WOOD} sw={0.7} o={0.7} />
      <Box x={97} y={127} w={46} h={3} fill="#000" o={0.18} />
      {each([103, 134], (x) => (
        <>
          <Box x={x} y={127} w={5} h={15} {...fitting} />
          {each([130, 139], (y) => (
            <Dot x={x + 2.5} y={y} r={0.7} fill={BRONZE} />
          ))}
        </>
      ))}
      {each([127, 140], (y) => (
        <Box x={96} y={y} w={48} h={2.4} r={1} {...fitting} />
      ))}
      <Box x={115} y={129} w={10} h={9} r={1.6} {...fitting} sw={0.7} />
      <Dot x={120} y={132.6} r={1.5} fill={DARK_WOOD} />
      <Line d="M120 133.2v3" stroke={DARK_WOOD} sw={1.1} />
      <Shape d="M99 129V141" stroke="#fff" sw={0.8} o={0.2} />
      <AnimatedSparkle x={110} y={110} s={1.1} dur={1.8} />
      <AnimatedSparkle x={128} y={107} s={0.9} fill={coin} dur={2.2} begin={0.7} />
      <AnimatedSparkle x={120} y={112} s={0.8} dur={2} begin={1.3} />
      <AnimatedSparkle x={138} y={114} s={0.7} fill={coin} begin={0.2} />
    </g>
  )
}
