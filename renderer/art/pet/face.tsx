import {
  Box,
  Dot,
  each,
  heartPath,
  Line,
  Oval,
  path,
  Shape,
  SIDES,
  starPath,
  type Point,
  type Side,
} from '../kit/index.ts'
import { CENTRE_X } from './model.ts'

const INK = '#16121f'
const OPEN_MOUTH = '#7f1d1d'
const LID = { fill: 'var(--pet-lid)' }

const HAPPY_MOODS = ['happy', 'love', 'excited', 'eat', 'content', 'music']
const LIDDED_MOODS = ['sad', 'tired', 'sick', 'grumpy']
/** In eye radii. */
const GAZES = new Map<string, Point>([
  ['hungry', [-0.35, 0.3]],
  ['focus', [0, 0.38]],
  ['nervous', [0.3, 0]],
])
const WIDE = 1.22

interface EyesProps {
  ex: number
  ey: number
  r: number
  kind: string
  mood: string
}

export function PetEyes(props: EyesProps) {
  const { ex, ey, r, mood } = props
  const browEnd = ey - (mood === 'angry' ? 1.1 : 1.5) * r
  return (
    <>
      {(mood === 'angry' || mood === 'grumpy') &&
        each(SIDES, (s) => (
          <Line
            d={path`M${CENTRE_X + s * (ex + 1.1 * r)} ${ey - 2 * r}L${CENTRE_X + s * (ex - 1.1 * r)} ${browEnd}`}
            stroke={INK}
            sw={2.2}
          />
        ))}
      {each(SIDES, (side) => (
        <Eye {...props} side={side} x={CENTRE_X + side * ex} />
      ))}
    </>
  )
}

type EyeProps = EyesProps & { side: Side; x: number }

function Eye(props: EyeProps) {
  const { x, ey, r, side, kind, mood } = props
  if (mood === 'annoyed') {
    const reach = side * r
    return (
      <Line
        d={path`M${x - reach} ${ey - 0.5 * r}L${x + reach} ${ey + 0.1 * r}L${x - reach} ${ey + 0.7 * r}`}
        stroke={INK}
        sw={2}
      />
    )
  }
  if (mood === 'silly') {
    const [ball, pupil, dx, dy] = side < 0 ? [1.35, 0.55, 0.4, 0.3] : [0.85, 0.4, -0.2, -0.2]
    return (
      <>
        <Dot x={x} y={ey} r={ball * r} fill="#fff" stroke={INK} sw={1.2} />
        <Dot x={x + dx * r} y={ey + dy * r} r={pupil * r} fill={INK} />
      </>
    )
  }
  if (mood === 'sleep')
    return <Line d={path`M${x - r} ${ey}q${r} ${0.9 * r} ${2 * r} 0`} stroke={INK} sw={2} />
  if (HAPPY_MOODS.includes(mood) || (mood === 'idle' && kind === 'feliz'))
    return <Line d={path`M${x - r} ${ey + 0.3 * r}q${r} ${-1.5 * r} ${2 * r} 0`} stroke={INK} sw={2.4} />
  return <OpenEye {...props} />
}

function OpenEye({ x, ey, r, side, kind, mood }: EyeProps) {
  const [gazeX, gazeY] = GAZES.get(mood) ?? [0, 0]
  const [px, py] = [x + gazeX * r, ey + gazeY * r]
  const wide = mood === 'surprised'
  const slope = mood === 'sad' || mood === 'sick' ? -14 * side : 0
  return (
    <g className="pet-eye">
      {wide && (
        <Oval x={x} y={ey} rx={1.18 * WIDE * r} ry={1.3 * WIDE * r} fill="#fff" stroke={INK} sw={1.1} />
      )}
      <Oval x={px} y={py} rx={(wide ? 0.8 : 1) * r} ry={(wide ? 0.9 : 1.12) * r} fill={INK} />
      {mood === 'focus' && <Box x={x - 1.2 * r} y={ey - 1.15 * r} w={2.4 * r} h={0.7 * r} style={LID} />}
      {kind === 'brilho' ? (
        <Shape d={starPath(px + 0.3 * r, py - 0.35 * r, 0.5 * r)} fill="#fff" />
      ) : (
        <Dot x={px + 0.32 * r} y={py - 0.38 * r} r={0.36 * r} fill="#fff" />
      )}
      <Dot x={px - 0.35 * r} y={py + 0.4 * r} r={0.15 * r} fill="#fff" o={0.8} />
      {(kind === 'sonolento' || LIDDED_MOODS.includes(mood)) && (
        <Box x={x - 1.2 * r} y={ey - 1.25 * r} w={2.4 * r} h={0.95 * r} turn={[slope, x, ey]} style={LID} />
      )}
    </g>
  )
}

