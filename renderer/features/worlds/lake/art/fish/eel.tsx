/*
 * Draws the serpente form along a sine-shaped spine, whose k runs from 0 at the tail to 8 at the
 * head. Body, back fin and marks take their points from spine and halfWidth, so they bend and
 * thicken together. The back fin is painted before the skin and the face after it.
 */
import { Fade, Line, path, polylinePath, seriesPath, Shape, url, type Point } from '#art/kit/index.ts'
import type { FishLook } from '#shared/world/lake/fish-kinds.ts'
import { halfWidth, spine } from './eel-spine.ts'
import { Horns } from './extras.tsx'
import { Eye, INK } from './eye.tsx'
import type { FishFrame } from './frame.ts'
import { Skin } from './skin.tsx'

const [TAIL, HEAD] = [spine(0), spine(8)]

/** A line beside the spine, from the tail on. */
const along = (shift: (k: number) => number, steps = 32): Point[] =>
  Array.from({ length: steps + 1 }, (_, at) => {
    // Four steps make one unit of k: 32 steps reach the head at 8, while 28 stop short of it at 7.
    const [x, y] = spine(at / 4)
    return [x, y + shift(at / 4)]
  })

/**
 * Runs along the back to the head, round the snout and home along the belly. slice(1) drops the M
 * of the second line, so its first point ends the snout's curve instead of starting a new outline.
 */
function eelPath(height: number): string {
  const above = along((k) => -halfWidth(height, k))
  const below = along((k) => halfWidth(height, k)).toReversed()
  return path`${polylinePath(above)}Q${HEAD[0] + 16} ${HEAD[1]} ${polylinePath(below).slice(1)}Q${TAIL[0] - 12} ${TAIL[1]} ${above[0][0]} ${above[0][1]}Z`
}

export function Eel({ look, uid, rarity }: FishFrame) {
  return (
    <>
      {look.tail === 'leque' && (
        <Shape
          d={path`M${TAIL[0]} ${TAIL[1]}q-8 -11 -15 -11q4 11 0 22q7 0 15 -11Z`}
          fill={url(`${uid}fin`)}
        />
      )}
      <BackFin {...look} />
      <Skin uid={uid} d={eelPath(look.height)}>
        <Marks {...look} />
      </Skin>
      {look.pattern === 'raios' && rarity === 'epico' && <Sparks />}
      {look.extra === 'chifres' && <Horns x={HEAD[0]} y={HEAD[1] - halfWidth(look.height, 8) + 0.8} />}
      <Eye look={look} x={HEAD[0] - 3} y={HEAD[1] - 2} r={2.6} />
      <Line d={path`M${HEAD[0] + 1} ${HEAD[1] + 2.4}q3 1 5.6 -0.6`} stroke={INK} sw={0.9} />
    </>
  )
}

function BackFin({ dorsal, fin, height }: FishLook) {
  const spiny = dorsal === 'espinhos'
  const rise = spiny ? 4 : 2.5
  const at = (up: number) => along((k) => -halfWidth(height, k) - up, 28)
  return (
    <>
      <Line d={at(rise / 2)} stroke={fin} sw={rise} strokeOpacity={0.55} />
      <Line
        d={at(rise)}
        stroke={fin}
        sw={spiny ? 3 : 2}
        strokeLinecap={spiny ? 'butt' : 'round'}
        strokeDasharray={spiny ? '2 1.5' : undefined}
      />
    </>
  )
}

function Marks({ pattern, patternColor = '#000', height }: FishLook) {
  if (pattern === 'raios') {
    // Bolts stand at k 1, 3 and 5 and reach from edge to edge.
    const bolt = (at: number) => {
      const [x, y] = spine(2 * at + 1)
      const half = halfWidth(height, 2 * at + 1)
      return path`M${x + 2} ${y - half}L${x - 2} ${y}H${x + 2}L${x - 2} ${y + half}`
    }
    return <Line d={seriesPath(3, bolt)} stroke={patternColor} sw={1.4} />
  }
  // Any other pattern leaves the eel plain.
  if (pattern !== 'escamas') return null
  const scales = (k: number) => {
    const [x, y] = spine(k)
    return path`M${x - 2.6} ${y - 2}q2.6 3.4 5.2 0M${x + 2.4} ${y + 1}q2.6 3.4 5.2 0`
  }
  return <Line d={seriesPath(8, scales)} stroke={patternColor} sw={0.8} />
}

/** What an electric one gives off. */
function Sparks() {
  // The two flashes begin opposite, one lit while the other is dark, then drift apart because
  // their cycles last 0.8 and 0.9 seconds.
  const [x, y] = spine(3)
  return (
    <>
      <Line d={path`M${HEAD[0] - 14} ${HEAD[1] - 16}l-3 5h4l-3 5`} stroke="#fde047" sw={1.4}>
        <Fade v={[1, 0, 1]} d={0.8} />
      </Line>
      <Line d={path`M${x} ${y + 8}l-3 5h4l-3 5`} stroke="#fde047" sw={1.4}>
        <Fade v={[0, 1, 0]} d={0.9} />
      </Line>
    </>
  )
}
