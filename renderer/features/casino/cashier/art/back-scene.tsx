import { memo } from 'react'
import { seriesPath } from '#art/kit/paths.ts'
import { each } from '#art/kit/series.tsx'
import { At, Box, Dot, Line, Oval, Shape } from '#art/kit/shapes.tsx'
import { Still, useBankPaint } from '../../bank/art/paints.tsx'
import { BankCandleGlow, BankGoldBar, BankMoneyBag, BankSparkle } from '../../bank/art/treasures.tsx'
import { CashierScene, CashierShelf, ChipStack, CoinStack, HangingLamp } from './pieces.tsx'

export const ARCH = 'M172 152V112A68 68 0 0 1 308 112V152Z'

const RED = '#d83048'
const BLACK = '#2b2633'
const GREEN = '#16984f'
const GOLD = '#f0b431'
const PURPLE = '#8b48d8'

function Wall() {
  const paint = useBankPaint()
  return (
    <Still>
      <Box w={480} h={270} fill={paint('wall')} />
      <Box w={480} h={152} fill={paint('damask')} />
      <Box w={480} h={9} fill={paint('wood')} />
      <Box y={9} w={480} h={1.6} fill={paint('gold-down')} />
      <path
        fill="#ffd873"
        d={seriesPath(60, (at) => `M${2.6 + 8 * at} 4.5a1.4 1.4 0 1 0 2.8 0a1.4 1.4 0 1 0 -2.8 0`)}
      />
      <Box y={112} w={480} h={40} fill={paint('wainscot')} />
      <Box y={111} w={480} h={2} fill={paint('gold-down')} />
      <path
        d={seriesPath(12, (at) => `M${4 + 40 * at} 118h32v28h-32z`)}
        fill="#6b3d22"
        stroke="#c08a35"
        strokeWidth={1}
      />
    </Still>
  )
}

function Candelabrum({ x }: { x: number }) {
  return (
    <At x={x} y={106}>
      <Still>
        <Line d="M0 8V-2M-8 -10C-8 0 8 0 8 -10" stroke="#7d4d0a" sw={3} />
        <Line d="M0 8V-2M-8 -10C-8 0 8 0 8 -10" stroke="#f2b83a" sw={1.8} />
        <Oval y={8} rx={4} ry={2} fill="#f2b83a" />
        {each([-8, 8], (at) => (
          <Box x={at - 1.6} y={-19} w={3.2} h={9} r={0.8} fill="#fff6e2" />
        ))}
      </Still>
      <BankCandleGlow x={-8} y={-19} delay={x / 500} />
      <BankCandleGlow x={8} y={-19} delay={x / 500 + 0.4} />
    </At>
  )
}

/** The room behind the keeper, full of the bank's riches. */
export const CashierBackScene = memo(function CashierBackScene() {
  return (
    <CashierScene className="cx-scene">
      <Wall />
      <HangingLamp x={96} />
      <HangingLamp x={384} delay={1.2} />
      <CashierShelf x={22} y={76} width={108}>
        <BankGoldBar x={14} y={0} />
        <BankGoldBar x={30} y={0} />
        <BankGoldBar x={22} y={-7} />
        <BankMoneyBag x={58} y={0} />
        <CoinStack x={86} y={0} n={5} />
      </CashierShelf>
      <CashierShelf x={22} y={104} width={108}>
        {each([3, 6, 4, 2], (n, at) => (
          <CoinStack x={12 + 13 * at} y={0} n={n} />
        ))}
        <BankMoneyBag x={84} y={0} scale={0.8} />
      </CashierShelf>
      <CashierShelf x={350} y={76} width={108}>
        <ChipStack x={12} y={0} n={6} color={RED} />
        <ChipStack x={28} y={0} n={4} color="#2f74e8" />
        <ChipStack x={44} y={0} n={7} color={GREEN} />
        <ChipStack x={60} y={0} n={5} color={BLACK} edge="#ffd04a" />
        <ChipStack x={76} y={0} n={3} color={PURPLE} />
        <ChipStack x={92} y={0} n={5} color={GOLD} />
      </CashierShelf>
      <CashierShelf x={350} y={104} width={108}>
        <Box x={6} y={-4} w={44} h={4} r={1} fill="#3a1c0f" />
        {each([RED, '#2f74e8', GREEN, GOLD, PURPLE], (color, at) => (
          <Dot x={12 + 8 * at} y={-6} r={3.6} fill={color} stroke="#fff" sw={0.9} />
        ))}
        <ChipStack x={62} y={0} n={8} color={RED} />
        <ChipStack x={78} y={0} n={5} color={BLACK} />
        <ChipStack x={94} y={0} n={3} color={GREEN} />
      </CashierShelf>
      <Candelabrum x={150} />
      <Candelabrum x={330} />
      <TellersWindow />
      <BankSparkle x={58} y={62} r={4} />
      <BankSparkle x={404} y={92} r={4} delay={1.3} />
    </CashierScene>
  )
})

function TellersWindow() {
  const paint = useBankPaint()
  return (
    <Still>
      <Shape d={ARCH} fill={paint('window')} />
      <Dot x={240} y={106} r={58} fill={paint('halo')} />
    </Still>
  )
}
