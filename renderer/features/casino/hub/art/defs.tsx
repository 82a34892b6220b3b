/*
 * Holds the artwork that the lobby pictures share. LobbyArtDefs puts gradients, star, chip and gem
 * into one hidden svg under fixed ids, and the small components place copies of them with `use`. A
 * copy is coloured from outside through `color` and a CSS variable, both of which are inherited
 * into it, so a single chip drawing serves all tones. Without LobbyArtDefs in the document those
 * references find nothing.
 */
import type { CSSProperties } from 'react'
import { Linear, Radial } from '#art/kit/gradients.tsx'
import { curvedStarPath, path, polygonPath, type Point } from '#art/kit/paths.ts'
import { At, Box, Dot, Oval, Shape } from '#art/kit/shapes.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import './lobby-art.css'

/** The view box of every picture of the lobby. */
export const LOBBY_VIEW = '0 0 300 210'

/**
 * Also the clip for the shimmer, so it has to match the outer corners of the facets; otherwise the
 * light would spill over or stop short.
 */
const GEM_OUTLINE: readonly Point[] = [
  [-15, -21],
  [15, -21],
  [27, -7],
  [0, 25],
  [-27, -7],
]

/** Its crown of five facets, then the four below the girdle. */
const GEM_FACETS: readonly [color: string, ...points: Point[]][] = [
  ['#9fe4ff', [-15, -21], [-27, -7], [-13, -7]],
  ['#d4f5ff', [-15, -21], [-13, -7], [0, -21]],
  ['#f2fcff', [0, -21], [-13, -7], [13, -7]],
  ['#bdeeff', [0, -21], [13, -7], [15, -21]],
  ['#7fd3fb', [15, -21], [13, -7], [27, -7]],
  ['#4fb4ee', [-27, -7], [-13, -7], [0, 25]],
  ['#6cc8f8', [-13, -7], [0, -7], [0, 25]],
  ['#3b9be0', [0, -7], [13, -7], [0, 25]],
  ['#2278c4', [13, -7], [27, -7], [0, 25]],
]

/**
 * Ten marks and ten equal gaps make 20 pieces of the circumference: 2π × 16.4 / 20 is about 5.15.
 * A single dash value stands for the gap as well, so the ring closes without a cut mark.
 */
const EDGE_MARKS = 10
const EDGE_R = 16.4
/** As long as the gap after it. */
const EDGE_DASH = ((Math.PI * EDGE_R) / EDGE_MARKS).toFixed(2)

/** What the pictures and the logos of the lobby refer to. Drawn once. */
export function LobbyArtDefs() {
  // The clip sits on the outer group and the turned bar inside it, so the gem's outline stays
  // still whatever the bar does.
  return (
    <svg className="lobby-defs" width={0} height={0} aria-hidden="true">
      <defs>
        <Linear id="apx-gold" stops={['#fff0b8', '#ffd04a', '#b9750f']} />
        <Radial
          id="apx-chip-shine"
          cx={0.35}
          cy={0.28}
          r={0.8}
          stops={[
            [0, '#fff', 0.55],
            [0.45, '#fff', 0],
            [0.75, '#000', 0],
            [1, '#000', 0.28],
          ]}
        />
        <path id="apx-star" d={curvedStarPath(0, 0, 9, 0.16)} fill="currentColor" />
        <g id="apx-chip">
          <Dot r={20} fill="currentColor" />
          <g fill="none" style={{ stroke: 'var(--apx-dash, #fff)' }}>
            <circle r={EDGE_R} strokeWidth={5.6} strokeDasharray={EDGE_DASH} />
            <circle r={11.2} strokeWidth={1.4} />
          </g>
          <Dot r={20} fill="url(#apx-chip-shine)" />
        </g>
        <clipPath id="apx-gem-clip">
          <path d={polygonPath(GEM_OUTLINE)} />
        </clipPath>
        <g id="apx-gem">
          {GEM_FACETS.map(([color, ...points], at) => (
            <Shape key={at} d={points} fill={color} stroke="#fff" strokeOpacity={0.45} sw={0.7} />
          ))}
          <g clipPath="url(#apx-gem-clip)">
            <g transform="rotate(24)">
              <Box className="apx-shimmer" x={-34} y={-40} w={7} h={80} fill="#fff" o={0.65} />
            </g>
          </g>
        </g>
      </defs>
    </svg>
  )
}

/** The face of a chip, its shadow and the marks of its edge. */
export const LOBBY_CHIP_TONES = {
  gold: { face: '#f5b62e', shadow: '#9a5f0b', edge: '#fff3cf' },
  red: { face: '#df2f45', shadow: '#86132a', edge: '#fff' },
  black: { face: '#2b2633', shadow: '#0d0a12', edge: '#ffd04a' },
} as const
export type ChipTone = keyof typeof LOBBY_CHIP_TONES

/**
 * `color` fills the face through currentColor and the variable colours the edge marks. The shadow
 * isn't part of the shared chip; whoever draws one adds it underneath.
 */
