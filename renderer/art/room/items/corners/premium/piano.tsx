/*
 * Draws a grand piano with its lid raised and musical notes drifting up from it. The case panels
 * share one set of colours, and three copies of the same note take turns through staggered starts.
 */
import {
  AnimTransform,
  Box,
  Dot,
  each,
  Fade,
  GroundShadow,
  Line,
  Oval,
  Shape,
} from '../../../../kit/index.ts'
import { DecorTwinkleStar } from '../../../blocks/decor-twinkle-star.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

const EBONY = '#111827'
const LYRE = '#7c2d12'

/**
 * `x` and `y` mark the note head at the start of its drift; one at (200, 62) fades out near (196,
 * 46).
 */
function Note({ x, y, begin, color }: { x: number; y: number; begin?: number; color: string }) {
  // Zero opacity hides the note until its delayed fade begins. Fade and drift share duration and
  // start, so the jump back to the bottom happens while it is invisible. It appears over the first
  // 0.72 seconds and starts fading at 3.36. Starts of 0, 1.6 and 3.2 split the 4.8 second cycle
  // into equal thirds.
  return (
    <g opacity={0}>
      <Fade v={[0, 1, 1, 0]} k={[0, 0.15, 0.7, 1]} d={4.8} begin={begin} />
      <AnimTransform type="translate" v="0 0;-4 -16" d={4.8} begin={begin} />
      <Oval x={x} y={y} rx={2.4} ry={1.8} turn={-20} fill={color} />
      <Shape d={`M${x + 2} ${y - 1}v-8q4 1 4 4`} stroke={color} sw={1.1} />
    </g>
  )
}

export function PianoArt({ c: [lacquer, keys, trim] }: RoomArtProps) {
  // Keeps the black keys dark even when the lacquer is a light colour. The comparison is an exact
  // string match.
  const sharps = lacquer === EBONY ? EBONY : '#1f2937'
  // Spread into lid, case, key bed and legs; the legs give their own `sw` after the spread, which
  // overrides 0.8.
  const panel = { fill: lacquer, stroke: trim, sw: 0.8 }
  // The lid precedes the case, so the case hides its lower edge. The lines between keys are joined
  // into one path, with pieces such as `M190 106v5`.
  return (
    <g>
      <GroundShadow cx={211} cy={143} rx={28} ry={3.6} o={0.25} />
      <Box x={204} y={128} w={16} h={4} r={2} fill={LYRE} />
      <Line d="M207 132L206 141M217 132L218 141" stroke={LYRE} sw={2} />

      <Shape d="M187 96L196 62L236 69L232 98Z" {...panel} />
      <Shape d="M192 93L199 67L231 72L228 93Z" fill={trim} o={0.18} />
      <Shape d="M198 90H228M200 84H228M202 78H229M205 72H229" stroke={trim} sw={0.7} o={0.6} />
      <Line d="M232 94L222 70" stroke={trim} sw={1.4} />
      <Shape d="M186 106V98q0-6 6-6H230q6 0 6 6V106Z" {...panel} />
      <Line d="M189 96Q202 93 217 94" stroke="#fff" sw={1.2} o={0.15}>
        <Fade v={[0.15, 0.55, 0.15]} d={3.4} />
      </Line>

      <Box x={186} y={106} w={50} h={5} fill={keys} stroke={sharps} sw={0.5} />
      {each([193, 199, 210, 216, 222, 228], (x) => (
        <Box x={x} y={106} w={3} h={3.2} fill={sharps} />
      ))}
      <Shape
        d={[190, 195, 205, 214, 220, 225, 231].map((x) => `M${x} 106v5`).join('')}
        stroke={sharps}
        sw={0.4}
        o={0.5}
      />
      <Box x={184} y={111} w={54} h={8} r={1.5} {...panel} />
      <Dot x={211} y={115} r={1.4} fill={trim} />

      {each([187, 231], (x) => (
        <Box x={x} y={119} w={5} h={21} r={1.5} {...panel} sw={0.6} />
      ))}
      <Box x={209} y={119} w={4} h={15} fill={lacquer} />
      <Line d="M205 135H217" stroke={trim} sw={2.4} />
      {each([189.5, 233.5], (x) => (
        <Dot x={x} y={140} r={1.6} fill={trim} />
      ))}

      <Note x={200} y={62} color={trim} />
      <Note x={220} y={56} begin={1.6} color={trim} />
      <Note x={210} y={60} begin={3.2} color={trim} />
      <DecorTwinkleStar x={226} y={80} s={3.4} dur={3} begin={0.5} />
      <DecorTwinkleStar x={194} y={100} s={2.6} dur={3.7} begin={1.7} />
    </g>
  )
}
