/*
 * Draws a night sky as a floor: a dark ground, a gradient, three soft nebulae, a wide faint
 * streak, sixty twinkling stars and some larger sparkles. Star positions and sizes come from
 * hashing the star's index, so the sky is the same at each render. The star's index also seeds its
 * twinkle.
 */
import { round1 } from '#shared/numbers.ts'
import { Dot, glowStops, hash01, Line, Linear, Oval, Radial, times, url } from '../../../kit/index.ts'
import { FloorBand } from '../../blocks/bands.tsx'
import { SparkleField, Twinkle } from '../../blocks/twinkles.tsx'
import type { RoomArtProps } from '../../drawer.ts'
import { nearness } from '../scatter.ts'

const SPARKLES = [
  [96, 114, 3.4],
  [138, 132, 4.2],
  [60, 142, 3.2],
  [182, 126, 3.6],
  [118, 118, 2.6],
  [210, 144, 3],
  [20, 118, 2.6],
] as const

export function PisoEstreladoArt({ c: [night, starlight, nebula], uid }: RoomArtProps) {
  // The three nebulae inherit one radial fill from their group. A gradient of this kind fits
  // itself to each shape's own box by default, so one definition serves ovals of different sizes.
  return (
    <g>
      <Linear
        id={`${uid}-sg`}
        stops={[
          [0, nebula, 0.7],
          [0.6, night],
          [1, '#0b1030'],
        ]}
      />
      <Radial id={`${uid}-sn`} stops={glowStops(nebula, 0.7)} />
      {/* The gradient is partly clear: without this, the page would show through. */}
      <FloorBand fill={night} />
      <FloorBand fill={url(`${uid}-sg`)} />
      <g fill={url(`${uid}-sn`)}>
        <Oval x={118} y={127} rx={62} ry={13} turn={-8} />
        <Oval x={205} y={116} rx={36} ry={8} o={0.7} />
        <Oval x={40} y={140} rx={40} ry={8} o={0.6} />
      </g>
      <Line d="M-10 146Q60 120 130 128T250 108" stroke="#fff" sw={9} o={0.07} />
      {times(60, (star) => {
        // The height is worked out before the radius because the radius depends on it. It ranges
        // from 106 to 148.
        const y = 106 + 42 * hash01(star + 20)
        // Stars 0, 9, 18 and so on are half as large again. This factor comes after the rounding,
        // so 0.5 becomes 0.75. Every fourth star takes the starlight colour, independently of its
        // size.
        const r = round1(0.45 + 0.8 * nearness(y)) * (star % 9 ? 1 : 1.5)
        return (
          <Dot x={240 * hash01(star)} y={y} r={r} fill={star % 4 ? '#fff' : starlight}>
            <Twinkle seed={star} />
          </Dot>
        )
      })}
      <SparkleField spots={SPARKLES} fill={starlight} seed={40} low={0} base={2.2} />
    </g>
  )
}
