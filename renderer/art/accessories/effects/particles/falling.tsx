/*
 * Draws leaves, snow, petals and confetti falling from above the figure to its foot. In each
 * component spreadParticles hands a seed and an x to a callback, which derives all the particle's
 * variety from that seed. PathMotion carries the particle down, and spinning or squashing wrappers
 * nested within it add the tumble. The inner loops take their begin from the path's timing but
 * have durations of their own, so the tumble starts with the fall and then runs at its own pace.
 */
import { At, Box, cyclePick, Dot, Line, Shape } from '../../../kit/index.ts'
import type { EffectProps } from '../../geometry.ts'
import {
  driftPath,
  loopTiming,
  PathMotion,
  signedSpread,
  Spin,
  spreadParticles,
  Squash,
} from '../../kit/particles.tsx'
import { trait } from './traits.ts'

/**
 * Fill and vein are picked together with one index, which keeps the vein darker than its leaf.
 */
const LEAF_COLORS = [
  { fill: '#4ade80', vein: '#15803d' },
  { fill: '#a3e635', vein: '#4d7c0f' },
  { fill: '#facc15', vein: '#a16207' },
  { fill: '#86efac', vein: '#15803d' },
  { fill: '#fb923c', vein: '#9a3412' },
]

const PETAL_COLORS = ['#fbcfe8', '#f9a8d4', '#fce7f3', '#f472b6']

const CONFETTI_COLORS = ['#f43f5e', '#3b82f6', '#facc15', '#22c55e', '#a855f7', '#fb923c']

/** From above the figure to its foot. */
const fallPath = (x: number, sway: number, drift: number) => driftPath(x, -6, 118, sway, drift)

/** It lands up to `reach` aside, on the side to which it sways first. */
const swayingFall = (seed: number, x: number, sway: number, reach: number) =>
  fallPath(x, sway, Math.sign(sway) * trait(seed, 'sway', 0, reach))

/**
 * Leaves blow to the right: the path starts 8 left of x and drifts 10 to 26, so a leaf given x 50
 * sets out at 42 and lands between 52 and 68. The 'start' trait is free to serve as the drift
 * because fallPath fixes the starting height.
 */
export const LeafParticles = ({ layer, R }: EffectProps) =>
  spreadParticles(14, layer, R, (seed, x) => {
    const timing = loopTiming(seed, 6, 4)
    const { fill, vein } = cyclePick(LEAF_COLORS, seed)
    return (
      <PathMotion d={fallPath(x - 8, signedSpread(seed, 8, 8), trait(seed, 'start', 10, 16))} t={timing}>
        <Spin dur={trait(seed, 'wobble', 1.8, 1.6)} begin={timing.begin}>
          <Squash axis="x" min={0.3} dur={trait(seed, 'tumble', 1.2, 1.2)} begin={timing.begin}>
            <At scale={trait(seed, 'size', 0.7, 0.6)}>
              <Shape d="M0 -6C5 -3 5 3 0 6C-5 3 -5 -3 0 -6Z" fill={fill} />
              <Line d="M0 -6V8" stroke={vein} sw={0.6} o={0.6} />
            </At>
          </Squash>
        </Spin>
      </PathMotion>
    )
  })

/**
 * Seeds divisible by 3 become six-armed flakes that spin; the others are plain dots, on which a
 * spin would not show. The 'size' trait is a scale from 0.6 to 1.2 for a flake but a radius from
 * 0.9 to 2.2 for a dot.
 */
export const SnowParticles = ({ layer, R }: EffectProps) =>
  spreadParticles(20, layer, R, (seed, x) => {
    const timing = loopTiming(seed, 6, 4)
    return (
      <PathMotion d={swayingFall(seed, x, signedSpread(seed, 3, 4), 8)} t={timing} fade={[0, 0.08, 0.9, 1]}>
        {seed % 3 === 0 ? (
          <Spin dur={trait(seed, 'wobble', 4, 4)} begin={timing.begin}>
            <At scale={trait(seed, 'size', 0.6, 0.6)}>
              <Line d="M0 -4.2V4.2M-3.6 -2.1L3.6 2.1M-3.6 2.1L3.6 -2.1" stroke="#93c5fd" sw={1} />
              <Line d="M-1.3 -4L0 -2.7L1.3 -4M-1.3 4L0 2.7L1.3 4" stroke="#93c5fd" sw={0.6} />
            </At>
          </Spin>
        ) : (
          <Dot r={trait(seed, 'size', 0.9, 1.3)} fill="#fff" stroke="#bfdbfe" sw={0.5} />
        )}
      </PathMotion>
    )
  })

/**
 * Like the leaves, petals lean to the right, though less: from x - 6 with a drift of 6 to 20, they
 * land between x and x + 14.
 */
export const PetalParticles = ({ layer, R }: EffectProps) =>
  spreadParticles(16, layer, R, (seed, x) => {
    const timing = loopTiming(seed, 7, 5)
    return (
      <PathMotion d={fallPath(x - 6, signedSpread(seed, 6, 6), trait(seed, 'start', 6, 14))} t={timing}>
        <Spin dur={trait(seed, 'wobble', 3, 2.5)} begin={timing.begin}>
          <Squash axis="y" min={0.35} dur={trait(seed, 'tumble', 1.8, 1.4)} begin={timing.begin}>
            <At scale={trait(seed, 'size', 0.8, 0.55)}>
              <Shape
                d="M0 4C-3.8 1.6 -3.8 -2.6 -1.4 -4L0 -2.6L1.4 -4C3.8 -2.6 3.8 1.6 0 4Z"
                fill={cyclePick(PETAL_COLORS, seed)}
                stroke="#f472b6"
                sw={0.3}
              />
            </At>
          </Squash>
        </Spin>
      </PathMotion>
    )
  })

export const ConfettiParticles = ({ layer, R }: EffectProps) =>
  spreadParticles(20, layer, R, (seed, x) => {
    const timing = loopTiming(seed, 3.5, 3)
    // Seeds 0, 1 and 2 give the indexes 2, 7 and 12, which soon pass the six colours, so this
    // relies on the pick wrapping round the list.
    const fill = cyclePick(CONFETTI_COLORS, 5 * seed + 2)
    // Between 4.4 and 6.8. The strip is placed at minus half its length, so that it turns about
    // its middle; the round bits, where seed % 4 is 3, ignore the length.
    const length = trait(seed, 'size', 4.4, 2.4)
    return (
      <PathMotion d={swayingFall(seed, x, signedSpread(seed, 4, 5), 10)} t={timing} fade={[0, 0.06, 0.9, 1]}>
        <Spin dur={trait(seed, 'wobble', 1.5, 1.5)} begin={timing.begin}>
          <Squash axis="y" min={0.15} dur={trait(seed, 'tumble', 0.6, 0.6)} begin={timing.begin}>
            {seed % 4 === 3 ? (
              <Dot r={1.4} fill={fill} />
            ) : (
              <Box x={-0.9} y={-length / 2} w={1.8} h={length} r={0.4} fill={fill} />
            )}
          </Squash>
        </Spin>
      </PathMotion>
    )
  })
