import { AnimTransform, At, Fade, furnitureSparklePath, Shape } from '../../kit/index.ts'

interface SparkleProps {
  x: number
  y: number
  /** Its scale: at 1 its tips reach 3. */
  s?: number
  fill?: string
  dur?: number
  begin?: number
}

/** Grows as it fades in, and shrinks as it fades out. */
export function AnimatedSparkle({ x, y, s = 1, fill = '#fff', dur = 2.4, begin }: SparkleProps) {
  return (
    <At x={x} y={y} scale={s}>
      <Shape d={furnitureSparklePath} fill={fill} o={0}>
        <Fade v={[0, 1, 0]} d={dur} begin={begin} />
        <AnimTransform type="scale" v={[0.3, 1.1, 0.3]} d={dur} begin={begin} />
      </Shape>
    </At>
  )
}
