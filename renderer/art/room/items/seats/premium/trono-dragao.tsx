/*
 * Draws a dragon-shaped throne of rock and lava. The main component defines the heat gradient and
 * stacks the parts from back to front: glow, wings, backrest, head, glowing diamond, seat, then
 * embers and sparkles. The parts get just the palette, read as rock, lava and gold, and keep no
 * state. Matching periods tie their pulses together across components, so a duration changed in
 * one part falls out of step with the others.
 */
import type { VariantColors } from '#shared/pet/furniture/types.ts'
import {
  AnimAttr,
  BothSides,
  Dot,
  each,
  Fade,
  GroundShadow,
  Line,
  Oval,
  Radial,
  Shape,
  Turning,
  url,
} from '../../../../kit/index.ts'
import { AnimatedSparkle } from '../../../blocks/animated-sparkle.tsx'
import { trapezoidPath } from '../../../blocks/outlines.ts'
import { Speck } from '../../../blocks/speck.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

const STONE = '#57534e'
const DARK_STONE = '#292524'
/**
 * The right wing, rooted near (67, 102), the point it beats about.
 */
const WING = 'M67 102Q72 72 95 64Q90 80 96 94Q88 95 88 104Q81 104 81 112Q74 112 74 120Q69 117 64 122Z'
/**
 * Painted twice by the backrest: a thin gold line that pulses, and a wider faint lava line over it
 * as a halo.
 */
const CRACKS = 'M50 96L46 104L52 111L47 120M34 100L38 108L35 118M66 98L62 107L65 116'
/**
 * Position in this list matters as well as the values, because colour, size and drift of an ember
 * come from its index.
 */
const EMBERS = [
  { x: 18, y: 130, begin: 0 },
  { x: 82, y: 128, begin: 0.8 },
  { x: 30, y: 110, begin: 1.6 },
  { x: 70, y: 106, begin: 0.4 },
  { x: 50, y: 124, begin: 1.2 },
  { x: 12, y: 96, begin: 2 },
  { x: 88, y: 92, begin: 1 },
  { x: 38, y: 66, begin: 1.4 },
  { x: 62, y: 66, begin: 0.2 },
]

interface PartProps {
  c: VariantColors
}

/**
 * The ribs and the claw turn inside the same group as the membrane, or they would come loose as
 * the wing beats. Each rib ends about one unit short of a point of the wing's outline, such as
 * (94, 65) for the tip at (95, 64), so a new outline needs new ribs.
 */
function Wings({ c: [rock, lava, gold] }: PartProps) {
  return (
    <BothSides x={50}>
      <Turning v={[0, 3.5, 0]} about={[67, 102]} d={3.4} ease>
        <Shape d={WING} fill={rock} stroke={STONE} sw={1} />
        <Shape d={WING} fill={lava} o={0.4}>
          <Fade v={[0.3, 0.55, 0.3]} d={2.6} />
        </Shape>
        <Line
          d="M67 104L94 65M67 104L95 93M67 104L88 103M67 104L81 111M67 104L74 119"
          stroke={STONE}
          sw={1.3}
        />
        <Shape d="M95 64L97 59.5L92 62.5Z" fill={gold} />
      </Turning>
    </BothSides>
  )
}

/**
 * The dark left facet and faint white right one shape the flat rock. The dark area from y 74 to 96
 * lies behind the head, which is drawn afterwards.
 */
function Backrest({ c: [rock, lava, gold] }: PartProps) {
  return (
    <g>
      <Shape
        d="M28 126L25 92L33 84L40 88L44 74L50 80L56 74L60 88L67 84L75 92L72 126Z"
        fill={rock}
        stroke={gold}
        sw={0.9}
      />
      <Shape d="M25 92L33 84L40 88L36 126H28Z" fill={DARK_STONE} o={0.85} />
      <Shape d="M75 92L67 84L60 88L64 126H72Z" fill="#fff" o={0.07} />
      <Shape d="M44 74L50 80L56 74L60 88L50 96L40 88Z" fill={DARK_STONE} o={0.7} />
      <Line d="M33 85L28 112" stroke="#fff" sw={0.9} o={0.25} />
      <Line d={CRACKS} stroke={gold} sw={1.1}>
        <Fade v={[0.55, 1, 0.55]} d={1.9} />
      </Line>
      <Line d={CRACKS} stroke={lava} sw={2.6} o={0.2} />
    </g>
  )
}

/**
 * Horns and ears come before the skull so that it covers their roots. In the skull path, T mirrors
 * the control point (41, 61) to (59, 61), which keeps the top of the head even. The eye's colour
 * and the glow round it share a period of 1.6, with the glow strongest when the eye is amber.
 */
