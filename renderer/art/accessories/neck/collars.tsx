/*
 * Draws two collars along the curve from neckArc: a red one with a swinging bell and a black one
 * with steel spikes. Each strap is the same line stroked twice, the wider dark one first, so that
 * 0.5 of it shows as a border on either side. Stitching goes over the strap, and the bell or
 * buckle is placed at the curve's lowest point, after the strap so that it covers it.
 */
import {
  At,
  Box,
  Dot,
  each,
  Line,
  Linear,
  Oval,
  Radial,
  Shape,
  Turning,
  TwinkleSparkle,
  url,
} from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { neckArc } from '../kit/head.tsx'

const BRASS = '#b45309'

/**
 * The bell turns about a point near the top of its ring, so it swings from the strap rather than
 * about its own middle. The angles end on the first one, -11, which closes the loop. The sparkle
 * is outside the turning group and doesn't swing with it.
 */
export function BellCollar({ hx, hy, R, uid }: AccessoryGeometry) {
  const neck = neckArc(hx, hy, R, 1.18)
  const gold = `${uid}-bell`
  return (
    <>
      <Radial
        id={gold}
        cx={0.38}
        cy={0.3}
        r={0.8}
        stops={[
          [0, '#fef9c3'],
          [0.45, '#fbbf24'],
          [1, BRASS],
        ]}
      />
      <Line d={neck.d} stroke="#991b1b" sw={3.8} />
      <Line d={neck.d} stroke="#ef4444" sw={2.8} />
      <At y={-0.4}>
        <Line d={neck.d} stroke="#fca5a5" sw={0.7} strokeDasharray="1.6 1.4" />
      </At>
      <At x={hx} y={neck.mid + 0.5} scale={1.25}>
        <Turning v={[-11, 11, -11]} k={[0, 0.5, 1]} d={1.7} about={[0, -1]}>
          <Dot y={0.4} r={1.7} stroke={BRASS} sw={0.9} />
          <Shape
            d="M0 1.4C3.6 1.4 4 4 4.3 6.4Q4.5 8.6 5.6 10H-5.6Q-4.5 8.6 -4.3 6.4C-4 4 -3.6 1.4 0 1.4Z"
            fill={url(gold)}
            stroke={BRASS}
            sw={0.8}
          />
          <Line d="M-6.4 10H6.4" stroke={BRASS} sw={1.8} />
          <Line d="M-6.2 10H6.2" stroke="#fbbf24" sw={0.9} />
          <Line d="M-4.4 6.4q4.4 1.2 8.8 0" stroke={BRASS} sw={0.6} />
          <Dot y={11.3} r={1.6} fill="#92400e" />
          <Oval x={-1.9} y={4.3} rx={0.8} ry={1.7} turn={14} fill="#fff" o={0.7} />
        </Turning>
      </At>
      <TwinkleSparkle x={hx + 6} y={neck.mid + 5} r={2.8} dur={2.4} begin={0.4} />
    </>
  )
}

/**
 * Each spike takes the direction of the curve, so it stands square to the strap: at 0.1 that is
 * about 21 degrees and at 0.9 about -21, which fans them outwards. The stud is drawn after its
 * spike to cover the base. No spike sits at 0.5, where the buckle goes. The buckle ends at y =
 * 3.6, exactly where the ring below it begins (6.3 - 2.7).
 */
export function SpikedCollar({ hx, hy, R, uid }: AccessoryGeometry) {
  const neck = neckArc(hx, hy, R, 1.14)
  const steel = `${uid}-spike`
  return (
    <>
      <Linear
        id={steel}
        dir="right"
        stops={[
          [0, '#64748b'],
          [0.45, '#f1f5f9'],
          [1, '#64748b'],
        ]}
      />
      <Line d={neck.d} stroke="#0c0a09" sw={5.4} />
      <Line d={neck.d} stroke="#292524" sw={4.4} />
      {each([-1.2, 1.2], (y) => (
        <At y={y}>
          <Shape d={neck.d} stroke="#78716c" sw={0.6} strokeDasharray="1.5 1.1" />
        </At>
      ))}
      {each([0.1, 0.2, 0.3, 0.4, 0.6, 0.7, 0.8, 0.9].map(neck.at), ({ x, y, ang }) => (
        <At x={x} y={y} turn={ang}>
          <Shape d="M-2.3 2.1h4.6L0 7.8z" fill={url(steel)} stroke="#475569" sw={0.4} />
          <Dot y={1.2} r={1.9} fill="#cbd5e1" stroke="#475569" sw={0.4} />
          <Dot x={-0.6} y={0.6} r={0.5} fill="#fff" />
        </At>
      ))}
      <At x={hx} y={neck.mid}>
        <Box x={-3.2} y={-3.6} w={6.4} h={7.2} r={1.3} fill="#cbd5e1" stroke="#475569" sw={0.6} />
        <Box x={-1.5} y={-1.9} w={3} h={3.8} r={0.5} fill="#292524" />
        <Dot y={6.3} r={2.7} stroke="#94a3b8" sw={1.3} />
        <Dot y={6.3} r={2.7} stroke="#f1f5f9" sw={0.5} />
        <TwinkleSparkle x={12} y={1} r={2.4} dur={3} begin={0.9} />
      </At>
    </>
  )
}
