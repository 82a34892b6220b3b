/*
 * Draws a plank and a chick in local coordinates, which At then moves into the room. The plank is
 * still; the chick moves only its head.
 */
import { At, Box, Dot, Oval, path, Shape, sinHash, Turning } from '../../kit/index.ts'

interface PlankProps {
  x: number
  y: number
  w: number
  h: number
  fill: string
  /** The colour of outline and grain. */
  line: string
  /** Bends the grain. */
  seed?: number
}

export function FarmPlank({ x, y, w, h, fill, line, seed = 0 }: PlankProps) {
  // Maps a hash of 0 to -0.7, 0.5 to 0 and 1 to 0.7. The salts 0 and 3 let the two grain lines
  // differ, and each line's `t` mirrors its first bend into the second half.
  const bend = (salt: number) => 1.4 * sinHash(seed + salt) - 0.7
  return (
    <At x={x} y={y}>
      <Box w={w} h={h} r={0.5} fill={fill} stroke={line} sw={0.5} />
      <Shape
        d={path`M1 ${0.35 * h}q${0.3 * w} ${bend(0)} ${0.6 * w} 0t${0.35 * w} 0`}
        stroke={line}
        sw={0.3}
        o={0.6}
      />
      <Shape
        d={path`M2 ${0.7 * h}q${0.25 * w} ${bend(3)} ${0.5 * w} 0t${0.4 * w} 0`}
        stroke={line}
        sw={0.3}
        o={0.45}
      />
    </At>
  )
}

/** Stands on (x, y) at the scale `s`, facing right, and pecks now and then. */
export function FarmChick({ x, y, s = 1, begin }: { x: number; y: number; s?: number; begin?: number }) {
  // Feet are at y 0, so scaling keeps them on the ground. The head rests for 0.7 of 2.6 s, about
  // 1.8 s, then dips 24 degrees and returns.
  return (
    <At x={x} y={y} scale={s}>
      <Shape d="M-1 0v-1.6M1 0v-1.6" stroke="#ea580c" sw={0.5} />
      <Oval y={-3.2} rx={3} ry={2.5} fill="#fde047" />
      <Shape d="M-2.4-3.4C-4.2-2.6-3.2-.8-1.6-2.5Z" fill="#facc15" />
      <Turning about={[1, -3]} v={[0, 0, 24, 0]} k={[0, 0.7, 0.85, 1]} d={2.6} begin={begin}>
        <Dot x={1.6} y={-5.6} r={1.9} fill="#fde047" />
        <Dot x={2.2} y={-6} r={0.35} fill="#1c1917" />
        <Shape d="M3.3-5.8L4.5-5.4L3.3-5Z" fill="#ea580c" />
      </Turning>
    </At>
  )
}
