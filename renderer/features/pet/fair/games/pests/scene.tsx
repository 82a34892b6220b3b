/*
 * Draws the still and glowing background of the pests game: a wall with shelf and window, a table
 * with a checked cloth, the plates and the three ways in. The check pattern is worked out once as
 * the module loads, and the component lays it over the cloth in the given colour. Plates are
 * placed from the same PLATE_POINTS that the rules steer by, while the ways in are drawn with
 * literal coordinates that have to be kept in line with HOLE_POINTS by hand. The sparkles and the
 * lamp's glow sit in drawings of their own, above the still one.
 */
import { memo, useId } from 'react'
import {
  At,
  Box,
  Dot,
  each,
  glowStops,
  Line,
  Linear,
  Oval,
  path,
  Radial,
  Shape,
  times,
  url,
} from '#art/kit/index.ts'
import { lerp } from '#shared/numbers.ts'
import { parkMiller, Sparkle2D } from '../../../world/scenery/index.ts'
import { FieldDrawing } from '../arena.tsx'
import { PLATE_POINTS } from './rules.ts'

/**
 * One colour for each of the six jars, looked up by the jar's index; a seventh jar would need a
 * seventh entry.
 */
const JARS = ['#f59e0b', '#84cc16', '#f43f5e', '#a855f7', '#fbbf24', '#38bdf8']
/**
 * The far and near edges of the cloth. The outline in PantryScene repeats these numbers as a
 * literal path (96 262, 704, 730 486, 70), so a change here has to be made there too, or the
 * checks leave the cloth.
 */
const CLOTH = { top: { y: 262, from: 96, to: 704 }, bottom: { y: 486, from: 70, to: 730 } }
const CHECK = 44

/** A row of the cloth's checks, each a little wider than the one behind it. */
function checksPath(): string {
  const { top, bottom } = CLOTH
  const height = bottom.y - top.y
  // 224 / 44 is about 5.1, so there are 6 rows, and the last one is only a strip.
  const rows = Math.ceil(height / CHECK)
  // 608 / 44 is about 13.8, rounded to 14 columns, so the checks fill the width exactly and come
  // out about 43.4 wide at the far edge and 47.1 at the near one.
  const columns = Math.round((top.to - top.from) / CHECK)
  // Finds the x of a column line at height y: first the cloth's left and right edges at that
  // height, then the share of the way between them. Column 0 gives 96 at y 262 and 70 at y 486.
  const at = (column: number, y: number) => {
    const t = (y - top.y) / height
    return lerp(lerp(top.from, bottom.from, t), lerp(top.to, bottom.to, t), column / columns)
  }
  let checks = ''
  // Odd rows start at column 1 and even ones at 0, which gives the chequered pattern. Only the
  // coloured checks are drawn; the cloth shows through as the others.
  for (let row = 0; row < rows; row++)
    for (let column = row % 2; column < columns; column += 2) {
      const y0 = top.y + row * CHECK
      // Cuts the last row at the cloth's edge: it starts at 482 and would reach 526, but stops at
      // 486.
      const y1 = Math.min(bottom.y, y0 + CHECK)
      checks += path`M${at(column, y0)} ${y0}H${at(column + 1, y0)}L${at(column + 1, y1)} ${y1}H${at(column, y1)}Z`
    }
  return checks
}

const CHECKS = checksPath()

/**
 * The bulbs hang 20 apart at y 30 to 90, on alternate sides of the string: even ones 7 to the
 * left, odd ones 7 to the right.
 */
const Garlic = ({ x }: { x: number }) => (
  <>
    <Line d={path`M${x} 0V96`} stroke="#c9a66b" sw={3} />
    {times(4, (at) => (
      <At x={x + (at % 2 ? 7 : -7)} y={30 + 20 * at}>
        <Shape d="M0-14Q3-8 9-3Q14 8 0 11Q-14 8-9-3Q-3-8 0-14Z" fill="#f3ead7" stroke="#a8987a" sw={1.2} />
        <Line d="M0-8V9M-4-4Q-7 4-3 9M4-4Q7 4 3 9" stroke="#cbb992" sw={1.1} />
      </At>
    ))}
  </>
)

/**
 * Under memo, a parent's new render repaints this large drawing only if color has changed.
 */