function Head({ c: [rock, lava, gold] }: PartProps) {
  return (
    <g>
      <BothSides x={50}>
        <Shape d="M58 67Q66 66 68 58Q62 63 55 62Z" fill={gold} stroke={rock} sw={0.6} />
        <Shape d="M59 72L66 73L59 77Z" fill={lava} stroke={rock} sw={0.5} />
      </BothSides>
      <Shape
        d="M40 70Q41 61 50 61T60 70Q59 77 55 81Q50 84 45 81Q41 77 40 70Z"
        fill={DARK_STONE}
        stroke={lava}
        sw={0.9}
      />
      <Line d="M42 67Q46 65 48.5 69M58 67Q54 65 51.5 69" stroke={lava} sw={0.8} />
      <Shape d="M50 62.5L51.6 66L50 68.4L48.4 66Z" fill={gold} />
      <BothSides x={50}>
        <Dot x={54.5} y={71} r={3.6} fill={gold} o={0.3}>
          <Fade v={[0.15, 0.5, 0.15]} d={1.6} />
        </Dot>
        <Shape d="M57.5 69.6L51.8 70.6L53.4 72.8Z" fill="#fef9c3">
          <AnimAttr a="fill" v="#fef9c3;#f59e0b;#fef9c3" d={1.6} />
        </Shape>
        <Dot x={52.5} y={77.5} r={0.9} fill={lava} />
      </BothSides>
      <Line d="M45 80.4q5 2 10 0" stroke={lava} sw={0.7} />
      <Shape d="M46.4 80.8L47.4 83.8L48.4 81.2ZM51.6 81.2L52.6 83.8L53.6 80.8Z" fill="#fef3c7" />
    </g>
  )
}

/**
 * The armrests go first, so the cushion and the base hide their inner feet. The shadow on the base
 * stands outside the mirrored groups because it belongs on the left alone. The middle stud sits
 * 1.2 higher than its neighbours to follow the curve of the cushion.
 */
function Seat({ c: [rock, lava, gold] }: PartProps) {
  return (
    <g>
      <BothSides x={50}>
        <Shape d="M88 126V106a7 7 0 0 0-7-7H73V126Z" fill={rock} stroke={gold} sw={0.8} />
        <Shape d="M88 106a7 7 0 0 0-7-7H73V104L84 108Z" fill={DARK_STONE} />
        <Shape d="M87 101L85 92L80 99ZM82 99L79 91L75 99Z" fill={gold} stroke={rock} sw={0.4} />
        <Line d="M85 110V124" stroke={lava} sw={0.9} o={0.7} />
      </BothSides>
      <Shape d="M20 114Q50 108 80 114L84 127H16Z" fill={lava} stroke={gold} sw={0.9} />
      <Shape d="M20 114Q50 108 80 114L81 118Q50 112 19 118Z" fill="#fff" o={0.18} />
      <Shape d={trapezoidPath([122, 17, 83], [127, 16, 84])} fill="#000" o={0.28} />
      {each(
        [
          [34, 118.6],
          [50, 117.4],
          [66, 118.6],
        ],
        ([x, y]) => (
          <Dot x={x} y={y} r={1.3} fill={gold} />
        ),
      )}
      <Shape d={trapezoidPath([127, 14, 86], [141, 10, 90])} fill={rock} stroke={gold} sw={0.9} />
      <Shape d="M14 127L10 141H30L34 127Z" fill={DARK_STONE} o={0.85} />
      <Line d="M12 134H88" stroke={lava} sw={1.4}>
        <Fade v={[0.5, 1, 0.5]} d={1.9} />
      </Line>
      <BothSides x={50}>
        <Line d="M70 128L67 134L72 140" stroke={gold} sw={0.9} o={0.8} />
        <Shape d="M90 140L93 145L87.5 143L83 146L82 140Z" fill={gold} stroke={rock} sw={0.5} />
      </BothSides>
    </g>
  )
}

export function TronoDragaoArt({ c, uid }: RoomArtProps) {
  const [, lava, gold] = c
  // The heat fades to nothing at the rim, so the disc has no visible edge, and it pulses in step
  // with the lava light on the floor. The diamond has the 1.9 period of the cracks but dims as
  // they brighten. Ember 3, for example, is large because 3 % 3 is 0, lava because 3 is odd, and
  // drifts from (70, 106) to (74, 80).
  return (
    <g>
      <Radial
        id={`${uid}-heat`}
        stops={[
          [0, lava, 0.55],
          [0.6, lava, 0.18],
          [1, lava, 0],
        ]}
      />
      <Dot x={50} y={100} r={50} fill={url(`${uid}-heat`)}>
        <Fade v={[0.6, 1, 0.6]} d={2.8} />
      </Dot>
      <GroundShadow cx={50} cy={145} rx={44} ry={3.4} o={0.32} />
      <Oval x={50} y={145} rx={40} ry={3} fill={lava} o={0.18}>
        <Fade v={[0.1, 0.3, 0.1]} d={2.8} />
      </Oval>
      <Wings c={c} />
      <Backrest c={c} />
      <Head c={c} />
      <Shape d="M50 94L55 100L50 107L45 100Z" fill={lava} stroke={gold} sw={0.8}>
        <Fade v={[1, 0.55, 1]} d={1.9} />
      </Shape>
      <Seat c={c} />
      {each(EMBERS, (ember, at) => (
        <Speck
          {...ember}
          r={at % 3 ? 0.9 : 1.3}
          fill={at % 2 ? lava : gold}
          way={[
            [0, 0],
            [at % 2 ? 4 : -4, -26],
          ]}
          dur={3.2}
        />
      ))}
      <AnimatedSparkle x={50} y={60} s={1.1} fill={gold} dur={2.1} />
      <AnimatedSparkle x={10} y={84} dur={2.7} begin={0.6} />
      <AnimatedSparkle x={90} y={80} fill={gold} begin={1.3} />
      <AnimatedSparkle x={50} y={100} s={0.8} dur={2.3} begin={0.9} />
    </g>
  )
}
