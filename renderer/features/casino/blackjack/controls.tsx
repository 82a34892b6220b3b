import { useEffect, useRef, useState } from 'react'
import { formatAmount } from '#core/text/amounts.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Amount } from '#core/ui/play/facts.tsx'
import { GoButton } from '#core/ui/play/pieces.tsx'
import { PanelTitle } from '#core/ui/play/stage.tsx'
import type { BlackjackSeat, BlackjackTable } from '#shared/casino/records.ts'
import { ChipPicker } from '../rounds/chip-picker.tsx'
import { useBetAmountValid, useChips } from '../widgets/amounts.ts'
import { BetAmountInput } from '../widgets/bet-amount-input.tsx'
import type { Moves } from '../widgets/use-moves.ts'
import { betOnHand, play, type PlayerAction } from './actions.ts'
import { TableStatus } from './status.tsx'
import { activeHand, choicesOf } from './turn.ts'

const TABLE_CHIP_VALUES = [1, 5, 10, 25, 50, 100] as const

interface TableControlsProps extends Pick<Moves, 'busy' | 'press'> {
  table: BlackjackTable
  mySeat: BlackjackSeat | null
}

export function TableControls({ table, mySeat, busy, press }: TableControlsProps) {
  const [bet, setBet] = useState(5)
  const chips = useChips()
  const isValid = useBetAmountValid(bet)
  const { canBet, canAct, canDouble, canSplit } = choicesOf(table, mySeat, chips)
  const desk = useRef<HTMLElement>(null)
  const isSeated = mySeat !== null
  // The table or seat that was pressed is gone, and the keyboard with it. Near it, Enter would leave or send a reaction.
  useEffect(() => {
    if (document.activeElement === document.body) desk.current!.focus({ preventScroll: true })
  }, [isSeated])
  const act = (action: PlayerAction) => void press(() => play(table.id, action))
  return (
    <section ref={desk} className="casino-side play-panel blackjack-controls" aria-label="Controles da mesa">
      <PanelTitle icon="clock">
        <TableStatus table={table} />
      </PanelTitle>
      {mySeat ? (
        <p className="blackjack-balance">
          <span className="grow">Saldo</span> <Amount value={chips} unit="chips" />
        </p>
      ) : (
        <p>Sente-se para jogar</p>
      )}
      {canBet && (
        <>
          <ChipPicker
            label="Escolher ficha para aposta"
            chips={TABLE_CHIP_VALUES}
            value={bet}
            coins={chips}
            onChange={setBet}
            disabled={busy}
          />
          <BetAmountInput value={bet} onChange={setBet} disabled={busy} />
          <GoButton disabled={busy || !isValid} onClick={() => void press(() => betOnHand(table.id, bet))}>
            Apostar {formatAmount(bet)}
          </GoButton>
        </>
      )}
      {canAct && (
        <div className="blackjack-actions">
          <button type="button" className="btn play-go" disabled={busy} onClick={() => act('hit')}>
            <Icon name="plus" size={18} /> Pedir
          </button>
          <button type="button" className="btn secondary" disabled={busy} onClick={() => act('stand')}>
            <Icon name="x" size={18} /> Parar
          </button>
          {canDouble && (
            <button type="button" className="btn secondary" disabled={busy} onClick={() => act('double')}>
              Dobrar (+{formatAmount(activeHand(mySeat!).bet)})
            </button>
          )}
          {canSplit && (
            <button type="button" className="btn secondary" disabled={busy} onClick={() => act('split')}>
              <Icon name="copy" size={16} /> Dividir (+{formatAmount(mySeat!.bet)})
            </button>
          )}
        </div>
      )}
      {mySeat && !canBet && !canAct && <p className="hint">Aguarde a próxima rodada para apostar de novo.</p>}
    </section>
  )
}
