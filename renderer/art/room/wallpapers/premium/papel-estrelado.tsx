/*
 * Draws a night-sky wallpaper from back to front: two full bands, a haze, small stars, a dashed
 * constellation, sparkles, a crescent and a shooting star. The constellation's points feed both
 * the dashed line and the sparkles, so the line's corners stay under their stars. The gradient's
 * id starts with uid, and the band's fill has to name the same id.
 */
import { AnimTransform, Fade, Line, Linear, Oval, polylinePath, Shape, url } from '../../../kit/index.ts'
import { WallBand } from '../../blocks/bands.tsx'
import { Crescent } from '../../blocks/crescent.tsx'
import { SparkleField, StarField } from '../../blocks/twinkles.tsx'
import type { RoomArtProps } from '../../drawer.ts'

const CONSTELLATION = [
  [92, 30, 3],
  [110, 44, 2.4],
  [126, 34, 3.2],
  [140, 58, 2.6],
  [118, 74, 3.4],
] as const
const SPARKLES = [...CONSTELLATION, [60, 70, 2.6], [170, 22, 3], [30, 26, 2.4]] as const
/**
 * Shared by the streak's fade and its movement, so the two keep step. With a 7-second cycle it
 * stays hidden until 4.9, is brightest at 5.25 and has gone by 5.95. Each animation needs five
 * values to match these five key times.
 */
const SHOOTING_STAR = { k: [0, 0.7, 0.75, 0.85, 1], d: 7 }

export function PapelEstreladoArt({ c: [night, starlight, haze], uid }: RoomArtProps) {
  return (
    <g>
      <Linear
        id={`${uid}-eg`}
        stops={[
          [0, '#020617'],
          [0.55, night],
          [1, haze, 0.55],
        ]}
      />
      {/* The gradient is partly clear: without this, the page would show through. */}
      <WallBand fill={night} />
      <WallBand fill={url(`${uid}-eg`)} />
      <Oval x={110} y={52} rx={90} ry={12} turn={-18} fill={haze} o={0.18} />
      <StarField count={55} seeds={[3, 90, 40]} y={[0, 100]} r={[0.4, 0.8]} tinted={[5, starlight]} />
      <Shape
        d={polylinePath(CONSTELLATION.map(([x, y]) => [x, y]))}
        stroke={starlight}
        sw={0.5}
        strokeDasharray="2 2"
        o={0.6}
      />
      <SparkleField spots={SPARKLES} fill={starlight} seed={20} low={0.4} base={1.8} />
      <Crescent disc={[195.1, 26, 12]} bite={[200, 24, 10.77]} fill={starlight} />
      <Line d="M150 12L134 20" stroke="#fff" sw={0.9} o={0}>
        <Fade v={[0, 0, 1, 0, 0]} {...SHOOTING_STAR} />
        <AnimTransform type="translate" v="0 0;0 0;-14 8;-30 16;-30 16" {...SHOOTING_STAR} />
      </Line>
    </g>
  )
}
