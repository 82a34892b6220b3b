/*
 * Draws a smiling moon on a short cord, ringed with wheat, with a pulsing halo, falling grains and
 * twinkling stars. Coordinates are room units about the moon's centre at (120, 22). The gradients
 * and the clip take their ids from uid, so that two drawings on one page don't pick up each
 * other's.
 */
import {
  AnimAttr,
  AnimTransform,
  Clip,
  Dot,
  each,
  Fade,
  Line,
  Oval,
  polar,
  Radial,
  Shape,
  times,
  TwinkleStar,
  url,
} from '../../../../kit/index.ts'
import { WheatEar } from '../../../../kit/wheat-ear.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Centre x, centre y and radius. The one that reaches furthest, [130, 27, 4], ends about 15.2 from
 * the moon's centre, inside its radius of 17; the clip would cut off one moved past the rim.
 */
const CRATERS = [
  [112, 16, 3.4],
  [127, 13, 2.2],
  [130, 27, 4],
  [115, 30, 2.6],
  [121, 21, 1.4],
]
const EARS = 14

/**
 * A grain's fall and fade share their duration and start, and the fade is 0 at both ends, so the
 * jump back to the top goes unseen. The grain's own zero opacity hides it until the fade begins.
 */
export function LuaColheitaArt({ c: [moon, light, shade], uid }: RoomArtProps) {
  return (
    <g>
      <Radial
        id={`${uid}-m`}
        cx={0.42}
        cy={0.38}
        r={0.68}
        stops={[
          [0, light],
          [0.65, moon],
          [1, shade],
        ]}
      />
      <Radial
        id={`${uid}-mh`}
        stops={[
          [0.45, moon, 0.45],
          [1, moon, 0],
        ]}
      />
      <Shape d="M120 0V5" stroke="#a16207" sw={0.7} />
      <Dot x={120} y={22} r={25} fill={url(`${uid}-mh`)}>
        <AnimAttr a="r" v={[25, 30, 25]} d={5} />
      </Dot>
      <Dot x={120} y={22} r={17} fill={url(`${uid}-m`)} stroke={shade} sw={0.5} />
      <Clip id={`${uid}-mc`} shape={<Dot x={120} y={22} r={17} />}>
        {each(CRATERS, ([x, y, r]) => (
          <Dot x={x} y={y} r={r} fill={shade} o={0.3} />
        ))}
      </Clip>
      <Line d="M110 22q2.5 2.6 5 0M125 22q2.5 2.6 5 0M117 28q3 2.6 6 0" stroke="#7c2d12" sw={0.8} />
      {each([109, 131], (x) => (
        <Oval x={x} y={26} rx={2.2} ry={1.2} fill="#fb7185" o={0.4} />
      ))}
      {times(EARS, (ear) => {
        const angle = (360 * ear) / EARS
        // A radius of 16.5 roots the ears just inside the rim at 17, so no gap opens between them
        // and the disc.
        const [x, y] = polar(16.5, angle, 120, 22)
        return <WheatEar x={x} y={y} h={7} r={angle + 90} fill="#fde047" dark="#b45309" />
      })}
      {times(5, (grain) => (
        <Oval x={88 + 16 * grain} y={34} rx={0.7} ry={1.2} fill="#fde047" o={0}>
          <AnimTransform type="translate" v="0 0;4 14" d={6 + grain} b={1.4 * grain} />
          <Fade v={[0, 1, 1, 0]} k={[0, 0.1, 0.8, 1]} d={6 + grain} b={1.4 * grain} />
        </Oval>
      ))}
      <TwinkleStar x={93} y={12} fill="#fff7d6" />
      <TwinkleStar x={148} y={8} r={1.2} fill="#fff7d6" begin={-1} />
      <TwinkleStar x={150} y={36} fill="#fde047" begin={-1.6} />
    </g>
  )
}
