import { memo, useId } from 'react'
import { Linear } from '#art/kit/gradients.tsx'

/** Faces of chips, and the marks of their rims. */
const CHIP_TONES = {
  red: ['#dc2f45', '#fff'],
  blue: ['#2563eb', '#fff'],
  green: ['#15964f', '#fff'],
  gold: ['#f5b62e', '#4a3208'],
  white: ['#f6f1e8', '#3a3040'],
  black: ['#2b2633', '#fff'],
  sky: ['#38bdf8', '#fff'],
  violet: ['#8b5cf6', '#fff'],
} as const
export type ChipColor = keyof typeof CHIP_TONES

const FACE = { rx: 21, ry: 7.2 }
const SIDE = 5.2
const STRIPES = [0.35, 1.05, 1.75, 2.45]
const STRIPE_HALF = 0.16

/** On the front of the rim, from the face's edge down to the table's. */
function stripe(x: number, y: number, angle: number): string {
  const at = (turn: number) => [x + FACE.rx * Math.cos(turn), y + FACE.ry * Math.sin(turn)] as const
  const [x1, y1] = at(angle - STRIPE_HALF)
  const [x2, y2] = at(angle + STRIPE_HALF)
  return `M${x1.toFixed(2)} ${y1.toFixed(2)}L${x2.toFixed(2)} ${y2.toFixed(2)}v${SIDE}L${x1.toFixed(2)} ${(y1 + SIDE).toFixed(2)}Z`
}

/** Seen from above, at an angle. */
export function ChipDisc({ x, y, color }: { x: number; y: number; color: ChipColor }) {
  const id = useId()
  const [face, mark] = CHIP_TONES[color]
  const side = `M${x - FACE.rx} ${y}v${SIDE}a${FACE.rx} ${FACE.ry} 0 0 0 ${2 * FACE.rx} 0v-${SIDE}Z`
  return (
    <g>
      <Linear
        id={id}
        dir="right"
        stops={[
          [0, '#fff', 0.25],
          [0.45, '#fff', 0],
          [1, '#000', 0.45],
        ]}
      />
      <path d={side} fill={face} />
      {STRIPES.map((angle) => (
        <path key={angle} d={stripe(x, y, angle)} fill={mark} />
      ))}
      <path d={side} fill={`url(#${id})`} />
      <ellipse cx={x} cy={y} {...FACE} fill={face} stroke="#000" strokeOpacity="0.25" strokeWidth="0.6" />
      <ellipse cx={x - 5} cy={y - 1.8} rx="11" ry="3.2" fill="#fff" opacity="0.18" />
      <g fill="none" stroke={mark}>
        <ellipse cx={x} cy={y} rx="17.6" ry="5.8" strokeWidth="1.8" strokeDasharray="5 4.2" />
        <ellipse cx={x} cy={y} rx="13" ry="4.1" strokeWidth="0.7" opacity="0.7" />
      </g>
      <ellipse cx={x} cy={y} rx="13" ry="4.1" fill={mark} opacity="0.12" />
    </g>
  )
}

const JITTER = [0, 1.6, -1.2, 0.8, -1.8, 1.2]
const ONE_CHIP: readonly ChipColor[] = ['red']

/** The first colour lies at the bottom. */
export function ChipStackArt({ colors = ONE_CHIP }: { colors?: readonly ChipColor[] }) {
  const top = 58.8 - 5.4 * (colors.length - 1)
  return (
    <svg viewBox="0 0 64 74" aria-hidden="true">
      <ellipse cx="33" cy="66" rx="25" ry="6.5" fill="#000" opacity="0.3" />
      {colors.map((color, at) => (
        <ChipDisc key={at} x={32 + JITTER[at % JITTER.length]!} y={58.8 - 5.4 * at} color={color} />
      ))}
      <path
        d={`M22 ${top - 9}v5M19.5 ${top - 6.5}h5`}
        stroke="#fff"
        strokeWidth="1.2"
        strokeLinecap="round"
        opacity="0.8"
      />
    </svg>
  )
}

