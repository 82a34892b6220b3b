/*
 * Draws a clear space helmet around the head and a horned steel helmet on top of it. The first is
 * built from R at the head centre, so its glass follows the head's radius; the second uses fixed
 * coordinates and leaves the fitting to HeadScale. Both rely on paint order, with the highlights
 * laid over the surfaces they light.
 */
import {
  At,
  BothSides,
  Dot,
  each,
  Fade,
  Line,
  Linear,
  Oval,
  path,
  Shape,
  SIDES,
  TwinkleSparkle,
  url,
} from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { bandPath, edgePath } from '../kit/bands.ts'
import { HeadScale } from '../kit/head.tsx'

/**
 * The rim is one circle stroked 7 wide in grey and then 5.2 in near white, leaving a 0.9 grey edge
 * inside and out. The thin dark circle at glass - 3.6 falls just inside the rim, whose inner edge
 * lies at glass - 3.5. Changing the rim width means moving that circle too.
 */
export function SpaceHelmet({ hx, hy, R }: AccessoryGeometry) {
  const glass = 1.18 * R
  return (
    <At x={hx} y={hy}>
      <Oval y={1.05 * R} rx={0.78 * R} ry={4.2} fill="#cbd5e1" stroke="#94a3b8" sw={0.8} />
      <Dot r={glass} fill="#7dd3fc" o={0.2} />
      <Dot r={glass} stroke="#94a3b8" sw={7} />
      <Dot r={glass} stroke="#f1f5f9" sw={5.2} />
      <Dot r={glass - 3.6} stroke="#64748b" sw={1} o={0.55} />
      {each(SIDES, (side) => (
        <Dot x={side * glass} y={3} r={2.4} fill={side < 0 ? '#ef4444' : '#22c55e'} stroke="#f1f5f9" sw={1} />
      ))}
      <Line
        d={path`M${-0.8 * R} ${-0.3 * R}A${0.9 * R} ${0.9 * R} 0 0 1 ${-0.25 * R} ${-0.88 * R}`}
        stroke="#fff"
        sw={3.2}
        o={0.35}
      >
        <Fade v={[0.35, 0.75, 0.35]} d={3.4} />
      </Line>
      <Dot x={-0.86 * R} y={-0.02 * R} r={1.5} fill="#fff" o={0.7} />
      <Line
        d={path`M${0.35 * R} ${0.75 * R}Q${0.65 * R} ${0.6 * R} ${0.82 * R} ${0.3 * R}`}
        stroke="#fff"
        sw={1.4}
        o={0.35}
      />
      <TwinkleSparkle x={0.72 * glass} y={-0.72 * glass} r={4} dur={3} />
    </At>
  )
}

/**
 * The horns are painted first so the dome covers their roots. Rivet heights follow the band's
 * curve: -15 at x 0, about -15.6 at x 9 and -17.4 at x 18. If the band edges change, that formula
 * must change with them.
 */
export function VikingHelmet(geo: AccessoryGeometry) {
  const steel = `${geo.uid}-vk-steel`
  return (
    <HeadScale {...geo}>
      <Linear id={steel} dir="diagonal" stops={['#e5e7eb', '#94a3b8', '#475569']} />
      <BothSides>
        <Shape
          d="M19 -23C34 -22 41.6 -33 38 -46C35 -37 28 -33.6 17 -36Z"
          fill="#efe6c8"
          stroke="#8f8566"
          sw={1.1}
        />
        <Line d="M22 -33Q31 -32.4 35.6 -37.6" stroke="#fff" sw={1.1} o={0.75} />
        <Line d="M25.4 -34.6Q28 -30 27 -24.6M30.6 -35.8Q33.8 -33 34 -28.8" stroke="#b9ae88" sw={1.1} />
        <Line d="M36 -41.2L38.6 -40" stroke="#8f8566" sw={0.8} />
      </BothSides>
      <Shape
        d="M-24.5 -14C-25.5 -32 -15 -43 0 -43S25.5 -32 24.5 -14Z"
        fill={url(steel)}
        stroke="#334155"
        sw={1.3}
      />
      <Line d="M-18 -25Q-15.5 -37 -5 -40.5" stroke="#fff" sw={1.8} o={0.6} />
      <Line d="M0 -43V-24" stroke="#334155" sw={1.3} />
      <Shape d={bandPath([24.8, -21, -18], [25, -13.5, -10.5])} fill="#64748b" stroke="#334155" sw={1.2} />
      <Line d={edgePath([23.4, -19.3, -16.7])} stroke="#cbd5e1" sw={0.9} o={0.8} />
      {each([-18, -9, 0, 9, 18], (x) => (
        <Dot x={x} y={-19.6 + 4.6 * (1 - (x / 25) ** 2)} r={1.4} fill="#e2e8f0" stroke="#334155" sw={0.5} />
      ))}
      <Shape d="M-4 -14.5H4L3.4 -7.4A3.4 3.4 0 0 1 -3.4 -7.4Z" fill="#94a3b8" stroke="#334155" sw={1} />
    </HeadScale>
  )
}
