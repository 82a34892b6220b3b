/*
 * Draws an open safe with gold bars on the upper shelf and coins below. The body, its glowing
 * interior and the shelves come first, then the contents, then the door seen edge-on at the left.
 * Two falling coins and the twinkles are painted last, in front of everything.
 */
import {
  AnimAttr,
  Box,
  Dot,
  each,
  Fade,
  GroundShadow,
  Linear,
  Oval,
  Radial,
  Shape,
  times,
  TwinkleDot,
  url,
} from '../../../../kit/index.ts'
import { MetalSheenGradient } from '../../../blocks/luxury.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

const DARK = '#0f172a'
/**
 * Spread into the resting coins of all three rows, so their outlines change together.
 */
const COIN_EDGE = { stroke: '#a16207', sw: 0.3 }

/** The lower left corner of each. */
const GOLD_BARS = [
  [195, 100],
  [206, 100],
  [217, 100],
  [201, 94],
  [212, 94],
]

/**
 * The rest props hand the same duration and start to all three animations, which must stay in
 * step. Shrinking rx from 2.6 to 0.6 and back twice makes the coin seem to flip as it drops from
 * 112 to 144. With d = 2.2 it fades in over the first 0.22 and out over the last 0.22.
 */
function FallingCoin({ x, ...fall }: { x: number; d: number; begin: number }) {
  return (
    <Oval x={x} y={118} rx={2.6} ry={2.6} fill="#fde047" stroke="#a16207" sw={0.5}>
      <AnimAttr a="cy" v={[112, 144]} ease="0.5 0 0.9 0.7" {...fall} />
      <AnimAttr a="rx" v={[2.6, 0.6, 2.6, 0.6, 2.6]} {...fall} />
      <Fade v={[0, 1, 1, 0]} k={[0, 0.1, 0.9, 1]} {...fall} />
    </Oval>
  )
}

export function CofreParticularArt({ c: [steel, goldColor, darkSteel], uid }: RoomArtProps) {
  // A reference to the sheen gradient declared in the markup below; the two ids must stay equal.
  const gold = url(`${uid}au`)
  // A bar is 12 wide at the foot and 6 high, so the upper row at y = 94 rests on the row at 100.
  // Coins on the shelf have bottoms at 118 + 1.8 = 119.8, just above the shelf line at 120, and
  // the second row is shifted by 4 to sit between them.
  return (
    <g>
      <Linear id={`${uid}st`} dir="diagonal" stops={['#94a3b8', steel, darkSteel]} />
      <MetalSheenGradient id={`${uid}au`} c={goldColor} />
      <Radial
        id={`${uid}in`}
        r={0.7}
        stops={[
          [0, '#fde68a', 0.55],
          [1, DARK, 1],
        ]}
      />
      <GroundShadow cx={211} cy={145} rx={28} ry={3.4} o={0.3} />
      <Box x={187} y={74} w={48} h={70} r={3} fill={url(`${uid}st`)} stroke={DARK} sw={0.8} />
      <Box x={192} y={79} w={38} h={60} r={2} fill={url(`${uid}in`)} stroke={DARK} sw={0.6} />
      <Shape d="M192 100H230M192 120H230" stroke="#1e293b" sw={1.2} />

      {each(GOLD_BARS, ([x, y]) => (
        <Shape d={`M${x} ${y}l2-6h8l2 6Z`} fill={gold} stroke="#854d0e" sw={0.3} />
      ))}
      {times(4, (coin) => (
        <Oval x={198 + 9 * coin} y={118} rx={4} ry={1.8} fill="#fbbf24" {...COIN_EDGE} />
      ))}
      {times(3, (coin) => (
        <Oval x={202 + 9 * coin} y={115} rx={4} ry={1.8} fill="#fde047" {...COIN_EDGE} />
      ))}
      {times(5, (coin) => (
        <Oval
          x={196 + 7.5 * coin}
          y={138 - (coin % 2)}
          rx={4.4}
          ry={2}
          fill={coin % 2 ? '#fde047' : '#fbbf24'}
          {...COIN_EDGE}
        />
      ))}

      <Shape d="M187 76L182 80V140L187 143Z" fill={darkSteel} stroke={DARK} sw={0.6} />
      <Dot x={184.5} y={110} r={2.2} fill={gold} />
      {each([86, 126], (y) => (
        <Box x={185} y={y} w={4} h={6} r={1} fill={gold} />
      ))}
      {each([190, 225], (x) => (
        <Box x={x} y={144} w={7} h={2} fill={DARK} />
      ))}
      <FallingCoin x={196} d={2.2} begin={0} />
      <FallingCoin x={224} d={2.6} begin={1.1} />
      <TwinkleDot x={200} y={90} />
      <TwinkleDot x={222} y={88} r={2.6} begin={0.9} />
      <TwinkleDot x={212} y={134} r={2.8} begin={1.7} />
    </g>
  )
}
