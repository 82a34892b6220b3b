import { useState } from 'react'
import { api } from '#core/net/api.ts'
import { formatAmount } from '#core/text/amounts.ts'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import { Loaded } from '#core/ui/loading/loaded.tsx'
import { useLoad } from '#core/ui/loading/use-load.ts'
import { SegmentedChoice } from '#core/ui/play/pieces.tsx'
import { Scoreboard, ScoreRow } from '#core/ui/play/scoreboard.tsx'
import { CASINO_GAME_NAMES } from '#shared/casino/games.ts'
import type { BetMove, BetMoveKind } from '#shared/casino/records.ts'
import { formatMoveTime, signedAmount } from '../widgets/formats.ts'
import { freshOnly } from './fresh-only.ts'

/** Their names in the list and in the filter, which keeps this order. */
const MOVE_KINDS: Record<BetMoveKind, { label: string; filter: string; icon: IconName }> = {
  in: { label: 'Aposta feita', filter: 'Entradas', icon: 'chip' },
  out: { label: 'Prêmio recebido', filter: 'Saídas', icon: 'crown' },
  buy: { label: 'Compra de fichas', filter: 'Compras de fichas', icon: 'coin' },
  sell: { label: 'Venda de fichas', filter: 'Vendas de fichas', icon: 'swap' },
  back: { label: 'Aposta devolvida', filter: 'Devolvidas', icon: 'undo' },
}
const KINDS = Object.keys(MOVE_KINDS) as BetMoveKind[]

/** One of a newer version keeps its place in the list. */
const OTHER = { label: 'Movimentação', icon: 'chip' } as const

interface Page {
  moves: BetMove[]
  more: boolean
}

/** Every chip that came or went. */
export function Moves({ query }: { query: string }) {
  const [kind, setKind] = useState<BetMoveKind | ''>('')
  const path = `/bets/history/moves?${query}${kind && `&kind=${kind}`}` as const
  const first = useLoad(async (signal) => ({ path, ...(await api.get(path, signal)) }), [path], true)
  return (
    <section className="history-moves">
      <header>
        <h4 className="play-title grow">Movimentações</h4>
        <SegmentedChoice
          label="Tipo de movimentação"
          value={kind}
          options={['', ...KINDS]}
          onChange={setKind}
          format={(one) => (one ? MOVE_KINDS[one].filter : 'Tudo')}
        />
      </header>
      <Loaded from={freshOnly(first)}>{(page) => <MoveList key={page.path} {...page} />}</Loaded>
    </section>
  )
}

/** Its further pages go with it when the filters change. */
function MoveList({ path, ...first }: Page & { path: `/bets/history/moves?${string}` }) {
  const [{ moves, more }, setPages] = useState(first)
  const { busy, submit, error } = useSubmit()

  const loadMore = () =>
    submit(async () => {
      const next = await api.get(`${path}&offset=${moves.length}`)
      // New ones have pushed some of the old ones onto the next page.
      const known = new Set(moves.map(({ id }) => id))
      setPages({ moves: [...moves, ...next.moves.filter(({ id }) => !known.has(id))], more: next.more })
    })

  if (!moves.length) return <p className="muted">Nada por aqui neste período.</p>
  return (
    <>
      <Scoreboard>
        {moves.map((move) => (
          <Move key={move.id} {...move} />
        ))}
      </Scoreboard>
      {error && (
        <p className="error" role="alert">
          {error}
        </p>
      )}
      {more && (
        <button type="button" className="btn secondary" disabled={busy} onClick={loadMore}>
          {busy ? 'Carregando...' : 'Ver mais'}
        </button>
      )}
    </>
  )
}

function Move({ kind, game, label, at, amount }: BetMove) {
  const isExchange = kind === 'buy' || kind === 'sell'
  const sign = isExchange ? undefined : amount > 0 ? 'gain' : 'loss'
  const place = game ? (CASINO_GAME_NAMES[game] ?? game) : 'Caixa do Seu Trocado'
  const { label: name, icon } = MOVE_KINDS[kind] ?? OTHER
  return (
    <ScoreRow
      figure={<Icon name={icon} size={18} />}
      name={name}
      detail={label ? `${place} · ${label}` : place}
      points={
        <span data-sign={sign}>{kind === 'buy' ? `+${formatAmount(amount)}` : signedAmount(amount)}</span>
      }
    >
      <time className="muted small">{formatMoveTime(at)}</time>
    </ScoreRow>
  )
}
