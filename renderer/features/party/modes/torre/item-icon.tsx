/*
 * Draws the icons of the tower items as inline SVG. `TowerItemIcon` looks up the item's glyph,
 * builds one gradient from its shades and passes a reference to it into `draw`, which returns the
 * shapes. All shapes share a 48 by 48 box and inherit no fill and round line ends from the `svg`
 * element, so each names its own fill or stroke, and later shapes cover earlier ones.
 */
import { type ReactNode, useId } from 'react'
import { TOWER_ITEMS, type TowerItemId } from '#shared/party/tower-rules.ts'

const GLOW = { help: '#4ade80', attack: '#ff6b7e' }
const DARK = '#1d2030'

/**
 * To add an item, give it at least two shades, all different: the offsets divide by their number
 * less one, and each colour serves as a React key.
 */
interface Glyph {
  /** The colours of its one gradient: downward, or outward when `round`. */
  shades: string[]
  round?: boolean
  /**
   * Gets a `url(#...)` paint, for fill or stroke. The gradient stretches over the bounding box of
   * each shape that uses it, so an exactly horizontal or vertical line would not be painted.
   */
  draw: (shade: string) => ReactNode
}

/**
 * Evenly spaced angles in radians, without repeating the first at the end: 6 gives steps of 60
 * degrees.
 */
const around = (count: number) => Array.from({ length: count }, (_, at) => (at / count) * 2 * Math.PI)

