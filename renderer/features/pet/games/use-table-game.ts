import { use, useRef, useState } from 'react'
import { api } from '#core/net/api.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { useGameShown } from '#core/ui/play/playing.ts'
import type { TableGameDifficulty, TableGameId, TableGameResult } from '#shared/pet/table-games/games.ts'
import type { TableGameReward, TableGameSession } from '#shared/pet/table-games/records.ts'
import type { AddressOf } from '#shared/protocol/requests.ts'
import { InSight } from '../state/in-sight.ts'
import { petAction } from '../state/requests.ts'
import { say } from '../state/speech.ts'

const GREETING_MS = 2500

export interface Outcome {
  result: TableGameResult
  /** Null when the server couldn't be told. */
  reward: TableGameReward | null
}

/** A game against the machine, from the request that opens it to its reward. */
export function useTableGame(
  path: AddressOf<'POST', TableGameSession>,
  greeting: string,
  more?: { targetId: string },
) {
  const [difficulty, setDifficulty] = useState<TableGameDifficulty>(1)
  const [current, setCurrent] = useState<{ session: TableGameSession; outcome?: Outcome }>()
  const [isStarting, setStarting] = useState(false)
  // Two clicks may come before the next redraw. Who leaves wants the game no more that is still on its way.
  const asked = useRef<object>(null)
  useGameShown('dialog', use(InSight) && Boolean(current && !current.outcome))

  async function start(game: TableGameId): Promise<void> {
    if (asked.current) return
    const mine = (asked.current = {})
    setStarting(true)
    const session = await api.post(path, { game, difficulty, ...more }).catch((error) => reportError(error))
    if (asked.current !== mine) return
    asked.current = null
    setStarting(false)
    if (!session) return
    setCurrent({ session })
    say(greeting, GREETING_MS)
  }

  function leave(): void {
    asked.current = null
    setStarting(false)
    setCurrent(undefined)
  }

  async function finish({ id }: TableGameSession, result: TableGameResult): Promise<void> {
    const reward = await petAction<TableGameReward>(`/pets/@me/games/${id}/finish`, { result })
    // The user may be in the next game by now.
    setCurrent((held) => (held?.session.id === id ? { ...held, outcome: { result, reward } } : held))
  }

  return {
    ...current,
    difficulty,
    setDifficulty,
    isStarting,
    start,
    finish,
    leave,
  }
}
