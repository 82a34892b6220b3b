import { AnimTransform, Fade } from '#art/kit/motion.tsx'
import { curvedStarPath, path } from '#art/kit/paths.ts'
import { each, times } from '#art/kit/series.tsx'
import { At, Box, Dot, Line, Oval, Shape } from '#art/kit/shapes.tsx'
import { bankRandom, Lively, pyramidLayout, Still, useBankPaint } from './paints.tsx'

interface Placed {
  x: number
  /** Where it stands. */
  y: number
}

interface SparkleProps {
  x: number
  y: number
  r?: number
  color?: string
  /** In seconds, as is the wait before the first time. */
  period?: number
  delay?: number
}

/** A four-point star with hollow sides. */
export const sparklePath = (x: number, y: number, r: number): string => curvedStarPath(x, y, r, 0.16)

export function BankSparkle({ x, y, r = 5, color = '#fff6c8', period = 2.4, delay = 0 }: SparkleProps) {
  return (
    <Lively>
      <At x={x} y={y}>
        <path d={sparklePath(0, 0, r)} fill={color} opacity={0}>
          <Fade v={[0, 1, 0]} d={period} begin={delay} />
          <AnimTransform type="scale" v={[0.2, 1, 0.2]} d={period} begin={delay} />
        </path>
      </At>
    </Lively>
  )
}

/** From above. */
export function BankCoin({ x, y, r = 3.6 }: Placed & { r?: number }) {
  const paint = useBankPaint()
  return (
    <>
      <Dot x={x} y={y + r * 0.14} r={r} fill="#7d4d0a" />
      <Dot x={x} y={y} r={r * 0.92} fill={paint('gold')} />
      <Dot x={x} y={y} r={r * 0.62} stroke="#8f5c10" sw={r * 0.12} o={0.7} />
      <Line
        d={path`M${x - r * 0.5} ${y - r * 0.35}Q${x - r * 0.2} ${y - r * 0.7} ${x + r * 0.25} ${y - r * 0.62}`}
        stroke="#fff"
        sw={r * 0.18}
        o={0.85}
      />
    </>
  )
}

interface CoinPileProps extends Placed {
  w: number
  h: number
  seed: number
  r?: number
}

export function BankCoinPile({ x, y, w, h, seed, r = 3.6 }: CoinPileProps) {
  const paint = useBankPaint()
  const random = bankRandom(seed)
  const coins = Array.from({ length: Math.max(6, Math.round(w / 3)) }, () => {
    const u = (random() - 0.5) * 0.92
    const lift = h * (1 - (2 * Math.abs(u)) ** 1.7) * (0.08 + random() * 0.85)
    return { x: x + u * w, y: y - lift - 1 }
  }).sort((a, b) => a.y - b.y)
  const crest = y - 1.33 * h
  return (
    <Still>
      <Shape
        d={path`M${x - w / 2} ${y}C${x - w * 0.28} ${crest} ${x + w * 0.28} ${crest} ${x + w / 2} ${y}Z`}
        fill={paint('mound')}
      />
      {each(coins, (coin) => (
        <BankCoin {...coin} r={r} />
      ))}
    </Still>
  )
}

interface SizedProps extends Placed {
  w?: number
  h?: number
}

export function BankGoldBar({ x, y, w = 16, h = 7 }: SizedProps) {
  const paint = useBankPaint()
  const [left, right, top] = [x - w / 2, x + w / 2, y - h * 0.72]
  const slant = w * 0.1
  return (
    <>
      <Shape
        d={path`M${right - slant} ${top}L${right - slant + w * 0.05} ${y - h}L${right} ${y - h * 0.24}L${right} ${y}Z`}
        fill="#8a560c"
      />
      <Shape
        d={path`M${left} ${y}L${left + slant} ${top}H${right - slant}L${right} ${y}Z`}
        fill={paint('bar')}
        stroke="#7d4d0a"
        sw={0.5}
      />
      <Shape
        d={path`M${left + slant} ${top}L${left + slant * 1.8} ${y - h}H${right - slant * 0.6}L${right - slant} ${top}Z`}
        fill="#fff0ad"
        stroke="#7d4d0a"
        sw={0.5}
      />
      <Line
        d={path`M${left + slant * 1.9} ${y - h * 0.45}L${left + slant * 1.5} ${y - h * 0.2}`}
        stroke="#fff"
        sw={0.9}
        o={0.8}
      />
    </>
  )
}

