import { memo } from 'react'
import { Turning } from '#art/kit/motion.tsx'
import { path } from '#art/kit/paths.ts'
import { BothSides, each } from '#art/kit/series.tsx'
import { At, Box, Dot, Line, Oval, Shape } from '#art/kit/shapes.tsx'
import { BankFigure } from './figure.tsx'
import { useBankPaint } from './paints.tsx'
import { BankSparkle } from './treasures.tsx'

const [WHITE, LAVENDER, EDGE] = ['#fdfaff', '#ddd0ee', '#9c88b8']

/** Seven facets about the origin, 10 across. */
function Gem({
  x,
  y,
  scale = 1,
  tones,
}: {
  x: number
  y: number
  scale?: number
  tones: readonly [string, string, string]
}) {
  const [light, middle, dark] = tones
  return (
    <At x={x} y={y} scale={scale}>
      <Shape d="M-3 -3.5H3L5 -0.6L0 5L-5 -0.6Z" fill={middle} stroke="#fff" strokeOpacity={0.6} sw={0.4} />
      <Shape d="M-3 -3.5L-1.8 -0.6H-5ZM0 -3.5L1.8 -0.6H-1.8Z" fill={light} />
      <Shape d="M1.8 -0.6H5L0 5Z" fill={dark} />
    </At>
  )
}
const BLUE = ['#c7ecff', '#3f9df0', '#1f62b8'] as const
const RED = ['#ffc3cc', '#ea3a56', '#9c1430'] as const
const VIOLET = ['#ecd2ff', '#9b4fe0', '#5d2599'] as const

const PEARLS = [-13, -9.6, -5.8, -2, 2, 5.8, 9.6, 13]

function Cat() {
  const paint = useBankPaint()
  return (
    <>
      <Shape d="M60 58C78 58 87 78 89 108H31C33 78 42 58 60 58Z" fill="#6b2fa3" stroke="#3f1566" sw={1.3} />
      <Line d="M48 74C44 86 42 96 42 106M72 74C76 86 78 96 78 106M60 82V106" stroke="#8d51c4" sw={1.8} />
      <Shape d="M47 63C51 74 69 74 73 63C69 59 51 59 47 63Z" fill={WHITE} />
      <BothSides x={60}>
        <Shape d="M80 74C91 80 94 92 88 100C84 100 80 96 78 90Z" fill={WHITE} stroke={EDGE} sw={1.1} />
        <Shape d="M77 26L91 6L93 34Z" fill={WHITE} stroke={EDGE} sw={1.2} />
        <Shape d="M82 25L89 14L90 30Z" fill="#ffb3cb" />
      </BothSides>
      <Shape
        d="M60 18C80 18 93 28 93 42C93 57 78 65 60 65S27 57 27 42C27 28 40 18 60 18Z"
        fill={WHITE}
        stroke={EDGE}
        sw={1.3}
      />
      <Shape d="M90 38C90 53 76 62 60 62S34 56 29 46C34 58 46 65 60 65S93 57 93 42Z" fill={LAVENDER} />
      <BothSides x={60}>
        {(side) => (
          <>
            <Shape d="M66 41C70 34 82 34 85 41C81 48 70 48 66 41Z" fill="#a866ea" stroke="#4a2370" sw={1.3} />
            <Oval x={75.5} y={41} rx={1.7} ry={5.2} fill="#1d0b30" />
            <Dot x={75.5 - side * 2} y={38.6} r={1.5} fill="#fff" />
            <Line d="M84 39L89 35M82 36L86 31" stroke="#4a2370" sw={1.4} />
            <Line d="M80 52L97 49M80 55L96 57" stroke="#b5a4cc" sw={0.9} />
            <Oval x={83} y={51} rx={4} ry={2.2} fill="#ffb3cb" o={0.7} />
          </>
        )}
      </BothSides>
      <Shape d="M57 49H63L60 52.6Z" fill="#ff8fb2" />
      <Line
        d="M60 52.6V54.4M54.6 54C56 57.4 59.4 57 60 54.4C60.6 57 64 57.4 65.4 54"
        stroke="#7d5f98"
        sw={1.3}
      />
      <Shape
        d="M42 25C48 20 72 20 78 25L80 12L70 19L60 6L50 19L40 12Z"
        fill={paint('gold')}
        stroke="#8a5a10"
        sw={0.9}
      />
      <Dot x={40} y={12} r={2.3} fill="#fff" stroke="#cdbfe0" sw={0.5} />
      <Dot x={80} y={12} r={2.3} fill="#fff" stroke="#cdbfe0" sw={0.5} />
      <Gem x={60} y={16.5} scale={0.85} tones={VIOLET} />
      {each(PEARLS, (x) => (
        <Dot x={60 + x} y={73.5 - 0.034 * x * x} r={2.1} fill="#fff" stroke="#b9a8cf" sw={0.5} />
      ))}
      <Gem x={60} y={79} scale={0.8} tones={RED} />
    </>
  )
}

