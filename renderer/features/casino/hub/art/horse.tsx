import { Dot, Line, Shape } from '#art/kit/shapes.tsx'
import { classes } from '#core/ui/play/style.ts'

interface HorseProps {
  coat: string
  coatDark: string
  mane: string
  silk: string
  cap: string
  delay?: number
}

const HOOF = '#241a1a'

interface LegProps {
  /** Its joint with the body is the first point. */
  points: readonly [readonly [number, number], readonly [number, number], readonly [number, number]]
  color: string
  mark: string
}

function Leg({ points, color, mark }: LegProps) {
  const [[x, y], knee, [hoofX, hoofY]] = points
  return (
    <g className={classes('apx-leg', mark)} style={{ transformOrigin: `${x}px ${y}px` }}>
      <Line d={[[x, y], knee]} stroke={color} sw={9.5} />
      <Line d={[knee, [hoofX, hoofY]]} stroke={color} sw={6} />
      <Dot x={hoofX} y={hoofY} r={4} fill={HOOF} />
    </g>
  )
}

/** In full gallop to the right, with its jockey. About 140 wide; the origin is in its belly. */
export function LobbyHorse({ coat, coatDark, mane, silk, cap, delay = 0 }: HorseProps) {
  return (
    <g className="apx-gallop" style={{ animationDelay: `${delay}s` }}>
      <Leg
        mark="apx-leg-f2"
        points={[
          [26, 2],
          [40, 18],
          [32, 33],
        ]}
        color={coatDark}
      />
      <Leg
        mark="apx-leg-b2"
        points={[
          [-26, 0],
          [-20, 20],
          [-36, 31],
        ]}
        color={coatDark}
      />
      <Shape
        d="M-34 -14C-48 -24 -60 -17 -72 -6C-66 -7 -62 -7 -58 -5C-62 -3 -65 0 -66 3C-54 -4 -45 -3 -33 -4Z"
        fill={mane}
      />
      <Shape
        d="M-37 -7C-39 -20 -24 -24 -8 -21C6 -18 16 -22 24 -24C31 -31 37 -43 45 -51L57 -42C49 -32 45 -17 38 -4C33 5 22 9 8 9C-4 9 -12 12 -22 12C-32 12 -36 2 -37 -7Z"
        fill={coat}
      />
      <Shape
        d="M43 -53C47 -58 54 -57 58 -53L74 -40C77 -36 74 -31 69 -32L57 -35C50 -37 42 -45 43 -53Z"
        fill={coat}
      />
      <Shape d="M46 -54L48 -65L54 -56Z" fill={coat} />
      <Shape d="M49 -60C38 -58 28 -44 16 -23C22 -25 27 -25 30 -28C33 -39 41 -48 51 -55Z" fill={mane} />
      <Line d="M-30 -17C-22 -20 -14 -19 -6 -17" stroke="#fff" sw={3} o={0.32} />
      <Line d="M58 -51L66 -42" stroke="#fff" sw={2.6} o={0.85} />
      <Dot x={55} y={-49} r={1.8} fill={HOOF} />
      <Line d="M52 -42L66 -36M60 -48L63 -34M62 -36L32 -30" stroke={HOOF} sw={1.5} />
      <Leg
        mark="apx-leg-f1"
        points={[
          [28, 0],
          [46, 9],
          [62, 4],
        ]}
        color={coat}
      />
      <Leg
        mark="apx-leg-b1"
        points={[
          [-28, 0],
          [-42, 14],
          [-60, 15],
        ]}
        color={coat}
      />
      <Shape d="M-10 -28L6 -30L14 -16L6 -6L0 -8L4 -16L-8 -19Z" fill="#fffaf0" />
      <Line d="M4 -8L9 -3" stroke={HOOF} sw={4.5} />
      <Shape d="M-12 -27C-14 -41 -2 -52 13 -51C20 -50 21 -43 15 -40C8 -37 5 -32 4 -26Z" fill={silk} />
      <Line d="M10 -44L17 -34L31 -33" stroke={silk} sw={6} />
      <Dot x={32} y={-32} r={2.8} fill="#f3c39a" />
      <Dot x={20} y={-54} r={6.6} fill="#f3c39a" />
      <Shape d="M12.5 -55C12 -63 20 -66 25 -62C27 -60 28 -58 28 -56L33 -54.5L27 -53.5Z" fill={cap} />
    </g>
  )
}
