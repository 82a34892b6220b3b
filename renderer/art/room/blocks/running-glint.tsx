import { AnimAttr, Line } from '../../kit/index.ts'

interface GlintProps {
  d: string
  /** Its length, in hundredths of the path. */
  length: number
  /** On an open path it slides in from before the start. */
  open?: boolean
  sw: number
  o: number
  dur: number
}

/** A white dash that travels once along a path in each loop. */
export function RunningGlint({ length, open, dur, ...line }: GlintProps) {
  const start = open ? length : 0
  return (
    <Line {...line} stroke="#fff" pathLength={100} strokeDasharray={`${length} ${100 - length}`}>
      <AnimAttr a="stroke-dashoffset" v={[start, start - 100]} d={dur} />
    </Line>
  )
}
