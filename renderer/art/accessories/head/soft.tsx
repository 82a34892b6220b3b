/*
 * Draws three cloth hats: a knotted bandana, a knitted cap and a chef's hat. The first two work in
 * head radii, where inRadii scales their band edges by R and details such as dots and ribs follow
 * the same sag by formula. The chef's hat uses fixed numbers and HeadScale instead. Bands go on
 * after the cloth they hold, hiding its lower edge.
 */
import { At, Box, Dot, each, Line, path, seriesPath, Shape, Turning, type Paint } from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { bandPath, edgePath, type Edge } from '../kit/bands.ts'
import { HeadScale } from '../kit/head.tsx'

/**
 * Scales half width, end height and middle height alike: with R 20, [0.76, -0.66, -0.55] becomes
 * [15.2, -13.2, -11].
 */
const inRadii = (R: number, [half, y, middle]: Edge): Edge => [half * R, y * R, middle * R]

export function Bandana({ hx, hy, R }: AccessoryGeometry) {
  return (
    <At x={hx} y={hy}>
      <Shape
        d={bandPath(inRadii(R, [0.76, -0.66, -0.55]), inRadii(R, [0.93, -0.36, -0.24]))}
        fill="#dc2626"
      />
      <Line d={edgePath(inRadii(R, [0.8, -0.6, -0.49]))} stroke="#fca5a5" sw={0.9} o={0.7} />
      {each([-0.55, -0.27, 0, 0.27, 0.55], (across) => {
        // Follows the band's sag: -0.36 R in the middle and about -0.40 R at 0.55.
        const y = (-0.47 + 0.11 * (1 - (across / 0.9) ** 2)) * R
        // Zero is falsy, so the middle mark becomes a diamond, centred on y, while the other four
        // are dots.
        return across ? (
          <Dot x={across * R} y={y} r={1.4} fill="#fff" />
        ) : (
          <Shape d={path`M0 ${y - 2.6}l2.2 2.6l-2.2 2.6l-2.2 -2.6z`} fill="#fff" />
        )
      })}
      <At x={0.88 * R} y={-0.5 * R}>
        <Turning v={[-4, 6, -4]} d={2.4}>
          <Shape d="M0 0Q8 3 10 12L6.6 10.6L4.6 14Q3.6 6 -1.4 2Z" fill="#b91c1c" />
          <Shape d="M0 -1.6Q10 -2 15 6L11.4 6.6L11.6 11Q7 4 0 1.8Z" fill="#dc2626" />
        </Turning>
        <Dot r={3.6} fill="#991b1b" />
        <Dot x={-1} y={-1} r={1.2} fill="#fca5a5" o={0.7} />
      </At>
    </At>
  )
}

/** In head radii: how far from the middle a rib starts, and the heights of its bend and its end. */
const KNIT_RIBS = [
  { across: -0.62, bend: -1.3, end: -0.43 },
  { across: -0.3, bend: -1.4, end: -0.73 },
  { across: 0, bend: -1, end: -1.13 },
  { across: 0.3, bend: -1.4, end: -0.73 },
  { across: 0.62, bend: -1.3, end: -0.43 },
]
/**
 * Offsets from the pompom's centre. The farthest bobbles reach about 6.2, past the 5.4 base, which
 * makes the outline bumpy.
 */
const BOBBLES = [
  [-3, -1.5],
  [3, -2],
  [0, 3],
  [-2.5, 2.5],
  [3, 2],
  [0, -3.2],
] as const

export function Beanie({ hx, hy, R }: AccessoryGeometry) {
  return (
    <At x={hx} y={hy}>
      <Shape
        d={path`M${-0.85 * R} ${-0.5 * R}C${-1.05 * R} ${-1.55 * R} ${1.05 * R} ${-1.55 * R} ${0.85 * R} ${-0.5 * R}Z`}
        fill="#14b8a6"
      />
      {each(KNIT_RIBS, ({ across, bend, end }) => (
        <Line
          d={path`M${across * R} ${-0.56 * R}Q${across * R} ${bend * R} ${0.75 * across * R} ${end * R}`}
          stroke="#5eead4"
          sw={1.3}
          o={0.55}
        />
      ))}
      <Shape d={bandPath(inRadii(R, [0.86, -0.62, -0.56]), inRadii(R, [0.96, -0.3, -0.24]))} fill="#0f766e" />
      <Shape
        d={seriesPath(9, (rib) => {
          // Nine ribs from -0.8 to 0.8 of the radius, with rib 4 in the middle.
          const across = 0.2 * (rib - 4)
          // Lowers a rib by 0.1 R at the centre and about 0.03 R at the ends, as the cuff curves.
          const sag = 0.1 * R * (1 - (across / 0.95) ** 2)
          // The 1 added at the top and taken off at the bottom keeps the rib short of the cuff's
          // edges.
          return path`M${across * R} ${-0.62 * R + 1 + sag}V${-0.3 * R - 1 + sag}`
        })}
        stroke="#115e59"
        sw={1.2}
      />
      <At y={-1.2 * R}>
        <Dot r={5.4} fill="#e2e8f0" />
        {each(BOBBLES, ([x, y]) => (
          <Dot x={x} y={y} r={2.6} fill="#f8fafc" />
        ))}
      </At>
    </At>
  )
}

/**
 * The shapes have no paint of their own and inherit it from the group. ChefHat draws them twice:
 * first grey with a 2.4 stroke, then white on top. That leaves a 1.2 grey outline around the
 * joined shape, with no lines where the circles overlap.
 */
function ToquePuffs(paint: Paint) {
  return (
    <At {...paint}>
      <Dot x={-11.5} y={-33} r={9} />
      <Dot y={-39} r={10.5} />
      <Dot x={11.5} y={-33} r={9} />
      <Box x={-14.5} y={-32} w={29} h={14} r={2} />
    </At>
  )
}

export function ChefHat(geo: AccessoryGeometry) {
  return (
    <HeadScale {...geo}>
      <ToquePuffs fill="#cbd5e1" stroke="#cbd5e1" sw={2.4} strokeLinejoin="round" />
      <ToquePuffs fill="#fff" />
      <Line
        d="M-12 -38q-1 5 2 10M-4 -43q-1.6 6 0 13M5 -44q1.4 6 -0.5 13M13 -38q1 5 -2 10"
        stroke="#e2e8f0"
        sw={1.1}
      />
      <Dot x={-12} y={-37} r={3} fill="#fff" o={0.9} />
      <Shape d={bandPath([14.5, -25, -25], [14.5, -18, -15.5])} fill="#f1f5f9" stroke="#cbd5e1" sw={1} />
      <Line d={edgePath([13, -22, -19.75])} stroke="#e2e8f0" sw={1} />
      <Shape d="M8 -25H14.5V-18Q11.3 -16.9 8 -16.3Z" fill="#94a3b8" o={0.18} />
    </HeadScale>
  )
}