function BankBundle({ x, y, w = 14, h = 6 }: SizedProps) {
  const [left, top] = [x - w / 2, y - h]
  return (
    <>
      <Box x={left} y={top + h * 0.36} w={w} h={h * 0.64} fill="#2f7d4a" />
      <Shape
        d={path`M${left} ${top + h * 0.4}L${left + w * 0.1} ${top}H${left + w * 0.94}L${left + w} ${top + h * 0.4}Z`}
        fill="#7fcf92"
      />
      <Line
        d={path`M${left + 0.6} ${y - h * 0.4}h${w - 1.2}M${left + 0.6} ${y - h * 0.2}h${w - 1.2}`}
        stroke="#1d5a33"
        sw={0.4}
      />
      <Box x={x - w * 0.13} y={top} w={w * 0.26} h={h} fill="#fff4d8" />
      <Box x={x - w * 0.04} y={top} w={w * 0.08} h={h} fill="#d0323f" />
    </>
  )
}

export function BankMoneyBag({ x, y, scale = 1 }: Placed & { scale?: number }) {
  return (
    <At x={x} y={y} scale={scale}>
      <Shape d="M-4 -17C-13 -12 -13 0 -8 0H8C13 0 13 -12 4 -17Z" fill="#c99b62" stroke="#7a5226" sw={0.8} />
      <Shape
        d="M-4 -17L-6.5 -22L-2.5 -20.5L0 -23L2.5 -20.5L6.5 -22L4 -17Z"
        fill="#ddb57e"
        stroke="#7a5226"
        sw={0.8}
      />
      <Line d="M-7.5 -9C-7 -12.5 -5.5 -14 -4 -15" stroke="#f0d3a4" sw={1.3} o={0.8} />
      <Line d="M-4.4 -17H4.4" stroke="#4c2d10" sw={1.7} />
      <text y={-3.2} textAnchor="middle" fontSize={10.5} fontWeight={900} fill="#1f5b36">
        $
      </text>
    </At>
  )
}

type Goods = 'bars' | 'bundles'
const GOODS = { bars: { Item: BankGoldBar, w: 16, h: 7 }, bundles: { Item: BankBundle, w: 14, h: 6 } }

/** Rows from the bottom, such as `[3, 2, 1]`. */
export function BankStack({ of, rows, ...spot }: Placed & { of: Goods; rows: readonly number[] }) {
  const { Item, ...size } = GOODS[of]
  return (
    <Still>
      {each(pyramidLayout(rows, { ...spot, ...size }), (place) => (
        <Item {...place} />
      ))}
    </Still>
  )
}

/** Flat on a counter, seen from the front. */
export function BankCoinStack({ x, y, n }: Placed & { n: number }) {
  const paint = useBankPaint()
  return times(n, (at) => (
    <>
      <Oval x={x} y={y - 2 * at - 1} rx={6} ry={2.4} fill="#7d4d0a" />
      <Oval x={x} y={y - 2 * at - 2.2} rx={6} ry={2.4} fill={paint('gold')} stroke="#a06a14" sw={0.4} />
    </>
  ))
}

interface CandleGlowProps extends Placed {
  scale?: number
  delay?: number
}

