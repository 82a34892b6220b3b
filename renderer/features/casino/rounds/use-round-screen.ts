import { type RefObject, useEffect, useRef } from 'react'
import { useEvery } from '#core/ui/play/time.ts'
import type { RoundGame, TableRound } from '#shared/casino/records.ts'
import { openRound } from '../actions.ts'
import { useBets } from '../store.ts'

const REFRESH_MS = 15_000

/** The open table of a game. One that is still open from the last visit is fetched: nobody told how it went on. */
export function useOpenRound<Game extends RoundGame>(game: Game) {
  useEffect(() => {
    const { [game]: held } = useBets.getState()
    if (held) void openRound(game, held.id)
  }, [game])
  return useBets((bets) => bets[game])
}

/** Keeps the open table up to date, and brings the element with the returned ref into view when it starts to move. */
export function useRoundScreen<T extends HTMLElement>({ game, id, phase }: TableRound): RefObject<T | null> {
  useEvery(REFRESH_MS, () => void openRound(game, id))
  const stage = useRef<T>(null)
  useEffect(() => {
    if (phase === 'running') stage.current?.scrollIntoView({ block: 'nearest', behavior: 'smooth' })
  }, [phase])
  return stage
}
