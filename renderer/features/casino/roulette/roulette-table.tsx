/*
 * Draws one roulette round: wheel, banner, past numbers, players and bank cover on one side, the
 * betting board and its tools on the other. The round comes in as a prop and the player's draft
 * from useTableBets; the board, the announced bets, the change buttons and the start button share
 * that one bets object. Local state holds the chip, which every new bet uses, and the glowing
 * numbers, which AnnouncedBets sets and RouletteBoard shows. The phase chooses the banner's text
 * and when the result is handed on.
 */
import { useState } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { lazily } from '#core/ui/loading/lazily.ts'
import { FailsAlone } from '#core/ui/dialogs/fails-alone.tsx'
import { Meter } from '#core/ui/play/meter.tsx'
import { Shout } from '#core/ui/play/voices.tsx'
import { formatAmount } from '#core/text/amounts.ts'
import type { RouletteRound } from '#shared/casino/records.ts'
import { ROULETTE_SPOTS } from '#shared/casino/roulette-bets.ts'
import { spotLimit } from '#shared/casino/roulette-tables.ts'
import { pocketColor } from '#shared/casino/roulette-wheel.ts'
import { BetChanges } from '../rounds/bet-changes.tsx'
import { ChipPicker } from '../rounds/chip-picker.tsx'
import { PayoutNote } from '../rounds/payout-note.tsx'
import { RoundPlayers } from '../rounds/round-players.tsx'
import { StartButton } from '../rounds/start-button.tsx'
import { useRoundScreen } from '../rounds/use-round-screen.ts'
import { useTableBets } from '../rounds/use-table-bets.ts'
import { useBets } from '../store.ts'
import { useDeadlineSeconds } from '../widgets/deadline.ts'
import { AnnouncedBets } from './announced-bets.tsx'
import { RouletteBoard } from './roulette-board.tsx'
import './roulette-table.css'

/** The only part of the casino that draws in 3-D. */
const RouletteWheel3D = lazily(async () => (await import('./wheel/wheel-3d.tsx')).RouletteWheel3D)

const HISTORY_SHOWN = 12

const COLOR_LABELS = { green: 'Zero', red: 'Vermelho', black: 'Preto' }
export const pocketColorLabel = (n: number): string => COLOR_LABELS[pocketColor(n)]

export function RouletteTable({ table }: { table: RouletteRound }) {
  const { phase, limits, players, result, history, cap, exposure = 0 } = table
  // Gives the highest stake for a spot id, or null for an id that ROULETTE_SPOTS doesn't know.
  const bets = useTableBets(table, (id) => {
    const spot = ROULETTE_SPOTS.get(id)
    return spot ? spotLimit(spot, limits) : null
  })
  const { me, myId, coins, betting, draft, total } = bets
  // The first chip is read at mount only; limits that change later leave the chosen chip as it is.
  const [chip, setChip] = useState(limits.chips[0])
  const [glow, setGlow] = useState<readonly number[]>([])
  const offset = useBets((store) => store.offset)
  const stage = useRoundScreen<HTMLDivElement>(table)

  // History has its newest number first, so the list's keys count down: of 30 numbers the newest
  // has key 30, and when a 31st comes in front the old items keep theirs and just one is mounted.
  // The board gets the number in the result phase alone, because a running round may already carry
  // its result for the wheel's replay and would give it away. The meter's maximum is at least 1,
  // so an empty vault doesn't leave it with a range of zero.
  return (
    <div className="roulette-table">
      <section className="roulette-side">
        <div ref={stage} className="roulette-stage">
          <FailsAlone label="roleta">
            <RouletteWheel3D table={table} offset={offset} />
          </FailsAlone>
          <Banner table={table} />
          {phase === 'result' && <PayoutNote me={me} />}
        </div>
        <ul className="roulette-history" aria-label="Últimos números">
          {history.slice(0, HISTORY_SHOWN).map((number, at) => (
            // The same number may come twice in a row.
            <li
              key={history.length - at}
              data-color={pocketColor(number)}
              data-latest={at === 0 || undefined}
            >
              {number}
            </li>
          ))}
          {!history.length && <li className="muted">Ainda sem giros nesta mesa</li>}
        </ul>
        <RoundPlayers players={players} myId={myId} size={22} />
        <div
          className="round-vault"
          title="O prêmio que a mesa inteira pode levar numa rodada depende do saldo do Banco Central"
        >
          <span>
            <Icon name="coin" size={14} /> Cofre cobre <b>{formatAmount(cap)}</b> · pleno até{' '}
            {limits.maxInside} · {formatAmount(limits.maxTotal)}/rodada
          </span>
          <Meter
            thin
            value={exposure}
            max={Math.max(1, cap)}
            label="Quanto as apostas podem custar ao banco"
          />
        </div>
      </section>
      <section className="roulette-desk">
        <RouletteBoard
          mine={draft}
          myId={myId}
          players={players}
          result={phase === 'result' && result ? result.number : null}
          glow={glow}
          disabled={!betting}
          onPlace={(spot) => bets.add([{ spot, units: 1 }], chip)}
          onRemove={(spot) => bets.remove(spot, chip)}
        />
        <div className="roulette-tools play-panel">
          <div className="round-row">
            <ChipPicker chips={limits.chips} value={chip} coins={coins} onChange={setChip} />
            <p className="round-total">
              Na mesa <b>{formatAmount(total)}</b>
            </p>
          </div>
          <AnnouncedBets
            chip={chip}
            disabled={!betting}
            onGlow={setGlow}
            onBet={(chips) => bets.add(chips, chip)}
          />
          <div className="round-row round-actions">
            <BetChanges bets={bets} changes={['undo', 'clear', 'repeat', 'double']} />
            <StartButton table={table} bets={bets} label="Girar já" />
          </div>
        </div>
      </section>
    </div>
  )
}

/**
 * Picks the text by phase. Zero gets no second line, as it counts neither as odd or even nor as
 * low or high; 17 gives "Ímpar · 1 a 18".
 */
function Banner({ table: { phase, deadline, result } }: { table: RouletteRound }) {
  // Stands before the early returns, since React needs the same hooks in the same order at each
  // render.
  const seconds = useDeadlineSeconds(deadline)
  if (phase === 'idle') return <Lines title="Abrindo a mesa..." />
  if (phase === 'running') return <Lines title="Não mais apostas!" isHot />
  // Without a countdown the players are asked to start one. The test is for null, so a count of 0
  // still shows as "0s".
  if (phase === 'betting')
    return seconds === null ? (
      <Lines title="Façam suas apostas" line={'Aperte "Girar já" para começar a contagem'} />
    ) : (
      <Lines title="Girando em" line={`${seconds}s`} />
    )
  // The phase that is left can still come without a result, and the lines below need one.
  if (!result) return null
  const { number } = result
  return (
    <div className="round-banner" data-color={pocketColor(number)} role="status">
      <Shout>
        <b>{number}</b> {pocketColorLabel(number)}
      </Shout>
      {number !== 0 && (
        <small>
          {number % 2 ? 'Ímpar' : 'Par'} · {number <= 18 ? '1 a 18' : '19 a 36'}
        </small>
      )}
    </div>
  )
}

/**
 * An isHot left undefined drops the data-hot attribute altogether, so the stylesheet can go by its
 * presence.
 */
function Lines({ title, line, isHot }: { title: string; line?: string; isHot?: boolean }) {
  return (
    <div className="round-banner" data-hot={isHot}>
      <Shout>{title}</Shout>
      {line && <small>{line}</small>}
    </div>
  )
}
