/*
 * Draws a curved band with a star jewel floating above its middle, ringed by two orbits. There is
 * no HeadScale here: the group is moved to the head centre and the main positions are multiples of
 * R, while stroke widths and jewel sizes stay fixed. The halos and the jewel group share one
 * height, so they move together.
 */
import {
  AnimAttr,
  AnimMotion,
  At,
  Dot,
  each,
  Fade,
  fivePointStarPath,
  Line,
  Oval,
  Shape,
  SIDES,
  Turning,
  TwinkleSparkle,
} from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { edgePath } from '../kit/bands.ts'

/**
 * A closed ellipse made of two half arcs, from x -11 to 11 and back. One arc cannot do it, because
 * an SVG arc whose ends coincide draws nothing.
 */
const JEWEL_ORBIT = 'M-11 0a11 4 0 1 0 22 0a11 4 0 1 0 -22 0'

export function CosmicDiadem({ hx, hy, R }: AccessoryGeometry) {
  const jewelY = -0.98 * R - 1.5
  // One path is stroked twice, 4.6 dark and then 3 light, which leaves a 0.8 dark edge on both
  // sides.
  const band = edgePath([0.88 * R, -0.5 * R, -R])
  return (
    <At x={hx} y={hy}>
      <Dot y={jewelY} r={13} fill="#a78bfa" o={0.14}>
        <AnimAttr a="r" v={[11, 17, 11]} d={3} />
      </Dot>
      <Dot y={jewelY} r={8} fill="#c4b5fd" o={0.2}>
        <AnimAttr a="r" v={[7, 11, 7]} d={3} />
      </Dot>
      <Line d={band} stroke="#4c1d95" sw={4.6} />
      <Line d={band} stroke="#c4b5fd" sw={3} />
      <Line d={edgePath([0.8 * R, -0.58 * R, -0.99 * R])} stroke="#fff" sw={0.9} o={0.65} />
      {each(SIDES, (side) => (
        <Shape
          d={fivePointStarPath(side * 0.55 * R, -0.892 * R + 0.8, 3.4)}
          fill="#fde68a"
          stroke="#b45309"
          sw={0.5}
        >
          <Fade v={[0.7, 1, 0.7]} d={2.2} begin={side < 0 ? 0 : 1.1} />
        </Shape>
      ))}
      <At y={jewelY}>
        <Turning v={[-20, 340]} d={9}>
          <Oval rx={11} ry={4} stroke="#ddd6fe" sw={0.8} o={0.7} />
          <Dot r={2} fill="#f9a8d4">
            <AnimMotion path={JEWEL_ORBIT} d={3} />
          </Dot>
        </Turning>
        <Turning v={[70, -290]} d={12}>
          <Oval rx={8.8} ry={3.2} stroke="#a5f3fc" sw={0.7} o={0.55} />
          <Dot r={1.6} fill="#67e8f9">
            <AnimMotion path={JEWEL_ORBIT} d={2.2} />
          </Dot>
        </Turning>
        <Shape d={fivePointStarPath(0, 0, 7.4)} fill="#e9d5ff" stroke="#7c3aed" sw={1}>
          <AnimAttr a="fill" v="#e9d5ff;#fde68a;#a5f3fc;#e9d5ff" d={5} />
        </Shape>
        <Dot r={2} fill="#fff">
          <Fade v={[0.6, 1, 0.6]} d={1.6} />
        </Dot>
      </At>
      <TwinkleSparkle x={-0.95 * R} y={-0.95 * R} r={3.2} fill="#fef08a" dur={2.4} begin={0.3} />
      <TwinkleSparkle x={0.98 * R} y={-0.85 * R} r={2.6} fill="#a5f3fc" dur={2.4} begin={1.4} />
    </At>
  )
}