export function PetMouth({ x, y, mood, talking }: { x: number; y: number; mood: string; talking?: boolean }) {
  const ink = (dx: number, dy: number, rest: string, width: number) => (
    <Line d={path`M${x + dx} ${y + dy}${rest}`} stroke={INK} sw={width} />
  )
  const open = (dy: number, rx: number, ry: number, className?: string) => (
    <Oval x={x} y={y + dy} rx={rx} ry={ry} fill={OPEN_MOUTH} className={className} />
  )
  if (talking) return <Dot x={x} y={y + 2} r={4.6} fill={OPEN_MOUTH} className="pet-talk" />
  switch (mood) {
    case 'silly':
      return (
        <>
          {ink(-5, 0, 'q5 4 10 0', 1.8)}
          <Shape d={path`M${x - 1} ${y + 1.6}c0 4.4 5 4.4 5 0z`} fill="#fb7185" stroke={INK} sw={0.8} />
        </>
      )
    case 'angry':
      return ink(-5, 3, 'q5 -5 10 0', 2)
    case 'grumpy':
      return ink(-5, 2, 'l3 -1.4l4 1l3 -1', 1.8)
    case 'annoyed':
      return ink(-5, 1, 'q1.65 -2.5 3.3 0t3.3 0t3.3 0', 1.7)
    case 'eat':
      return open(1, 4, 3.5, 'pet-chew')
    case 'excited':
    case 'love':
      return <Shape d={path`M${x - 5} ${y - 1}h10c0 9.3 -10 9.3 -10 0z`} fill={OPEN_MOUTH} />
    case 'sad':
      return ink(-4, 3, 'q4 -4 8 0', 1.8)
    case 'sleep':
      return <Oval x={x} y={y + 1} rx={2} ry={1.6} fill={INK} />
    case 'tired':
      return open(2, 3.5, 4.5, 'pet-yawn')
    case 'surprised':
      return open(2, 3.2, 4)
    case 'focus':
      return ink(-3.5, 1.5, 'h7', 1.8)
    case 'nervous':
      return ink(-6, 2, 'q1.5 -2.5 3 0t3 0t3 0t3 0', 1.6)
    case 'hungry':
      return open(1.5, 2.4, 2.2)
    case 'sick':
      return ink(-5, 2, 'q1.65 -2 3.3 0t3.3 0t3.3 0', 1.6)
    case 'content':
    case 'wave':
    case 'music':
      return ink(-5, 0, 'q5 5 10 0', 1.9)
    default:
      return ink(-5, 0, 'q2.5 3 5 0q2.5 3 5 0', 1.8)
  }
}

export function PetMark({ kind, x, y, color }: { kind: string; x: number; y: number; color: string }) {
  switch (kind) {
    case 'estrela':
      return <Shape d={starPath(x, y, 4.5)} fill={color} />
    case 'coracao':
      return <Shape d={heartPath(x, y, 3.6)} fill={color} />
    case 'losango':
      return <Shape d={path`M${x} ${y - 4.5}l3.5 4.5l-3.5 4.5l-3.5 -4.5z`} fill={color} />
    case 'gota':
      return <Shape d={path`M${x} ${y - 5}q4.5 6 0 9q-4.5 -3 0 -9z`} fill={color} />
    default:
      return null
  }
}