export const lobbyChipStyle = (tone: ChipTone): CSSProperties => ({
  ...cssVars({ 'apx-dash': LOBBY_CHIP_TONES[tone].edge }),
  color: LOBBY_CHIP_TONES[tone].face,
})

/**
 * Zero gives no inline style, which leaves the delay to the stylesheet. A negative value starts
 * the animation partway through, so -0.7 begins 0.7 s in and copies run out of step without
 * waiting.
 */
const delayed = (seconds: number) => (seconds ? { animationDelay: `${seconds}s` } : undefined)

interface StarProps {
  x: number
  y: number
  s?: number
  d?: number
  color?: string
}

/**
 * Without a colour of its own the star takes the one of the group around it.
 */
export function LobbyStar({ x, y, s = 1, d = 0, color }: StarProps) {
  return (
    <At x={x} y={y} scale={s} color={color}>
      <use href="#apx-star" className="apx-twinkle" style={delayed(d)} />
    </At>
  )
}

interface ChipProps {
  x: number
  y: number
  rot?: number
  sx?: number
  sy?: number
  tone: ChipTone
  d?: number
}

export function LobbyChip({ x, y, rot = 0, sx = 1, sy = 1, tone, d = 0 }: ChipProps) {
  // The animated class is on an outer group because a CSS transform would replace the transform
  // attribute on the same element, and with it the chip's place.
  return (
    <g className="apx-float" style={delayed(d)}>
      <At x={x} y={y} turn={rot} scale={[sx, sy]}>
        <Dot y={6} r={20} fill={LOBBY_CHIP_TONES[tone].shadow} />
        <use href="#apx-chip" style={lobbyChipStyle(tone)} />
      </At>
    </g>
  )
}

/** From the lowest chip's centre upwards. */
export function LobbyChipStack({ x, y, n, tone }: { x: number; y: number; n: number; tone: ChipTone }) {
  // Lowest first, so each higher chip covers the one below. The flattening halves the shadow's
  // offset of 8 to 4, exactly the step between chips, so the sides join up. Four chips at y 178
  // end at 166.
  return Array.from({ length: n }, (_, at) => (
    <At key={at} x={x} y={y - 4 * at} scale={[1, 0.5]}>
      <Dot y={8} r={20} fill={LOBBY_CHIP_TONES[tone].shadow} />
      <use href="#apx-chip" style={lobbyChipStyle(tone)} />
    </At>
  ))
}

interface CardProps {
  rank: string
  suit: string
  red?: boolean
}

/** Asks for the letter instead of the emoji, which has a colour of its own. */
const AS_TEXT = '\uFE0E'

/** Its centre is at the origin. */
export function LobbyPlayingCard({ rank, suit, red }: CardProps) {
  // Used twice, the second time turned by 180 degrees about the origin. That lands in the opposite
  // corner only because the card is centred there, from -32 to 32 and -45 to 45.
  const corner = (
    <>
      <text x={-22} y={-25} fontSize={19}>
        {rank}
      </text>
      <text x={-22} y={-10} fontSize={15}>
        {suit + AS_TEXT}
      </text>
    </>
  )
  return (
    <g className="apx-card" fill={red ? '#d3202f' : '#1d1722'} textAnchor="middle">
      <Box x={-30} y={-41} w={64} h={90} r={7} fill="#000" o={0.28} />
      <Box x={-32} y={-45} w={64} h={90} r={7} fill="#fffaf0" />
      <Box x={-32} y={-45} w={64} h={90} r={7} fill="url(#apx-card-sheen)" />
      {corner}
      <g transform="rotate(180)">{corner}</g>
      <text y={15} fontSize={42}>
        {suit + AS_TEXT}
      </text>
    </g>
  )
}

/** From the lowest coin's centre upwards. */
export function LobbyCoinStack({ x, y, n }: { x: number; y: number; n: number }) {
  // The dark rim hangs 3 below each coin while the step is 4.4, so the edges of the coins stay
  // apart to the eye.
  return Array.from({ length: n }, (_, at) => (
    <At key={at} x={x} y={y - 4.4 * at}>
      <Oval y={3} rx={15} ry={6} fill="#8a5208" />
      <Oval rx={15} ry={6} fill="url(#apx-gold)" />
      <Oval rx={10.5} ry={3.8} stroke="#fff3cf" sw={1} />
    </At>
  ))
}

/** A wedge about (x, y), such as a ray of light or a pocket of a wheel. Degrees clockwise from the right. */
export function wedgePath(x: number, y: number, r: number, from: number, to: number): string {
  // SVG's y axis points down, which is why growing angles go clockwise: 90 degrees is below the
  // centre.
  const at = (degrees: number) => {
    const angle = (degrees * Math.PI) / 180
    return path`${x + r * Math.cos(angle)} ${y + r * Math.sin(angle)}`
  }
  // The flags ask for the short arc, clockwise. So `to` must be greater than `from`, by less than
  // 180 degrees; a wider wedge would get the wrong arc.
  return path`M${x} ${y}L${at(from)}A${r} ${r} 0 0 1 ${at(to)}Z`
}
