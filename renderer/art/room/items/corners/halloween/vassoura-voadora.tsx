/*
 * Draws a broom hovering above its shadow, with small stars drifting away from the end of the
 * handle. The broom's rise and the shadow's two animations share one period.
 */
import {
  AnimAttr,
  AnimTransform,
  At,
  auraStarPath,
  Fade,
  Line,
  Oval,
  Shape,
  Sliding,
  times,
} from '../../../../kit/index.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Keeps the shadow smallest and faintest at the moment the broom is highest, halfway through at
 * 1.4 s.
 */
const HOVER_SECONDS = 2.8

export function VassouraVoadoraArt({ c: [handle, straw, binding] }: RoomArtProps) {
  return (
    <g>
      <Oval x={211} y={145.4} rx={16} ry={2.6} fill="#000" o={0.2}>
        <AnimAttr a="rx" v={[16, 12, 16]} d={HOVER_SECONDS} />
        <Fade v={[0.22, 0.12, 0.22]} d={HOVER_SECONDS} />
      </Oval>
      <Sliding v="0 0;0 -7;0 0" d={HOVER_SECONDS} ease>
        <At turn={[-14, 211, 118]}>
          <Line d="M186 118H220" stroke={handle} sw={2.6} />
          <Shape d="M188 117H218" stroke="#fff" sw={0.6} o={0.2} />
          <Shape d="M219 114Q228 111 238 110Q241 118 238 126Q228 125 219 122Z" fill={straw} />
          <Shape
            d="M224 113L238 111M224 116H238M224 119L238 120.6M224 121.6L238 124.6"
            stroke="#a16207"
            sw={0.5}
          />
          <Shape d="M219 114V122" stroke={binding} sw={2.6} />
          <Line d="M216 128L219 122L221 128" stroke={binding} sw={1.2} />
        </At>
        {times(4, (sparkle) => {
          // Delays of 0.4 s spread four stars over the 1.6 s loop. They lie outside the tilted
          // group, so their start near (186, 122) is aimed at where the turn puts the handle's
          // end, about (186.7, 124).
          const timing = { d: 1.6, begin: 0.4 * sparkle }
          return (
            <Shape d={auraStarPath(2)} fill="#fde68a" o={0}>
              <Fade v={[0, 1, 0]} {...timing} />
              <AnimTransform
                type="translate"
                v={[
                  [186, 122 + 4 * (sparkle % 2)],
                  [178 - 2 * sparkle, 126 + 3 * sparkle],
                ]}
                {...timing}
              />
            </Shape>
          )
        })}
      </Sliding>
    </g>
  )
}
