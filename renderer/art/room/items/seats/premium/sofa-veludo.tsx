/*
 * Draws a velvet sofa with gold trim, layered from legs and back through base and seat cushions to
 * the arms, a tilted pillow and sparkles. The order matters, as the arms cover the ends of the
 * base and its row of nails.
 */
import {
  At,
  Box,
  Dot,
  each,
  Fade,
  GroundShadow,
  Line,
  Oval,
  path,
  Shape,
  times,
} from '../../../../kit/index.ts'
import { AnimatedSparkle } from '../../../blocks/animated-sparkle.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Left open on purpose: the fill closes it down to y 122, while the gold line follows just this
 * top edge and leaves the sides and bottom bare.
 */
const CAMELBACK = 'M10 110Q12 94 29 92Q50 85 71 92Q88 94 90 110'

export function SofaVeludoArt({ c: [velvet, sheen, gold] }: RoomArtProps) {
  const piped = { fill: velvet, stroke: gold, sw: 0.9 }
  // The folds count from the middle one, index 2. The first, at x 23, starts at 94 + 0.6 * 2 =
  // 95.2 and bows to 21.5; the middle starts at 94 and stays straight. Their delays grow by 0.45,
  // so the shimmer travels from left to right. The seat cushions end at 49.5 and begin at 50.5,
  // which leaves the seam. The pillow's gold border is a larger box showing 2.5 all round the
  // velvet one.
  return (
    <g>
      <GroundShadow cx={50} cy={144} rx={46} ry={3.6} />
      {each([15, 85], (x) => (
        <g fill={gold}>
          <Box x={x - 2} y={132} w={4} h={9} r={1} />
          <Dot x={x} y={134} r={2.2} />
          <Oval x={x} y={142} rx={3.4} ry={1.4} />
        </g>
      ))}
      <Shape d={`${CAMELBACK}V122H10Z`} fill={velvet} />
      <Shape d={CAMELBACK} stroke={gold} sw={1.5} />
      {each([23, 36, 50, 64, 77], (x, at) => (
        <>
          <Shape
            d={path`M${x} ${94 + 0.6 * Math.abs(at - 2)}Q${x + 1.5 * Math.sign(at - 2)} 104 ${x} 114`}
            stroke={sheen}
            sw={1.8}
            o={0.38}
          >
            <Fade v={[0.25, 0.55, 0.25]} d={3.4} begin={0.45 * at} />
          </Shape>
          {each([102, 110], (y) => (
            <Dot x={x} y={y} r={1.3} fill={gold} />
          ))}
        </>
      ))}
      <Box x={9} y={125} w={82} h={9} r={2.5} fill={velvet} />
      <Shape d="M9 128.2H91" stroke={gold} sw={1} />
      {times(14, (nail) => (
        <Dot x={13 + 5.8 * nail} y={131} r={0.9} fill={gold} o={0.9} />
      ))}
      {each([15, 50.5], (x) => (
        <Box x={x} y={112} w={34.5} h={15} r={5} {...piped} />
      ))}
      {each([18, 54], (x) => (
        <Box x={x} y={113.5} w={28} h={5} r={2.5} fill={sheen} o={0.5} />
      ))}
      {each([4, 82], (x) => (
        <At x={x}>
          <Box y={102} w={14} h={32} r={7} {...piped} />
          <Dot x={7} y={106} r={5.4} fill={sheen} o={0.55} />
          <Dot x={7} y={106} r={3} stroke={gold} sw={1} />
          <Dot x={7} y={106} r={1} fill={gold} />
          <Shape d="M1 124H13" stroke={gold} sw={1} />
          {times(3, (nail) => (
            <Dot x={3.5 + 3.5 * nail} y={127.5} r={0.8} fill={gold} />
          ))}
        </At>
      ))}
      <At turn={[-14, 31, 112]}>
        <Box x={21} y={101} w={19} h={15} r={4} fill={gold} />
        <Box x={23.5} y={103.5} w={14} h={10} r={3} fill={velvet} />
        <Shape
          d="M30.5 105.5L31.5 107.9L33.9 108.1L32.1 109.7L32.7 112.1L30.5 110.8L28.3 112.1L28.9 109.7L27.1 108.1L29.5 107.9Z"
          fill={gold}
        />
        <Line d="M21 116l-2 4M30.5 116v5M40 116l2 4" stroke={gold} sw={1} />
      </At>
      <AnimatedSparkle x={30} y={92} s={1.1} />
      <AnimatedSparkle x={70} y={96} s={0.9} fill={gold} dur={2.9} begin={1} />
      <AnimatedSparkle x={91} y={102} s={0.8} dur={2.2} begin={0.5} />
      <AnimatedSparkle x={8} y={118} s={0.8} fill={gold} dur={3} begin={1.6} />
    </g>
  )
}
