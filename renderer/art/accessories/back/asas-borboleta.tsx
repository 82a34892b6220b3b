/*
 * Draws a butterfly wing of two lobes, each painted once at full size and again smaller and paler,
 * then decorated with veins, eyespots and edge dots. Everything sits inside one Scaling, so the
 * marks stay on the lobes while the wing flaps. The flap squeezes only the width, to 0.74: a point
 * at x 30 moves in to 22.2, while the root at x 0 stays where it is.
 */
import { At, Dot, each, Line, Linear, Scaling, Shape, url } from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { WingPair } from './wing-pair.tsx'

const LOWER_LOBE = 'M0 3C14 0 32 4 32 15C32 23 22 27 14 25C6 22 2 12 0 3Z'
/**
 * Starts at the origin, so the smaller copy, scaled by 0.66, still grows from the same root.
 */
const UPPER_LOBE = 'M0 0C2 -22 14 -46 27 -46C37 -46 40.6 -38 39.4 -29C37.4 -10 20 -1 0 0Z'

/**
 * Placed by hand just inside the outlines: the first four on the upper lobe, the last three on the
 * lower. Reshaping a lobe means moving its dots too.
 */
const EDGE_DOTS = [
  { x: 33, y: -41, r: 1.6 },
  { x: 37.5, y: -33, r: 1.5 },
  { x: 36.5, y: -24, r: 1.3 },
  { x: 31, y: -13, r: 1.2 },
  { x: 29, y: 18, r: 1.4 },
  { x: 29.5, y: 10.5, r: 1.2 },
  { x: 22.5, y: 23, r: 1.1 },
]

export function ButterflyWings(geo: AccessoryGeometry) {
  const [upper, lower] = [`${geo.uid}bu`, `${geo.uid}bl`]
  return (
    <>
      <Linear
        id={upper}
        dir={[0, 1, 1, 0]}
        stops={[
          [0, '#f9a8d4'],
          [0.55, '#c084fc'],
          [1, '#38bdf8'],
        ]}
      />
      <Linear
        id={lower}
        dir="diagonal"
        stops={[
          [0, '#fbcfe8'],
          [0.6, '#e879f9'],
          [1, '#818cf8'],
        ]}
      />
      <WingPair geo={geo} root={[0.5, 0.45]}>
        <Scaling v="1 1;0.74 1;1 1" d={2.8} ease>
          <Shape d={LOWER_LOBE} fill={url(lower)} stroke="#4c1d95" sw={1.5} />
          <Shape d={LOWER_LOBE} transform="scale(0.62)" fill="#fdf4ff" o={0.55} />
          <Shape d={UPPER_LOBE} fill={url(upper)} stroke="#4c1d95" sw={1.6} />
          <Shape d={UPPER_LOBE} transform="scale(0.66)" fill="#fdf4ff" o={0.5} />
          <Line
            d="M0 0Q11 -26 30 -42M0 0Q18 -19 37 -31M0 0Q17 -9 33 -14M0 3Q16 5 30 12M0 3Q9 15 21 24"
            stroke="#4c1d95"
            sw={0.8}
            o={0.5}
          />
          <At x={23} y={-29}>
            <Dot r={4.2} fill="#4c1d95" o={0.85} />
            <Dot r={2.8} fill="#fde68a" />
            <Dot r={1.3} fill="#4c1d95" />
          </At>
          <At x={20.5} y={14.5}>
            <Dot r={4.6} fill="#4c1d95" o={0.85} />
            <Dot r={3.1} fill="#fb7185" />
            <Dot r={1.4} fill="#fff" />
          </At>
          {each(EDGE_DOTS, (dot) => (
            <Dot {...dot} fill="#fff" o={0.92} />
          ))}
          <Line d="M5 -9Q8.4 -13.6 14 -15M4 8Q8 8.4 12 11" stroke="#fff" sw={1.3} o={0.6} />
        </Scaling>
      </WingPair>
    </>
  )
}
