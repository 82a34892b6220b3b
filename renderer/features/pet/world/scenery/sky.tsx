import {
  AnimTransform,
  At,
  curvedStarPath,
  Fade,
  Scaling,
  Dot,
  each,
  Line,
  Oval,
  path,
  Shape,
  times,
  url,
} from '#art/kit/index.ts'
import type { Painted } from './defs.tsx'
import { parkMiller } from './seeded.ts'

interface CloudProps extends Painted {
  x: number
  y: number
  w: number
  seed: number
  opacity?: number
}

export function Cloud2D({ p, x, y, w, seed, opacity = 0.95 }: CloudProps) {
  const next = parkMiller(seed)
  const puffs = Array.from({ length: 6 }, (_, i) => ({
    x: x - w / 2 + (i / 5) * w,
    y: y - Math.sin((i / 5) * Math.PI) * 0.16 * w - 3 * next(),
    r: w * (0.14 + 0.1 * next()),
  }))
  const fill = url(`${p}cloud`)
  return (
    <g opacity={opacity}>
      <Oval x={x} y={y + 0.06 * w} rx={0.58 * w} ry={0.09 * w} fill="#b8c7da" o={0.6} />
      {each(puffs, (puff) => (
        <Dot {...puff} fill={fill} />
      ))}
      <Oval x={x} y={y + 0.03 * w} rx={0.55 * w} ry={0.08 * w} fill={fill} />
      <Oval x={x - 0.15 * w} y={y - 0.12 * w} rx={0.14 * w} ry={0.05 * w} fill="#fff" o={0.8} />
    </g>
  )
}

interface SparkleProps {
  x: number
  y: number
  r?: number
  /** Seconds. */
  delay?: number
  dur?: number
  color?: string
}

export function Sparkle2D({ x, y, r = 2.6, delay = 0, dur = 2.6, color = '#ffffff' }: SparkleProps) {
  return (
    <At x={x} y={y}>
      <Scaling v={[0.2, 1, 0.2]} d={dur} begin={delay}>
        <Shape d={curvedStarPath(0, 0, r, 0.16)} fill={color} o={0}>
          <Fade v={[0, 1, 0]} d={dur} begin={delay} />
        </Shape>
      </Scaling>
    </At>
  )
}

interface BirdsProps {
  x: number
  y: number
  n?: number
  color?: string
}

export const Birds2D = ({ x, y, n = 3, color = '#3b4a5c' }: BirdsProps) => (
  <g stroke={color} strokeWidth={0.8}>
    <AnimTransform type="translate" v="0 0;22 -5;0 0" d={28} ease />
    {times(n, (i) => {
      const odd = i % 2
      return <Line d={path`M${x + 9 * i + 3 * odd - 3} ${y + 4 * odd - i}q1.5 -2 3 0q1.5 -2 3 0`} />
    })}
  </g>
)
