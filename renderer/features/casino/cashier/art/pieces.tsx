import { type ReactNode, useId } from 'react'
import { ArtSvg } from '#art/kit/art-svg.tsx'
import { glowStops, Linear, Radial } from '#art/kit/gradients.tsx'
import { Fade } from '#art/kit/motion.tsx'
import { path } from '#art/kit/paths.ts'
import { times } from '#art/kit/series.tsx'
import { At, Box, Dot, Line, Oval, Shape } from '#art/kit/shapes.tsx'
import { BankArtDefs, BankPaints, Lively, OnlyPass, Still, useBankPaint } from '../../bank/art/paints.tsx'

/** It fills whatever box the window has. */
const FRAME = { viewBox: '0 0 480 270', preserveAspectRatio: 'none' }

function CashierPaints({ prefix }: { prefix: string }) {
  const id = (name: string) => `${prefix}-${name}`
  return (
    <defs>
      <Linear id={id('wall')} stops={['#4a1c46', '#35133a', '#240c28']} />
      <Linear id={id('beam')} stops={glowStops('#ffe6a0', 0.34)} />
      <Radial id={id('window')} cy={0.3} r={0.8} stops={['#c4824a', '#6b3050', '#2c1030']} />
      <Radial id={id('halo')} stops={glowStops('#ffdf8c', 0.7)} />
      <Linear id={id('felt')} stops={['#14603f', '#1d8457']} />
      <Radial
        id={id('vignette')}
        r={0.75}
        stops={[
          [0.6, '#160616', 0],
          [1, '#160616', 0.6],
        ]}
      />
      <pattern id={id('damask')} width={24} height={24} patternUnits="userSpaceOnUse">
        <Shape
          d="M12 2C16 6 16 9 12 12C8 9 8 6 12 2ZM12 12C15 15 15 18 12 22C9 18 9 15 12 12ZM4 12C7 9 10 11 12 12C10 13 7 15 4 12ZM20 12C17 9 14 11 12 12C14 13 17 15 20 12Z"
          fill="#d78bd0"
          o={0.13}
        />
      </pattern>
    </defs>
  )
}

/** What moves lies on a picture of its own, or each flame would have all of the scene painted again. */
export function CashierScene({ className, children }: { className: string; children: ReactNode }) {
  const prefix = useId()
  return (
    <div className={className} aria-hidden>
      <BankPaints prefix={prefix}>
        <ArtSvg {...FRAME}>
          <BankArtDefs />
          <CashierPaints prefix={prefix} />
          <OnlyPass pass="still">{children}</OnlyPass>
        </ArtSvg>
        <ArtSvg {...FRAME} pace={15}>
          <OnlyPass pass="moving">{children}</OnlyPass>
        </ArtSvg>
      </BankPaints>
    </div>
  )
}

interface StackProps {
  x: number
  /** Where it stands. */
  y: number
  n: number
}

export function ChipStack({ x, y, n, color, edge = '#fff' }: StackProps & { color: string; edge?: string }) {
  return times(n, (at) => (
    <>
      <Box x={x - 4} y={y - 3 * at - 3} w={8} h={3} r={1.2} fill={color} stroke="#1a0a1a" sw={0.4} />
      <Line
        d={path`M${x - 3.4} ${y - 3 * at - 1.5}h6.8`}
        stroke={edge}
        sw={1.3}
        strokeDasharray="1.2 1.6"
        strokeLinecap="butt"
      />
    </>
  ))
}

export function CoinStack({ x, y, n }: StackProps) {
  const paint = useBankPaint()
  return times(n, (at) => (
    <Box
      x={x - 3.5}
      y={y - 2.6 * (at + 1)}
      w={7}
      h={2.6}
      r={1.1}
      fill={paint('gold-down')}
      stroke="#7d4d0a"
      sw={0.4}
    />
  ))
}

/** Hangs from the ceiling and lights the wall under it. */
export function HangingLamp({ x, delay = 0 }: { x: number; delay?: number }) {
  const paint = useBankPaint()
  return (
    <At x={x}>
      <Still>
        <Shape d="M-14 46L-58 176H58L14 46Z" fill={paint('beam')} />
        <Line d="M0 0V34" stroke="#b9862b" sw={1.6} strokeDasharray="2.4 1.4" />
        <Shape d="M-17 46C-16 36 -8 32 0 32S16 36 17 46Z" fill={paint('gold')} stroke="#6d420a" sw={0.8} />
      </Still>
      <Lively>
        <g>
          <Fade v={[1, 0.6, 1]} d={3.4} begin={-delay} />
          <Dot y={48} r={13} fill="#ffe9a8" o={0.3} />
          <Oval y={47} rx={7} ry={4} fill="#fff6d4" />
        </g>
      </Lively>
    </At>
  )
}

/** Its pieces stand on it: their base line is 0. */
export function CashierShelf({
  x,
  y,
  width,
  children,
}: {
  x: number
  y: number
  width: number
  children: ReactNode
}) {
  const paint = useBankPaint()
  return (
    <Still>
      <At x={x} y={y}>
        <Line d={path`M10 5v6l-6 -6M${width - 10} 5v6l6 -6`} stroke="#b9862b" sw={1.4} />
        <Box w={width} h={5} fill={paint('wood')} />
        <Box w={width} h={1.2} fill={paint('gold-down')} />
        {children}
      </At>
    </Still>
  )
}
