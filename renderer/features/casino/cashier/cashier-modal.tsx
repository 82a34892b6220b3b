import { useEffect, useRef, useState } from 'react'
import { PetFigure } from '#art/pet/pet-figure.tsx'
import { formatAmount } from '#core/text/amounts.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Modal } from '#core/ui/dialogs/modal.tsx'
import { Amount } from '#core/ui/play/facts.tsx'
import { GoButton, SegmentedChoice } from '#core/ui/play/pieces.tsx'
import { classes } from '#core/ui/play/style.ts'
import { useRetry } from '#core/ui/play/time.ts'
import { SpeechBubble } from '#core/ui/play/voices.tsx'
import { later, usePet } from '#features/pet/index.ts'
import type { PendingExchange } from '#shared/casino/records.ts'
import { useBets } from '../store.ts'
import { AmountField } from '../widgets/amount-field.tsx'
import { useIsStill, useRestingDrawings } from '../widgets/still.ts'
import { claimExchange, exchange, loadCashier } from './actions.ts'
import { CashierBackScene } from './art/back-scene.tsx'
import { CashierFrontScene } from './art/front-scene.tsx'
import { ExchangeStack } from './exchange-stack.tsx'
import { CASHIER_KEEPER, sayAs } from './keeper.ts'
import './cashier.css'

const CASHIER_TRAY_SHOWN = 3
const NEW_MS = 900
const LOOK_AGAIN_MS = 5000
const NOTHING: PendingExchange[] = []

const MODES = {
  buy: { name: 'Comprar', icon: 'chip', gives: 'coin', currency: 'Moedas', send: 'Trocar por fichas' },
  sell: { name: 'Vender', icon: 'coin', gives: 'chip', currency: 'Fichas', send: 'Trocar por moedas' },
} as const
type Mode = keyof typeof MODES

/** Coins for chips and back, at the window of Seu Trocado. */
export function CashierModal({ onClose }: { onClose: () => void }) {
  const root = useRef<HTMLDivElement>(null)
  const isStill = useIsStill()
  useRestingDrawings(root, isStill)
  useEffect(() => void loadCashier(), [])
  const isTrayKnown = useBets(({ cashier }) => cashier !== null)
  // Who has something waiting there would take it for lost.
  useRetry(isTrayKnown ? null : LOOK_AGAIN_MS, () => void loadCashier())
  const coins = usePet(({ pet }) => pet?.coins ?? 0)
  const chips = usePet(({ pet }) => pet?.chips ?? 0)
  const [mode, setMode] = useState<Mode>('buy')
  const [amount, setAmount] = useState(0)
  const [counting, setCounting] = useState<number | null>(null)
  const [added, setAdded] = useState<string[]>([])
  const [line, setLine] = useState(() => sayAs('idle'))
  const isRunning = useRef(false)

  const { gives, currency, send } = MODES[mode]
  const balance = mode === 'buy' ? coins : chips
  const isValid = amount > 0 && amount <= balance

  async function give(): Promise<void> {
    if (isRunning.current) return
    if (!isValid) return setLine(sayAs(amount > 0 ? 'short' : 'zero'))
    isRunning.current = true
    setCounting(amount)
    const onTray = await exchange({ kind: mode, amount })
    isRunning.current = false
    setCounting(null)
    if (!onTray) return
    // The next sum may have been typed meanwhile.
    setAmount((now) => (now === amount ? 0 : now))
    setLine(sayAs('done'))
    setAdded(onTray.map(({ id }) => id))
    later(NEW_MS, () => setAdded([]))
  }

  return (
    <Modal
      mood="casino"
      calm={isStill}
      size="lg"
      className="cx-modal"
      label="Caixa"
      title=""
      onClose={onClose}
    >
      <div ref={root} className="cx-window">
        <CashierBackScene />
        <div className={classes('cx-keeper', counting !== null && 'is-counting')}>
          <PetFigure
            appearance={CASHIER_KEEPER}
            accessories={['cartola', 'gravata']}
            size={150}
            stage={0}
            calm
            mood={counting === null ? 'happy' : 'excited'}
          />
        </div>
        <CashierFrontScene />
        <div className="cx-shelf" role="group" aria-label="O que você entrega">
          {counting !== null ? (
            <ExchangeStack kind={gives} amount={counting} className="cx-moving" />
          ) : (
            amount > 0 && <ExchangeStack kind={gives} amount={amount} />
          )}
        </div>
        <SpeechBubble className="cx-line" tail="22px" aria-live="polite">
          {line}
        </SpeechBubble>
        <Tray added={added} onClaimed={() => setLine(sayAs('claim'))} />
      </div>
      <div className="cx-desk">
        <SegmentedChoice
          label="Tipo de troca"
          value={mode}
          options={['buy', 'sell'] as const}
          onChange={setMode}
          format={(one) => (
            <span className="cx-mode">
              <Icon name={MODES[one].icon} size={16} /> {MODES[one].name}
            </span>
          )}
        />
        <div className="cx-amount">
          <AmountField
            className="grow"
            grouped
            autoFocus
            label={`${currency} a entregar`}
            placeholder={currency}
            sign={<Icon name={gives} size={18} />}
            value={amount}
            onChange={setAmount}
            // Also while the button is disabled: the keeper says why.
            onKeyDown={({ key }) => key === 'Enter' && void give()}
            invalid={amount > 0 && !isValid}
          />
          <button
            type="button"
            className="btn secondary"
            disabled={balance <= 0}
            onClick={() => setAmount(balance)}
          >
            Tudo
          </button>
        </div>
        <GoButton busy={counting !== null} disabled={!isValid} onClick={give}>
          {send}
        </GoButton>
        <Balances chips={chips} coins={coins} />
      </div>
    </Modal>
  )
}

function Balances({ chips, coins }: { chips: number; coins: number }) {
  const waiting = useBets(({ cashier }) => cashier?.pending.length)
  return (
    <div className="cx-balances">
      <Amount value={chips} unit="chips" />
      <Amount value={coins} />
      {waiting === 0 && <small className="muted">Bandeja vazia</small>}
      {!!waiting && <b>Clique para pegar</b>}
    </div>
  )
}

/** What waits to be fetched. */
function Tray({ added, onClaimed }: { added: string[]; onClaimed: () => void }) {
  const pending = useBets(({ cashier }) => cashier?.pending ?? NOTHING)
  const [taking, setTaking] = useState<string[]>([])

  async function claim(id: string): Promise<void> {
    if (taking.includes(id)) return
    setTaking((ids) => [...ids, id])
    const isMine = await claimExchange(id)
    setTaking((ids) => ids.filter((one) => one !== id))
    if (isMine) onClaimed()
  }

  return (
    <div className="cx-shelf cx-tray" role="group" aria-label="O que você recebe">
      {pending.slice(0, CASHIER_TRAY_SHOWN).map(({ id, kind, amount }) => {
        const gets = kind === 'buy' ? 'chip' : 'coin'
        return (
          <button
            key={id}
            type="button"
            title="Clique para pegar"
            className={classes(
              `is-${gets}`,
              added.includes(id) && 'is-new',
              taking.includes(id) && 'is-taking',
            )}
            onClick={() => void claim(id)}
          >
            <ExchangeStack kind={gets} amount={amount} />
            <Amount value={amount} unit={gets === 'chip' ? 'chips' : 'coins'} />
          </button>
        )
      })}
      {pending.length > CASHIER_TRAY_SHOWN && (
        <span className="play-chip">+{formatAmount(pending.length - CASHIER_TRAY_SHOWN)}</span>
      )}
    </div>
  )
}
