/*
 * Draws a farm window looking out on a windmill, with curtains and a flower pot. A brown backing
 * goes down first, then the view from sky to barn, mostly inside a clip of the pane's size, and
 * finally frame, sill, curtains and pot on top. Within the view the layers run from far to near,
 * so hills cover the low sun and the mill stands on the field. The sails and the clouds move on
 * separate clocks.
 */
import {
  At,
  BothSides,
  Box,
  Clip,
  Dot,
  Linear,
  seriesPath,
  Shape,
  Sliding,
  times,
  Turning,
  url,
} from '../../../../kit/index.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Spans x 145 to 213 and y 11 to 67, centred on (179, 39) like the frame. The sky box and the clip
 * both use it, and the hills repeat its edges as literal numbers.
 */
const PANE = { x: 145, y: 11, w: 68, h: 56 }

function Windmill({ tower }: { tower: string }) {
  // The hub at (167, 33) becomes the origin, so the sails are drawn from zero and turn about it
  // without naming a pivot. One sail is repeated at 0, 90, 180 and 270 degrees. The hub cap comes
  // after the sails to cover the point where they meet.
  return (
    <>
      <Shape d="M162 53L164 33H170L172 53Z" fill={tower} stroke="#7d5a35" sw={0.4} />
      <Shape d="M163 33L167 28L171 33Z" fill="#b91c1c" />
      <Box x={165.5} y={46} w={3} h={7} r={1.4} fill="#5e4023" />
      <At x={167} y={33}>
        <Turning v={[0, 360]} d={9}>
          {times(4, (sail) => (
            <Shape d="M0 0V-13H2.6V-1Z" turn={90 * sail} fill="#fff" stroke="#7d5a35" sw={0.3} />
          ))}
        </Turning>
        <Dot r={0.9} fill="#5e4023" />
      </At>
    </>
  )
}

export function JanelaMoinhoArt({ c: [dusk, field, tower], uid }: RoomArtProps) {
  // The furrows fan out from one vanishing point at (179, 53) and reach y 67 at x 148, 161, 174,
  // 187, 200 and 213, which gives the field its depth. The curtain is drawn for the right side and
  // repeated about the middle bar at x 179. Gradient and clip ids start with uid because SVG ids
  // are shared by the whole page.
  return (
    <g>
      <Linear
        id={`${uid}-sky`}
        stops={[
          [0, '#7dd3fc'],
          [0.65, dusk],
          [1, '#fef3c7'],
        ]}
      />
      {/* The wall would show between the pane and the frame. */}
      <Box x={142} y={8} w={74} h={62} fill="#8a5a2b" />
      <Box {...PANE} fill={url(`${uid}-sky`)} />
      <Clip id={`${uid}-win`} shape={<Box {...PANE} />}>
        <Dot x={193} y={39} r={7} fill="#fff7d6" />
        <Dot x={193} y={39} r={11} fill="#fff7d6" o={0.3} />
        <Sliding v="-6 0;8 0;-6 0" d={30}>
          <Shape
            d="M151 25q1-2.6 4-2q3-3 7 0q4-.6 5 2ZM185 18q1-1.6 3-1q2.4-2 5 0q2.4-.4 3 1Z"
            fill="#fff"
            o={0.85}
          />
        </Sliding>
        <Shape d="M145 49Q161 40.8 175 46T213 43V67H145Z" fill="#a3b86c" />
        <Shape d="M145 55Q168 48.8 187 53T213 53V67H145Z" fill={field} />
        <Shape
          d={seriesPath(6, (furrow) => `M179 53L${148 + 13 * furrow} 67`)}
          stroke="#5f7a2c"
          sw={0.6}
          o={0.7}
        />
        <Windmill tower={tower} />
        <Shape d="M196 50V45L200 42L204 45V50Z" fill="#b91c1c" />
        <Shape d="M196 45L200 42L204 45" stroke="#f5efe2" sw={0.5} />
      </Clip>
      <Box x={142} y={8} w={74} h={62} r={1} stroke="#8a5a2b" sw={4} />
      <Shape d="M179 9V69M143 39H215" stroke="#8a5a2b" sw={1.8} />
      <Box x={138} y={70} w={82} h={4} r={1} fill="#6b4423" />
      <BothSides x={179}>
        <Shape d="M214 10H200Q200 27 211 36L214 37Z" fill="#fef3c7" stroke="#d6c284" sw={0.4} />
        <Shape d="M214 22L201 17M214 30L205 25" stroke="#dc2626" sw={0.5} o={0.5} />
      </BothSides>
      <Shape d="M148 66H157L156 70H149Z" fill="#c2410c" />
      <Shape d="M152.5 66Q152.4 62 150.5 60M152.5 66Q153 61.6 155.5 59" stroke="#4d7c0f" sw={0.8} />
      <Dot x={150} y={59} r={1.4} fill="#f472b6" />
      <Dot x={155.5} y={58} r={1.4} fill="#fde047" />
    </g>
  )
}
