import { round2 } from '#shared/numbers.ts'
import { AnimAttr, Fade } from './motion.tsx'
import { sparkleCuspPath, straightStarPath } from './paths.ts'
import { Dot, Shape } from './shapes.tsx'

interface StarProps {
  x: number
  y: number
  r: number
  fill?: string
  /** Signed: a positive one waits. */
  begin?: number
  dur?: number
}

/** A hollow-sided sparkle that fades in and out. */
export function TwinkleSparkle({ x, y, r, fill = '#fff', begin, dur = 2 }: StarProps) {
  return (
    <Shape d={sparkleCuspPath(x, y, r)} fill={fill} o={0}>
      <Fade v={[0, 1, 0]} d={dur} begin={begin} />
    </Shape>
  )
}

/** A blinking star that shows at rest. */
export function SparkleStar({ x, y, r, fill = '#fff', begin }: Omit<StarProps, 'dur'>) {
  return (
    <Shape d={straightStarPath(x, y, r, 0.28)} fill={fill}>
      <Fade v={[0, 1, 0]} d={1.8} begin={begin} />
    </Shape>
  )
}

/** Its tips reach to twice `r`. */
export function TwinkleStar({
  x,
  y,
  r = 1,
  fill = '#fff',
  begin,
  dur = 2.4,
}: Omit<StarProps, 'r'> & { r?: number }) {
  return (
    <Shape d={straightStarPath(x, y, 2 * r, 0.225)} fill={fill} o={0}>
      <Fade v={[0, 1, 0]} d={dur} begin={begin} />
    </Shape>
  )
}

interface MoteProps extends StarProps {
  /** A negative one sinks. */
  rise: number
  /** Sways this far aside and back on its way. */
  drift?: number
}

/** A speck that fades in and out as it rises. */
export function RisingMote({ x, y, rise, r, fill, begin, dur = 1.6, drift }: MoteProps) {
  return (
    <Dot x={x} y={y} r={r} fill={fill} o={0}>
      <AnimAttr a="cy" v={[y, y - rise].map(round2)} d={dur} begin={begin} />
      {!!drift && <AnimAttr a="cx" v={[x, x + drift, x].map(round2)} d={dur} begin={begin} />}
      <Fade v={[0, 1, 0]} d={dur} begin={begin} />
    </Dot>
  )
}

/** Sways away from the centre line x = 0. */
export const DriftingMote = (props: Omit<MoteProps, 'drift'>) => (
  <RisingMote dur={1.8} drift={props.x > 0 ? 3 : -3} {...props} />
)

/** A thin glint: dark for most of its loop, with a flash in the middle. */
export function TwinkleDot({
  x,
  y,
  r = 3,
  fill = '#fff',
  begin,
  dur = 2.6,
}: Omit<StarProps, 'r'> & { r?: number }) {
  return (
    <Shape d={straightStarPath(x, y, r, 0.16)} fill={fill} o={0}>
      <Fade v={[0, 0, 1, 0, 0]} k={[0, 0.35, 0.5, 0.65, 1]} d={dur} begin={begin} />
    </Shape>
  )
}
