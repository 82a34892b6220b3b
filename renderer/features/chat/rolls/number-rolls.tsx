import { useEffect, useState } from 'react'
import { formatNumber } from '#core/text/amounts.ts'
import { playRevealTap, useRollReveal } from './reveal.ts'
import { RollCaption } from './roll-caption.tsx'
import type { RollProps } from './roll.ts'

/** The lit cells of a six-sided face, of nine counted row by row. */
const DIE_PIPS: Record<number, number[]> = {
  1: [4],
  2: [0, 8],
  3: [0, 4, 8],
  4: [0, 2, 6, 8],
  5: [0, 2, 4, 6, 8],
  6: [0, 2, 3, 5, 6, 8],
}

/** The faces front, back, right, left, top and bottom of a die that shows `v`. */
export function dieFaces(sides: number, v: number): number[] {
  if (sides === 6) return [v, 7 - v, ...[1, 2, 3, 4, 5, 6].filter((face) => face !== v && face !== 7 - v)]
  const others = [1, 2, 3, 4, 5].map((step) => ((v - 1 + Math.round((step * sides) / 6)) % sides) + 1)
  return [v, ...others]
}

export function dieRemark(sides: number, v: number): string {
  if (sides === 6 && v === 6) return ' (sorte grande!)'
  if (sides >= 6 && v === 1) return ' (eita)'
  return sides > 6 && v === sides ? ' (crítico!)' : ''
}

export function DiceRoll({ message, roll: { sides, v } }: RollProps<'dado'>) {
  const isRolling = useRollReveal(message, 1500, playRevealTap)
  return (
    <>
      <div className="die" data-moving={isRolling} aria-hidden="true">
        <div className="die-cube">
          {dieFaces(sides, v).map((face, at) => (
            <span key={at} data-digits={sides === 6 ? undefined : String(face).length}>
              {sides === 6
                ? [0, 1, 2, 3, 4, 5, 6, 7, 8].map((cell) => (
                    <i key={cell} data-lit={DIE_PIPS[face]?.includes(cell)} />
                  ))
                : face}
            </span>
          ))}
        </div>
      </div>
      <RollCaption show={!isRolling}>
        <span className="roll-tag">d{sides}</span> tirou <b className="roll-large">{v}</b>
        {dieRemark(sides, v)}
      </RollCaption>
    </>
  )
}

export function CoinRoll({ message, roll: { v } }: RollProps<'moeda'>) {
  const isFlipping = useRollReveal(message, 1700)
  return (
    <>
      <div className="coin" data-moving={isFlipping} data-side={v} aria-hidden="true">
        <div>
          <span>
            <svg viewBox="0 0 40 40">
              <path d="M14 33v-5c-3-2-5-5-5-9 0-7 5-12 12-12s11 5 11 10l3 6-4 1v4c0 2-1 3-3 3h-3v2Z" />
            </svg>
            cara
          </span>
          <span>
            <svg viewBox="0 0 40 40">
              <path d="M8 31 5 12l9 6 6-10 6 10 9-6-3 19Z" />
            </svg>
            coroa
          </span>
        </div>
      </div>
      <RollCaption show={!isFlipping}>
        Deu <b className="roll-large">{v}</b>
      </RollCaption>
    </>
  )
}

export function NumberRoll({ message, roll: { min, max, v } }: RollProps<'numero'>) {
  const isRunning = useRollReveal(message, 1300)
  const [flicker, setFlicker] = useState(min)
  useEffect(() => {
    if (!isRunning) return
    const draw = () => setFlicker(min + Math.floor(Math.random() * (max - min + 1)))
    const timer = setInterval(draw, 60)
    return () => clearInterval(timer)
  }, [isRunning, min, max])
  return (
    <>
      <b className="roll-number">{formatNumber(isRunning ? flicker : v)}</b>
      <RollCaption>
        de {formatNumber(min)} a {formatNumber(max)}
      </RollCaption>
    </>
  )
}
