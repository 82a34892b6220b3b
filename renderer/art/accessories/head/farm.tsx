/*
 * Draws two hats and two crowns with a farming and mining look, in fixed coordinates that
 * HeadScale fits to the head. The two crowns share WheatRing, which fans out the ears behind their
 * bands. Gradient ids are built from the drawing's uid, because ids are global to the page. Layers
 * depend on document order, so moving an element up or down changes what hides what.
 */
import {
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
  Shape,
  times,
  Turning,
  url,
} from '../../kit/index.ts'
import { WheatEar } from '../../kit/wheat-ear.tsx'
import type { AccessoryGeometry } from '../geometry.ts'
import { HeadScale } from '../kit/head.tsx'

/**
 * The hole is a dark oval with loose straws painted over the crown, not an opening, so nothing
 * behind the hat shows through it. The brim comes before the crown and the band, which cover its
 * middle. The whole hat shares one tilt, so new parts belong inside the turned group.
 */
export function HoledStrawHat(geo: AccessoryGeometry) {
  return (
    <HeadScale {...geo}>
      <At turn={[7, 0, -24]}>
        <Oval y={-23} rx={32} ry={7.8} fill="#d9b25c" stroke="#a37a2c" sw={0.8} />
        <Line d="M21 -18l3 3l3 -2l2 2" stroke="#a37a2c" sw={0.7} />
        <Oval x={-20} y={-22} rx={2.6} ry={1} fill="#6b4423" o={0.8} />
        <Oval y={-23} rx={25} ry={5} stroke="#c49a3f" sw={0.6} strokeDasharray="1.6 1.4" />
        <Shape
          d="M-15 -24C-15 -34 -9 -39 0 -39S15 -34 15 -24Q0 -20 -15 -24Z"
          fill="#d9b25c"
          stroke="#a37a2c"
          sw={0.8}
        />
        <Shape d="M-14.8 -26.8q14.8 4 29.6 0l-0.6 -2.6q-14.2 4 -28.4 0z" fill="#b45309" />
        <Line
          d="M-10 -33q10 -1.6 20 0M-12 -30q12 -1.6 24 0M-6 -37q6 -1 12 0"
          stroke="#a37a2c"
          sw={0.45}
          o={0.7}
        />
        <Oval x={5} y={-35} rx={3} ry={2.2} fill="#3f2a16" />
        <Line d="M2 -36l-2 -2M5 -37.4v-3M8 -36l2 -2M8.4 -34.4h2" stroke="#c49a3f" sw={0.7} />
        <Dot x={-13} y={-27} r={2} fill="#fde047" stroke="#ca8a04" sw={0.3} />
        <Dot x={-13} y={-27} r={0.8} fill="#ea580c" />
      </At>
    </HeadScale>
  )
}

/**
 * The beam is a triangle with its point at y -26, widening to 40 at y -68. It is painted before
 * the helmet, so the shell hides the narrow end and the light seems to leave the lamp at y -28.5.
 * The fade swings opacity between 0.12 and 0.28, around the static 0.2.
 */
export function MinerHelmet(geo: AccessoryGeometry) {
  const beam = `${geo.uid}-beam`
  return (
    <HeadScale {...geo}>
      {/* A light that ends at an edge looks like a funnel. */}
      <Linear id={beam} dir="up" stops={glowStops('#fef08a', 1)} />
      <Shape d="M0 -26L-20 -68H20Z" fill={url(beam)} o={0.2}>
        <Fade v={[0.12, 0.28, 0.12]} d={2.6} />
      </Shape>
      <Shape d="M-27 -19Q0 -12 27 -19L30 -16Q0 -9 -30 -16Z" fill="#b45309" stroke="#78350f" sw={0.7} />
      <Shape
        d="M-24 -20C-24 -34 -13 -42 0 -42S24 -34 24 -20Q0 -14 -24 -20Z"
        fill="#f59e0b"
        stroke="#92400e"
        sw={0.8}
      />
      <Shape d="M-3.5 -41.5h7L4.1 -22.5h-8.2z" fill="#fbbf24" stroke="#92400e" sw={0.4} />
      <Line d="M-18 -30Q-15 -36 -8 -38" stroke="#fff" sw={1.3} o={0.5} />
      <Line d="M9 -25l6 -3M12 -21l5 -1" stroke="#92400e" sw={0.5} />
      <Box x={-6.4} y={-34} w={12.8} h={11} r={2} fill="#44403c" stroke="#1c1917" sw={0.6} />
      <Dot y={-28.5} r={4.4} fill="#fef9c3" stroke="#a8a29e" sw={0.7} />
      <Dot y={-28.5} r={2.4} fill="#fff" />
      <Line d="M-3.2 -29.6q0.6 -1.6 2.1 -2.1" stroke="#fff" sw={0.5} />
    </HeadScale>
  )
}

