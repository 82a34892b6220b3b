/*
 * Draws a gilt-framed landscape that moves between day and dusk. The frame is painted first as a
 * solid plate, then sky, land, birds and a shine bar go over it inside a clip of the canvas size,
 * and an outline and two sparkles finish it outside the clip. Sky colours, stars and sun share one
 * timing, so they reach dusk together; clouds, water glints and birds run on clocks of their own.
 */
import {
  AnimAttr,
  AnimTransform,
  At,
  Box,
  Clip,
  Dot,
  each,
  Fade,
  glowStops,
  Line,
  Linear,
  Oval,
  Radial,
  Shape,
  Sliding,
  TwinkleSparkle,
  url,
} from '../../../../kit/index.ts'
import { ShineBar } from '../../../blocks/shine-bar.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Serves as sky background, clip shape and closing outline, so the three always agree. The land is
 * drawn to the same edges with literal numbers (x 36 to 84, bottom at y 60) and has to be moved
 * along with it.
 */
const CANVAS = { x: 36, y: 20, w: 48, h: 40 }
/** From day to dusk and back. */
const DAY = { d: 12, ease: '0.4 0 0.6 1' }
const BRONZE = '#a16207'
const CLOUD = 'M-6 2C-9.5 2-8.5-2.5-5-1.8C-4.5-4.5-1.5-4.5-.5-3C1-5.5 5.5-5 6-2C10.5-2.5 11.5 2 8 2Z'
/**
 * A negative begin starts a cloud partway through its run, so the sky is not empty at first: -9 of
 * 22 s puts the second cloud about 41 percent of the way through its cycle. The differing
 * durations keep the three from drifting as one block.
 */
const CLOUDS = [
  { y: 28, scale: 1, o: 0.9, dur: 16, begin: 0 },
  { y: 36, scale: 0.7, o: 0.75, dur: 22, begin: -9 },
  { y: 25, scale: 0.55, o: 0.6, dur: 28, begin: -20 },
]
const GLIDING = 'M-3 0Q-1.5-2.4 0 0Q1.5-2.4 3 0'
/**
 * Has the same commands in the same order as the gliding shape (one move, two curves), which SVG
 * needs to blend one path into the other; with differing commands the wings would jump.
 */
const WINGS_RAISED = 'M-3-1.6Q-1.5 .6 0 0Q1.5 .6 3-1.6'
/**
 * Flight starts are staggered by begin, and the index sets the wing beat: 0.6, 0.7 and 0.8 s for
 * the three birds.
 */
const BIRDS = [
  { x: 34, y: 35, begin: -1 },
  { x: 31, y: 39, begin: -0.4 },
  { x: 35, y: 41, begin: 0 },
]

/**
 * The wood is a filled box with no opening, so this has to be painted before the canvas, which
 * then covers its middle. The outer box and the canvas are both centred on (60, 40).
 */
function Frame({ wood, gilt }: { wood: string; gilt: string }) {
  const frame = { x: 29, y: 13, w: 62, h: 54, r: 2.5 }
  const ornament = { fill: gilt, stroke: BRONZE }
  return (
    <g>
      <Shape d="M42 14.5L60 7L78 14.5" stroke="#94a3b8" sw={0.8} />
      <Dot x={60} y={7} r={1.4} {...ornament} sw={0.4} />
      <Box {...frame} fill={wood} />
      <Shape d="M31 17H89M31 63H89M31 21h3M86 21h3M31 59h3M86 59h3" stroke="#000" sw={0.7} o={0.16} />
      <Box {...frame} stroke="#000" sw={0.8} o={0.35} />
      <Box x={30.4} y={14.4} w={59.2} h={51.2} r={1.8} stroke={gilt} sw={0.9} o={0.85} />
      <Box x={34.4} y={18.4} w={51.2} h={43.2} stroke={gilt} sw={1.2} />
      <Shape d="M52 13.5Q60 8.5 68 13.5Z" {...ornament} sw={0.5} />
      <Dot x={60} y={12} r={1.2} fill={wood} />
      {each(
        [
          [32, 16],
          [88, 16],
          [32, 64],
          [88, 64],
        ],
        ([x, y]) => (
          <>
            <Dot x={x} y={y} r={2.3} {...ornament} sw={0.5} />
            <Dot x={x} y={y} r={0.8} fill={wood} />
          </>
        ),
      )}
      <Box x={51} y={62.6} w={18} h={3} r={1} {...ornament} sw={0.4} />
      <Shape d="M54 64.1H66" stroke={BRONZE} sw={0.6} strokeDasharray="1.4 0.9" />
    </g>
  )
}