const GLYPHS: Record<TowerItemId, Glyph> = {
  luva: {
    shades: ['#ff6b6b', '#d11f35'],
    // The yellow bar comes last to cover both the zigzag's end at x = 21 and the left edge of the
    // red shape.
    draw: (shade) => (
      <>
        <rect x="1" y="18" width="7" height="14" rx="2" fill="#3d8bff" />
        <path d="m8 25 2-6 3 12 3-12 3 12 2-6" stroke="#f5b82e" strokeWidth="2.2" />
        <path d="M24 17c2-7 10-8 16-6 8 3 9 17 3 23-4 4-15 4-19-1z" fill={shade} />
        <path d="M27 31c3-5 11-4 11 1" stroke="#9e1528" strokeWidth="1.6" />
        <path d="M31 15c3-1.5 7-.5 9 2" stroke="#fff" strokeWidth="2.2" strokeOpacity=".8" />
        <rect x="20" y="16" width="6" height="18" rx="2.5" fill="#ffd23f" />
      </>
    ),
  },
  banana: {
    shades: ['#fff06a', '#f0a818'],
    draw: (shade) => (
      <>
        <path d="M35 10c10 10 5 31-13 32-8 .5-15-3-17-8 16 2 27-7 26-23z" fill={shade} />
        <path d="M34 15c1 13-9 23-23 21" stroke="#fffbd0" strokeWidth="2.4" />
        <path d="m30.5 11.5-1-6 4.5-1 1.5 6z" fill="#8a5a2c" />
        <circle cx="5.5" cy="34" r="2" fill="#4a2f17" />
      </>
    ),
  },
  fumaca: {
    shades: ['#b78bff', '#6b3fd0'],
    // Both bands are one path: after `z` the pen is back at (14, 24), so `m0 12` starts the second
    // at y = 36.
    draw: (shade) => (
      <>
        <circle cx="29" cy="7" r="4.5" fill="#ece8f7" />
        <circle cx="38" cy="5" r="3.2" fill="#d9d3ea" />
        <rect x="14" y="18" width="20" height="27" rx="5" fill={shade} />
        <path d="M14 24h20v3.5H14zm0 12h20v3.5H14z" fill="#ffd23f" />
        <rect x="19" y="12" width="10" height="7" rx="1.5" fill="#9aa3b5" />
        <circle cx="14" cy="14" r="4" stroke="#dfe4ee" strokeWidth="1.8" />
        <path d="M28 14h4l5 6v15" stroke="#9aa3b5" strokeWidth="2.8" />
      </>
    ),
  },
  pistola: {
    shades: ['#ffb04a', '#f06a1d'],
    // The dashed line needs butt ends: with a width of 7, the inherited round ones would reach 3.5
    // past each dash and close the gaps of 2.2.
    draw: (shade) => (
      <>
        <path d="M9 26h11l-3 15a2 2 0 0 1-2 2H7a2 2 0 0 1-2-2z" fill={DARK} stroke="#565d7a" />
        <path d="M20 29c0 5 6 5 6 0" stroke="#f06a1d" strokeWidth="2" />
        <rect x="3" y="15" width="34" height="14" rx="5" fill={shade} />
        <rect x="15" y="17.5" width="19" height="9" rx="4" fill="#7cf7ff" fillOpacity=".8" />
        <path d="M17 22h15" stroke="#14707c" strokeWidth="7" strokeDasharray="1.2 2.2" strokeLinecap="butt" />
        <path d="m36 18 8-4v16l-8-4z" fill="#18b5a6" />
        <ellipse cx="44" cy="22" rx="2.6" ry="7" fill="#9dffcf" />
        {[10, 17, 24].map((x) => (
          <circle key={x} cx={x} cy="13" r="1.8" fill="#9dffcf" />
        ))}
      </>
    ),
  },
  bigorna: {
    shades: ['#aab3c2', '#4a5163'],
    // The bolt ends at y = 26, just above the grey shape's top at 27.
    draw: (shade) => (
      <>
        <path d="M14 17a5.5 5.5 0 0 1 0-11 8 8 0 0 1 14-1 6 6 0 1 1 6 12z" fill="#8f97ab" />
        <path d="m25 9-6 9h4l-2 8 9-11h-5l3-6z" fill="#ffd23f" />
        <path d="M4 27h38v6c-6 0-9 2-9 6l5 3v3H14v-3l5-3c0-3-2-5-6-6s-7-3-9-6z" fill={shade} />
        <path d="M12 29h27" stroke="#e6ebf4" strokeWidth="1.3" />
      </>
    ),
  },
  confuso: {
    shades: ['#ff3fc4', '#7a3dff'],
    // The stick comes first, so the disc hides its upper end. The strokes of length 0.1 show as
    // dots thanks to the round line ends.
    draw: (shade) => (
      <>
        <path d="M22 33v13" stroke="#e9e2d3" strokeWidth="3.5" />
        <circle cx="22" cy="20" r="14" fill="#fff" stroke="#ffd23f" strokeWidth="2.6" />
        <path
          d="M22 20a2 2 0 0 1 4 0 4.5 4.5 0 0 1-9 0 7 7 0 0 1 14 0 9.5 9.5 0 0 1-19 0"
          stroke={shade}
          strokeWidth="2.6"
        />
        <path
          d="M39 7a3.2 3.2 0 1 1 3.2 3.2V12m0 4v.1M3 35a3 3 0 1 1 3 3v1.5M6 43.5v.1"
          stroke="#ffd23f"
          strokeWidth="2.2"
        />
      </>
    ),
  },
  trampolim: {
    shades: ['#5aa4ff', '#2456d6'],
    // Only the group is tilted, by 9 degrees about (24, 32); the arrow stays outside it to point
    // straight up.
    draw: (shade) => (
      <>
        <g transform="rotate(-9 24 32)">
          <path d="m8 34-1 8m17-5v8m16-11 1 8" stroke="#565d7a" strokeWidth="3" />
          <ellipse cx="24" cy="31" rx="21" ry="9" fill={shade} />
          <ellipse
            cx="24"
            cy="31"
            rx="18"
            ry="7.2"
            stroke="#ffd23f"
            strokeWidth="1.5"
            strokeDasharray="3 4"
          />
          <ellipse cx="24" cy="31" rx="14.5" ry="5.2" fill={DARK} />
          <ellipse cx="24" cy="31" rx="7" ry="2.4" stroke="#4ade80" strokeWidth="1.4" />
        </g>
        <path d="m23 2 8 9h-5v8h-6v-8h-5z" fill="#4ade80" />
      </>
    ),
  },
  portal: {
    shades: ['#fff', '#5ce8ff', '#8b5cf6', '#241466'],
    round: true,
    // The dots use the ellipse's own radii, 15 and 20.5, so they sit on its rim; change them
    // together. Angle 0 is at the bottom, (24, 44.5).
    draw: (shade) => (
      <>
        <ellipse cx="24" cy="24" rx="15" ry="20.5" fill={shade} stroke={DARK} strokeWidth="3.5" />
        <path
          d="M24 24a1.5 2 0 0 1 3 0 4 5.5 0 0 1-8 0 6.5 9 0 0 1 13 0 9 13 0 0 1-9 13"
          stroke="#fff"
          strokeWidth="1.6"
        />
        {around(6).map((angle) => (
          <circle
            key={angle}
            cx={24 + 15 * Math.sin(angle)}
            cy={24 + 20.5 * Math.cos(angle)}
            r="2"
            fill="#ff9a3d"
          />
        ))}
      </>
    ),
  },
  escudo: {
    shades: ['#8ef0ff', '#1aa5e0'],
    round: true,
    // The second path draws the hexagon, then a spoke outward from each of its six corners.
    draw: (shade) => (
      <>
        <circle cx="24" cy="24" r="19.5" fill={shade} stroke="#dffbff" strokeWidth="3" />
        <path
          d="m24 13 9.5 5.5v11L24 35l-9.5-5.5v-11zm0 0V6m9.5 12.5 6-3.5m-6 14.5 6 3.5M24 35v7m-9.5-12.5-6 3.5m6-14.5-6-3.5"
          stroke="#dffbff"
          strokeWidth="1.3"
          strokeOpacity=".8"
        />
        <path d="m24 17 5 7-5 7-5-7z" fill="#f2feff" />
      </>
    ),
  },
}

/** Its glow tells whether the item helps its holder or hurts the others. */
export function TowerItemIcon({ k, size = 44 }: { k: TowerItemId; size?: number }) {
  // Ids count for the whole page. With a fixed one, icons shown together could pick up each
  // other's gradient.
  const id = useId()
  const { shades, round, draw } = GLYPHS[k]
  // Spreads the shades evenly from 0 to 1: two land at the ends, four at 0, 1/3, 2/3 and 1.
  const stops = shades.map((color, at) => (
    <stop key={color} offset={at / (shades.length - 1)} stopColor={color} />
  ))
  // Hidden from screen readers, so the caller has to name the item in text where that matters.
  return (
    <svg
      viewBox="0 0 48 48"
      width={size}
      height={size}
      fill="none"
      strokeLinecap="round"
      strokeLinejoin="round"
      style={{
        flex: 'none',
        filter: `drop-shadow(0 0 6px ${TOWER_ITEMS[k].help ? GLOW.help : GLOW.attack})`,
      }}
      aria-hidden="true"
    >
      {round ? (
        <radialGradient id={id}>{stops}</radialGradient>
      ) : (
        <linearGradient id={id} x2="0" y2="1">
          {stops}
        </linearGradient>
      )}
      {draw(`url(#${id})`)}
    </svg>
  )
}