/**
 * Places seven wheat ears in a fan, deriving position, height and lean from one number per ear.
 * For place 20 the ear stands at x 11.2, y -22, with height 16 and r 15; place -20 mirrors it.
 */
function WheatRing({ fill, dark }: { fill: string; dark: string }) {
  return each([-30, -20, -10, 0, 10, 20, 30], (place) => {
    // Grows with distance from the middle, from 0 to 3 at the ends, lowering the ear and
    // shortening it by the same amount. The middle ear has place 0, which is falsy, so it takes
    // the height 21 instead of 18.
    const aside = 0.1 * Math.abs(place)
    return (
      <WheatEar
        x={0.56 * place}
        y={-24 + aside}
        h={place ? 18 - aside : 21}
        r={0.75 * place}
        fill={fill}
        dark={dark}
      />
    )
  })
}

/**
 * The ears are painted first, so the band lies over them. The eight chevrons start at x -18 and
 * step by 5 up to 17, and the outer ones sit slightly higher: the first is at y -25.2 and the two
 * middle ones at -24.6, following the band's dip.
 */
export function WheatCrown(geo: AccessoryGeometry) {
  return (
    <HeadScale {...geo}>
      <WheatRing fill="#fbbf24" dark="#92400e" />
      <Shape d="M-20 -24q20 6 40 0v4q-20 6 -40 0z" fill="#ca8a04" stroke="#713f12" sw={0.6} />
      {times(8, (at) => (
        <Line
          d={path`M${-18 + 5 * at} ${-24.5 - 0.2 * Math.abs(at - 3.5)}l3 1.6l-3 1.6`}
          stroke="#fef3c7"
          sw={0.5}
        />
      ))}
      {each([-10, 10], (x) => (
        <Dot x={x} y={-23} r={1.4} fill="#dc2626" />
      ))}
      <Dot y={-22} r={1.8} fill="#16a34a" stroke="#fef3c7" sw={0.4} />
    </HeadScale>
  )
}

/**
 * x, y and fill of the gems on the red band. Heights go from -26.2 in the middle to -27.4 at the
 * sides because the band sags in the centre. The const assertion keeps x and y typed as numbers
 * and fill as a string when the rows are unpacked.
 */
const SETTLER_GEMS = [
  [-13, -27.4, '#22d3ee'],
  [-6.5, -26.8, '#fde047'],
  [0, -26.2, '#f472b6'],
  [6.5, -26.8, '#fde047'],
  [13, -27.4, '#22d3ee'],
] as const

/**
 * Sixteen rays at 22.5 degree steps close a full circle, with tips alternating between 27 and 23
 * from the centre. They turn around y -38, close to the middle of the purple gem, and lie behind
 * the rest. The three loose sparks have base opacity 0 and offsets of 0, 0.7 and 1.4, so they
 * light up in turn.
 */
export function SettlerCrown(geo: AccessoryGeometry) {
  const gold = `${geo.uid}cc`
  return (
    <HeadScale {...geo}>
      <Linear id={gold} dir="diagonal" stops={['#fff1a8', '#f59e0b', '#92400e']} />
      <At y={-38}>
        <Turning v={[0, 360]} d={18}>
          {times(16, (ray) => (
            <Shape d={`M0 ${ray % 2 ? -23 : -27}l1.2 7h-2.4z`} turn={22.5 * ray} fill="#fbbf24" o={0.7} />
          ))}
        </Turning>
      </At>
      <WheatRing fill="#fde047" dark="#92400e" />
      <Shape
        d="M-19 -22L-22 -41L-13 -33L-7 -47L0 -37L7 -47L13 -33L22 -41L19 -22Q0 -17 -19 -22Z"
        fill={url(gold)}
        stroke="#713f12"
        sw={0.8}
      />
      <Shape
        d="M-20.2 -30Q0 -25 20.2 -30L19.6 -26Q0 -21 -19.6 -26Z"
        fill="#7f1d1d"
        stroke="#713f12"
        sw={0.4}
      />
      {each(SETTLER_GEMS, ([x, y, fill]) => (
        <Dot x={x} y={y} r={1.2} fill={fill} stroke="#fff" sw={0.25} />
      ))}
      <Shape d="M0 -42l3.6 4L0 -33l-3.6 -5z" fill="#a855f7" stroke="#f0abfc" sw={0.5} />
      <Line d="M-2 -38l1.4 -1.8" stroke="#fff" sw={0.5} />
      {each(
        [
          [-22, -41],
          [-13, -33],
          [13, -33],
          [22, -41],
        ],
        ([x, y]) => (
          <Dot x={x} y={y} r={1.2} fill="#fff7d6" />
        ),
      )}
      {each(
        [
          [-26, -48],
          [24, -52],
          [0, -62],
        ],
        ([x, y], at) => (
          <Dot x={x} y={y} r={1.3} fill="#fff" o={0}>
            <Fade v={[0, 1, 0]} d={2} b={0.7 * at} />
          </Dot>
        ),
      )}
    </HeadScale>
  )
}
