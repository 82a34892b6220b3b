/*
 * Draws an eye whose offsets are shares of its radius, so that any form can place one at its own
 * size. The mood in look.eye moves the pupil and adds shadow, lid or brow. Order matters: shadow,
 * white, pupil, glint, then lid and lines on top.
 */
import { Dot, Line, Oval, path, Shape } from '#art/kit/index.ts'
import type { FishLook } from '#shared/world/lake/fish-kinds.ts'

export const INK = '#1c1917'

interface EyeProps {
  look: FishLook
  x: number
  y: number
  r: number
}

/** Half shut. */
const Lid = ({ look, x, y, r }: EyeProps) => {
  // The dome is slightly wider than the white, so no rim shows round it, and takes the body's
  // colour to pass for skin. At r = 4 it is 4.2 wide to each side and ends 0.2 above the centre.
  const [edge, w] = [y - 0.05 * r, 1.05 * r]
  return (
    <>
      <Shape d={path`M${x - w} ${edge}A${w} ${w} 0 0 1 ${x + w} ${edge}Z`} fill={look.color} />
      <Line d={path`M${x - r} ${edge}H${x + r}`} stroke={INK} sw={0.7} />
    </>
  )
}

export function Eye(eye: EyeProps) {
  const { look, x, y, r } = eye
  // The pupil sits a little forward, further for esperto, and lower for cansado, whose lid would
  // otherwise hide more of it.
  const mood = look.eye
  return (
    <>
      {mood === 'olheiras' && (
        <Oval x={x} y={y + 0.7 * r} rx={1.3 * r} ry={0.9 * r} fill="#3b2a4a" o={0.35} />
      )}
      <Dot x={x} y={y} r={r} fill="#fff" />
      <Dot
        x={x + (mood === 'esperto' ? 0.3 : 0.15) * r}
        y={y + (mood === 'cansado' ? 0.2 * r : 0)}
        r={0.56 * r}
        fill={INK}
      />
      <Dot x={x - 0.15 * r} y={y - 0.3 * r} r={0.22 * r} fill="#fff" />
      {(mood === 'sono' || mood === 'cansado') && <Lid {...eye} />}
      {mood === 'cansado' && (
        <Line
          d={path`M${x - 0.8 * r} ${y + 1.1 * r}Q${x} ${y + 1.5 * r} ${x + 0.8 * r} ${y + 1.1 * r}`}
          stroke="#4a3a5a"
          sw={0.7}
          o={0.7}
        />
      )}
      {mood === 'bravo' && (
        <Line d={path`M${x - 1.2 * r} ${y - 1.5 * r}L${x + 1.1 * r} ${y - 0.8 * r}`} stroke={INK} sw={1.3} />
      )}
      {mood === 'esperto' && (
        <Line
          d={path`M${x - r} ${y - 1.3 * r}Q${x} ${y - 1.9 * r} ${x + r} ${y - 1.2 * r}`}
          stroke={INK}
          sw={1}
        />
      )}
    </>
  )
}
