/*
 * Draws a smiling cloud that drifts up and down while drops fall from it and lightning flashes
 * twice in quick succession. The effects rest at opacity 0 and show only while an animation raises
 * them. The cloud is painted after the bolt and the drops, so it hides where they start.
 */
import { AnimTransform, Box, Dot, each, Fade, Line, Oval, Shape, Sliding } from '../../../../kit/index.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Each pair is an x and a start delay in seconds within the 1.1 s fall. A drop starts between y 24
 * and 30.4, behind the cloud's base at 20 to 31.
 */
const DROPS = [
  [102, 0],
  [109, 0.55],
  [116, 0.2],
  [124, 0.8],
  [131, 0.35],
  [138, 0.95],
  [113, 0.7],
]
/**
 * Fixed rather than taken from the palette, so the face keeps its colour on a cloud of any shade.
 */
const FACE = '#1e293b'

/** Lights up twice in a row, as bright as given, once in five seconds. */
const Flash = ({ first, second = first }: { first: number; second?: number }) => (
  <Fade v={[0, 0, first, 0, second, 0, 0]} k={[0, 0.62, 0.64, 0.68, 0.7, 0.76, 1]} d={5} />
)

export function NuvemChuvaArt({ c: [cloud, rain, lightning] }: RoomArtProps) {
  // The string doesn't drift, so it ends at y = 8, behind the cloud, whose edge there moves from
  // about 5.5 to 7. The three flashes share one set of key times and no delay, so they peak
  // together at 3.2 s and 3.5 s.
  return (
    <g>
      <Shape d="M120 0V8" stroke={cloud} sw={1} />
      <Sliding v="0 0;0 1.5;0 0" d={4}>
        <Oval x={124} y={36} rx={14} ry={12} fill={lightning} o={0}>
          <Flash first={0.35} />
        </Oval>
        {each(DROPS, ([x, begin]) => (
          <Shape d={`M${x} 24q2.2 2.8 2.2 4.2a2.2 2.2 0 0 1-4.4 0q0-1.4 2.2-4.2Z`} fill={rain} o={0}>
            <AnimTransform type="translate" v="0 0;0 17" d={1.1} begin={begin} />
            <Fade v={[0, 1, 1, 0]} k={[0, 0.15, 0.75, 1]} d={1.1} begin={begin} />
          </Shape>
        ))}
        <Shape
          d="M126 27L119 38H123L119.5 46.5L129 35H124.5L129 27Z"
          fill={lightning}
          stroke="#fff"
          sw={0.6}
          o={0}
        >
          <Flash first={1} second={0.9} />
        </Shape>
        <g fill={cloud}>
          <Dot x={101} y={22} r={8} />
          <Dot x={112} y={16} r={10} />
          <Dot x={127} y={14} r={11} />
          <Dot x={140} y={21} r={8.5} />
          <Box x={96} y={20} w={50} h={11} r={5.5} />
        </g>
        <Box x={98} y={25} w={46} h={6} r={3} fill="#0f172a" o={0.22} />
        <Oval x={124} y={9} rx={6} ry={2} turn={-10} fill="#fff" o={0.25} />
        <Oval x={109} y={12} rx={3} ry={1.2} turn={-20} fill="#fff" o={0.2} />
        {each([112, 126], (x) => (
          <Dot x={x} y={22.5} r={1.3} fill={FACE} />
        ))}
        <Line d="M116 27.6q3-2 6 0" stroke={FACE} sw={1} />
        {each([107.5, 130.5], (x) => (
          <Oval x={x} y={26} rx={2} ry={1.3} fill={rain} o={0.4} />
        ))}
        <Dot x={123} y={38} r={10} fill={lightning} o={0}>
          <Flash first={0.3} />
        </Dot>
      </Sliding>
    </g>
  )
}
