import { useEffect, useState } from 'react'
import { wallTime } from '#core/graphics/frames.ts'
import { Tabs } from '#core/ui/controls/controls.tsx'
import { Amount, Tag } from '#core/ui/play/facts.tsx'
import { Piece } from '#core/ui/play/pieces.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import { poolOdds } from '#shared/casino/sports.ts'
import type { SportsTicket } from '#shared/casino/sports-records.ts'
import { formatOdds, signedAmount } from '../widgets/formats.ts'
import { loadMyTickets, openGame } from './actions.ts'
import { dayLabel, formatClockTime, leagueColor } from './formats.ts'
import { marketName } from './market-facts.ts'
import { LiveDot, NoneListed } from './parts.tsx'
import { useSportsBets } from './store.ts'
import './my-tickets.css'

const TICKET_STATES = {
  open: { label: 'Em aberto', tone: 'var(--toy-blue)' },
  won: { label: 'Ganhou', tone: 'var(--toy-green)' },
  lost: { label: 'Perdeu', tone: 'var(--toy-grey)' },
  refunded: { label: 'Devolvida', tone: 'var(--toy-yellow)' },
}

/** The user's bets on matches. */
export function MyTickets() {
  const mine = useSportsBets((bets) => bets.mine)
  const error = useSportsBets((bets) => bets.mineError)
  const [filter, setFilter] = useState<'open' | 'done'>('open')
  useEffect(() => void loadMyTickets(), [])
  const open = mine.filter(({ s }) => s === 'open')
  const shown = filter === 'open' ? open : mine.filter(({ s }) => s !== 'open')
  return (
    <div className="my-tickets">
      <Tabs
        label="Minhas apostas"
        value={filter}
        onChange={setFilter}
        tabs={[
          { id: 'open', label: 'Em aberto', badge: open.length },
          { id: 'done', label: 'Finalizadas' },
        ]}
      />
      {shown.map((ticket) => (
        <Ticket key={ticket.id} ticket={ticket} />
      ))}
      {!shown.length && (
        <NoneListed error={mine.length ? null : error} reload={loadMyTickets}>
          <p className="muted">
            {filter === 'open' ? 'Nenhuma aposta esperando resultado.' : 'Nenhuma aposta finalizada ainda.'}
          </p>
        </NoneListed>
      )}
    </div>
  )
}

function Ticket({ ticket }: { ticket: SportsTicket }) {
  const { s, a, ol, mk, title, league, game } = ticket
  const { label, tone } = TICKET_STATES[s]
  return (
    <Piece
      className={`sports-ticket s-${s}`}
      style={cssVars({ league: leagueColor(league) })}
      onClick={() => openGame(game)}
    >
      <span className="grow">
        <b>{ol}</b>
        <small>
          {marketName(mk)} · {title}
        </small>
        <small>
          <GameLine ticket={ticket} />
        </small>
      </span>
      <span className="ticket-end">
        <Tag tone={tone}>{label}</Tag>
        <Amount value={a} unit="chips" />
        <Result ticket={ticket} />
      </span>
    </Piece>
  )
}

function GameLine({ ticket: { state, score, clock, start, home } }: { ticket: SportsTicket }) {
  const off = useSportsBets((bets) => bets.off)
  if (state === 'pre') return `${dayLabel(start, wallTime() + off)} às ${formatClockTime(start)}`
  const result = `${score?.h ?? 0} x ${score?.a ?? 0}`
  if (state !== 'live') return home && state === 'final' ? `Final ${result}` : 'Encerrado'
  return (
    <>
      <LiveDot /> {[home && result, clock].filter(Boolean).join(' · ')}
    </>
  )
}

function Result({ ticket: { s, a, pay, pool, o } }: { ticket: SportsTicket }) {
  const cut = useSportsBets((bets) => bets.cut)
  if (s === 'open') return <small>{formatOdds(poolOdds(pool, o, 0, cut))} agora</small>
  if (s === 'refunded') return null
  return <b>{signedAmount(s === 'won' ? (pay ?? 0) - a : -a)}</b>
}