/** A necklace on a velvet bust. */
function Necklace({ x, pearl }: { x: number; pearl: string }) {
  return (
    <At x={x} y={101}>
      <Shape d="M-5.4 8C-6.4 1 -3 0 -2.4 -6H2.4C3 0 6.4 1 5.4 8Z" fill="#2f1050" />
      <Line d="M-3 -3C-3.4 4 3.4 4 3 -3" stroke={pearl} sw={1.7} strokeDasharray="0.1 2.1" />
      <Dot y={3.6} r={1.3} fill={pearl} />
    </At>
  )
}

function JewelCase() {
  const paint = useBankPaint()
  return (
    <>
      <Box x={10} y={111} w={100} h={25} fill="#3b1a58" />
      <Box x={15} y={115} w={90} h={17} r={2} fill="#532a78" stroke={paint('gold-down')} sw={1.2} />
      <Box x={26} y={117.4} w={68} h={12.2} r={1.6} fill={paint('gold')} stroke="#8a5a10" sw={0.6} />
      <text
        x={60}
        y={126}
        textAnchor="middle"
        fontFamily="Georgia, 'Times New Roman', serif"
        fontSize={6.6}
        fontWeight={700}
        textLength={60}
        fill="#3b1a58"
      >
        MAISON SOLANGE
      </text>
      <Box x={8} y={134} w={104} h={4} r={1} fill={paint('gold-down')} />
      <Box x={11} y={86} w={98} h={24} fill="#8450b8" o={0.5} />
      <Shape d="M11 110V104C30 100 90 100 109 104V110Z" fill="#6d38a3" />
      <Necklace x={23} pearl="#fff" />
      <Oval x={41} y={106} rx={7} ry={2.4} fill="#4b2178" />
      <Gem x={41} y={99.5} scale={1.25} tones={BLUE} />
      <Oval x={60} y={107} rx={6} ry={2} fill="#4b2178" />
      <Dot x={60} y={102} r={4} stroke="#f5c04a" sw={1.9} />
      <Gem x={60} y={95.6} scale={0.7} tones={VIOLET} />
      <Oval x={79} y={106} rx={7} ry={2.4} fill="#4b2178" />
      <Gem x={79} y={99.5} scale={1.25} tones={RED} />
      <Necklace x={97} pearl="#f5c04a" />
      <Shape d="M18 87H30L18 107ZM36 87H40L28 109H24Z" fill="#fff" o={0.22} />
      <Line d={path`M10 86V111M110 86V111`} stroke="#f0bb45" sw={2.4} />
      <Box x={8} y={83} w={104} h={4} r={1} fill={paint('gold-down')} stroke="#8a5a10" sw={0.4} />
      <Box x={8} y={109} w={104} h={3.4} r={1} fill={paint('gold-down')} stroke="#8a5a10" sw={0.4} />
    </>
  )
}

/** Madame Solange, who will sell luxuries. */
export const JewelerNpc = memo(function JewelerNpc() {
  return (
    <BankFigure pace={15}>
      <Turning v={[-6, 6, -6]} d={4} ease about={[84, 104]}>
        <Line d="M84 104C104 100 112 84 104 70C101 64 108 58 112 63" stroke={EDGE} sw={9.4} />
        <Line d="M84 104C104 100 112 84 104 70C101 64 108 58 112 63" stroke={WHITE} sw={7} />
      </Turning>
      <Turning v={[-1, 1, -1]} d={6} ease about={[60, 138]}>
        <Cat />
      </Turning>
      <JewelCase />
      <BankSparkle x={41} y={93} />
      <BankSparkle x={79} y={92} delay={0.8} />
      <BankSparkle x={61} y={90} r={4} delay={1.5} />
    </BankFigure>
  )
})
