import {
  AnimAttr,
  Dot,
  each,
  Fade,
  Glow,
  Line,
  Linear,
  path,
  Radial,
  RisingMote,
  Shape,
  SIDES,
  sparkleCuspPath,
  TwinkleSparkle,
  url,
  type Side,
} from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'

const RED = '#ef4444'
const PALE = '#fecaca'
const PULSE = 0.5
/** From the figure's centre line to where a beam ends. */
const REACH = 57

const EMBERS = [
  { out: 16, down: 1.5, rise: 8, r: 0.9, fill: '#fde047', dur: 0.9, begins: [0, 0.35] },
  { out: 28, down: 2.2, rise: 10, r: 1, fill: '#fca5a5', dur: 1.1, begins: [0.5, 0.15] },
  { out: 38, down: 3, rise: 9, r: 0.8, fill: '#fff', dur: 1, begins: [0.25, 0.7] },
]

export function LaserGaze(geo: AccessoryGeometry) {
  const { hx, ex, ey, uid } = geo
  const halo = `${uid}-laser-halo`
  return (
    <>
      <Radial
        id={halo}
        stops={[
          [0, PALE, 0.9],
          [0.4, RED, 0.5],
          [1, RED, 0],
        ]}
      />
      {each(SIDES, (side) => (
        <LaserEye {...geo} side={side} halo={halo} />
      ))}
      <Glow>
        <Line d={path`M${hx - ex - 6} ${ey - 1}H${hx + ex + 6}`} stroke={RED} sw={2} o={0.18} />
      </Glow>
    </>
  )
}

function LaserEye({ hx, R, ex, ey, uid, side, halo }: AccessoryGeometry & { side: Side; halo: string }) {
  const nth = side < 0 ? 0 : 1
  const [eyeX, endX, endY] = [hx + side * ex, 60 + side * REACH, ey + 4]
  const line = path`M${eyeX} ${ey}L${endX} ${endY}`
  const [beam, core] = [`${uid}-laser-beam${nth}`, `${uid}-laser-core${nth}`]
  return (
    <>
      <Linear
        id={beam}
        user
        dir={[eyeX, ey, endX, endY]}
        stops={[
          [0, RED],
          [0.7, RED, 0.85],
          [1, RED, 0],
        ]}
      />
      <Linear
        id={core}
        user
        dir={[eyeX, ey, endX, endY]}
        stops={[
          [0, '#fff'],
          [0.75, PALE, 0.9],
          [1, PALE, 0],
        ]}
      />
      <Line d={line} stroke={url(beam)} sw={10} o={0.3}>
        <AnimAttr a="stroke-width" v={[8, 12, 8]} d={PULSE} />
      </Line>
      <Line d={line} stroke={url(beam)} sw={5.2}>
        <AnimAttr a="stroke-width" v={[4.6, 6.2, 4.6]} d={PULSE} />
      </Line>
      <Line d={line} stroke={url(core)} sw={2} />
      {each([0, 0.3, 0.6], (begin) => (
        <Dot x={eyeX} y={ey} r={1.2} fill="#fff" o={0}>
          <AnimAttr a="cx" v={[eyeX, endX]} d={0.9} begin={begin} />
          <AnimAttr a="cy" v={[ey, endY]} d={0.9} begin={begin} />
          <Fade v={[0, 1, 0]} d={0.9} begin={begin} />
        </Dot>
      ))}
      {each(EMBERS, ({ out, down, begins, ...ember }) => (
        <RisingMote x={eyeX + side * out} y={ey + down} begin={begins[nth]} {...ember} />
      ))}
      <TwinkleSparkle x={endX - 4 * side} y={endY} r={5} fill={PALE} dur={0.7} begin={0.25 * nth} />
      <Dot x={eyeX} y={ey} r={9} fill={url(halo)}>
        <AnimAttr a="r" v={[8, 12.5, 8]} d={PULSE} />
      </Dot>
      <Dot x={eyeX} y={ey} r={0.16 * R + 0.9} fill={RED} />
      <Dot x={eyeX} y={ey} r={0.088 * R} fill="#fff" />
      <Shape d={sparkleCuspPath(eyeX, ey, 11)} fill="#fff" o={0.7}>
        <Fade v={[0.3, 0.95, 0.3]} d={PULSE} />
      </Shape>
    </>
  )
}