export const PantryScene = memo(function PantryScene({ color }: { color: string }) {
  // Gradient ids are shared by the whole page, so each mounted scene puts its own prefix before
  // them.
  const p = `pa${useId()}`
  // Made anew with a fixed seed in each render, so the crumbs land in the same places every time.
  // Each crumb takes three numbers in the order x, y, radius; another call in between would shift
  // all that follow.
  const next = parkMiller(31)
  // Later shapes cover earlier ones. The dark vignette therefore comes after the room, and the
  // lamp after the vignette, so that the lamp isn't dimmed.
  return (
    <>
      <FieldDrawing>
        <Linear id={`${p}wall`} stops={['#2b1c2c', '#46303a']} />
        <Linear id={`${p}table`} stops={['#7a4c2c', '#5a341c']} />
        <Linear id={`${p}sky`} stops={['#0d1638', '#2b3a72']} />
        <Radial id={`${p}plate`} stops={['#fff', '#eef2f6', '#b7c3d0']} />
        <Box w={800} h={230} fill={url(`${p}wall`)} />
        <Line
          d={Array.from({ length: 13 }, (_, at) => path`M${64 * at + 20} 0V226`).join('')}
          stroke="#1c111d"
          sw={3}
        />
        <Line
          d="M34 60Q40 90 34 120M226 150Q232 176 226 200M500 20Q506 50 500 80M760 90Q766 120 760 150"
          stroke="#5c4350"
          sw={2}
          o={0.6}
        />

        {/* The shelf with its jars. */}
        {times(6, (at) => {
          // Jars start at 44 and stand 40 apart, so the last ends at 276, within the shelf's 30 to
          // 286.
          const x = 44 + 40 * at
          return (
            <>
              <Box x={x} y={96} w={32} h={42} r={7} fill="#cfe0e6" o={0.35} />
              <Box x={x + 3} y={108} w={26} h={28} r={5} fill={JARS[at]} o={0.85} />
              <Box x={x + 2} y={88} w={28} h={10} r={3} fill="#8f6238" />
              <Box x={x + 7} y={116} w={18} h={11} r={2} fill="#f6e7c9" />
              <Line d={path`M${x + 6} 102V130`} stroke="#fff" sw={2} o={0.5} />
            </>
          )
        })}
        <Box x={30} y={138} w={256} h={12} r={2} fill="#8a5a35" />
        <Box x={30} y={147} w={256} h={4} fill="#4d2e18" />
        <Line d="M62 150V170L78 150M254 150V170L238 150" stroke="#4d2e18" sw={5} />
        <Garlic x={318} />
        <Garlic x={486} />

        {/* The window. */}
        <Box x={552} y={30} w={186} h={140} r={5} fill="#6d4527" />
        <Box x={560} y={38} w={170} h={124} fill={url(`${p}sky`)} />
        <Dot x={692} y={72} r={19} fill="#fdf3c8" />
        <Dot x={684} y={67} r={17} fill="#17224c" />
        <Shape d="M560 162V142Q600 126 640 142T730 138V162Z" fill="#0b1230" />
        <Line d="M645 38V162M560 100H730" stroke="#6d4527" sw={6} />
        <Box x={544} y={164} w={202} h={12} r={3} fill="#8a5a35" />

        <Box y={226} w={800} h={274} fill={url(`${p}table`)} />
        <Box y={226} w={800} h={7} fill="#a06a3f" />
        <Line d="M0 282H800M0 342H800M0 404H800M0 462H800" stroke="#3d2110" sw={2.4} o={0.7} />
        <Shape d="M96 262H704L730 486H70Z" fill="#f3e6cf" />
        <Shape d={CHECKS} fill={color} o={0.62} />
        <Shape d="M96 262H704L730 486H70Z" stroke="#fff" sw={3} o={0.5} />
        {each(PLATE_POINTS, ({ x, y }) => (
          <>
            <Oval x={x} y={y + 26} rx={58} ry={22} fill="#000" o={0.3} />
            <Oval x={x} y={y + 20} rx={56} ry={22} fill={url(`${p}plate`)} stroke="#8fa0b2" sw={1.6} />
            <Oval x={x} y={y + 18} rx={40} ry={14} stroke="#9fb0c0" sw={1.6} o={0.7} />
          </>
        ))}
        {times(26, () => (
          <Dot x={80 + 640 * next()} y={270 + 210 * next()} r={1 + 1.8 * next()} fill="#c98f4e" o={0.8} />
        ))}

        {/* The ways in: a mouse hole, a gap under the wall, a vent. */}
        <Shape d="M0 372Q34 372 34 412V440H0Z" fill="#8a5a35" />
        <Shape d="M0 380Q26 380 26 412V440H0Z" fill="#120a0d" />
        <Oval x={400} y={216} rx={40} ry={16} fill="#6d4527" />
        <Oval x={400} y={217} rx={33} ry={12} fill="#120a0d" />
        <Box x={770} y={292} w={34} h={76} r={4} fill="#7f8a99" />
        <Box x={776} y={299} w={28} h={62} r={2} fill="#10131a" />
        <Line d="M776 312H800M776 325H800M776 338H800M776 351H800" stroke="#5e6875" sw={4} />
        <Radial
          id={`${p}dark`}
          stops={[
            [0, '#140a1c', 0],
            [0.62, '#140a1c', 0.08],
            [1, '#0c0614', 0.72],
          ]}
        />
        <Box w={800} h={500} fill={url(`${p}dark`)} />
        <Line d="M400 0V44" stroke="#20131c" sw={4} />
        <Shape d="M372 74Q374 44 400 42Q426 44 428 74Z" fill="#3f7d62" stroke="#1d3d30" sw={2} />
        <Oval x={400} y={75} rx={28} ry={6} fill="#fff2c4" />
        <Dot x={400} y={80} r={9} fill="#fff8da" />
      </FieldDrawing>
      <FieldDrawing moves box={[556, 34, 180, 130]}>
        {each(
          [
            [580, 58],
            [612, 84],
            [668, 52],
            [716, 110],
            [590, 122],
            [664, 118],
          ] as const,
          ([x, y], at) => (
            <Sparkle2D x={x} y={y} r={5} delay={0.6 * at} />
          ),
        )}
      </FieldDrawing>
      {/* It flickers as a whole: painted again for each step, it would take most of a frame. */}
      <FieldDrawing className="pests-glow" box={[120, 0, 560, 420]}>
        <Radial id={`${p}glow`} stops={glowStops('#ffd58a', 0.36)} />
        <Oval x={400} y={190} rx={270} ry={210} fill={url(`${p}glow`)} />
      </FieldDrawing>
    </>
  )
})
