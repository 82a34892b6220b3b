/*
 * Draws the markings of the standard fish. Pattern adds the span and a colour to the frame and
 * hands both to the drawing named by the look. Places are set off from the tail's root and scaled
 * by span and depth, so the markings stretch with the fish, and scatter keeps the irregular ones
 * the same on each render.
 */
import type { ReactNode } from 'react'
import { Box, Dot, Fade, Line, path, seriesPath, Shape, straightStarPath, times } from '#art/kit/index.ts'
import type { FishLook } from '#shared/world/lake/fish-kinds.ts'
import { AXIS, scatter, type FishFrame } from './frame.ts'

/**
 * The frame with two more values, not the component of the same name that other drawings import.
 */
interface Skin extends FishFrame {
  /** From the tail's root to the nose. */
  span: number
  color: string
}

const PATTERNS: Record<NonNullable<FishLook['pattern']>, (skin: Skin) => ReactNode> = {
  listras: ({ tailRoot, span, depth, length, color }) => (
    <Line
      d={seriesPath(5, (k) => {
        // Five stripes, of which the last stays short of the face, since k / 5 does not reach 1.
        // With a root of 23 and a span of 77 they stand at 31, 42.8, 54.6, 66.4 and 78.2.
        const x = tailRoot + 8 + ((span - 18) * k) / 5
        return path`M${x} ${AXIS - depth - 2}Q${x - 3} ${AXIS} ${x} ${AXIS + depth + 2}`
      })}
      stroke={color}
      sw={Math.max(2, 0.035 * length)}
      o={0.75}
    />
  ),
  // Even bars are white and odd ones coloured, so both outer bars are white. They reach 2 past the
  // body above and below.
  pijama: ({ tailRoot, span, depth, length, color }) =>
    times(7, (k) => (
      <Box
        x={tailRoot + 6 + ((span - 14) * k) / 7}
        y={AXIS - depth - 2}
        w={0.045 * length}
        h={2 * depth + 4}
        fill={k % 2 ? color : '#fff'}
        o={0.7}
      />
    )),
  // Different steps for x and y keep the spots off a single slanting line: k = 3 gives 0.11 and
  // 0.59. They spread from 0.7 of the depth above the axis to 0.5 below.
  pintas: ({ tailRoot, span, depth, color }) =>
    times(14, (k) => (
      <Dot
        x={tailRoot + 6 + scatter(37, k) * (span - 16)}
        y={AXIS - 0.7 * depth + scatter(53, k) * 1.2 * depth}
        r={0.9 + 0.5 * (k % 3)}
        fill={color}
        o={0.8}
      />
    )),
  estrelas: ({ tailRoot, span, depth, color }) => (
    <Shape
      d={seriesPath(9, (k) =>
        straightStarPath(
          tailRoot + 8 + scatter(41, k) * (span - 20),
          AXIS - 0.6 * depth + scatter(29, k) * 1.2 * depth,
          1.2 + 0.8 * (k % 2),
          0.3,
        ),
      )}
      fill={color}
      o={0.9}
    />
  ),
  raios: ({ tailRoot, span, depth, color }) => (
    <Line
      d={seriesPath(4, (k) => {
        // The flat middle of a bolt lies at a fixed height of 39; its ends move with the depth.
        const x = tailRoot + 10 + ((span - 24) * k) / 4
        return path`M${x + 3} ${AXIS - depth}L${x - 1} 39L${x + 3} 39L${x - 2} ${AXIS + depth}`
      })}
      stroke={color}
      sw={1.6}
    />
  ),
  geada: ({ tailRoot, span, depth, color }) => (
    <>
      <Line
        d={seriesPath(4, (k) => {
          const x = tailRoot + 8 + ((span - 20) * k) / 4
          return path`M${x} ${AXIS - depth}Q${x + 4} ${AXIS} ${x - 2} ${AXIS + depth}`
        })}
        stroke={color}
        sw={0.7}
        o={0.55}
      />
      <Line
        d={seriesPath(7, (k) => {
          const x = tailRoot + 8 + scatter(41, k) * (span - 18)
          const y = AXIS - 0.6 * depth + scatter(29, k) * 1.1 * depth
          const arm = 1.4 + (k % 2)
          // About one over the root of two, so the slanting arms of a crystal are as long as the
          // straight ones.
          const slant = 0.7 * arm
          return path`M${x - arm} ${y}h${2 * arm}M${x} ${y - arm}v${2 * arm}M${x - slant} ${y - slant}l${2 * slant} ${2 * slant}M${x - slant} ${y + slant}l${2 * slant} ${-2 * slant}`
        })}
        stroke={color}
        sw={0.6}
        o={0.9}
      />
    </>
  ),
  brasas: ({ tailRoot, span, depth, color }) =>
    times(5, (k) => {
      // Embers glow at their own pace, from 1.2 to 2 seconds. They know nothing of still, and the
      // test of still fish counts on these five loops.
      const x = tailRoot + 10 + ((span - 22) * k) / 5
      const y = AXIS - 0.4 * depth + scatter(37, k) * 0.8 * depth
      return (
        <Line
          d={[
            [x - 4, y - 3],
            [x, y],
            [x - 2, y + 3],
            [x + 3, y + 5],
          ]}
          stroke={color}
          sw={1.3}
        >
          <Fade v={[0.55, 1, 0.55]} d={1.2 + 0.2 * k} />
        </Line>
      )
    }),
  escamas: ({ tailRoot, span, depth, color }) => (
    <Line
      d={seriesPath(27, (k) => {
        // Three rows of nine, the middle one shifted by 2.5 so that the scales interlock. For k =
        // 13 the row is 1 and the column 4, on the axis itself.
        const row = Math.floor(k / 9)
        const x = tailRoot + 8 + ((span - 22) * (k % 9)) / 9 + (row === 1 ? 2.5 : 0)
        const y = AXIS - 0.45 * depth + 0.45 * depth * row
        return path`M${x - 2.6} ${y}Q${x} ${y + 3.4} ${x + 2.6} ${y}`
      })}
      stroke={color}
      sw={0.8}
      o={0.75}
    />
  ),
}

/** On the skin of the standard fish. */
export function Pattern(fish: FishFrame) {
  // Black stands in for a look that has a pattern but no colour for it.
  const { pattern, patternColor = '#000' } = fish.look
  if (!pattern) return null
  return PATTERNS[pattern]?.({ ...fish, span: fish.nose - fish.tailRoot, color: patternColor })
}
