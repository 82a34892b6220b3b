import { type ReactNode, useState } from 'react'
import { api } from '#core/net/api.ts'
import { formatAmount, formatPercent, plural } from '#core/text/amounts.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Loaded } from '#core/ui/loading/loaded.tsx'
import { useLoad } from '#core/ui/loading/use-load.ts'
import { SegmentedChoice } from '#core/ui/play/pieces.tsx'
import { cssVars, shareOf } from '#core/ui/play/style.ts'
import { CASINO_GAME_NAMES, CASINO_GAMES, type CasinoGame } from '#shared/casino/games.ts'
import type { BetsSummary, GameSummary } from '#shared/casino/records.ts'
import { AnimatedAmount } from '../widgets/animated-amount.tsx'
import { signedAmount } from '../widgets/formats.ts'
import { BalanceChart } from './balance-chart.tsx'
import { freshOnly } from './fresh-only.ts'
import { Moves } from './moves.tsx'
import './bets-history.css'

const HISTORY_PERIODS: Record<number, string> = { 7: '7 dias', 30: '30 dias', 90: '90 dias', 0: 'Tudo' }
const PERIODS = [7, 30, 90, 0] as const

/** How the casino has gone for the user. */
export function BetsHistoryScreen({ onBack }: { onBack: () => void }) {
  const [days, setDays] = useState<(typeof PERIODS)[number]>(30)
  const [game, setGame] = useState<CasinoGame | ''>('')
  const query = `days=${days}${game && `&game=${game}`}`
  const summary = useLoad((signal) => api.get(`/bets/history?${query}`, signal), [query], true)
  return (
    <div className="bets-history">
      <header className="bets-head">
        <button type="button" className="btn sm secondary" onClick={onBack}>
          <Icon name="chevronLeft" size={16} /> Voltar
        </button>
        <h3 className="grow cut">Meu histórico</h3>
        <SegmentedChoice
          label="Período"
          value={days}
          options={PERIODS}
          onChange={setDays}
          format={(period) => HISTORY_PERIODS[period]}
        />
      </header>
      <SegmentedChoice
        label="Filtrar por jogo"
        value={game}
        options={['', ...CASINO_GAMES]}
        onChange={(chosen) => setGame(chosen === game ? '' : chosen)}
        format={(one) => (one ? CASINO_GAME_NAMES[one] : 'Todos os jogos')}
      />
      <Loaded from={freshOnly(summary)}>{(value) => <Summary {...value} />}</Loaded>
      <Moves query={query} />
    </div>
  )
}

const hitRate = ({ won, rounds }: { won: number; rounds: number }) => formatPercent(rounds ? won / rounds : 0)

function Summary(summary: BetsSummary) {
  const { net, rounds, byGame, best, worst } = summary
  return (
    <>
      <section className="history-hero play-panel" data-trend={net >= 0 ? 'up' : 'down'}>
        <div>
          <h4>{net >= 0 ? 'Você está no lucro' : 'Você está no prejuízo'}</h4>
          <p className="history-net">
            <Icon name="chip" size={26} />
            {net > 0 ? '+' : net < 0 ? '−' : ''}
            <AnimatedAmount v={Math.abs(net)} />
          </p>
          <p className="muted">
            {plural(rounds, 'rodada', 'rodadas')} · {hitRate(summary)} de acerto
          </p>
        </div>
        <BalanceChart daily={summary.daily} />
      </section>
      <dl className="history-stats">
        <HistoryStat label="Apostado" value={formatAmount(summary.staked)} />
        <HistoryStat label="Voltou" value={formatAmount(summary.returned)} />
        <HistoryStat label="Maior ganho" value={signedAmount(best)} tone={best > 0 ? 'gain' : undefined} />
        <HistoryStat label="Maior perda" value={signedAmount(worst)} tone={worst < 0 ? 'loss' : undefined} />
        <HistoryStat label="Em aberto" value={formatAmount(summary.open)} hint="esperando resultado" />
        <HistoryStat label="Comprou" value={formatAmount(summary.bought)} hint="fichas no caixa" />
        <HistoryStat label="Vendeu" value={formatAmount(summary.sold)} hint="fichas no caixa" />
      </dl>
      {byGame.length > 0 && <ByGame games={byGame} />}
    </>
  )
}

interface HistoryStatProps {
  label: string
  value: ReactNode
  hint?: string
  tone?: 'gain' | 'loss'
}

function HistoryStat({ label, value, hint, tone }: HistoryStatProps) {
  return (
    <div>
      <dt>{label}</dt>
      <dd data-sign={tone}>
        {value}
        {hint && <small>{hint}</small>}
      </dd>
    </div>
  )
}

function ByGame({ games }: { games: GameSummary[] }) {
  const largest = Math.max(1, ...games.map(({ net }) => Math.abs(net)))
  return (
    <section>
      <h4 className="play-title">Por jogo</h4>
      <table className="history-games">
        <thead>
          <tr>
            {['Jogo', 'Rodadas', 'Acerto', 'Apostado', 'Voltou', 'Saldo'].map((title) => (
              <th key={title} scope="col">
                {title}
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {games.map((game) => (
            <tr key={game.game}>
              <th scope="row">{CASINO_GAME_NAMES[game.game] ?? game.game}</th>
              <td>{formatAmount(game.rounds)}</td>
              <td>{hitRate(game)}</td>
              <td>{formatAmount(game.staked)}</td>
              <td>{formatAmount(game.returned)}</td>
              <td data-sign={game.net >= 0 ? 'gain' : 'loss'}>
                <i style={cssVars({ at: shareOf(Math.abs(game.net), largest) })} />
                {signedAmount(game.net)}
              </td>
            </tr>
          ))}
        </tbody>
      </table>
    </section>
  )
}
