/*
 * Draws a jetpack as two tanks joined by a crossbar. Jetpack works out the vertical span from the
 * body's centre and radii, declares one metal and one heat gradient, and places a Tank on either
 * side, handing it the gradient ids. A Tank is drawn around its own x of 0, so the same shapes
 * serve both sides, and what comes later in its markup covers what comes earlier: glow and flames
 * lie under the nozzle, sparks on top.
 */
import {
  AnimAttr,
  At,
  Box,
  Dot,
  each,
  Fade,
  glowStops,
  Line,
  Linear,
  Oval,
  path,
  Radial,
  RisingMote,
  Scaling,
  Shape,
  SIDES,
  url,
} from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'

/**
 * Cap, casing and bands follow this half width, but the bolts at 4.8 and the nozzle edges at 4.9
 * and 6.2 are fixed numbers that have to be adjusted with it.
 */
const TANK_HALF = 6.4

/** From the outside in. */
const FLAME_DROPS = [
  { half: 5.2, length: 14, fill: '#f97316' },
  { half: 3.4, length: 10.5, fill: '#fde047' },
  { half: 1.6, length: 6.2, fill: '#fff' },
]

interface TankProps {
  top: number
  bottom: number
  metal: string
  heat: string
  /** When its first spark falls. */
  begin: number
}

function Tank({ top, bottom, metal, heat, begin }: TankProps) {
  const height = bottom - top
  // The nozzle's mouth ends at nozzle + 4, where the flames are placed. With a bottom of 80 that
  // is 89. The flames start at y 0 of that group and stretch only in y, so they lengthen while
  // their roots stay at the mouth.
  const nozzle = bottom + 5
  const across = { x: -TANK_HALF, w: 2 * TANK_HALF }
  return (
    <>
      <Oval y={nozzle + 12} rx={9} ry={7} fill={url(heat)}>
        <Fade v={[0.5, 1, 0.6, 0.9, 0.5]} d={0.4} />
      </Oval>
      <At y={nozzle + 4}>
        <Scaling v="1 1;1 1.3;1 0.88;1 1.2;1 1" d={0.4}>
          {each(FLAME_DROPS, ({ half, length, fill }) => (
            <Shape
              d={path`M${-half} 0Q${-half} ${0.55 * length} 0 ${length}Q${half} ${0.55 * length} ${half} 0Z`}
              fill={fill}
            />
          ))}
        </Scaling>
      </At>
      <Shape
        d={path`M${-TANK_HALF} ${top}q0 -8.5 ${TANK_HALF} -12q${TANK_HALF} 3.5 ${TANK_HALF} 12Z`}
        fill="#dc2626"
        stroke="#7f1d1d"
        sw={1}
      />
      <Line d={path`M-3.8 ${top - 2.4}q0.4 -3.6 2.6 -6`} stroke="#fca5a5" sw={1.2} />
      <Box {...across} y={top} h={height} r={3} fill={url(metal)} stroke="#334155" sw={1} />
      <Box {...across} y={top + 0.3 * height} h={3} fill="#dc2626" />
      <Box {...across} y={top + 0.3 * height + 3} h={1} fill="#7f1d1d" o={0.6} />
      <Box {...across} y={bottom - 5} h={2.4} fill="#334155" />
      {each(SIDES, (side) => (
        <Dot x={side * 4.8} y={top + 3} r={0.7} fill="#334155" />
      ))}
      <Dot y={top + 0.62 * height} r={1.7} fill="#22c55e" stroke="#14532d" sw={0.6}>
        <AnimAttr a="fill" v="#22c55e;#bbf7d0;#22c55e" d={1.2} />
      </Dot>
      <Shape d={path`M-4.9 ${bottom}H4.9L6.2 ${nozzle + 4}H-6.2Z`} fill="#334155" stroke="#1e293b" sw={0.8} />
      <RisingMote x={-2} y={nozzle + 8} rise={-10} r={0.9} fill="#fde047" dur={0.7} begin={begin} />
      <RisingMote x={2.5} y={nozzle + 6} rise={-9} r={0.8} fill="#fb923c" dur={0.6} begin={begin + 0.25} />
    </>
  )
}

export function Jetpack({ bx, by, brx, bry, uid }: AccessoryGeometry) {
  // SVG ids are shared by the whole page, so the uid keeps two drawings from picking up each
  // other's gradients.
  const [metal, heat] = [`${uid}jm`, `${uid}jh`]
  // With by 70 and bry 30 the tanks run from 46.6 to 76, a height of 0.98 * bry.
  const top = by - 0.78 * bry
  return (
    <>
      <Linear
        id={metal}
        dir="right"
        stops={[
          [0, '#64748b'],
          [0.32, '#f1f5f9'],
          [0.7, '#94a3b8'],
          [1, '#475569'],
        ]}
      />
      <Radial id={heat} stops={glowStops('#fb923c', 0.7)} />
      <Box x={bx - 1.05 * brx} y={top + 7} w={2.1 * brx} h={6} r={2} fill="#475569" />
      {each(SIDES, (side) => (
        <At x={bx + side * 1.05 * brx}>
          <Tank top={top} bottom={by + 0.2 * bry} metal={metal} heat={heat} begin={side < 0 ? 0.25 : 0.1} />
        </At>
      ))}
    </>
  )
}
