import { memo } from 'react'
import { Fade, Turning } from '#art/kit/motion.tsx'
import { BothSides } from '#art/kit/series.tsx'
import { At, Box, Dot, Line, Oval, Shape } from '#art/kit/shapes.tsx'
import { BankFigure, BlinkingLid } from './figure.tsx'
import { useBankPaint } from './paints.tsx'
import { sparklePath } from './treasures.tsx'

const [ORANGE, RUST, WHITE] = ['#ef8433', '#a04a12', '#fff7ea']

const KNOCK = { d: 3.6, k: [0, 0.5, 0.56, 0.62, 0.7, 0.76, 1] }
/** At its two blows; the bare arm points up to the right. */
const BLOWS = {
  v: [0, 0, 1, 0, 0, 1, 0, 0],
  k: [0, 0.615, 0.62, 0.68, 0.755, 0.76, 0.82, 1],
  d: KNOCK.d,
}
const SHOULDER = [80, 72] as const
const REST = -45

const BLINK = [4.2, 0.86, 0.94] as const

function Tail() {
  return (
    <Turning v={[-3, 5, -3]} d={3.4} ease about={[38, 112]}>
      <Shape
        d="M40 116C20 118 2 104 4 82C5 70 12 62 18 58C22 72 30 76 36 88C41 98 44 108 40 116Z"
        fill={ORANGE}
        stroke={RUST}
        sw={1.3}
      />
      <Shape
        d="M18 58C22 68 25 71 29 77C22 76 18 80 14 79C10 78 8 82 4.4 79C6 68 12 62 18 58Z"
        fill={WHITE}
        stroke={RUST}
        sw={1}
      />
    </Turning>
  )
}

function Fox() {
  const paint = useBankPaint()
  return (
    <>
      <Shape d="M60 60C80 60 88 78 88 112H32C32 78 40 60 60 60Z" fill="#22356b" stroke="#111d42" sw={1.3} />
      <Shape d="M60 62L49 68L60 96L71 68Z" fill={WHITE} />
      <Shape d="M54 66C56 72 64 72 66 66L64 82C62 86 58 86 56 82Z" fill="#f5e4c3" stroke="#d4b887" sw={0.8} />
      <BothSides x={60}>
        <Line d="M71 67L61 96" stroke="#f0bb45" sw={1.5} />
        <Shape d="M77 28L92 5L95 37Z" fill={ORANGE} stroke={RUST} sw={1.3} />
        <Shape d="M83 26L90 14L92 31Z" fill="#4a2210" />
      </BothSides>
      <Dot x={64} y={99} r={1.8} fill={paint('gold')} />
      <Dot x={64} y={105} r={1.8} fill={paint('gold')} />
      <Dot x={64} y={93} r={1.8} fill={paint('gold')} />
      <Shape
        d="M60 19C79 19 91 30 94 46C84 60 70 66 60 66S36 60 26 46C29 30 41 19 60 19Z"
        fill={ORANGE}
        stroke={RUST}
        sw={1.3}
      />
      <BothSides x={60}>
        <Shape d="M60 66C70 66 84 60 93.4 46.4C84 44 72 45 67 51C64 54 62 54 60 54Z" fill={WHITE} />
      </BothSides>
      <BothSides x={60}>
        {(side) => (
          <>
            <Oval x={74} y={41} rx={5} ry={5.8} fill="#f6a821" stroke="#4a2210" sw={1.2} />
            <Dot x={74} y={41} r={2.8} fill="#2a1208" />
            <Dot x={74 + side} y={39.4} r={1.1} fill="#fff" />
            <BlinkingLid x={74} y={41} r={6.2} color="#d97325" cycle={BLINK} delay={side > 0 ? 0.03 : 0} />
            <Line d="M67 33C71 30 78 30 81 33" stroke="#7a3a10" sw={2} />
            <Shape d="M65.4 45.4H82.6C82.6 55 65.4 55 65.4 45.4Z" fill="#e8f6ff" o={0.35} />
            <Shape d="M65.4 45.4H82.6C82.6 55 65.4 55 65.4 45.4Z" stroke="#e2a83a" sw={1.5} />
          </>
        )}
      </BothSides>
      <Line d="M55 47C57 45 63 45 65 47M82.6 46L92 42M37.4 46L28 42" stroke="#e2a83a" sw={1.3} />
      <Oval x={60} y={54} rx={3.8} ry={2.8} fill="#2a1208" />
      <Line d="M60 56.6V58.4M54 58C56 61.6 59.6 61 60 58.4C60.4 61 64 61.6 66 58" stroke="#5c2a10" sw={1.3} />
      <At x={58} y={19} turn={6}>
        <Shape
          d="M-27 1C-32 -13 -12 -20 4 -18C22 -16 32 -7 25 2C12 6 -14 6 -27 1Z"
          fill="#c9233b"
          stroke="#7c0f22"
          sw={1.2}
        />
        <Line d="M-24 1.4C-12 5 12 5 23 2.2" stroke="#7c0f22" sw={2.6} />
        <Line d="M2 -18L4 -22.6" stroke="#7c0f22" sw={2.4} />
        <Shape d={sparklePath(13, -6.6, 6)} fill="#f7c64f" stroke="#a06a14" sw={0.5} />
      </At>
      <Shape
        d="M38 74C27 82 27 96 34 104L42 100C39 94 40 88 45 82Z"
        fill="#2c4384"
        stroke="#111d42"
        sw={1.2}
      />
      <Oval x={38} y={103} rx={5} ry={4} fill="#4a2210" />
    </>
  )
}

