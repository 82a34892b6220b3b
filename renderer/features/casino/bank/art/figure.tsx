import { type ReactNode, useId } from 'react'
import { ArtSvg } from '#art/kit/art-svg.tsx'
import type { Pace } from '#art/kit/clock.ts'
import { Scaling } from '#art/kit/motion.tsx'
import { Dot, GroundShadow } from '#art/kit/shapes.tsx'
import { BankArtDefs, BankPaints } from './paints.tsx'

/** Somebody who works in the bank: 120 by 140, on a shadow at (60, 138), and reaching beyond that box. */
export function BankFigure({ pace, children }: { pace: Pace; children: ReactNode }) {
  return (
    <ArtSvg className="bank-figure" viewBox="0 0 120 140" pace={pace}>
      <BankPaints prefix={useId()}>
        <BankArtDefs />
        <GroundShadow cx={60} cy={138} rx={56} ry={5} o={0.3} />
        {children}
      </BankPaints>
    </ArtSvg>
  )
}

interface LidProps {
  x: number
  y: number
  r: number
  color: string
  /** The blink: how long a cycle is, when it begins and ends in it. */
  cycle: readonly [seconds: number, from: number, to: number]
  delay?: number
}

/** Closes over an eye and opens again. */
export function BlinkingLid({ x, y, r, color, cycle, delay = 0 }: LidProps) {
  const [d, from, to] = cycle
  return (
    <Scaling
      v={['1 0', '1 0', '1 1', '1 0', '1 0']}
      k={[0, from, (from + to) / 2, to, 1]}
      d={d}
      begin={delay}
      about={[x, y - r]}
    >
      <Dot x={x} y={y} r={r} fill={color} />
    </Scaling>
  )
}
