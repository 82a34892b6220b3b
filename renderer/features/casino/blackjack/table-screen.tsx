import { useEffect } from 'react'
import { PetFigure } from '#art/pet/pet-figure.tsx'
import { useSession } from '#core/session/store.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { useIsHere } from '#core/ui/loading/use-is-here.ts'
import { useGameShown } from '#core/ui/play/playing.ts'
import { Sprinkles } from '#core/ui/play/podium.tsx'
import { useEvery } from '#core/ui/play/time.ts'
import { SpeechBubble } from '#core/ui/play/voices.tsx'
import { BLACKJACK_DEALERS } from '#shared/casino/blackjack.ts'
import type { BlackjackSeat, BlackjackTable } from '#shared/casino/records.ts'
import { openTable, setPetChips } from '../actions.ts'
import { useBets } from '../store.ts'
import { gainOf } from '../widgets/amounts.ts'
import { useMoves } from '../widgets/use-moves.ts'
import { getUp, sitDown } from './actions.ts'
import { BlackjackHand } from './cards.tsx'
import { TableControls } from './controls.tsx'
import { ChipRack, TableDecor } from './decor.tsx'
import { ReactionStream, TableReactionBar } from './reactions.tsx'
import { ScaleBox } from './scale-box.tsx'
import { TableSeat } from './seat.tsx'
import { TableStatus } from './status.tsx'
import { tableTheme } from './themes.ts'
import '../widgets/game-board.css'
import './table.css'

const REFRESH_MS = 15_000
const STAGE_WIDTH = 680

export function BlackjackTableScreen({ table, onBack }: { table: BlackjackTable; onBack: () => void }) {
  const myId = useSession(({ user }) => user?.id)
  const { busy, submit, press } = useMoves()
  const isHere = useIsHere()
  const { id, name, seats, phase, dealerCards } = table
  const mySeat = seats.find((seat) => seat?.userId === myId) ?? null
  const myChips = mySeat?.coins
  // Under a dialog the time to decide would run out, and the hand stand as it is.
  useGameShown('dialog', !!mySeat && mySeat.status !== 'idle' && phase !== 'settled')
  useEvery(REFRESH_MS, () => void openTable(id))
  useEffect(() => {
    if (myChips !== undefined) setPetChips(myChips)
  }, [phase, myChips])

  const sit = () => press(() => sitDown(id))
  return (
    <div className={`blackjack-table is-${tableTheme(table).style}`}>
      <header className="blackjack-head">
        <button type="button" className="btn sm secondary" onClick={onBack}>
          <Icon name="chevronLeft" size={16} /> Mesas
        </button>
        <h4 className="grow cut">{name}</h4>
        <TableReactionBar />
        {mySeat ? (
          <BusyButton
            className="btn sm secondary"
            disabled={busy}
            onClick={async () => {
              await submit(() => getUp(id))
              // They may have gone to another table already.
              if (isHere()) onBack()
            }}
          >
            <Icon name="door" size={16} /> Levantar
          </BusyButton>
        ) : (
          <button type="button" className="btn sm" disabled={busy || seats.every(Boolean)} onClick={sit}>
            Sentar à Mesa
          </button>
        )}
      </header>
      <div className="casino-game">
        <div className="casino-board">
          <ScaleBox designWidth={STAGE_WIDTH}>
            <div className="blackjack-stage">
              <Dealer table={table} />
              <div className="blackjack-felt">
                <BlackjackHand cards={dealerCards} />
                <p className="felt-print">
                  ★ BLACKJACK PAYS 3 TO 2 ★<small>Crupiê compra até 16 e para em qualquer 17</small>
                </p>
                <span className="play-chip felt-status" data-phase={phase}>
                  <TableStatus table={table} />
                </span>
                <div className="felt-seats">
                  {seats.map((seat, index) => (
                    <TableSeat
                      key={index}
                      {...{ table, seat, index }}
                      isMine={seat !== null && seat === mySeat}
                      onSit={busy || mySeat ? undefined : sit}
                      hint={mySeat ? 'Lugar vago' : 'Clique para sentar'}
                    />
                  ))}
                </div>
              </div>
              <TableDecor id={id} />
              {phase === 'settled' && mySeat && hasWon(mySeat) && <Sprinkles />}
              <ReactionStream />
            </div>
          </ScaleBox>
        </div>
        <TableControls {...{ table, mySeat, busy, press }} />
      </div>
    </div>
  )
}

/** After a split both hands count. */
const hasWon = (seat: BlackjackSeat): boolean =>
  gainOf(seat) + (seat.splitHand ? gainOf(seat.splitHand) : 0) > 0

function Dealer({ table }: { table: BlackjackTable }) {
  const say = useBets(({ dealerSay }) => dealerSay)
  const dealer = BLACKJACK_DEALERS[table.dealer] ?? BLACKJACK_DEALERS[0]
  return (
    <div className="blackjack-dealer">
      <ChipRack />
      <PetFigure {...dealer} size={170} mood={table.phase === 'settled' ? 'happy' : 'idle'} />
      <div aria-live="polite">
        {say && (
          <SpeechBubble key={say.at} tail="14%">
            <b>{say.dealer}:</b> {say.text}
          </SpeechBubble>
        )}
      </div>
    </div>
  )
}
