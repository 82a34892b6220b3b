import {
  At,
  Dot,
  each,
  glowStops,
  heartPath,
  Line,
  Oval,
  path,
  Radial,
  Shape,
  starPath,
  url,
} from '../kit/index.ts'
import { CENTRE_X, FIGURE_SCALE, GROUND_Y } from './model.ts'

/** `neb` is the aura, `fire` the old dragon's, `sh` the sheen of the head; each name ends in the `uid`. */
export function FigureGradients({ uid, accent }: { uid: string; accent: string }) {
  return (
    <defs>
      <Radial id={`neb${uid}`} stops={glowStops(accent, 0.45)} />
      <Radial id={`fire${uid}`} stops={glowStops('#fb923c', 0.55, '#f97316')} />
      <Radial
        id={`sh${uid}`}
        cx={0.35}
        cy={0.3}
        r={0.8}
        stops={[
          [0, '#fff', 0.35],
          [0.6, '#fff', 0],
        ]}
      />
    </defs>
  )
}

export const FigureShadow = ({ stage }: { stage: number }) => (
  <g className="pet-shadow">
    <Oval x={CENTRE_X} y={GROUND_Y} rx={28 * FIGURE_SCALE[stage]} ry={4.5} fill="#000" o={0.22} />
  </g>
)

export const FigureAura = ({ uid }: { uid: string }) => (
  <Dot x={CENTRE_X} y={66} r={56} fill={url(`neb${uid}`)} className="pet-aura" />
)

/** Two beamed eighth notes, from the top of the right stem. */
function NotePair({ x, y, scale }: { x: number; y: number; scale: number }) {
  return (
    <g>
      <At x={x} y={y} scale={scale}>
        <Shape d="M-8 2.6L0 0V12h-1.3V3.8L-6.7 5.6V16H-8Z" />
        <Oval x={-9.6} y={16} rx={3} ry={2.3} turn={-20} />
        <Oval x={-2.9} y={12} rx={3} ry={2.3} turn={-20} />
      </At>
    </g>
  )
}

interface MoodExtrasProps {
  mood: string
  isWalking: boolean
  stage: number
  light: string
}

/** What floats or stands around the figure. It doesn't grow with the stage. */
export function MoodExtras({ mood, isWalking, stage, light }: MoodExtrasProps) {
  return (
    <>
      {mood === 'hungry' && !isWalking && (
        <g className="pet-bowl">
          <Shape d="M6 104a11 8 0 0 0 22 0z" fill="#f59e0b" />
          <Oval x={17} y={104} rx={11} ry={2.5} fill="#7c2d12" />
        </g>
      )}
      {mood === 'music' && (
        <g className="pet-notes" style={{ fill: 'var(--accent, #2dd4bf)' }}>
          <NotePair x={100} y={18} scale={1} />
          <NotePair x={28} y={18.5} scale={0.75} />
        </g>
      )}
      {stage >= 2 && (
        <g className="pet-sparkles" fill={light}>
          {each(
            [
              [18, 52, 3],
              [104, 70, 2.6],
              [96, 24, 2.2],
            ],
            ([x, y, size]) => (
              <Shape d={starPath(x, y, size)} />
            ),
          )}
        </g>
      )}
      {mood === 'love' && (
        <g className="pet-hearts" fill="#fb7185">
          <Shape d={heartPath(90, 30, 5)} />
          <Shape d={heartPath(28, 38, 4)} />
        </g>
      )}
      {mood === 'sleep' && (
        <g
          className="pet-zzz"
          style={{ fill: 'var(--text-soft, #aaa)' }}
          fontWeight={800}
          fontFamily="system-ui"
        >
          <text x={88} y={30} fontSize={12}>
            z
          </text>
          <text x={98} y={18} fontSize={9}>
            z
          </text>
        </g>
      )}
    </>
  )
}

interface PatternProps {
  pattern: string
  accent: string
  light: string
  R: number
  /** The body's centre line and half-axes. */
  by: number
  brx: number
  bry: number
}

export function BodyPattern({ pattern, accent, light, R, by, brx, bry }: PatternProps) {
  switch (pattern) {
    case 'barriga':
      return <Oval x={CENTRE_X} y={by + 0.1 * bry} rx={0.6 * brx} ry={0.65 * bry} fill={light} o={0.75} />
    case 'pintas':
      return each(
        [
          [50, 56],
          [69, 60],
          [62, 66],
        ],
        ([x, y]) => <Dot x={x} y={y + R} r={3} fill={accent} o={0.8} />,
      )
    case 'listras':
      return each([54, 61], (y) => (
        <Line
          d={path`M${CENTRE_X - 0.8 * brx} ${y + R}q${0.8 * brx} 5 ${1.6 * brx} 0`}
          stroke={accent}
          sw={2.5}
          o={0.8}
        />
      ))
    case 'estrelas':
      return <Shape d={starPath(52, 60 + R, 3) + starPath(68, 64 + R, 2.4)} fill={light} />
    default:
      return null
  }
}
