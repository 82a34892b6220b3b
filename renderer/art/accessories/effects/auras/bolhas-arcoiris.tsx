/*
 * Draws soap bubbles that wobble upwards, shift through the rainbow and burst into a star, with
 * small rings rising among them. The layer picks which bubbles and rings are drawn. Each
 * RainbowBubble runs several animations on one duration and phase, and the shared BURST moment
 * ties its arrival, swelling and star together.
 */
import {
  AnimAttr,
  AnimTransform,
  At,
  auraStarPath,
  Dot,
  each,
  Fade,
  Oval,
  Shape,
  Sliding,
} from '../../../kit/index.ts'
import type { EffectProps } from '../../geometry.ts'
import { RisingPuff, type Phased } from '../../kit/auras.tsx'

const BUBBLE_RAINBOW_CYCLE = '#f472b6;#c084fc;#60a5fa;#2dd4bf;#a3e635;#fbbf24;#f472b6'

const RAINBOW_BUBBLES_BACK = [
  { x: 24, y: 98, r: 9, dx: 6, dy: 64, d: 7, b: 0 },
  { x: 96, y: 100, r: 8, dx: -6, dy: 60, d: 8, b: 2.5 },
  { x: 14, y: 86, r: 6, dx: 4, dy: 50, d: 6, b: 4.5 },
  { x: 104, y: 88, r: 7, dx: -5, dy: 58, d: 7.5, b: 1.2 },
  { x: 48, y: 96, r: 6, dx: -4, dy: 70, d: 9, b: 3.5 },
] as const

const RAINBOW_BUBBLES_FRONT = [
  { x: 20, y: 102, r: 10, dx: 6, dy: 66, d: 7.5, b: 1 },
  { x: 100, y: 104, r: 9, dx: -5, dy: 70, d: 8.5, b: 3.7 },
  { x: 110, y: 92, r: 5, dx: -4, dy: 44, d: 6.5, b: 5.2 },
] as const

/**
 * The keys are the layer names, so the layer indexes this directly.
 */
const RINGS = {
  back: [
    { x: 32, y: 100, dy: 38.5, d: 6.1, b: 1 },
    { x: 90, y: 98, dy: 44, d: 7.3, b: 4 },
  ],
  front: [
    { x: 8, y: 100, dy: 49.5, d: 5.4, b: 2.4 },
    { x: 114, y: 98, dy: 37.4, d: 6.6, b: 0.6 },
  ],
}

/** The share of its loop at which a bubble has arrived, and bursts. */
const BURST = 0.86

/**
 * For x 24, y 98, dx 6, dy 64 and d 7, the bubble swings right to (30, 78.8), left to (20.4,
 * 56.4), and bursts at (26.4, 34) after 0.86 * 7 = 6.02 seconds.
 */
function RainbowBubble({ x, y, r, dx, dy, d, b }: Phased & Record<'x' | 'y' | 'r' | 'dx' | 'dy', number>) {
  // Listed twice in the path, so the bubble holds still from BURST to the end of the loop while it
  // bursts.
  const top = [0.4 * dx, -dy]
  // The star sits outside the faded group, or it would vanish with the bubble. It peaks at 0.91,
  // when the bubble is a little over half faded. Each k needs as many entries as its v, and only
  // the colour cycles may leave the common duration.
  return (
    <At x={x} y={y}>
      <Sliding
        v={[[0, 0], [dx, -0.3 * dy], [-0.6 * dx, -0.65 * dy], top, top]}
        k={[0, 0.28, 0.56, BURST, 1]}
        d={d}
        b={b}
      >
        <g opacity={0}>
          <Fade v={[0, 1, 1, 0, 0]} k={[0, 0.1, BURST, 0.95, 1]} d={d} b={b} />
          <Dot r={r} fill="#f472b6" fillOpacity={0.2} stroke="#f472b6" sw={1.4} strokeOpacity={0.9}>
            <AnimAttr a="fill" v={BUBBLE_RAINBOW_CYCLE} d={0.6 * d} b={b} />
            <AnimAttr a="stroke" v={BUBBLE_RAINBOW_CYCLE} d={0.6 * d} b={b + 1.5} />
            <AnimAttr a="r" v={[r, r, 1.45 * r]} k={[0, BURST, 1]} d={d} b={b} />
          </Dot>
          <Oval
            x={-0.38 * r}
            y={-0.42 * r}
            rx={0.3 * r}
            ry={0.16 * r}
            turn={-35}
            fill="#fff"
            fillOpacity={0.75}
          />
        </g>
        <Shape d={auraStarPath(0.9 * r)} fill="#fff" o={0}>
          <Fade v={[0, 0, 1, 0]} k={[0, BURST, 0.91, 1]} d={d} b={b} />
          <AnimTransform type="scale" v={[0.2, 0.2, 1.3, 0.5]} k={[0, BURST, 0.92, 1]} d={d} b={b} />
        </Shape>
      </Sliding>
    </At>
  )
}

export function RainbowBubblesAura({ layer }: EffectProps) {
  // The spread copies whichever read-only table was chosen into one plain array.
  return (
    <>
      {each([...(layer === 'back' ? RAINBOW_BUBBLES_BACK : RAINBOW_BUBBLES_FRONT)], (bubble) => (
        <RainbowBubble {...bubble} />
      ))}
      {each(RINGS[layer], (ring) => (
        <RisingPuff {...ring} dx={3} sv={[1, 1.3]} ov={[0, 0.85, 0.85, 0]} ok={[0, 0.1, 0.8, 1]}>
          <Dot r={2.3} stroke="#e0f2fe" sw={0.9} />
        </RisingPuff>
      ))}
    </>
  )
}
