// What a fish wears, or what grows on it.
import type { ReactNode } from 'react'
import { AnimAttr, Dot, Fade, Line, Oval, path, Shape, times } from '#art/kit/index.ts'
import type { FishLook } from '#shared/world/lake/fish-kinds.ts'
import { backOf } from './back.ts'
import { AXIS, type FishFrame } from './frame.ts'

type Extra = NonNullable<FishLook['extra']>

/** By its number and its place. */
const CRESTS: Partial<Record<Extra, (k: number, x: number, top: number) => ReactNode>> = {
  // Spikes alternate: even ones rise 6 above the back and lean left, odd ones rise 9 and lean
  // right. The foot sits 2 below the edge, so no gap shows.
  gelo: (k, x, top) => (
    <Shape
      d={[
        [x - 2.5, top + 2],
        [x + (k % 2 ? 1 : -1), top - 6 - 3 * (k % 2)],
        [x + 2.5, top + 2],
      ]}
      fill="#e0f2fe"
      stroke="#7dd3fc"
      sw={0.5}
      o={0.95}
    />
  ),
  chamas: (k, x, top) => {
    // Both shapes of a flame come from this one template. Animating d needs the same commands in
    // the same order, or the outline would jump instead of bending.
    const flame = (tipX: number, tipY: number) =>
      path`M${x - 3} ${top + 2}Q${x - 3} ${top - 4} ${tipX} ${tipY}Q${x + 4} ${top - 3} ${x + 3} ${top + 2}Z`
    const high = flame(x + 1, top - 10 - 3 * (k % 2))
    return (
      <Shape d={high} fill={k % 2 ? '#fbbf24' : '#f97316'} o={0.95}>
        <AnimAttr a="d" v={[high, flame(x - 2, top - 6 - 3 * (k % 2)), high]} d={0.7 + 0.13 * k} />
      </Shape>
    )
  },
  musgo: (_, x, top) => (
    <g opacity={0.9}>
      <Oval x={x} y={top + 1} rx={4} ry={2.4} fill="#4d7c0f" />
      <Line d={path`M${x + 1} ${top + 2}q1 2.5 0 5`} stroke="#4d7c0f" sw={1.2} />
    </g>
  ),
}

/** Along the back: the only extras that every form has. */
export function Crest(fish: FishFrame) {
  // Extras that are not in CRESTS draw nothing here; the standard fish gets those through Worn.
  // The four places include both ends of the back: from 27 to 92 they are 27, 48.7, 70.3 and 92.
  const { extra } = fish.look
  const draw = extra && CRESTS[extra]
  if (!draw) return null
  const { from, to, height } = backOf(fish)
  return times(4, (k) => {
    const x = from + ((to - from) * k) / 3
    return draw(k, x, height(x))
  })
}

/**
 * The point given is where the horns are rooted; both sweep back to the left, up to 12 behind it.
 * The eel and the standard fish share them.
 */
export const Horns = ({ x, y }: { x: number; y: number }) => (
  <Shape
    d={path`M${x - 4.6} ${y - 0.4}Q${x - 5.4} ${y - 6} ${x - 12} ${y - 8.4}Q${x - 10} ${y - 2.6} ${x - 2} ${y + 0.6}ZM${x + 1.2} ${y + 0.2}Q${x + 1} ${y - 6.4} ${x - 5} ${y - 9.8}Q${x - 3.6} ${y - 3} ${x + 4} ${y + 1.4}Z`}
    fill="#e8d6a8"
    stroke="#8a6a3a"
    sw={0.5}
  />
)

