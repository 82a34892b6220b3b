/*
 * Draws the rift as a jagged outline that clips a gradient sky with stars. Outline and stars are
 * worked out once, when the module loads, from remainders instead of chance, so they look the same
 * each time. `Rift` places the box and passes the state on as an attribute, while `Tear` has no
 * props and is left alone when the state changes.
 */
import { memo, useId } from 'react'
import { cssVars } from '#core/ui/play/style.ts'
import type { AwakeningLayout } from './layout.ts'

const POINTS = 17

/** In a box of 100 × 400. */
const RIFT_TEAR_PATH = (() => {
  const [left, right]: [string[], string[]] = [[], []]
  for (let i = 0; i < POINTS; i++) {
    const along = i / (POINTS - 1)
    // Half the width: 0 at both tips and 40 in the middle. `Math.max` keeps a rounding error below
    // zero from turning into NaN under the broken power.
    const half = 40 * Math.max(0, Math.sin(Math.PI * along)) ** 0.75
    const y = (400 * along).toFixed(1)
    // The remainders shift each edge by at most 5 either way. Halfway down, at i = 8, the left
    // edge is at 50 - 40 - 10 + 5 = 5.
    left.push(`${(50 - half - ((37 * i) % 11) + 5).toFixed(1)} ${y}`)
    right.push(`${(50 + half + (5 * (((53 * i) % 9) - 4)) / 4).toFixed(1)} ${y}`)
  }
  // Down the left edge and back up the right one, hence the reversal; otherwise the outline would
  // cross itself.
  return `M${[...left, ...right.toReversed()].join('L')}Z`
})()

/**
 * 41 and 56 share no factor, so the 22 stars get 22 different x, which keeps their keys unique.
 */
const RIFT_STARS = Array.from({ length: 22 }, (_, i) => ({
  x: 22 + ((41 * i) % 56),
  y: 16 + ((97 * i) % 368),
  r: 0.7 + 0.45 * (i % 3),
  wait: 0.4 * (i % 7),
}))

interface RiftProps {
  state: string
  place: AwakeningLayout['rift']
}

/** A tear through which another sky is seen. */
export const Rift = ({ state, place: { x, top, width, height } }: RiftProps) => (
  <div className="awakening-rift" data-state={state} style={{ left: x - width / 2, top, width, height }}>
    <i className="awakening-rift-halo" />
    <i className="awakening-rift-ring" />
    <i className="awakening-rift-ring" />
    <Tear />
  </div>
)

const Tear = memo(function Tear() {
  // Ids count for the whole document; a second rift would otherwise share this one's gradient and
  // clip.
  const id = useId()
  return (
    <svg viewBox="0 0 100 400" preserveAspectRatio="none" aria-hidden>
      <defs>
        <linearGradient id={`${id}sky`} x1="0.1" y1="0" x2="0.3" y2="1">
          <stop offset="0" stopColor="#1e1b4b" />
          <stop offset="0.35" stopColor="#6d28d9" />
          <stop offset="0.7" stopColor="#22d3ee" />
          <stop offset="1" stopColor="#f0abfc" />
        </linearGradient>
        <clipPath id={`${id}tear`}>
          <path d={RIFT_TEAR_PATH} />
        </clipPath>
      </defs>
      <g clipPath={`url(#${id}tear)`}>
        <rect width="100" height="400" fill={`url(#${id}sky)`} />
        <rect
          x="20"
          width="60"
          height="400"
          fill="#fff"
          opacity="0.14"
          transform="skewX(-14) translate(48)"
        />
        {RIFT_STARS.map(({ x, y, r, wait }) => (
          <circle key={`${x} ${y}`} cx={x} cy={y} r={r} fill="#fff" style={cssVars({ wait: `${wait}s` })} />
        ))}
      </g>
      <path
        className="awakening-rift-edge"
        d={RIFT_TEAR_PATH}
        stroke="#a5f3fc"
        strokeWidth="5"
        opacity="0.5"
      />
      <path className="awakening-rift-edge" d={RIFT_TEAR_PATH} stroke="#fff" strokeWidth="1.8" />
    </svg>
  )
})
