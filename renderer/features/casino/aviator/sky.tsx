import { memo, useId } from 'react'

const LINES = [30, 55, 80, 105, 130, 155].map((y) => `M-300 ${y}H600`).join('')

const CLOUDS = [
  [58, 62, 1],
  [176, 88, 0.7],
  [236, 40, 1.25],
  [-40, 96, 1.1],
  [348, 78, 0.9],
]
  .map(
    ([x, y, s]) =>
      `M${x} ${y}h${44 * s}a${7 * s} ${7 * s} 0 0 0 0 ${-14 * s}a${12 * s} ${12 * s} 0 0 0 ${-22 * s} ${-5 * s}a${9 * s} ${9 * s} 0 0 0 ${-17 * s} ${6 * s}a${6.5 * s} ${6.5 * s} 0 0 0 ${-5 * s} ${13 * s}Z`,
  )
  .join('')

/** Whoever holds it moves what is marked `data-live`. */
export const AviatorSky = memo(function AviatorSky() {
  const fade = useId()
  return (
    <>
      <svg className="aviator-lines" viewBox="0 0 300 170" aria-hidden="true">
        <path className="aviator-clouds" d={CLOUDS} />
        <path d={LINES} />
        <path className="aviator-ground" d="M-300 157H600V400H-300Z" />
        <path className="aviator-runway" d="M-300 164H600" />
      </svg>
      <svg className="aviator-scene" viewBox="0 0 300 170" aria-hidden="true">
        <linearGradient id={fade} x2="0" y2="1">
          <stop stopColor="var(--rose)" stopOpacity="0.45" />
          <stop offset="1" stopColor="var(--rose)" stopOpacity="0" />
        </linearGradient>
        <path data-live="area" fill={`url(#${fade})`} />
        <path data-live="trail" className="aviator-trail" />
        <g data-live="plane" className="aviator-plane">
          <Plane />
        </g>
      </svg>
    </>
  )
})

/** Points right; its middle is at the origin. */
function Plane() {
  return (
    <g transform="rotate(-12) scale(0.72)" stroke="var(--ink)" strokeWidth="1.4" strokeLinejoin="round">
      <path d="M-3 -4 -13 -15H-7L6 -4Z" fill="#c42a48" />
      <path d="M-18 -2 -24 -13H-18L-10 -4Z" fill="#c42a48" />
      <path
        d="M-21 0C-21 -4 -12 -6 0 -6 12 -6 21 -3 21 0.5 21 4 12 6 0 6 -12 6 -21 4 -21 0Z"
        fill="var(--rose)"
      />
      <path d="M6 -5.6C11 -5.4 15 -4 17 -2.2L8 -1.6Z" fill="#fff3b8" strokeWidth="1" />
      <path d="M-15 3H10" stroke="#fff" strokeOpacity="0.45" strokeWidth="1.2" strokeLinecap="round" />
      <path d="M3 1 -10 14H-3L12 2Z" fill="#f2627c" />
    </g>
  )
}