/** On the standard fish. */
const EXTRAS: Partial<Record<Extra, (fish: FishFrame) => ReactNode>> = {
  bigode: ({ nose, look }) => {
    const x = nose - 1
    // Whiskers follow the nose sideways, but their heights are fixed near the axis and ignore the
    // depth.
    const whiskers = path`M${x} 42Q${x + 8} 43 ${x + 13} 49M${x} 43Q${x + 6} 47 ${x + 8} 54M${x - 2} 41Q${x + 6} 37 ${x + 11} 38`
    return (
      <>
        {/* For dark ground. */}
        <Line d={whiskers} stroke={look.belly} sw={1.9} o={0.55} />
        <Line d={whiskers} stroke="#3b2a1a" sw={0.9} />
      </>
    )
  },
  // Five points from 8 to 2.4 behind the nose, high and low by turns, give two teeth that point
  // down.
  dentes: ({ nose }) => (
    <Shape
      d={[7, 5.6, 4.2, 2.8, 1.4].map((back, k) => [nose - 1 - back, k % 2 ? 44 : 41.5] as const)}
      fill="#fff"
      stroke="#1c1917"
      sw={0.4}
    />
  ),
  gravata: ({ eye, depth }) => {
    // Here y is a function from a share of the depth to a height below the axis: with depth 20,
    // y(0.75) is 55. Shares above 1 hang below the belly. The knot is drawn last to cover the top
    // of the tie.
    const [x, y] = [eye.x - 6, (share: number) => AXIS + share * depth]
    return (
      <>
        <Shape
          d={path`M${x - 1.4} ${y(0.75)}H${x + 1.4}L${x + 3} ${y(1.25)}L${x} ${y(1.45)}L${x - 3} ${y(1.25)}Z`}
          fill="#e04a3a"
        />
        <Shape
          d={path`M${x} ${y(0.55)}L${x + 4} ${y(0.75)}L${x} ${y(0.95)}L${x - 4} ${y(0.75)}Z`}
          fill="#c8322a"
        />
      </>
    )
  },
  monoculo: ({ eye, depth }) => {
    // Grows with the fish and leaves room round the eye: at depth 20 the lens is 8.4 against an
    // eye of 4.6. The chain starts at its lower rim.
    const r = 0.32 * depth + 2
    return (
      <>
        <Dot x={eye.x} y={eye.y} r={r} fill="#e0f2fe" fillOpacity={0.25} stroke="#d4a017" sw={1.2} />
        <Line
          d={path`M${eye.x} ${eye.y + r}Q${eye.x - 3} ${AXIS + depth} ${eye.x - 14} ${AXIS + 0.5 * depth}`}
          stroke="#d4a017"
          sw={0.7}
          strokeLinecap="butt"
          strokeDasharray="1.4 1"
        />
      </>
    )
  },
  lanterna: ({ eye, depth, nose }) => {
    // The stalk ends at this point. The bulb's centre is 3 lower and its radius is 3, so its top
    // just meets the stalk.
    const [x, y] = [nose + 8, AXIS - 1.4 * depth]
    return (
      <>
        <Line
          d={path`M${eye.x + 2} ${AXIS - 0.8 * depth}Q${eye.x + 10} ${AXIS - 2 * depth} ${x} ${y}`}
          stroke="#5a5070"
          sw={1.2}
        />
        <Dot x={x} y={y + 3} r={7} fill="#fff7c2" o={0.4}>
          <Fade v={[0.2, 0.55, 0.2]} d={2.2} />
        </Dot>
        <Dot x={x} y={y + 3} r={3} fill="#fef08a" />
      </>
    )
  },
  coroa: ({ eye, depth }) => {
    // The same 0.92 of the depth as the peak in standardBack, so the crown rests at the back's
    // height.
    const [x, y] = [eye.x - 2, AXIS - 0.92 * depth]
    return (
      <>
        <Shape
          d={path`M${x - 7} ${y}V${y - 6}L${x - 3.5} ${y - 2.6}L${x} ${y - 8}L${x + 3.5} ${y - 2.6}L${x + 7} ${y - 6}V${y}Z`}
          fill="#fbbf24"
          stroke="#a16207"
          sw={0.7}
        />
        <Dot x={x} y={y - 3} r={1.2} fill="#dc2626" />
      </>
    )
  },
  bengala: ({ eye: { x }, depth }) => (
    <Line
      d={path`M${x - 16} ${AXIS + depth + 12}L${x - 12} ${AXIS + 0.4 * depth}Q${x - 11} ${AXIS + 0.1 * depth} ${x - 7} ${AXIS + 0.25 * depth}`}
      stroke="#7a5532"
      sw={1.8}
    />
  ),
  chifres: ({ eye, depth }) => <Horns x={eye.x} y={AXIS - 0.83 * depth} />,
  // Drawn at fixed coordinates about the axis, whatever the size of the fish. The outer arc bulges
  // to x = 61 and the flatter inner one to 59, so the crescent is 2 thick at its middle.
  crescente: () => <Shape d="M54 33A7 7 0 0 1 54 47A7.4 7.4 0 0 0 54 33Z" fill="#fff8d6" o={0.9} />,
  barbatana: ({ eye, depth }) => (
    <Line
      d={[18, 20, 22].map((back) => path`M${eye.x - back} ${AXIS + 0.2 * depth}l-4 6`).join('')}
      stroke="#4b5563"
      sw={0.8}
    />
  ),
  olhos: ({ eye, depth }) => {
    const y = AXIS - 0.62 * depth
    return (
      <>
        <Dot x={eye.x - 7} y={y} r={0.2 * depth + 1} fill="#fff" />
        <Dot x={eye.x - 6.4} y={y} r={0.11 * depth + 0.6} fill="#7c3aed" />
      </>
    )
  },
  cachecol: ({ eye, depth }) => {
    const x = eye.x - 8
    const band = path`M${x} ${AXIS - 0.95 * depth}Q${x + 4} ${AXIS} ${x} ${AXIS + 0.98 * depth}`
    // At least 3, so that a slim fish still shows a scarf. White dashes of 2 with gaps of 3 go
    // over the red band on the same path; round ends would spread into the gaps and hide the red.
    const width = Math.max(3, 0.32 * depth)
    return (
      <>
        <Line
          d={path`M${x - 1} ${AXIS + 0.7 * depth}v${0.8 * depth}`}
          stroke="#dc2626"
          sw={width}
          strokeLinecap="butt"
        />
        <Line d={band} stroke="#dc2626" sw={width} />
        <Line d={band} stroke="#fff" sw={width} strokeLinecap="butt" strokeDasharray="2 3" />
      </>
    )
  },
}

/**
 * Gives undefined, which React draws as nothing, without an extra or with one that belongs to
 * CRESTS.
 */
export const Worn = (fish: FishFrame) => fish.look.extra && EXTRAS[fish.look.extra]?.(fish)
