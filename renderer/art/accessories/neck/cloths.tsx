/*
 * Draws four still cloths for the neck: a scarf, a bow tie, a dotted kerchief and a plaid scarf.
 * Their sizes follow the head radius `R`, mixed with fixed lengths for details such as knots and
 * folds. Each paints the cloth first and the knot or tail over it. The kerchief and the plaid
 * scarf also define a clip or a pattern, whose ids start with `uid` to stay apart from those of
 * other pets.
 */
import { At, Box, Clip, Dot, Line, path, Shape, times, url } from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { neckArc } from '../kit/head.tsx'

/**
 * Both long edges use the same curve, so the band is 7 deep all along. Its middle hangs 5 lower
 * than its ends, half the control point's 10.
 */
export function Scarf({ hx, hy, R }: AccessoryGeometry) {
  const half = 0.75 * R
  return (
    <>
      <Shape
        d={path`M${hx - half} ${hy + 0.82 * R}q${half} 10 ${2 * half} 0v7q${-half} 10 ${-2 * half} 0z`}
        fill="#ef4444"
      />
      <Shape d={path`M${hx + 0.3 * R} ${hy + 0.95 * R}l4 18h8l-5 -18z`} fill="#dc2626" />
    </>
  )
}

/**
 * The two triangles meet in a point at the origin, which the box hides as the knot.
 */
export function BowTie({ hx, hy, R }: AccessoryGeometry) {
  return (
    <At x={hx} y={hy + 0.98 * R}>
      <Shape d="M0 0L-11 -6V6ZM0 0L11 -6V6Z" fill="#ef4444" />
      <Box x={-3} y={-3.5} w={6} h={7} r={2} fill="#b91c1c" />
    </At>
  )
}

const NAVY = '#1e3a8a'

export function DottedKerchief({ hx, hy, R, uid }: AccessoryGeometry) {
  const neck = neckArc(hx, hy, R, 1.12)
  const chin = hy + R
  // A ready pair of coordinates, put into both the outline and the fold so that they meet at the
  // same corner.
  const tip = path`${hx + 1} ${chin + 13}`
  // neck.d ends at the right, so the outline goes on from there to the tip and back to the left
  // end. The 0.72 and 0.8 repeat neckArc's own proportions and must change with them, or the cloth
  // comes away from its band.
  const cloth = path`${neck.d}Q${hx + 0.46 * R} ${chin + 6} ${tip}Q${hx - 0.46 * R} ${chin + 6} ${hx - 0.72 * R} ${hy + 0.8 * R}Z`
  return (
    <>
      <Shape d={cloth} fill="#2563eb" stroke={NAVY} sw={0.9} />
      <Clip id={`${uid}-kerchief`} shape={cloth}>
        {times(7, (row) =>
          times(8, (column) => (
            <Dot
              x={hx - 20 + 5.8 * column + 2.9 * (row % 2)}
              y={hy + 0.76 * R + 4.6 * row}
              r={1.15}
              fill="#fff"
            />
          )),
        )}
        <Line
          d={path`M${tip}Q${hx + 4} ${chin + 4} ${hx + 0.44 * R} ${hy + 0.86 * R}`}
          stroke={NAVY}
          sw={0.8}
          o={0.5}
        />
      </Clip>
      <Line d={neck.d} stroke="#1e40af" sw={4.6} />
      <Line d={neck.d} stroke="#3b82f6" sw={3.2} />
      {times(9, (at) => {
        // Nine dots from 0.08 to 0.92 along the arc; at = 4 gives 0.5, so they lie evenly about
        // the middle.
        const { x, y } = neck.at(0.08 + 0.105 * at)
        return <Dot x={x} y={y} r={0.9} fill="#fff" />
      })}
      <At x={hx + 0.72 * R - 1} y={hy + 0.8 * R + 0.6}>
        <Shape d="M0 0Q3 -5.4 8.4 -5Q7 -1.4 8 2.4Q4 2.6 0 0Z" fill="#1d4ed8" stroke={NAVY} sw={0.7} />
        <Shape d="M0 0Q5.6 3 5.6 9.2Q0 7.6 0 0Z" fill="#2563eb" stroke={NAVY} sw={0.7} />
        <Dot x={5.4} y={-1.6} r={0.9} fill="#fff" />
        <Dot r={3.1} fill="#3b82f6" stroke={NAVY} sw={0.7} />
        <Dot x={-0.9} y={-0.9} r={0.8} fill="#fff" />
      </At>
    </>
  )
}

/**
 * The pattern is measured in user units, so the checks have the same size on the cloth and on its
 * tail. The knot comes last and covers the place where the tail starts; with R = 28 it sits about
 * 18.5 right of the centre.
 */
export function PlaidScarf({ hx, hy, R, uid }: AccessoryGeometry) {
  const half = 0.92 * R
  const knotX = 0.72 * half
  const plaid = `${uid}xad`
  return (
    <At x={hx} y={hy + 0.88 * R}>
      <pattern
        id={plaid}
        width={4.4}
        height={4.4}
        patternUnits="userSpaceOnUse"
        patternTransform="rotate(45)"
      >
        <Box w={4.4} h={4.4} fill="#dc2626" />
        <Box w={2.2} h={4.4} fill="#fff" o={0.32} />
        <Box w={4.4} h={2.2} fill="#7f1d1d" o={0.4} />
      </pattern>
      <Shape
        d={path`M${-half} -3Q0 5 ${half} -3L${0.7 * half} 3L0 ${0.62 * R}L${-0.7 * half} 3Z`}
        fill={url(plaid)}
        stroke="#7f1d1d"
        sw={0.6}
      />
      <Shape
        d={path`M${knotX} -2l${0.28 * R} ${0.12 * R}l${-0.05 * R} ${0.22 * R}z`}
        fill={url(plaid)}
        stroke="#7f1d1d"
        sw={0.5}
      />
      <Dot x={knotX} y={-1} r={0.09 * R} fill="#b91c1c" stroke="#7f1d1d" sw={0.4} />
    </At>
  )
}
