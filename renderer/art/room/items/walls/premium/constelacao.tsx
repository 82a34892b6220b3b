/*
 * Draws a framed night sky in which a constellation twinkles, its links pulse and a shooting star
 * crosses now and then. The star table feeds both the sparkles and the link paths, which are built
 * once when the module loads. Background, glow, distant stars, links and main stars are layered in
 * that order, so the links end beneath the stars.
 */
import {
  AnimAttr,
  AnimTransform,
  Box,
  Dot,
  each,
  Fade,
  glowStops,
  Line,
  polylinePath,
  Radial,
  Shape,
  sparkleCuspPath,
  url,
} from '../../../../kit/index.ts'
import type { RoomArtProps } from '../../../drawer.ts'

const CANVAS = { x: 34.5, y: 17.5, w: 51, h: 47, r: 2.5 }
/**
 * LINKS refers to these by position, so inserting or reordering a star rewires the constellation.
 */
const STARS = [
  { x: 40, y: 53, size: 2 },
  { x: 49, y: 42, size: 1.8 },
  { x: 60, y: 47, size: 2.2 },
  { x: 68, y: 36, size: 1.8 },
  { x: 78, y: 27, size: 2.4 },
  { x: 73, y: 55, size: 1.8 },
  { x: 57, y: 59, size: 1.6 },
]
/**
 * Each pair of star indexes becomes a path: [3, 4] joins (68, 36) to (78, 27). Star 2 is the hub
 * where three branches meet.
 */
const LINKS = [
  [0, 1],
  [1, 2],
  [2, 3],
  [3, 4],
  [2, 5],
  [2, 6],
].map((ends) => polylinePath(ends.map((star) => [STARS[star].x, STARS[star].y])))
const FAR_STARS = [
  [41, 24],
  [52, 21],
  [47, 31],
  [83, 44],
  [81, 61],
  [39, 40],
  [66, 22],
  [64, 62],
]
/**
 * Both animations of the shooting star take these five key times, so each needs exactly five
 * values. With a duration of 6 it is hidden until 4.2, brightest at 4.56 and gone by 5.28.
 */
const SHOOTING = { d: 6, k: [0, 0.7, 0.76, 0.88, 1] }

export function ConstelacaoArt({ c: [night, violet, starlight], uid }: RoomArtProps) {
  // Durations and delays come from the index, so neighbours do not blink together: distant star 5
  // gets a duration of 1.6 + 0.5 * 1 = 2.1 and a delay of 1.5. The shooting star's own opacity is
  // 0, which hides it whenever its fade is not running.
  return (
    <g>
      <Radial
        id={`${uid}-sky`}
        cx={0.5}
        cy={0.4}
        r={0.8}
        stops={[
          [0, violet, 0.55],
          [1, night],
        ]}
      />
      <Radial id={`${uid}-pulse`} stops={glowStops(starlight, 0.5)} />
      <Shape d="M44 16L60 9L76 16" stroke="#94a3b8" sw={0.7} />
      <Box x={32} y={15} w={56} h={52} r={4} fill={violet} />
      <Box {...CANVAS} fill={night} />
      <Box {...CANVAS} fill={url(`${uid}-sky`)} />
      <Dot x={62} y={41} r={16} fill={url(`${uid}-pulse`)}>
        <AnimAttr a="r" v={[16, 25, 16]} d={4} />
        <Fade v={[0.5, 1, 0.5]} d={4} />
      </Dot>
      {each(FAR_STARS, ([x, y], at) => (
        <Dot x={x} y={y} r={0.7} fill="#fff">
          <Fade v={[0.9, 0.2, 0.9]} d={1.6 + 0.5 * (at % 4)} begin={0.3 * at} />
        </Dot>
      ))}
      {each(LINKS, (link, at) => (
        <Shape d={link} stroke={starlight} sw={0.7} o={0.6}>
          <Fade v={[0.35, 0.9, 0.35]} d={3} begin={0.35 * at} />
        </Shape>
      ))}
      {each(STARS, ({ x, y, size }, at) => (
        <>
          <Dot x={x} y={y} r={2.2 * size} fill={starlight} o={0.22} />
          <Shape d={sparkleCuspPath(x, y, 2.4 * size)} fill={starlight}>
            <Fade v={[1, 0.35, 1]} d={1.4 + 0.6 * (at % 3)} begin={0.25 * at} />
          </Shape>
          <Dot x={x} y={y} r={0.6 * size} fill="#fff" />
        </>
      ))}
      <Line d="M52 20L44 26" stroke="#fff" sw={1} o={0}>
        <Fade v={[0, 0, 1, 0, 0]} {...SHOOTING} />
        <AnimTransform type="translate" v="-10 -6;-10 -6;0 0;14 9;14 9" {...SHOOTING} />
      </Line>
    </g>
  )
}
