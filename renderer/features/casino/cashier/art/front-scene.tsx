import { memo, useId } from 'react'
import { Clip } from '#art/kit/gradients.tsx'
import { Fade } from '#art/kit/motion.tsx'
import { polar, seriesPath } from '#art/kit/paths.ts'
import { BothSides, each } from '#art/kit/series.tsx'
import { Box, Dot, Line, Oval, Shape } from '#art/kit/shapes.tsx'
import { Lively, Still, useBankPaint } from '../../bank/art/paints.tsx'
import { BankSparkle } from '../../bank/art/treasures.tsx'
import { ARCH } from './back-scene.tsx'
import { CashierScene } from './pieces.tsx'

const RAYS = seriesPath(13, (at) => {
  const degrees = 180 + 15 * at
  const [x1, y1] = polar(54, degrees, 240, 112)
  const [x2, y2] = polar(70, degrees, 240, 112)
  return `M${x1.toFixed(1)} ${y1.toFixed(1)}L${x2.toFixed(1)} ${y2.toFixed(1)}`
})

/** Rings the sign: eleven above, eleven below. Every other one lights. */
const bulbs = (phase: number) =>
  seriesPath(22, (at) => {
    if (at % 2 !== phase) return ''
    const [x, y] = [187.5 + 10.5 * (at % 11), at < 11 ? 8.5 : 39.5]
    return `M${x - 1.7} ${y}a1.7 1.7 0 1 0 3.4 0a1.7 1.7 0 1 0 -3.4 0`
  })

function Grille() {
  const paint = useBankPaint()
  return (
    <Still>
      <Clip id={useId()} shape={ARCH}>
        <Line d={RAYS} stroke="#ffcf55" sw={2.4} />
      </Clip>
      <Shape d={ARCH} stroke="#6d420a" sw={7} />
      <Shape d={ARCH} stroke="#f2b83a" sw={4.4} />
      {each([178, 186, 294, 302], (x) => (
        <Line d={`M${x} ${x === 178 || x === 302 ? 86 : 72}V150`} stroke="#e0a63a" sw={1.5} />
      ))}
      {each([166, 314], (x) => (
        <>
          <Box x={x - 6} y={96} w={12} h={56} fill={paint('gold')} stroke="#6d420a" sw={0.8} />
          <Box x={x - 9} y={90} w={18} h={7} r={1.5} fill={paint('gold-down')} stroke="#6d420a" sw={0.8} />
          <Dot x={x} y={86} r={5} fill={paint('gold')} stroke="#6d420a" sw={0.8} />
        </>
      ))}
    </Still>
  )
}

function Sign() {
  const paint = useBankPaint()
  return (
    <>
      <Still>
        <Box x={179} y={4} w={122} h={40} r={7} fill="#7d4d0a" />
        <Box x={182} y={7} w={116} h={34} r={5} fill="#2a0d22" stroke={paint('gold-down')} sw={1.4} />
        <path d={bulbs(0) + bulbs(1)} fill="#9a6a2a" />
        <text
          x={240}
          y={27}
          textAnchor="middle"
          fontFamily="Georgia, serif"
          fontSize={17}
          fontWeight={900}
          letterSpacing={2}
          fill="#ffd873"
        >
          CAIXA
        </text>
        <text
          x={240}
          y={35.4}
          textAnchor="middle"
          fontSize={5.6}
          fontWeight={800}
          letterSpacing={0.6}
          fill="#fff0c4"
        >
          1 MOEDA = 1 FICHA
        </text>
      </Still>
      <Lively>
        {each([0, 1], (phase) => (
          <path d={bulbs(phase)} fill="#fff0b8">
            <Fade v={phase ? [0, 1] : [1, 0]} d={1.2} discrete />
          </path>
        ))}
      </Lively>
    </>
  )
}

function Drapes() {
  const paint = useBankPaint()
  return (
    <Still>
      <BothSides x={240}>
        <Shape
          d="M480 0H392C400 26 428 40 452 46C458 70 460 92 470 112C474 118 478 120 480 121Z"
          fill={paint('velvet')}
        />
        <Line
          d="M410 0C418 20 436 34 456 42M432 0C438 16 450 28 464 36M456 0C458 12 466 22 476 28M462 60C464 80 468 98 476 112"
          stroke="#4d0917"
          sw={1.8}
          o={0.6}
        />
        <Line d="M392 0C400 26 428 40 452 46C458 70 460 92 470 112" stroke="#a06a14" sw={4} />
        <Line
          d="M392 0C400 26 428 40 452 46C458 70 460 92 470 112"
          stroke="#ffd873"
          sw={2.6}
          strokeDasharray="3 2.4"
          strokeLinecap="butt"
        />
      </BothSides>
    </Still>
  )
}

function Counter() {
  const paint = useBankPaint()
  return (
    <>
      <Still>
        <Box y={176} w={480} h={94} fill={paint('wood')} />
        {each([26, 292], (x) => (
          <>
            <Box x={x} y={190} w={162} h={66} r={4} fill="#5b3019" stroke={paint('gold-down')} sw={2} />
            <Box x={x + 8} y={198} w={146} h={50} r={3} stroke="#8b5230" sw={1.4} />
          </>
        ))}
        <Dot x={240} y={222} r={26} fill="#7d4d0a" />
        <Dot x={240} y={221} r={25} fill={paint('gold')} />
        <Dot x={240} y={221} r={20} stroke="#8f5c10" sw={1.4} />
        <text
          x={240}
          y={228}
          textAnchor="middle"
          fontFamily="Georgia, serif"
          fontSize={18}
          fontWeight={900}
          fill="#4a2a06"
        >
          1:1
        </text>
        <Box y={150} w={480} h={24} fill={paint('marble')} />
        <Line
          d="M20 156L52 170M160 153L176 162L196 171M318 154L336 168M436 152L462 168"
          stroke="#b59c7a"
          sw={0.8}
          o={0.6}
        />
        <Box y={173} w={480} h={4} fill={paint('gold-down')} />
        {each([96, 384], (x) => (
          <Box x={x - 58} y={154} w={116} h={15} r={6} fill={paint('felt')} stroke="#9a6515" sw={1.8} />
        ))}
        <Box x={214} y={158} w={52} h={9} r={4.5} fill="#241018" stroke={paint('gold-down')} sw={2.4} />
      </Still>
      <Lively>
        <g>
          <Fade v={[0.15, 0.8, 0.15]} d={2.4} />
          <Oval x={240} y={162.5} rx={20} ry={2.4} fill="#ffd873" />
        </g>
      </Lively>
    </>
  )
}

/** What stands between the keeper and the guest. */
export const CashierFrontScene = memo(function CashierFrontScene() {
  return (
    <CashierScene className="cx-scene">
      <Grille />
      <Sign />
      <Drapes />
      <Counter />
      <Vignette />
      <BankSparkle x={196} y={160} r={4} delay={0.6} />
      <BankSparkle x={262} y={206} r={4} delay={1.8} />
    </CashierScene>
  )
})

function Vignette() {
  const paint = useBankPaint()
  return (
    <Still>
      <Box w={480} h={270} fill={paint('vignette')} />
    </Still>
  )
}
