/*
 * Draws the back of one species by filling the slots of the shared body. The front's `top` goes
 * under the head, while spine and tail go over it. Stage 1 adds the spine, and stage 2 brings its
 * own feet and a glowing tail.
 */
import {
  cubicPoint,
  Dot,
  Glow,
  Line,
  Oval,
  path,
  ribbonPath,
  sampledPath,
  Shape,
  type Curve,
} from '../../kit/index.ts'
import { Feet } from '../limbs.tsx'
import { LitDot } from '../species/pieces.tsx'
import { BackBody, backFootY, Sheen, type BackInput } from './body.tsx'

export function axolote(input: BackInput) {
  const { A, L, stage, brx, front } = input
  return (
    <BackBody
      input={input}
      nape="seam"
      feet={
        stage >= 2 && (
          <Feet spread={0.45 * brx} y={backFootY(input)}>
            <Oval rx={7.5} ry={4.2} fill={A} />
            <LitDot r={1.8} fill={L} />
          </Feet>
        )
      }
      between={front.top}
      over={
        <>
          {stage >= 1 && <Spine {...input} />}
          <Tail {...input} />
        </>
      }
    />
  )
}

function Spine({ A, L, stage, R, hy, by, bry }: BackInput) {
  // Shared by both strokes, so that the dashes of the bright core fall exactly on those of the
  // wider line.
  const line = { d: path`M60 ${hy + 0.85 * R}V${by + 0.55 * bry}`, strokeDasharray: '3.2 1.6' }
  return (
    <>
      <Shape {...line} stroke={A} sw={stage >= 2 ? 3.4 : 2.8} o={0.9} />
      {stage >= 2 && (
        <Glow>
          <Shape {...line} stroke={L} sw={1} />
        </Glow>
      )}
    </>
  )
}

function Tail({ A, B, L, stage, by, bry, uid }: BackInput) {
  const neon = stage >= 2
  // Indexed by stage, which must be a whole number from 0 to 3.
  const length = [0.78, 0.92, 1.05, 1.1][stage]
  const y = by + 0.3 * bry
  // The root stays at (60, y) while the other points move out with `length`: the tip is at x =
  // 91.2 at stage 0 and 104 at stage 3.
  const curve: Curve = (t) =>
    cubicPoint(
      [60, y],
      [60 - 2 * length, y + 17 * length],
      [60 + 18 * length, y + 22 * length],
      [60 + 40 * length, y + 8 * length],
      t,
    )
  // Swells from the root to a peak near t = 0.5, 11.05 at stage 0, then narrows. The sine's
  // argument stays within half a turn, since a negative base to the power 0.8 would give NaN.
  const width = (t: number) =>
    (4 + 9 * Math.sin(Math.PI * Math.min(1, 0.95 * t + 0.02)) ** 0.8) * (0.85 + 0.1 * stage)
  const outline = ribbonPath(curve, width)
  // Stage 0 leaves it out, stage 1 draws it plain, and later stages put it inside the glow.
  const midline = <Line d={sampledPath(curve, 0.1, 0.92)} stroke={L} sw={neon ? 2 : 1.4} o={0.75} />
  const [high, low] = [curve(0.8), curve(0.55)]
  return (
    <>
      {neon ? (
        <Glow>
          <Shape d={outline} fill={A} o={0.92} />
        </Glow>
      ) : (
        <>
          <Shape d={outline} fill={B} />
          <Sheen uid={uid} d={outline} />
        </>
      )}
      <Shape d={ribbonPath(curve, (t) => 0.55 * width(t), 20)} fill={A} o={neon ? 0.55 : 0.8} />
      {stage === 1 && midline}
      {neon && (
        <Glow>
          {midline}
          <Dot x={high[0]} y={high[1] - 4} r={2.6} fill={L} />
          <Dot x={low[0] + 3} y={low[1] + 8} r={1.8} fill={L} />
        </Glow>
      )}
    </>
  )
}