function Sky({ blue, sun, uid }: { blue: string; sun: string; uid: string }) {
  // The first and last colour of each animated stop are the same, so the cycle repeats without a
  // jump. The colour passed in affects the top band by day, while the lower two bands and all dusk
  // tones are fixed.
  const bands = [
    { offset: 0, day: blue, dusk: '#4c1d95' },
    { offset: 0.6, day: '#fdba74', dusk: '#fb7185' },
    { offset: 1, day: '#fcd34d', dusk: '#f43f5e' },
  ]
  // The gradient gets an empty stops list because its stops are written as children, each holding
  // its own colour animation. At dusk, halfway through the 12 s, the sun has sunk 14 units from y
  // 41 to 55, behind the land painted later, and the stars are at their brightest. Clouds slide
  // from x 20 to x 100, beyond both canvas edges, so their return to the start is hidden by the
  // clip.
  return (
    <g>
      <Linear id={`${uid}-sky`} stops={[]}>
        {each(bands, ({ offset, day, dusk }) => (
          <stop offset={offset} stopColor={day}>
            <AnimAttr a="stop-color" v={[day, dusk, day]} {...DAY} />
          </stop>
        ))}
      </Linear>
      <Radial id={`${uid}-sunglow`} stops={glowStops(sun, 0.9)} />
      <Box {...CANVAS} fill={url(`${uid}-sky`)} />
      <g opacity={0} fill="#fff">
        <Fade v={[0, 0.95, 0]} {...DAY} />
        {each(
          [
            [42, 24],
            [52, 22],
            [75, 25],
            [80, 31],
          ],
          ([x, y]) => (
            <Dot x={x} y={y} r={0.6} />
          ),
        )}
      </g>
      <Sliding v="0 0;0 14;0 0" {...DAY}>
        <Dot x={62} y={41} r={12} fill={url(`${uid}-sunglow`)} />
        <Dot x={62} y={41} r={4.6} fill={sun} />
        <Dot x={62} y={41} r={3} fill="#fff7ed" o={0.7} />
      </Sliding>
      {each(CLOUDS, ({ dur, begin, ...place }) => (
        <Sliding v="-16 0;64 0" d={dur} begin={begin}>
          <At x={36} {...place}>
            <Shape d={CLOUD} fill="#fff7ed" />
            <Shape d="M-7 2Q.5 3.2 8 2" stroke="#fda4af" sw={0.8} o={0.7} />
          </At>
        </Sliding>
      ))}
    </g>
  )
}

function Land() {
  // Painted from far to near: purple hills, lake, glints, then the green slopes that overlap the
  // shore, and the tree. The glints share a 2.2 s fade but begin at 0, 0.8 and 1.5 s, so they do
  // not flash together.
  return (
    <g>
      <Shape d="M36 51Q47 43 57 49Q68 55 84 47V60H36Z" fill="#6d28d9" o={0.75} />
      <Oval x={66} y={55} rx={14} ry={3} fill="#7dd3fc" o={0.8} />
      {each(
        [
          [60, 54.4, 0],
          [68, 56, 0.8],
          [73, 54.6, 1.5],
        ],
        ([x, y, begin]) => (
          <Line d={`M${x} ${y}h4`} stroke="#fff" sw={0.6}>
            <Fade v={[0.1, 0.9, 0.1]} d={2.2} begin={begin} />
          </Line>
        ),
      )}
      <Shape d="M36 60V54Q47 47.5 61 60Z" fill="#14532d" />
      <Shape d="M58 60Q74 58 84 52V60Z" fill="#166534" />
      <Box x={41.4} y={51} w={1.6} h={4} fill="#451a03" />
      <Shape d="M42.2 41L46.2 48.5H38.2ZM42.2 44.5L47 52H37.4Z" fill="#052e16" />
    </g>
  )
}

export function QuadroVivoArt({ c: [wood, blue, gilt], uid }: RoomArtProps) {
  // The gilt colour also paints the sun. Sky must come before Land for the sun to set behind the
  // hills. The sparkles sit on two opposite corner studs, and the second starts 1.5 s later, half
  // of its 3 s period.
  return (
    <g>
      <Frame wood={wood} gilt={gilt} />
      <Clip id={`${uid}-canvas`} shape={<Box {...CANVAS} />}>
        <Sky blue={blue} sun={gilt} uid={uid} />
        <Land />
        {each(BIRDS, ({ begin, ...place }, at) => (
          <At {...place}>
            <Line d={GLIDING} stroke="#1e1b4b" sw={0.8}>
              <AnimAttr a="d" v={[GLIDING, WINGS_RAISED, GLIDING]} d={0.6 + 0.1 * at} />
              <AnimTransform type="translate" v="0 0;54 -7" d={9} begin={begin} />
            </Line>
          </At>
        ))}
        <ShineBar from={26} to={96} y={14} w={8} h={52} o={0.14} turn={[20, 60, 40]} dur={7} sweep={0.45} />
      </Clip>
      <Box {...CANVAS} stroke="#000" sw={1} o={0.4} />
      <TwinkleSparkle x={32} y={16} r={3} dur={3} />
      <TwinkleSparkle x={88} y={64} r={3} dur={3} begin={1.5} />
    </g>
  )
}
