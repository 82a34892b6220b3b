import {
  BothSides,
  Box,
  Dot,
  Fade,
  fivePointStarPath,
  Line,
  Oval,
  Shape,
  TwinkleSparkle,
} from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { bandPath, edgePath } from '../kit/bands.ts'
import { HeadScale } from '../kit/head.tsx'

export function PirateHat({ hx, hy, R }: AccessoryGeometry) {
  return (
    <HeadScale hx={hx} hy={hy - 0.88 * R} R={R}>
      <Shape
        d="M-29 5Q-25 -5 -17 -7C-13 -13 -7 -16.4 0 -15C7 -16.4 13 -13 17 -7Q25 -5 29 5Q0 -7 -29 5Z"
        fill="#111827"
      />
      <Line d="M-15.5 -6.4C-12 -11.4 -7 -14 -2 -13.6" stroke="#374151" sw={1.2} />
      <Line d={edgePath([29, 5, -1])} stroke="#fbbf24" sw={1.8} />
      <BothSides>
        <Line d="M-6 -3.5L6 -11" stroke="#f8fafc" sw={1.7} />
        <Dot x={-6} y={-3.5} r={1.3} fill="#f8fafc" />
        <Dot x={6} y={-11} r={1.3} fill="#f8fafc" />
      </BothSides>
      <Oval y={-8.3} rx={3.7} ry={3.4} fill="#f8fafc" />
      <Box x={-2} y={-6} w={4} h={2.6} r={0.8} fill="#f8fafc" />
      <BothSides>
        <Dot x={1.5} y={-8.6} r={1} fill="#111827" />
      </BothSides>
      <Shape d="M0 -7.2l0.5 1.2h-1z" fill="#111827" />
    </HeadScale>
  )
}

export function TopHat({ hx, hy, R }: AccessoryGeometry) {
  return (
    <HeadScale hx={hx} hy={hy - 0.86 * R} R={R}>
      <Oval rx={20} ry={4.6} fill="#111827" />
      <Shape d={bandPath([11.5, -16, -17.75], [12.5, 0, 1.5])} fill="#1f2937" />
      <Oval y={-16.2} rx={11.5} ry={3.4} fill="#111827" />
      <Shape d={bandPath([12.06, -7, -5.5], [12.34, -2.5, -1])} fill="#b91c1c" />
      <Box x={-3} y={-7} w={6} h={5.4} r={1.2} stroke="#fbbf24" sw={1.4} />
      <Line d="M-8.5 -2.5L-8 -14.5" stroke="#fff" sw={2} o={0.12}>
        <Fade v={[0.12, 0.38, 0.12]} d={3} />
      </Line>
      <TwinkleSparkle x={8} y={-12} r={3.2} fill="#fef08a" dur={2.4} />
      <TwinkleSparkle x={-14} y={-8} r={2} dur={2.4} begin={1.1} />
    </HeadScale>
  )
}

export function CowboyHat(geo: AccessoryGeometry) {
  return (
    <HeadScale {...geo}>
      <Shape
        d="M-37 -29C-31 -20 -18 -18 0 -18S31 -20 37 -29C37 -16 20 -12 0 -12S-37 -16 -37 -29Z"
        fill="#7c4a12"
        stroke="#4a2c08"
        sw={1.2}
      />
      <Line d="M-33.5 -22.6C-28 -17 -18 -15.2 -6 -14.6" stroke="#b9822c" sw={1} o={0.7} />
      <Shape
        d="M-15.5 -18C-16 -30 -14 -42 -7 -42Q-3.5 -42 0 -38Q3.5 -42 7 -42C14 -42 16 -30 15.5 -18Q0 -15 -15.5 -18Z"
        fill="#a8672a"
        stroke="#4a2c08"
        sw={1.2}
      />
      <Line d="M-9 -38.4Q-12 -34 -12.3 -26" stroke="#d4954a" sw={1.8} o={0.6} />
      <Line d="M0 -37.5V-26" stroke="#7c4a12" sw={1} o={0.6} />
      <Shape d={bandPath([15.5, -23.5, -22], [15.5, -18.3, -16.75])} fill="#3b1d08" />
      <Shape
        d={edgePath([15, -22.2, -20.7]) + edgePath([15, -19.6, -18.1])}
        stroke="#fbbf24"
        sw={0.7}
        strokeDasharray="1.6 1.2"
      />
      <Shape d={fivePointStarPath(0, -19.6, 4.1)} fill="#fbbf24" stroke="#92400e" sw={0.8} />
      <Dot y={-19.6} r={1.2} fill="#fef3c7" />
    </HeadScale>
  )
}
