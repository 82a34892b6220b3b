import { type RefObject, useEffect, useRef } from 'react'
import { useEvery } from '#core/ui/play/time.ts'
import { showToast } from '#core/ui/store.ts'
import type { TableRound } from '#shared/casino/records.ts'
import { openRound } from '../actions.ts'

const REFRESH_MS = 15_000
const PHASES: readonly TableRound['phase'][] = ['idle', 'betting', 'running', 'result']

/** A round that goes backwards was lost with the server that ran it. */
const isBefore = (round: TableRound, other: TableRound): boolean =>
  round.round < other.round ||
  (round.round === other.round && PHASES.indexOf(round.phase) < PHASES.indexOf(other.phase))

/** Keeps the open table up to date, and brings the element with the returned ref into view when it starts to move. */
export function useRoundScreen<T extends HTMLElement>(table: TableRound): RefObject<T | null> {
  const { game, id, phase } = table
  useEvery(REFRESH_MS, () => void openRound(game, id))
  const last = useRef(table)
  useEffect(() => {
    if (isBefore(table, last.current)) showToast('A mesa recomeçou: a rodada anterior foi cancelada', 'info')
    last.current = table
  }, [table])
  const stage = useRef<T>(null)
  useEffect(() => {
    if (phase === 'running') stage.current?.scrollIntoView({ block: 'nearest', behavior: 'smooth' })
  }, [phase])
  return stage
}