/** A flame, from its wick. */
export function BankCandleGlow({ x, y, scale = 1, delay = 0 }: CandleGlowProps) {
  const sway = { d: 0.9, begin: -delay }
  return (
    <Lively>
      <At x={x} y={y} scale={scale}>
        <Dot y={-3} r={6} fill="#ffe9a8" o={0.28} />
        <g>
          <AnimTransform type="skewX" v={[-7, 6, -4, 8, -7]} {...sway} />
          <g>
            <AnimTransform type="scale" v={['1 1', '.92 1.14', '1.04 .94', '1 1']} {...sway} />
            <Shape d="M0 0C-2.6 -1 -2.2 -4 0 -8C2.2 -4 2.6 -1 0 0Z" fill="#ff9d2e" />
            <Shape d="M0 -0.3C-1.3 -1 -1.1 -3 0 -5C1.1 -3 1.3 -1 0 -0.3Z" fill="#fffbe8" />
          </g>
        </g>
      </At>
    </Lively>
  )
}

const BRANCHES = [-9, 0, 9]

export function BankCandlestick({ x, y, delay = 0 }: Placed & { delay?: number }) {
  const paint = useBankPaint()
  return (
    <At x={x} y={y}>
      <Still>
        <Oval rx={7} ry={1.8} fill="#5e3a08" />
        <Shape d="M-6.5 0C-6 -3 -2 -3 -1.4 -5H1.4C2 -3 6 -3 6.5 0Z" fill={paint('gold')} />
        <Line d="M0 -4V-18M-9 -18C-9 -11 9 -11 9 -18" stroke="#7d4d0a" sw={2.4} />
        <Line d="M0 -4V-18M-9 -18C-9 -11 9 -11 9 -18" stroke="#f2b83a" sw={1.5} />
        <Dot y={-9} r={2.2} fill={paint('gold')} />
        {each(BRANCHES, (at) => (
          <>
            <Oval x={at} y={-18} rx={2.8} ry={1} fill={paint('gold')} />
            <Box x={at - 1.3} y={-25} w={2.6} h={7} r={0.6} fill="#fff6e2" />
          </>
        ))}
      </Still>
      {each(BRANCHES, (at, index) => (
        <BankCandleGlow x={at} y={-25} scale={0.8} delay={delay + 0.23 * index} />
      ))}
    </At>
  )
}

/** From the left end of its marble slab. */
export function BankCounter({ x, y, w, scale = 1 }: Placed & { w: number; scale?: number }) {
  const paint = useBankPaint()
  const panels = Math.floor((w - 6) / 30)
  const panel = (w - 6) / panels
  return (
    <Still>
      <At x={x} y={y} scale={scale}>
        <Box x={2} y={9} w={w - 4} h={32} fill={paint('wainscot')} />
        {times(panels, (at) => (
          <At x={3 + at * panel}>
            <Box
              x={2.5}
              y={13}
              w={panel - 5}
              h={24}
              r={1}
              fill="#6b3d22"
              stroke={paint('gold-down')}
              sw={1}
            />
            <Shape
              d={path`M${panel / 2} 18L${panel / 2 + 4.5} 25L${panel / 2} 32L${panel / 2 - 4.5} 25Z`}
              stroke="#e0a63a"
              sw={0.9}
            />
            <Dot x={panel / 2} y={25} r={1.3} fill={paint('gold')} />
          </At>
        ))}
        <Box x={-1} y={41} w={w + 2} h={5} fill="#24110a" />
        <Box x={-1} y={40.4} w={w + 2} h={1.2} fill={paint('gold-down')} />
        <Box x={-2} y={5} w={w + 4} h={4.5} fill="#cdb995" />
        <Box x={-2} y={8.6} w={w + 4} h={1.3} fill={paint('gold-down')} />
        <Box x={-4} y={0} w={w + 8} h={5.6} r={1.6} fill={paint('marble')} />
        <Line
          d={path`M${w * 0.08} 1.2L${w * 0.16} 4.4M${w * 0.36} 1L${w * 0.41} 3L${w * 0.49} 4.6M${w * 0.7} 1.2L${w * 0.78} 4M${w * 0.9} 1L${w * 0.95} 3.4`}
          stroke="#a98f6c"
          sw={0.5}
          o={0.6}
        />
      </At>
    </Still>
  )
}
