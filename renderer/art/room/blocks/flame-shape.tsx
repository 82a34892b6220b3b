import { AnimAttr, path, Shape } from '../../kit/index.ts'

interface FlameProps {
  cx: number
  /** The line that it stands on. */
  base: number
  h: number
  /** Half its base. */
  w: number
  fill: string
  dur: number
  begin?: number
}

/** How far its waist and its tip lean at each step. */
const LEANS = [
  [0, 0],
  [2, -2],
  [-2, 2],
  [1, 1],
  [0, 0],
]

/** A tongue of fire that wriggles. */
export function FlameShape({ cx, base, h, w, fill, dur, begin }: FlameProps) {
  const [hip, waist] = [base - 0.45 * h, base - 0.6 * h]
  const outlines = LEANS.map(
    ([waistLean, tipLean]) =>
      path`M${cx - w} ${base}C${cx - w} ${hip} ${cx - 0.2 * w + waistLean} ${waist} ${cx + tipLean} ${base - h}` +
      path`C${cx + 0.3 * w + waistLean} ${waist} ${cx + w} ${hip} ${cx + w} ${base}Z`,
  )
  return (
    <Shape d={outlines[0]} fill={fill}>
      <AnimAttr a="d" v={outlines} d={dur} begin={begin} />
    </Shape>
  )
}
