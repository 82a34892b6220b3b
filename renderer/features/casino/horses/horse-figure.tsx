import { memo, type CSSProperties } from 'react'
import { ArtSvg } from '#art/kit/art-svg.tsx'
import { At, Box, Dot, Line, Oval, Shape } from '#art/kit/shapes.tsx'
import { shadeColor } from '#shared/art/colors.ts'
import type { HorseLook } from '#shared/casino/horses.ts'
import './horse-figure.css'

const HOOF = '#2a1f1a'
const SKIN = '#f0c39b'
/** Of the legs on the far side. */
const FAR = -0.28

interface HorseLegProps {
  x: number
  /** Which leg: each swings in its own phase. */
  cls: 'r1' | 'r2' | 'f1' | 'f2'
  color: string
  hoof: string
}

/** From the body down to the ground. */
export function HorseLeg({ x, cls, color, hoof }: HorseLegProps) {
  return (
    <g className={`horse-leg ${cls}`} style={{ transformOrigin: `${x}px -52px` }}>
      <Line d={`M${x} -54V-25`} stroke={color} sw={9} />
      <g className="horse-shin" style={{ transformOrigin: `${x}px -26px` }}>
        <Line d={`M${x} -26V-8`} stroke={color} sw={6.5} />
        <Line d={`M${x} -13V-6`} stroke={hoof} sw={6.5} />
        <Shape d={`M${x - 4} -6H${x + 4}L${x + 6} 0H${x - 4}Z`} fill="#120c0a" />
      </g>
    </g>
  )
}

interface HorseFigureProps {
  look: HorseLook
  num: number
}

/** A horse with its jockey, to the right. The origin is on the ground under its middle. */
export const HorseFigure = memo(function HorseFigure({ look, num }: HorseFigureProps) {
  const { coat, mane, silk, blaze } = look
  const dark = shadeColor(coat, FAR)
  const shade = shadeColor(silk, FAR)
  return (
    <>
      <Oval rx={54} ry={6} fill="#000" o={0.25} />
      <g className="horse-bob">
        <g className="horse-tail" style={{ transformOrigin: '-42px -70px' }}>
          <Shape
            d="M-40 -75C-56 -80 -70 -72 -80 -54C-72 -58 -66 -58 -62 -56C-68 -50 -70 -44 -70 -38C-58 -44 -48 -54 -38 -60Z"
            fill={mane}
          />
        </g>
        <HorseLeg x={-28} cls="r2" color={dark} hoof={HOOF} />
        <HorseLeg x={30} cls="f2" color={dark} hoof={HOOF} />
        <Oval y={-62} rx={46} ry={21} fill={coat} />
        <Line d="M-34 -50C-16 -42 16 -42 36 -51" stroke="#000" sw={3} o={0.16} />
        <Line d="M-34 -74C-22 -80 -8 -81 2 -80" stroke="#fff" sw={3} o={0.2} />
        <HorseLeg x={-34} cls="r1" color={coat} hoof={HOOF} />
        <HorseLeg x={36} cls="f1" color={coat} hoof={HOOF} />
        <Shape
          d="M20 -76C32 -84 42 -98 50 -108L66 -98C62 -84 54 -64 42 -54C32 -54 22 -62 20 -76Z"
          fill={coat}
        />
        <At x={62} y={-102} turn={32}>
          <Shape d="M-9 -9L-8 -21L0 -11Z" fill={coat} />
          <Oval x={10} rx={21} ry={9.5} fill={coat} />
          <Oval x={25} y={1} rx={8} ry={7} fill={dark} />
          {blaze && <Line d="M2 -6.5L22 -4" stroke="#fff" sw={3.6} />}
          <Dot x={5} y={-3} r={2.4} fill="#140d0a" />
          <Dot x={5.8} y={-3.8} r={0.8} fill="#fff" />
          <Dot x={29} y={0} r={1.4} fill="#140d0a" />
          <Line d="M13 -8V8M13 2L-4 8" stroke={HOOF} sw={1.6} />
        </At>
        <Shape d="M56 -118C44 -116 30 -100 16 -80C24 -82 30 -80 34 -82C42 -90 50 -100 58 -108Z" fill={mane} />
        <Box x={-14} y={-78} w={24} h={18} r={3} fill="#fffdf6" stroke={silk} sw={2.4} />
        <text className="horse-number" x={-2} y={-64} fill={shadeColor(silk, -0.15)}>
          {num}
        </text>
        <At x={4} y={6}>
          <Line d="M2 -82L10 -70L4 -62" stroke="#fffdf6" sw={6.5} />
          <Line d="M4 -62L10 -61" stroke={HOOF} sw={5} />
          <Shape d="M-12 -80C-14 -96 0 -108 18 -108C25 -107 25 -98 19 -95C12 -92 8 -86 7 -79Z" fill={silk} />
          <Line d="M-6 -84C-4 -92 4 -99 12 -102" stroke={shade} sw={2.4} />
          <Line d="M14 -101L24 -90L38 -90" stroke={shade} sw={6} />
          <Dot x={39} y={-90} r={3.4} fill={SKIN} />
          <Line d="M39 -90L66 -95" stroke={HOOF} sw={1.6} />
          <Dot x={26} y={-113} r={8} fill={SKIN} />
          <Shape d="M16 -114C15 -125 27 -128 33 -122C35 -120 36 -117 36 -115L42 -113L35 -112Z" fill={silk} />
          <Line d="M17 -113.5L35 -113" stroke="#fff" sw={2} />
        </At>
      </g>
    </>
  )
})

export function HorsePortrait({ look, num, style }: HorseFigureProps & { style?: CSSProperties }) {
  return (
    <ArtSvg className="horse-portrait" viewBox="-78 -122 172 130" style={style}>
      <HorseFigure look={look} num={num} />
    </ArtSvg>
  )
}
