import { useState } from 'react'
import { api } from '#core/net/api.ts'
import { plural, ungrouped, wordFor } from '#core/text/amounts.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import { useLoad } from '#core/ui/loading/use-load.ts'
import { Amount } from '#core/ui/play/facts.tsx'
import { GoButton } from '#core/ui/play/pieces.tsx'
import { useActivePet } from '#features/pet/index.ts'
import { clamp, roundCents } from '#shared/numbers.ts'
import type { CashQuote } from '#shared/world/farm/answers.ts'
import { type FarmState, MAX_CASH_ESPIGAS } from '#shared/world/farm/state.ts'
import { formatEspigas } from '../../screen/panels/amounts.ts'
import { Espigas } from '../../screen/panels/espigas.tsx'
import { Note } from '../../screen/panels/note.tsx'
import * as farm from '../../stores/farm-actions.ts'
import { shopSuccess } from './use-purchase.ts'
import './cash-desk.css'

const PRESETS = [100, 500, 1000, 5000]

const coinsText = (coins: number) => plural(roundCents(coins), 'moeda', 'moedas')

/** What the day's exchange is, and how to ask again. Undefined until it is known; without an answer the desk is closed. */
function useCashQuote() {
  const { value, error, reload } = useLoad(() => api.get('/farm/@me/shop/cash'), [])
  const quote: CashQuote | undefined = error ? { rate: 0, bank: 'depleted' } : value
  return [quote, reload] as const
}

function ruleOf(quote: CashQuote | undefined, isClosed: boolean): string {
  if (!quote) return 'Vendo o câmbio de hoje...'
  if (isClosed) return 'O banco está sem reservas: hoje o Seu Tonico não troca nada.'
  const end = quote.bank === 'healthy' ? '.' : ' (o banco está apertado e paga menos).'
  return `Hoje: cada 100 Espigas viram ${formatEspigas(roundCents(100 * quote.rate))} moedas${end}`
}

/** The farm's money becomes the pet's coins. */
export function CashDeskPanel({ s: { espigas } }: { s: FarmState }) {
  const [quote, refresh] = useCashQuote()
  const [text, setText] = useState('')
  const { busy, submit } = useSubmit()
  const coins = useActivePet()?.coins ?? 0
  const whole = Math.floor(espigas)
  const most = Math.min(whole, MAX_CASH_ESPIGAS)
  const amount = clamp(Math.floor(Number(ungrouped(text))) || 0, 0, most)
  const out = roundCents(amount * (quote?.rate ?? 0))
  const left = roundCents(Math.max(0, espigas - amount))
  const isClosed = quote !== undefined && (quote.bank === 'depleted' || quote.rate <= 0)

  const fill = (wanted: number) => setText(String(Math.min(wanted, most)))
  function exchange(): void {
    if (amount < 1 || isClosed) return
    void submit(async () => {
      const answer = await farm.cash(amount)
      refresh()
      // Also when only the answer was lost: the next Enter would exchange as much again.
      setText('')
      if (answer)
        shopSuccess(`${plural(amount, 'Espiga virou', 'Espigas viraram')} ${coinsText(answer.paid)}`)
    })
  }

  return (
    <>
      <div className="cash-desk">
        <div>
          <small>Sai da fazenda</small>
          <Espigas amount={amount} size={24} />
          <p>
            {wordFor(left, 'fica', 'ficam')} {plural(left, 'Espiga', 'Espigas')}
          </p>
        </div>
        <Icon name="chevronRight" size={28} />
        <div data-closed={isClosed || undefined}>
          <small>Entra na carteira</small>
          {quote ? <Amount value={out} format={formatEspigas} /> : <span className="amount">...</span>}
          <p>fica com {coinsText(coins + out)}</p>
        </div>
      </div>
      <p className="cash-rule" role="status">
        {ruleOf(quote, isClosed)}
      </p>
      <div className="cash-amount">
        <input
          className="input"
          type="number"
          min={1}
          max={most}
          placeholder="Quantas Espigas trocar"
          aria-label="Quantas Espigas trocar"
          value={text}
          onChange={(event) => setText(event.target.value)}
          // Scrolling past it would change the amount.
          onWheel={(event) => event.currentTarget.blur()}
          onKeyDown={(event) => {
            if (event.key === 'Enter') exchange()
          }}
        />
        {PRESETS.filter((preset) => preset < whole).map((preset) => (
          <button
            key={preset}
            type="button"
            className="btn sm secondary"
            disabled={busy}
            onClick={() => fill(preset)}
          >
            {formatEspigas(preset)}
          </button>
        ))}
        <button
          type="button"
          className="btn sm secondary"
          disabled={busy || whole < 2}
          onClick={() => fill(Math.floor(whole / 2))}
        >
          Metade
        </button>
        <button
          type="button"
          className="btn sm secondary"
          disabled={busy || whole < 1}
          onClick={() => fill(whole)}
        >
          Tudo
        </button>
      </div>
      <GoButton busy={busy} disabled={isClosed || !quote || amount < 1} onClick={exchange}>
        {amount > 0 && quote
          ? `Entregar ${plural(amount, 'Espiga', 'Espigas')} e receber ${coinsText(out)}`
          : 'Escolha quantas Espigas trocar'}
      </GoButton>
      <Note icon="bank">
        Quem paga é o banco do Bramblo: quando ele aperta, o câmbio cai, e sem reservas o caixa fecha. Lembre
        de deixar Espigas para as sementes!
      </Note>
    </>
  )
}
