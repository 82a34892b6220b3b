/*
 * Layers a wheat field from far to near: gradient sky, sun with a halo, drifting clouds, two
 * hills, then four rows of swaying ears. The row number drives depth, since later rows stand
 * lower, hold fewer and taller ears, and overlap the rows behind them.
 */
import { AnimTransform, At, Dot, Linear, Shape, sinHash, times, Turning, url } from '../../../kit/index.ts'
import { WheatEar } from '../../../kit/wheat-ear.tsx'
import { WallBand } from '../../blocks/bands.tsx'
import { flatCloudPath } from '../../blocks/pattern-paths.ts'
import type { RoomArtProps } from '../../drawer.ts'

/**
 * Joined into one path, the three clouds drift together under a single animation.
 */
const CLOUDS =
  flatCloudPath(24, 54, 25, 19.5) + flatCloudPath(162, 189, 18, 12.5) + flatCloudPath(86, 105, 13, 9.5)
const FAR_WHEAT = { fill: '#fde68a', dark: '#ca8a04' }
const NEAR_WHEAT = { fill: '#fbbf24', dark: '#a16207' }

/**
 * The gradient id carries uid because SVG ids are shared by the whole page, and two drawings with
 * the same id would pick up each other's sky. The second palette colour is skipped on purpose by
 * the empty slot in the destructuring.
 */
export function ParedeCampoDouradoArt({ c: [field, , sky], uid }: RoomArtProps) {
  return (
    <g>
      <Linear
        id={`${uid}-skyf`}
        stops={[
          [0, sky],
          [0.75, '#fef3c7'],
          [1, '#fde68a'],
        ]}
      />
      <WallBand fill={url(`${uid}-skyf`)} />
      <Dot x={120} y={50} r={16} fill="#fff7d6" />
      <Dot x={120} y={50} r={23} fill="#fff7d6" o={0.35} />
      <Shape d={CLOUDS} fill="#fff" o={0.85}>
        <AnimTransform type="translate" v={[-10, 14, -10]} d={40} />
      </Shape>
      <Shape d="M0 58Q40 48 80 54T160 51T240 56V104H0Z" fill="#d1a83a" />
      <Shape d="M0 62Q60 54 120 59T240 57V104H0Z" fill={field} />
      {times(4, (row) => {
        // Gives 26, 23, 20 and 17 ears from back to front, while their heights grow through 11,
        // 16, 21 and 26.
        const ears = 26 - 3 * row
        return times(ears, (ear) => {
          // Spreads the ears evenly over 240 and moves odd rows by half a step, so ears don't line
          // up in columns. Row 1, ear 0 lands at 0.5 * 240 / 23, about 5.2. The same x feeds the
          // sway timing, which keeps neighbours slightly out of step.
          const x = ((ear + 0.5 * (row % 2)) * 240) / ears
          return (
            <At x={x} y={64 + 13 * row}>
              <Turning v={[-2.4, 2.4, -2.4]} d={3.4 + 0.5 * row} b={0.02 * x}>
                <WheatEar
                  x={0}
                  y={0}
                  h={11 + 5 * row}
                  r={8 * sinHash(ear + row) - 4}
                  {...(row < 2 ? FAR_WHEAT : NEAR_WHEAT)}
                />
              </Turning>
            </At>
          )
        })
      })}
    </g>
  )
}