function Lectern() {
  const paint = useBankPaint()
  return (
    <>
      <Shape d="M24 98H98L92 136H30Z" fill={paint('wood')} stroke="#24110a" sw={1} />
      <Shape d="M32 103H90L85.6 131H36.4Z" fill="#7b4526" stroke={paint('gold-down')} sw={1.6} />
      <Box x={26} y={134} w={70} h={4} r={1} fill="#24110a" />
      <Shape d="M18 92H116L112 99H22Z" fill="#8b5230" stroke="#24110a" sw={0.9} />
      <Line d="M20 93.4H114" stroke="#c98a55" sw={1.2} />
      <Box x={95} y={88.4} w={19} h={4} r={1.4} fill="#5a2f17" stroke="#24110a" sw={0.7} />
      <Oval x={104.5} y={88.6} rx={8.4} ry={1.6} fill="#a9683c" />
      <Turning v={[-1.6, 1.6, -1.6]} d={3.2} ease about={[61, 99]}>
        <Line d="M46 99V108M76 99V108" stroke="#f0bb45" sw={1.3} strokeDasharray="1.8 1.3" />
        <Box x={38} y={107} w={46} h={18} r={3} fill="#3a1b0e" stroke={paint('gold-down')} sw={1.6} />
        <text x={61} y={120.4} textAnchor="middle" fontSize={12} fontWeight={900} fill="#ffd257">
          Leilão
        </text>
      </Turning>
    </>
  )
}

function Gavel() {
  const paint = useBankPaint()
  const [x, y] = SHOULDER
  return (
    <Turning v={[0, 0, -12, 77, 22, 77, 0]} {...KNOCK} about={SHOULDER}>
      <At x={x} y={y} turn={REST}>
        <Line d="M14 0H36" stroke="#5a2f17" sw={3.4} />
        <Line d="M14 -0.6H36" stroke="#a9683c" sw={1.2} />
        <Box x={27} y={-9} w={10} h={18} r={2} fill="#7b4526" stroke="#3a1b0e" sw={1} />
        <Box x={26.6} y={-2.4} w={10.8} h={4.8} fill={paint('gold-down')} />
        <Shape d="M-5 -6C4 -8 12 -6 16 -4.4V4.4C12 6 4 8 -5 6Z" fill="#2c4384" stroke="#111d42" sw={1.2} />
        <Line d="M14.6 -4.4V4.4" stroke="#f0bb45" sw={1.8} />
        <Oval x={19} rx={4.6} ry={4.8} fill="#4a2210" />
      </At>
    </Turning>
  )
}

/** Dona Rafaela, who keeps the auction house. */
export const AuctioneerNpc = memo(function AuctioneerNpc() {
  return (
    <BankFigure pace={30}>
      <Tail />
      <Fox />
      <Lectern />
      <Gavel />
      <g opacity={0}>
        <Fade {...BLOWS} />
        <Line d="M92 84L87 78M104 81V73M116 84L121 78" stroke="#fff3b4" sw={2} />
      </g>
    </BankFigure>
  )
})
