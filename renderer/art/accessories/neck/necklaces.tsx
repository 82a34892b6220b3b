/*
 * Draws a pearl necklace, a gold medal on a ribbon and a garland of flowers. The pearls follow the
 * curve from neckArc, while the medal and the garland work out their own places from the head's
 * centre and radius. Repeated parts are computed from their index, and pendants are drawn after
 * what they hang on, to hide the joins.
 */
import {
  At,
  BothSides,
  Box,
  cyclePick,
  Dot,
  each,
  fivePointStarPath,
  Line,
  Oval,
  path,
  Radial,
  Shape,
  times,
  TwinkleSparkle,
  url,
} from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { Blossom, neckArc } from '../kit/head.tsx'

export function PearlNecklace({ hx, hy, R, uid }: AccessoryGeometry) {
  const neck = neckArc(hx, hy, R, 1.22)
  const nacre = `${uid}-pearl`
  const pearl = { fill: url(nacre), stroke: '#c9b3bc', sw: 0.4 }
  return (
    <>
      <Radial
        id={nacre}
        cx={0.36}
        cy={0.3}
        r={0.75}
        stops={[
          [0, '#fff'],
          [0.55, '#f3e8ec'],
          [1, '#c9b3bc'],
        ]}
      />
      <Line d={neck.d} stroke="#d6c2cb" sw={0.7} />
      {times(15, (at) => {
        // Fifteen places from 0.04 to 0.96. The eighth, at = 7, falls on 0.5 and yields false,
        // which React doesn't draw: the larger pearl of the pendant takes that place.
        const { x, y } = neck.at(0.04 + (at * 0.92) / 14)
        return at !== 7 && <Dot x={x} y={y} r={2.5} {...pearl} />
      })}
      <At x={hx} y={neck.mid}>
        <Shape d="M-1.6 1h3.2l-0.8 2h-1.6z" fill="#fbbf24" stroke="#b45309" sw={0.4} />
        <Oval y={6.4} rx={3.6} ry={4.2} {...pearl} />
        <Oval x={-1.2} y={4.8} rx={1.1} ry={1.5} fill="#fff" o={0.85} />
        <Dot r={3} {...pearl} />
        <TwinkleSparkle x={7} y={-1} r={2.6} dur={2.8} begin={0.6} />
      </At>
    </>
  )
}

export function GoldMedal({ hx, hy, R, uid }: AccessoryGeometry) {
  // The ribbon ends 6.6 above this centre, under the clasp, which spans 9.2 to 5.8 above it.
  // Change these together or a gap opens.
  const medalY = hy + R + 13.5
  const gold = `${uid}-medal`
  // The right half, in absolute coordinates, which is why BothSides is given `hx` to mirror about.
  // It is stroked three times, from wide to narrow, so the 6 leaves a dark edge of 0.6 on each
  // side of the 4.8.
  const ribbon = path`M${hx + 0.64 * R} ${hy + 0.76 * R}L${hx + 1.8} ${medalY - 6.6}`
  return (
    <>
      <Radial
        id={gold}
        cx={0.35}
        cy={0.3}
        r={0.85}
        stops={[
          [0, '#fef9c3'],
          [0.45, '#fbbf24'],
          [1, '#b45309'],
        ]}
      />
      <BothSides x={hx}>
        {each(
          [
            ['#1e3a8a', 6],
            ['#2563eb', 4.8],
            ['#fff', 1.2],
          ],
          ([stroke, width]) => (
            <Shape d={ribbon} stroke={stroke} sw={width} />
          ),
        )}
        <At x={1.7}>
          <Shape d={ribbon} stroke="#ef4444" sw={0.6} />
        </At>
      </BothSides>
      <At x={hx} y={medalY}>
        <Box x={-2.6} y={-9.2} w={5.2} h={3.4} r={1.2} fill="#fbbf24" stroke="#92400e" sw={0.6} />
        <Dot r={7.8} fill={url(gold)} stroke="#92400e" sw={1} />
        <Dot r={6} stroke="#b45309" sw={0.5} strokeDasharray="1.2 1" />
        <Dot r={4.8} fill="#fde68a" stroke="#d97706" sw={0.5} />
        <Shape d={fivePointStarPath(0, 0.2, 3.6)} fill="#d97706" stroke="#92400e" sw={0.4} />
        <Line d="M-5.8 -2.2A6.2 6.2 0 0 1 -2.2 -5.8" stroke="#fff" sw={0.9} o={0.8} />
        <TwinkleSparkle x={6} y={-5} r={3} dur={2.6} begin={0.5} />
      </At>
    </>
  )
}

const LEI_PETALS = ['#f472b6', '#fde047', '#fb923c', '#f9fafb']
/**
 * An odd number puts one flower exactly in the middle.
 */
const LEI_FLOWERS = 11

export function FlowerLei({ hx, hy, R }: AccessoryGeometry) {
  const [half, sag] = [0.8 * R, 0.3 * R]
  return (
    <At x={hx} y={hy + 0.9 * R}>
      {times(LEI_FLOWERS, (at) => {
        // The added half keeps the end flowers just below the top of the arc: with R = 28 the
        // first is at about (-22.2, 1.2) and the sixth, at a right angle, at (0, 8.4).
        const angle = (Math.PI * (at + 0.5)) / LEI_FLOWERS
        // Every fourth flower has near-white petals, on which the pale centre would be lost, so it
        // gets a pink one. The 4 must match the number of colours in LEI_PETALS.
        return (
          <Blossom
            x={-Math.cos(angle) * half}
            y={Math.sin(angle) * sag}
            r={3.4}
            fill={cyclePick(LEI_PETALS, at)}
            center={at % 4 === 3 ? '#f472b6' : '#fff7ed'}
          />
        )
      })}
      <Line
        d={path`M${-0.5 * half} ${0.7 * sag}l-2 3M${0.4 * half} ${0.8 * sag}l2 3`}
        stroke="#15803d"
        sw={1.4}
      />
    </At>
  )
}
