import { type RefObject, useLayoutEffect } from 'react'
import { createFrameLoop, wallTime } from '#core/graphics/frames.ts'
import { formatAmount } from '#core/text/amounts.ts'
import { AVIATOR_BETTING_MS, worthAt } from '#shared/casino/games.ts'
import type { AviatorPlayer, AviatorRound } from '#shared/casino/records.ts'
import { gainOf } from '../widgets/amounts.ts'
import { formatTimes } from '../widgets/formats.ts'
import { flightAt, GROUND_Y, planeAt, trailTo } from './flight.ts'

/** Beyond the upper right corner. */
const AWAY = { x: 330, y: -20 }

/** What changes with every frame, by its `data-live`. All of it stands outside React's hands. */
function paint(root: HTMLElement, round: AviatorRound | null, bet: number, now: number): void {
  const find = (name: string) => root.querySelector<HTMLElement | SVGElement>(`[data-live=${name}]`)
  const write = (name: string, text: string) => {
    const element = find(name)
    if (element && element.textContent !== text) element.textContent = text
  }
  const { mult, left } = flightAt(round, now)
  write('mult', formatTimes(mult))
  write('gain', formatAmount(gainOf({ payout: worthAt(bet, mult), bet })))
  write('seconds', `${Math.ceil(left / 1000)}s`)
  find('bar')?.style.setProperty('transform', `scaleX(${Math.min(1, left / AVIATOR_BETTING_MS)})`)

  const { x, y } = round?.phase === 'crashed' ? AWAY : planeAt(mult)
  find('plane')!.style.transform = `translate(${x.toFixed(2)}px, ${y.toFixed(2)}px)`
  const trail = round?.phase === 'flying' && mult > 1 ? trailTo({ x, y }) : ''
  find('trail')!.setAttribute('d', trail)
  find('area')!.setAttribute('d', trail && `${trail}V${GROUND_Y}Z`)
}

/** One loop for the whole screen, while time is running for bets or in the air. */
export function useFlightFrames(
  root: RefObject<HTMLElement | null>,
  round: AviatorRound | null,
  offset: number,
  mine: AviatorPlayer | undefined,
): void {
  const bet = mine?.bet ?? 0
  useLayoutEffect(() => {
    const show = () => paint(root.current!, round, bet, wallTime() + offset)
    show()
    if (!round || round.phase === 'crashed') return
    const loop = createFrameLoop(() => {
      show()
      // The next event brings the flight.
      if (round.phase === 'betting' && flightAt(round, wallTime() + offset).left === 0) loop.stop()
    })
    loop.start()
    return loop.stop
  }, [root, round, offset, bet])
}
