import { useEffect, useState } from 'react'
import { api } from '#core/net/api.ts'
import { ApiError } from '#core/net/errors.ts'
import { formatAmount, ungrouped } from '#core/text/amounts.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { showToast } from '#core/ui/store.ts'
import { patchPet, usePet } from '#features/pet/index.ts'
import './test-balance.css'

const POLL_MS = 5_000

/** What was typed, "50.000" and "0,5" included; null for what is no number. */
function readAmount(text: string): number | null {
  const amount = Number(ungrouped(text).replace(',', '.'))
  return text.trim() && Number.isFinite(amount) ? amount : null
}

/** Sets the bank's balance and the user's own on a server of this computer, to try the casino with. */
export function TestBalanceEditor() {
  const [balance, setBalance] = useState<number | null>(null)
  const coins = usePet(({ pet }) => pet?.coins)
  useEffect(() => {
    const ending = new AbortController()
    const ask = async () => {
      try {
        setBalance((await api.get('/dev/bank', ending.signal)).balance)
      } catch (error) {
        // This server has no bank.
        if (error instanceof ApiError && error.status === 404) clearInterval(timer)
      }
    }
    const timer = setInterval(() => void ask(), POLL_MS)
    void ask()
    return () => {
      ending.abort()
      clearInterval(timer)
    }
  }, [])
  if (balance === null) return null

  const saveBalance = async (wanted: number) => {
    const answer = await api.put('/dev/bank', { balance: wanted })
    setBalance(answer.balance)
    showToast(`Saldo do banco: ${formatAmount(answer.balance)}`, 'success')
  }
  const saveCoins = async (wanted: number) => {
    const answer = await api.put('/dev/coins', { coins: wanted })
    patchPet({ coins: answer.coins })
    showToast(`Meu saldo: ${formatAmount(answer.coins)}`, 'success')
  }
  return (
    <div className="test-balance">
      <BalanceField
        label="Banco"
        title="Modo teste: saldo do banco (Enter para trocar)"
        amount={balance}
        save={saveBalance}
      />
      {coins !== undefined && (
        <BalanceField
          label="Saldo"
          title="Modo teste: meu saldo de moedas (Enter para trocar)"
          amount={coins}
          save={saveCoins}
        />
      )}
    </div>
  )
}

interface BalanceFieldProps {
  label: string
  title: string
  amount: number
  save: (wanted: number) => Promise<void>
}

function BalanceField({ label, title, amount, save }: BalanceFieldProps) {
  const [typed, setTyped] = useState<string | null>(null)
  const submit = (text: string) => {
    const wanted = readAmount(text)
    if (wanted !== null) save(wanted).catch(reportError)
  }
  return (
    <label title={title}>
      {label}
      <input
        inputMode="decimal"
        value={typed ?? formatAmount(amount)}
        onFocus={() => setTyped(String(amount))}
        onBlur={() => setTyped(null)}
        onChange={(event) => setTyped(event.currentTarget.value)}
        onKeyDown={({ key, currentTarget }) => {
          if (key === 'Enter') submit(currentTarget.value)
          if (key === 'Enter' || key === 'Escape') currentTarget.blur()
        }}
      />
    </label>
  )
}
