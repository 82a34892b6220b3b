/*
 * Draws a faceted crystal heart that beats and floats above a cracked rock, with small diamonds
 * circling it. The heart is drawn around the origin and placed at (211, 94), so that scaling keeps
 * its centre in place. The orbits use room coordinates instead and are centred on the same point,
 * so moving the heart means rewriting them.
 */
import {
  AnimAttr,
  AnimMotion,
  At,
  Dot,
  each,
  GroundShadow,
  Line,
  Linear,
  Radial,
  Scaling,
  Shape,
  SIDES,
  Sliding,
  times,
  TwinkleStar,
  url,
} from '../../../../kit/index.ts'
import { CrystalShard } from '../../../blocks/crystal-shard.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

const HEART = 'M0-10L7-18H14L20-10V-1L0 21L-20-1V-10L-14-18H-7Z'
const CENTRE_FACET = 'M0-4L7-9L12-4L0 11L-12-4L-7-9Z'
/**
 * Joins the corners of the centre facet to those of the outline, so a change to either shape must
 * be repeated here. It starts with its own M, which lets it be appended to `CENTRE_FACET` as one
 * path.
 */
const FACET_LINES = 'M0-10V-4M0 11V21M7-18V-9L14-18M20-10L12-4L20-1M-7-18V-9L-14-18M-20-10L-12-4L-20-1'

const LEVEL_ORBIT = 'M239 94A28 11 0 1 1 183 94A28 11 0 1 1 239 94'
/**
 * The ends lie 29.1 from the centre, slightly more than the radius of 28. SVG then enlarges the
 * ellipse until it fits, so the path still closes.
 */
const TILTED_ORBIT = 'M239 86A28 13-16 1 1 183 102A28 13-16 1 1 239 86'

export function CoracaoMontanhaArt({ c: [deep, light, spark], uid }: RoomArtProps) {
  // The glow and the beat both last 1.4 s and must keep the same length to stay in step. The beat
  // peaks at 0.17 s and 0.5 s, then rests from 0.67 s. Even diamonds take the tilted orbit and odd
  // ones the level one, with laps of 5 to 8 s.
  return (
    <g>
      <Radial
        id={`${uid}-cg`}
        stops={[
          [0, light, 0.75],
          [0.6, deep, 0.3],
          [1, deep, 0],
        ]}
      />
      <Linear id={`${uid}-h`} dir="diagonal" stops={[light, deep, '#3b0764']} />
      <GroundShadow cx={211} cy={146} rx={26} ry={3.4} />
      <Shape
        d="M186 146L190 135L198 130L211 133L224 130L232 135L236 146Z"
        fill="#292430"
        stroke="#120f16"
        sw={0.7}
      />
      <Line d="M195 140L201 136L207 141L213 137L219 141L227 136" stroke={spark} sw={0.9}>
        <AnimAttr a="stroke" v={[spark, light, spark]} d={2.4} />
      </Line>
      {each(SIDES, (side) => (
        <CrystalShard x={211 + 20 * side} y={145} w={5} h={12} tilt={24 * side} a={light} b={deep} c="#fff" />
      ))}

      <At x={211} y={94}>
        <Dot r={24} fill={url(`${uid}-cg`)}>
          <AnimAttr a="r" v={[24, 30, 24]} d={1.4} />
        </Dot>
        <Sliding v="0 0;0 -3;0 0" d={4}>
          <Scaling v={[1, 1.07, 1, 1.04, 1, 1]} k={[0, 0.12, 0.24, 0.36, 0.48, 1]} d={1.4}>
            <Shape d={HEART} fill={url(`${uid}-h`)} stroke="#3b0764" sw={0.7} />
            <Shape d={CENTRE_FACET + FACET_LINES} stroke="#fff" sw={0.45} o={0.55} />
            <Shape d="M-13.4-16.4H-9.6L-12.6-9L-17.6-10.4Z" fill="#fff" o={0.65} />
            <Shape d={CENTRE_FACET} fill={spark} o={0.22} />
          </Scaling>
        </Sliding>
      </At>
      {times(4, (diamond) => (
        <Shape d="M0-3.4L2 0L0 3.4L-2 0Z" fill={diamond % 2 ? spark : light} stroke="#fff" sw={0.2}>
          <AnimMotion path={diamond % 2 ? LEVEL_ORBIT : TILTED_ORBIT} d={5 + diamond} b={1.3 * diamond} />
        </Shape>
      ))}
      <TwinkleStar x={190} y={70} />
      <TwinkleStar x={234} y={72} r={1.3} fill={spark} begin={-1} />
      <TwinkleStar x={209} y={60} r={1.2} fill={light} begin={-1.7} />
    </g>
  )
}
