import { useEffect, useEffectEvent, useReducer, useState } from 'react'
import { createFrameLoop } from '#core/graphics/frames.ts'
import type { StallTypeId } from '#shared/pet/stalls.ts'
import { advance, type GameRules, type Round } from './round.ts'

export interface RestockGameProps {
  stallType: StallTypeId
  level: number
  /** Clock and hands rest until this is true. */
  running: boolean
  /** Called once, with a score from 0 to 100. A game that is taken away earlier never calls it. */
  onFinish: (score: number) => void
}

/** A game's round and its frames. `play` does something to the round while it is on. */
export function useRound<Of extends Round>(
  rules: GameRules<Of>,
  { level, running, onFinish }: Omit<RestockGameProps, 'stallType'>,
) {
  const [round] = useState(() => rules.newRound(level, Math.random))
  const [, redraw] = useReducer((count: number) => count + 1, 0)
  const onEnd = useEffectEvent(onFinish)

  useEffect(() => {
    if (!running) return
    const loop = createFrameLoop((dt) => {
      const isOver = advance(rules, round, 1000 * dt, Math.random)
      redraw()
      if (!isOver) return
      loop.stop()
      onEnd(rules.score(round))
    })
    loop.start()
    return loop.stop
  }, [rules, round, running])

  function play(work: (round: Of) => void): void {
    if (!running || round.restMs !== null) return
    work(round)
    redraw()
  }
  return { round, play, isOn: running && round.restMs === null }
}
