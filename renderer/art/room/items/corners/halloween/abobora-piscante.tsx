/*
 * Draws a carved pumpkin on a hay bale, lit from within by a flickering light. A soft halo behind
 * the pumpkin and the carved face on its front dim on the same schedule, while the eyes blink on a
 * separate cycle. The halo's gradient id includes the uid, which keeps copies of the item apart.
 */
import {
  AnimAttr,
  Box,
  Dot,
  Fade,
  glowStops,
  GroundShadow,
  Line,
  Oval,
  Radial,
  seriesPath,
  Shape,
  url,
} from '../../../../kit/index.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Seven key times, so each fade that spreads this in must supply seven values. The dips fall at
 * 0.06 and 0.64 of 3.2 seconds, about 0.19 s and 2.05 s.
 */
const FLICKER = { k: [0, 0.06, 0.12, 0.6, 0.64, 0.7, 1], d: 3.2 }
const GRIN =
  'M200 118Q211 127 222 118L220 119.8L218.2 118L216.4 119.8L214.4 118L212.6 119.8L210.8 118L208.6 119.8L206.4 118.2Z'

/**
 * Eyes, nose and grin inherit the light colour from their group, and the fade on that group dims
 * them as one. Both eyes blink by squashing their height at 0.47 of 4.6 seconds; the right eye has
 * extra keys that hold it shut from 0.83 to 0.9, making a wink. The shared blink must keep equal
 * key times in both lists or the eyes fall out of step.
 */
export function AboboraPiscanteArt({ c: [pumpkin, light, stem], uid }: RoomArtProps) {
  return (
    <g>
      <Radial id={`${uid}hl`} stops={glowStops(light, 0.6)} />
      <GroundShadow cx={211} cy={145.5} rx={24} />
      <Box x={189} y={127} w={44} h={19} r={2.4} fill="#d4a017" />
      <Box x={189} y={127} w={44} h={4} r={2} fill="#eab308" />
      <Shape d={seriesPath(7, (straw) => `M${192 + 6 * straw} 132V144`)} stroke="#a16207" sw={0.6} o={0.6} />
      <Shape d="M189 136H233M189 141H233" stroke="#7c4a24" sw={1.2} />
      <Shape d="M190 127L187 125M196 127L195 124M228 127L231 125M222 127L224 124" stroke="#eab308" sw={0.6} />
      <Dot x={211} y={112} r={30} fill={url(`${uid}hl`)}>
        <Fade v={[1, 0.2, 1, 1, 0.1, 0.9, 1]} {...FLICKER} />
      </Dot>
      <g fill={pumpkin}>
        <Oval x={198} y={113} rx={11} ry={13} />
        <Oval x={224} y={113} rx={11} ry={13} />
        <Oval x={211} y={113} rx={13} ry={14.4} />
      </g>
      <Shape
        d="M198 101Q192 113.5 198 126M224 101Q230 113.5 224 126M211 99V128"
        stroke="#000"
        sw={0.7}
        o={0.2}
      />
      <Line d="M202 105Q199 110 200 117" stroke="#fff" sw={1.4} o={0.2} />
      <Line d="M211 100Q211 94 215 92" stroke={stem} sw={3.2} />
      <Shape d="M215 93Q221 89.2 225 95Q219 97.6 215 93Z" fill={stem} />
      <Shape d="M206 100.4L205 98C200 96 199 90 202 89S207.6 91 207 94" stroke={stem} sw={0.8} />
      <g fill={light}>
        <Fade v={[1, 0.25, 1, 1, 0.15, 1, 1]} {...FLICKER} />
        <Oval x={203} y={110} rx={3.6} ry={4.2}>
          <AnimAttr a="ry" v={[4.2, 4.2, 0.4, 4.2, 4.2]} k={[0, 0.44, 0.47, 0.5, 1]} d={4.6} />
        </Oval>
        <Oval x={219} y={110} rx={3.6} ry={4.2}>
          <AnimAttr
            a="ry"
            v={[4.2, 4.2, 0.4, 4.2, 4.2, 0.4, 0.4, 4.2, 4.2]}
            k={[0, 0.44, 0.47, 0.5, 0.8, 0.83, 0.9, 0.93, 1]}
            d={4.6}
          />
        </Oval>
        <Shape d="M209.6 115L211 112.8L212.4 115Z" />
        <Shape d={GRIN} />
      </g>
    </g>
  )
}
