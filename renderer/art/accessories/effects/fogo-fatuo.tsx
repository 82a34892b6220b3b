/*
 * Draws small blue flames that wander about, some in front and some behind, according to the layer
 * asked for. A wisp's seed settles its start, pace and time offset, so these values stay tied to
 * the seed from one render to the next. The motion path carries the whole group, while the glow
 * and the flame pulse inside it on shorter loops.
 */
import {
  AnimAttr,
  AnimMotion,
  AnimTransform,
  Dot,
  each,
  floatHash,
  path,
  Radial,
  Shape,
  url,
} from '../../kit/index.ts'
import type { EffectProps } from '../geometry.ts'

/**
 * The seed also places the wisp: 12 + 24 * seed puts x at 12, 60 and 108 in front and at 36 and 84
 * behind, so no two start in one column.
 */
const WISPS = { front: [0, 2, 4], back: [1, 3] }

/** Two wiggles up and two wider bends down, back to where it started. */
const WANDERING = 'c-9 -7 9 -16 0 -23s9 -16 0 -23c13 4 13 16 5 23c7 8 7 19 -5 23z'

export function WispsEffect({ layer, uid }: EffectProps) {
  const glow = `${uid}-wisp-${layer}`
  return (
    <>
      <Radial
        id={glow}
        stops={[
          [0, '#ecfeff', 0.95],
          [0.4, '#67e8f9', 0.7],
          [1, '#0891b2', 0],
        ]}
      />
      {each(WISPS[layer], (seed) => {
        const period = 5 + 3 * floatHash(seed + 2)
        return (
          <g>
            <AnimMotion
              path={path`M${12 + 24 * seed} ${40 + 50 * floatHash(seed)}${WANDERING}`}
              d={period}
              b={floatHash(seed + 5) * period}
            />
            <Dot r={6} fill={url(glow)}>
              <AnimAttr a="r" v={[6, 8, 5.6, 6]} d={1.4} />
            </Dot>
            <Shape
              d="M0 -6C1 -3.4 2.75 -2 2.75 0.25a2.75 2.75 0 0 1 -5.5 0C-2.75 -2 -1 -3.4 0 -6Z"
              fill="#a5f3fc"
              o={0.9}
            >
              <AnimTransform type="scale" v="1 1;0.85 1.15;1.05 0.9;1 1" d={0.8} />
            </Shape>
            <Dot y={0.4} r={1.2} fill="#fff" />
          </g>
        )
      })}
    </>
  )
}
