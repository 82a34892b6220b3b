import { useState } from 'react'
import { formatAmount } from '#core/text/amounts.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Shout } from '#core/ui/play/voices.tsx'
import {
  HORSE_BET_KINDS,
  horseOdds,
  horseSpotLimit,
  type HorseSpot,
  parseHorseSpot,
} from '#shared/casino/horses.ts'
import type { HorsesRound } from '#shared/casino/records.ts'
import { BetChanges } from '../rounds/bet-changes.tsx'
import { ChipPicker } from '../rounds/chip-picker.tsx'
import { RoundPlayers } from '../rounds/round-players.tsx'
import { StartButton } from '../rounds/start-button.tsx'
import { useRoundScreen } from '../rounds/use-round-screen.ts'
import { useTableBets } from '../rounds/use-table-bets.ts'
import { useDeadlineSeconds } from '../widgets/deadline.ts'
import { formatOdds } from '../widgets/formats.ts'
import { HorsePodium } from './horse-podium.tsx'
import { HorseTrack } from './horse-track.tsx'
import { RunnerCard } from './runner-card.tsx'
import { horsesOf } from './use-my-horses.ts'
import './horse-race-table.css'

/** The lanes of an exacta that is being put together, by round. */
interface Exacta {
  round: number
  lanes: readonly number[]
}

const spotText = ({ kind, first, second }: HorseSpot): string =>
  second === null ? `${HORSE_BET_KINDS[kind]} ${first + 1}` : `Exata ${first + 1}→${second + 1}`

export function HorseRaceTable({ table }: { table: HorsesRound }) {
  const { phase, round, limits, players, result, info, cap } = table
  const bets = useTableBets(table, (id) => {
    const spot = parseHorseSpot(id)
    return spot && horseSpotLimit(spot, limits)
  })
  const { myId, coins, betting, draft, total } = bets
  const [chip, setChip] = useState(limits.chips[0])
  const [exacta, setExacta] = useState<Exacta>({ round, lanes: [] })
  const lanes = exacta.round === round ? exacta.lanes : []
  const stage = useRoundScreen<HTMLDivElement>(table)
  const add = (spot: string) => bets.add([{ spot, units: 1 }], chip)
  const best = Math.max(...info.runners.map(({ win }) => win))
  const othersOn = (lane: number) =>
    players.filter((player) => player.userId !== myId && horsesOf(player).has(lane)).length

  function pick(lane: number): void {
    if (lanes.length !== 1) setExacta({ round, lanes: [lane] })
    else setExacta({ round, lanes: lanes[0] === lane ? [] : [lanes[0], lane] })
  }

  return (
    <div className="race-table">
      <div ref={stage} className="race-stage">
        <HorseTrack table={table} />
        {phase === 'betting' && <Banner deadline={table.deadline} />}
        {phase === 'result' && <HorsePodium table={table} />}
      </div>
      <section className="race-desk play-panel">
        <ChipPicker chips={limits.chips} value={chip} coins={coins} onChange={setChip} />
        <ExactaBuilder lanes={lanes} info={info} chip={chip} disabled={!betting} onBet={add} />
        <ul className="race-bets" aria-label="Minhas apostas">
          {Object.entries(draft).map(([id, amount]) => {
            const spot = parseHorseSpot(id)
            if (!spot) return null
            return (
              <li key={id} className="play-chip">
                {spotText(spot)} · {formatAmount(amount)} ({formatOdds(horseOdds(info, spot))})
                {betting && (
                  <button type="button" aria-label="Tirar" onClick={() => bets.remove(id, amount)}>
                    <Icon name="x" size={13} />
                  </button>
                )}
              </li>
            )
          })}
        </ul>
        <RoundPlayers players={players} myId={myId} size={24} />
        <p
          className="round-vault"
          title="O prêmio que a pista inteira pode levar numa corrida depende do saldo do Banco Central"
        >
          <span>
            <Icon name="coin" size={14} /> Cofre cobre até <b>{formatAmount(cap)}</b>
          </span>
        </p>
        <div className="round-row round-actions">
          <span>
            Apostado: <b>{formatAmount(total)}</b>
          </span>
          <BetChanges bets={bets} changes={['undo', 'clear']} />
        </div>
        <StartButton table={table} bets={bets} label="Largar já" />
      </section>
      <ul className="runner-cards">
        {info.runners.map((runner) => {
          const { lane, win } = runner
          return (
            <RunnerCard
              key={lane}
              runner={runner}
              isFavourite={win === best}
              hasWon={phase === 'result' && result?.order[0] === lane}
              others={othersOn(lane)}
              pick={lanes[0] === lane ? '1º' : lanes[1] === lane ? '2º' : null}
              draft={draft}
              disabled={!betting}
              onPick={() => pick(lane)}
              onAdd={add}
              onRemove={(spot) => bets.remove(spot, chip)}
            />
          )
        })}
      </ul>
    </div>
  )
}

function Banner({ deadline }: { deadline: number | null }) {
  const seconds = useDeadlineSeconds(deadline)
  return (
    <div className="round-banner">
      <Shout>{seconds === null ? 'Apostas abertas' : 'Largada em'}</Shout>
      <small>{seconds === null ? 'Aperte "Largar já" para começar a contagem' : `${seconds}s`}</small>
    </div>
  )
}

interface ExactaBuilderProps {
  lanes: readonly number[]
  info: HorsesRound['info']
  chip: number
  disabled: boolean
  onBet: (spot: string) => void
}

function ExactaBuilder({ lanes: [first, second], info, chip, disabled, onBet }: ExactaBuilderProps) {
  if (first === undefined)
    return <p className="exacta-builder">Exata: toque em "Exata" no cavalo que vai chegar em 1º</p>
  if (second === undefined)
    return <p className="exacta-builder">Agora escolha o 2º colocado (o 1º é o {first + 1})</p>
  return (
    <p className="exacta-builder">
      <span>
        Exata <b>{first + 1}</b> → <b>{second + 1}</b> paga <b>{formatOdds(info.exata[first][second])}</b>
      </span>
      <button
        type="button"
        className="btn sm"
        disabled={disabled}
        onClick={() => onBet(`exata:${first}-${second}`)}
      >
        Apostar {chip}
      </button>
    </p>
  )
}
