/*
 * Drops curled paper streamers and small paper bits past the figure. Streamers slide down while
 * turning, and bits follow a curved path whose direction they face. Both travel from above the top
 * edge to y 130, and the clip at 0 to 120 hides the jump back to the start.
 */
import {
  AnimMotion,
  At,
  Box,
  Clip,
  cyclePick,
  each,
  floatHash,
  Line,
  path,
  Sliding,
  Turning,
} from '../../kit/index.ts'
import type { EffectProps } from '../geometry.ts'

const PAPER_COLORS = ['#f472b6', '#facc15', '#38bdf8', '#a3e635']
/**
 * These seeds index the four paper colours directly, so they must stay within 0 to 3; the bits
 * have higher seeds and go through cyclePick. They also set the columns, 28 apart: seed 2 hangs
 * between x 70 and 78.
 */
const STREAMERS = { front: [0, 2], back: [1, 3] }
const BITS = { front: [4, 5, 6], back: [7, 8] }

/** Up to half of `span` to either side. */
const aside = (seed: number, span: number) => (floatHash(seed) - 0.5) * span

export function StreamersEffect({ layer, uid }: EffectProps) {
  return (
    // They never fade: unclipped, they would pop up in the air above the pet.
    <Clip id={`${uid}-streamers-${layer}`} shape="M0 0H120V120H0Z">
      {each(STREAMERS[layer], (seed) => {
        const period = 5 + 2 * floatHash(seed + 3)
        return (
          <Sliding v={path`0 -40;${aside(seed + 1, 16)} 130`} d={period} b={floatHash(seed + 7) * period}>
            <At x={14 + 28 * seed + 8 * floatHash(seed)}>
              <Turning v={[0, 360]} d={3}>
                <Line d="M-5 -4q2.5 -4 5 0t5 0t5 0" stroke={PAPER_COLORS[seed]} sw={1.4} />
              </Turning>
            </At>
          </Sliding>
        )
      })}
      {each(BITS[layer], (seed) => (
        <Box x={-1.2} y={-0.6} w={2.4} h={1.2} r={0.4} fill={cyclePick(PAPER_COLORS, seed)}>
          <AnimMotion
            path={path`M${10 + 100 * floatHash(seed + 5)} -6q${aside(seed, 30)} 60 ${aside(seed + 1, 20)} 130`}
            rotate="auto"
            d={4 + 3 * floatHash(seed)}
            b={6 * floatHash(seed + 2)}
          />
        </Box>
      ))}
    </Clip>
  )
}
