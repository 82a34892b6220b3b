import { useEffect, useState } from 'react'
import { useSession } from '#core/session/store.ts'
import { newest } from '#core/state/newest.ts'
import { formatAmount } from '#core/text/amounts.ts'
import { showToast } from '#core/ui/store.ts'
import type { RoundGame, TableBet, TableRound } from '#shared/casino/records.ts'
import { roundCents } from '#shared/numbers.ts'
import { placeTableBets, readyRound } from '../actions.ts'
import { useBets } from '../store.ts'
import { useChips } from '../widgets/amounts.ts'

/** Clicks within so long go out together. */
const SEND_MS = 280
const UNDO_MAX = 40
const CLOSED = 'Apostas fechadas. Espere a próxima rodada'

/** Chips by spot. */
export type Draft = Readonly<Record<string, number>>

const toDraft = (bets: readonly TableBet[]): Draft =>
  Object.fromEntries(bets.map(({ spot, amount }) => [spot, amount]))
const totalOf = (draft: Draft): number =>
  roundCents(Object.values(draft).reduce((sum, amount) => sum + amount, 0))
const scaled = (draft: Draft, factor: number): Draft =>
  Object.fromEntries(Object.entries(draft).map(([spot, amount]) => [spot, roundCents(amount * factor)]))

/** Sends the newest draft, one at a time: of two that pass each other the older one could win. */
function createSender(game: RoundGame, id: string, show: (unanswered: Draft | null) => void) {
  let wanted: { draft: Draft; round: number } | null = null
  let wasTaken = true
  let timer: ReturnType<typeof setTimeout> | undefined
  const send = newest(async () => {
    const sent = wanted
    if (!sent) return
    const open = useBets.getState()[game]
    const isHere = open?.id === id
    if (isHere && open.round === sent.round) {
      const bets = Object.entries(sent.draft).map(([spot, amount]) => ({ spot, amount }))
      wasTaken = await placeTableBets(game, id, bets)
    } else {
      // It waited for a slow answer. Nobody meant these chips for another round, or for a table that they have left.
      wasTaken = false
      if (isHere) showToast(CLOSED, 'info')
    }
    // A newer change still waits for its own answer.
    if (wanted !== sent) return
    wanted = null
    show(null)
  })
  return {
    change(draft: Draft, round: number): void {
      wanted = { draft, round }
      show(draft)
      clearTimeout(timer)
      timer = setTimeout(() => void send(), SEND_MS)
    },
    /** Whether the server has everything now. */
    async finish(): Promise<boolean> {
      clearTimeout(timer)
      wasTaken = true
      await send()
      return wasTaken
    },
    cancel: () => clearTimeout(timer),
  }
}

/** The user's chips on a table. `limitOf` is the most that a spot takes, or null where there is no such spot. */
export function useTableBets(table: TableRound, limitOf: (spot: string) => number | null) {
  const { game, id, phase, round, limits } = table
  const myId = useSession(({ user }) => user?.id ?? '')
  const coins = useChips()
  const me = table.players.find(({ userId }) => userId === myId) ?? null
  const betting = phase === 'betting'

  const [unanswered, setUnanswered] = useState<Draft | null>(null)
  const draft = unanswered ?? toDraft(me?.bets ?? [])
  const total = totalOf(draft)
  const [sender] = useState(() => createSender(game, id, setUnanswered))
  useEffect(() => sender.cancel, [sender])

  const [past, setPast] = useState({ round, drafts: [] as readonly Draft[] })
  const undoable = past.round === round ? past.drafts : []
  const [last, setLast] = useState({ round: 0, draft: {} as Draft })
  if (!betting && me?.bets.length && last.round !== round) setLast({ round, draft: toDraft(me.bets) })

  function problemOf(next: Draft): string | null {
    if (!betting) return CLOSED
    for (const [spot, amount] of Object.entries(next)) {
      const limit = limitOf(spot)
      if (limit === null) return 'Aposta inválida'
      if (amount > limit) return `O máximo nessa aposta é ${formatAmount(limit)} nesta mesa`
    }
    const sum = totalOf(next)
    if (sum > limits.maxTotal) return `Máximo de ${formatAmount(limits.maxTotal)} por rodada nesta mesa`
    if (roundCents(sum - (me?.total ?? 0)) <= coins) return null
    return coins < limits.chips[0] ? 'Fichas insuficientes. Pegue fichas no Caixa.' : 'Fichas insuficientes'
  }
  function propose(next: Draft): boolean {
    const problem = problemOf(next)
    if (problem) showToast(problem, 'info')
    else sender.change(next, round)
    return !problem
  }
  function change(next: Draft): void {
    if (propose(next)) setPast({ round, drafts: [...undoable, draft].slice(-UNDO_MAX) })
  }

  return {
    me,
    myId,
    coins,
    betting,
    draft,
    total,
    add(list: readonly { spot: string; units: number }[], chip: number): void {
      const next = { ...draft }
      for (const { spot, units } of list) next[spot] = roundCents((next[spot] ?? 0) + chip * units)
      change(next)
    },
    remove(spot: string, chip: number): void {
      if (!draft[spot]) return
      const { [spot]: held, ...others } = draft
      const rest = roundCents(held - chip)
      change(rest > 0 ? { ...draft, [spot]: rest } : others)
    },
    clear: () => change({}),
    canUndo: undoable.length > 0,
    undo: () => {
      const before = undoable.at(-1)
      if (!before) return
      setPast({ round, drafts: undoable.slice(0, -1) })
      propose(before)
    },
    canRepeat: Object.keys(last.draft).length > 0,
    repeat: () => change(last.draft),
    double: () => change(scaled(draft, 2)),
    /** Starts the countdown, once the server has the last chip. */
    start: async () => {
      if (await sender.finish()) await readyRound(game, id)
    },
  }
}

export type TableBets = ReturnType<typeof useTableBets>