export function WhiskyGlassArt() {
  const id = useId()
  const [drink, glow] = [`${id}d`, `${id}g`]
  return (
    <svg viewBox="0 0 64 74" aria-hidden="true">
      <Linear id={drink} stops={['#f2a33a', '#c8691a', '#8f420d']} />
      <Linear
        id={glow}
        stops={[
          [0, '#ffb650', 0.6],
          [1, '#ffb650', 0],
        ]}
      />
      <ellipse cx="34" cy="65" rx="27" ry="7" fill="#000" opacity="0.3" />
      <ellipse cx="32" cy="62" rx="26" ry="7.5" fill="#6d4123" stroke="#3f2412" />
      <ellipse
        cx="32"
        cy="61.5"
        rx="22"
        ry="5.8"
        fill="none"
        stroke="#c99a68"
        strokeDasharray="2.6 2"
        strokeWidth="0.9"
      />
      <ellipse cx="32" cy="61" rx="18" ry="4.6" fill={`url(#${glow})`} />
      <path d="M14 12 18 58c.3 4.5 27.7 4.5 28 0L50 12Z" fill="#e6f4ff" opacity="0.22" />
      <path d="M16.3 36 18.3 57c.3 4 27.1 4 27.4 0L47.7 36Z" fill={`url(#${drink})`} opacity="0.94" />
      <ellipse cx="32" cy="36" rx="15.7" ry="3.9" fill="#ffc268" />
      <g fill="#fff" stroke="#fff" strokeOpacity="0.8" strokeWidth="0.8" fillOpacity="0.5">
        <rect x="20" y="31" width="11" height="11" rx="2" transform="rotate(-14 25.5 36.5)" />
        <rect x="32.5" y="33" width="10" height="10" rx="2" transform="rotate(18 37.5 38)" />
      </g>
      <path d="M18 15 21.3 55l4 1.4L23 15.6Z" fill="#fff" opacity="0.32" />
      <path d="M29 45v14M36 45v14M42.5 43l-1.5 15" stroke="#fff" strokeWidth="0.7" opacity="0.25" />
      <ellipse
        cx="32"
        cy="12"
        rx="18"
        ry="4.6"
        fill="#fff"
        fillOpacity="0.12"
        stroke="#f3fbff"
        strokeWidth="1.3"
      />
      <path
        d="M44.5 20v7M45 30v2M20 10.4c2-1 4.5-1.4 7-1.6"
        stroke="#fff"
        strokeWidth="1.3"
        strokeLinecap="round"
        opacity="0.85"
      />
    </svg>
  )
}

interface DecorItem {
  side: 'l' | 'r'
  row: 'top' | 'low'
  /** None: a glass. */
  chips?: readonly ChipColor[]
}

const TABLE_DECOR: Record<string, readonly DecorItem[]> = {
  sorte: [
    { side: 'l', row: 'top' },
    { side: 'r', row: 'top', chips: ['red', 'red', 'white', 'red'] },
  ],
  neon: [
    { side: 'l', row: 'top', chips: ['sky', 'violet', 'sky', 'violet'] },
    { side: 'r', row: 'top' },
    { side: 'l', row: 'low' },
  ],
  real: [
    { side: 'l', row: 'top' },
    { side: 'r', row: 'top' },
    { side: 'r', row: 'low', chips: ['gold', 'gold', 'black', 'gold', 'black'] },
  ],
}

export const TableDecor = memo(function TableDecor({ id }: { id: string }) {
  return (TABLE_DECOR[id] ?? TABLE_DECOR.sorte!).map(({ side, row, chips }) => (
    <span key={side + row} className={`table-decor at-${side} at-${row}`}>
      {chips ? <ChipStackArt colors={chips} /> : <WhiskyGlassArt />}
    </span>
  ))
})

const RACK: readonly ChipColor[] = ['red', 'blue', 'green', 'gold']

/** The house's chips, beside the dealer. */
export const ChipRack = memo(function ChipRack() {
  return (
    <div className="house-chips">
      <div>
        {RACK.map((color) => (
          <ChipStackArt key={color} colors={Array.from({ length: 6 }, () => color)} />
        ))}
      </div>
      <small>Fichas da Casa</small>
    </div>
  )
})
