import { useRef, useState } from 'react'
import { CheckBox } from '#core/ui/controls/check-box.tsx'
import { Tag } from '#core/ui/play/facts.tsx'
import { GoButton } from '#core/ui/play/pieces.tsx'
import { useGameShown } from '#core/ui/play/playing.ts'
import { Sprinkles } from '#core/ui/play/podium.tsx'
import { Scoreboard, ScoreRow } from '#core/ui/play/scoreboard.tsx'
import { classes } from '#core/ui/play/style.ts'
import { Shout } from '#core/ui/play/voices.tsx'
import { useSession } from '#core/session/store.ts'
import { formatAmount } from '#core/text/amounts.ts'
import type { AviatorPlayer, AviatorRound } from '#shared/casino/records.ts'
import { clamp, round1 } from '#shared/numbers.ts'
import { useBets } from '../store.ts'
import { AmountField } from '../widgets/amount-field.tsx'
import { gainOf, useBetAmountValid } from '../widgets/amounts.ts'
import { BetAmountInput } from '../widgets/bet-amount-input.tsx'
import { formatTimes } from '../widgets/formats.ts'
import { useMoves } from '../widgets/use-moves.ts'
import { betOnFlight, cashOutOfFlight } from './actions.ts'
import { useFlightFrames } from './flight-frames.ts'
import { AviatorSky } from './sky.tsx'
import '../widgets/game-board.css'
import './aviator.css'

const HISTORY_SHOWN = 6
const FIRST_BET = 5
const FIRST_AUTO = 2

export function AviatorScreen() {
  const round = useBets(({ aviator }) => aviator)
  const offset = useBets((bets) => bets.offset)
  const myId = useSession(({ user }) => user?.id)
  const root = useRef<HTMLDivElement>(null)
  const mine = round?.players.find(({ userId }) => userId === myId)
  useFlightFrames(root, round, offset, mine)

  const phase = round?.phase ?? 'betting'
  const hasCashedOut = typeof mine?.cashout === 'number'
  return (
    <div
      ref={root}
      className="casino-game aviator"
      data-phase={phase}
      data-cashed={(phase !== 'crashed' && hasCashedOut) || undefined}
    >
      <div className="casino-board">
        {!!round?.history.length && (
          <div className="aviator-history" role="group" aria-label="Últimas quedas">
            {round.history.slice(0, HISTORY_SHOWN).map((crash, at) => (
              <Tag key={at} tone={crash >= 2 ? 'var(--toy-green)' : 'var(--toy-grey)'}>
                {formatTimes(crash)}
              </Tag>
            ))}
          </div>
        )}
        <div className="aviator-sky">
          <AviatorSky />
          <div className="aviator-news">
            {phase === 'betting' ? (
              <div className="aviator-countdown">
                <p>
                  Próxima rodada em <b data-live="seconds" />
                </p>
                <div className="aviator-bar">
                  <i data-live="bar" />
                </div>
              </div>
            ) : (
              <Shout className="aviator-mult" data-live="mult" />
            )}
            {round && <Outcome round={round} mine={mine} />}
          </div>
          {phase !== 'betting' && hasCashedOut && gainOf(mine) > 0 && <Sprinkles />}
        </div>
      </div>
      <div className="casino-side play-panel">
        <Controls phase={phase} mine={mine} />
        {!!round?.players.length && <Players round={round} myId={myId} />}
      </div>
    </div>
  )
}

/** Both can stand together: cashed out in time, and then it was gone. */
function Outcome({ round, mine }: { round: AviatorRound; mine?: AviatorPlayer }) {
  return (
    <div role="status">
      {round.phase !== 'betting' && typeof mine?.cashout === 'number' && (
        <p className="aviator-outcome won play-pop">
          Você sacou em {formatTimes(mine.cashout)} · +{formatAmount(gainOf(mine))}
        </p>
      )}
      {round.phase === 'crashed' && (
        <p className="aviator-outcome lost">Voou para longe em {formatTimes(round.crash ?? 1)}</p>
      )}
    </div>
  )
}

/** Nothing typed means the usual. */
const readAuto = (typed: number) => (typed === 0 ? FIRST_AUTO : clamp(typed, 1.01, 50))

function Controls({ phase, mine }: { phase: AviatorRound['phase']; mine?: AviatorPlayer }) {
  const [bet, setBet] = useState(FIRST_BET)
  const [auto, setAuto] = useState<number | null>(null)
  const isValid = useBetAmountValid(bet)
  const isOpen = phase === 'betting' && !mine
  const { busy, press } = useMoves()
  const steps: Record<string, number> = { ArrowUp: 0.1, ArrowDown: -0.1 }
  const canCashOut = phase === 'flying' && mine?.cashout === null
  // Under a dialog the plane would be gone before the chips are down.
  useGameShown('dialog', phase !== 'crashed' && mine?.cashout === null)
  return (
    <>
      <BetAmountInput value={bet} onChange={setBet} disabled={!isOpen} />
      <div className="aviator-auto">
        <CheckBox
          checked={auto !== null}
          disabled={!isOpen}
          onChange={(isOn) => setAuto(isOn ? FIRST_AUTO : null)}
        >
          Sacar em
        </CheckBox>
        <AmountField
          label="Multiplicador do saque automático"
          sign={null}
          value={auto ?? FIRST_AUTO}
          read={readAuto}
          onChange={setAuto}
          disabled={!isOpen || auto === null}
          onKeyDown={({ key }) => steps[key] && setAuto(readAuto(round1(auto! + steps[key])))}
        />
        x
      </div>
      {canCashOut ? (
        <GoButton
          key="out"
          className="aviator-out"
          disabled={busy}
          onClick={() => void press(cashOutOfFlight)}
        >
          <span>
            Sacar +<span data-live="gain" />
          </span>
        </GoButton>
      ) : mine && phase === 'betting' ? (
        <GoButton key="bet" disabled>
          Aposta: {formatAmount(mine.bet)} · aguarde
        </GoButton>
      ) : (
        <GoButton
          key="bet"
          disabled={busy || phase !== 'betting' || !isValid}
          onClick={() => void press(() => betOnFlight(bet, auto))}
        >
          {phase === 'betting' ? `Apostar ${formatAmount(bet)}` : 'Aguarde a rodada'}
        </GoButton>
      )}
    </>
  )
}

function Players({ round: { players, phase }, myId }: { round: AviatorRound; myId?: string }) {
  return (
    <section className="aviator-players">
      <h3>Nesta rodada ({players.length})</h3>
      <Scoreboard>
        {players.map(({ userId, name, bet, cashout }) => (
          <ScoreRow
            key={userId}
            className={classes(userId === myId && 'mine')}
            name={userId === myId ? 'Você' : name}
            points={formatAmount(bet)}
          >
            {cashout !== null ? (
              <Tag className="won" tone="var(--toy-green)">
                {formatTimes(cashout)}
              </Tag>
            ) : phase === 'crashed' ? (
              <Tag className="lost" tone="var(--toy-red)">
                perdeu
              </Tag>
            ) : (
              <Tag>no ar</Tag>
            )}
          </ScoreRow>
        ))}
      </Scoreboard>
    </section>
  )
}
