import { useEffect, useState } from 'react'
import { api } from '#core/net/api.ts'
import { ApiError } from '#core/net/errors.ts'
import { formatAmount } from '#core/text/amounts.ts'
import { reportError } from '#core/ui/report-error.ts'
import { showToast } from '#core/ui/store.ts'
import './test-balance.css'

const LOCAL_SERVER_PATTERN = /^https?:\/\/(127\.0\.0\.1|localhost)(:\d+)?$/
const POLL_MS = 5_000

/** What was typed, with a comma or a point; null for what is no number. */
function readAmount(text: string): number | null {
  const amount = Number(text.replace(',', '.'))
  return text.trim() && Number.isFinite(amount) ? amount : null
}

/** Sets the bank's balance of a server on this computer, to try the casino with. */
export function TestBalanceEditor() {
  const [balance, setBalance] = useState<number | null>(null)
  const [typed, setTyped] = useState<string | null>(null)
  useEffect(() => {
    if (!LOCAL_SERVER_PATTERN.test(api.baseUrl)) return
    const ending = new AbortController()
    const ask = async () => {
      try {
        setBalance((await api.get<{ balance: number }>('/dev/bank', ending.signal)).balance)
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

  const save = async (text: string) => {
    const wanted = readAmount(text)
    if (wanted === null) return
    try {
      const answer = await api.put<{ balance: number }>('/dev/bank', { balance: wanted })
      setBalance(answer.balance)
      showToast(`Saldo do banco: ${formatAmount(answer.balance)}`, 'success')
    } catch (error) {
      reportError(error)
    }
  }
  return (
    <label className="test-balance" title="Modo teste: saldo do banco (Enter para trocar)">
      Banco
      <input
        inputMode="decimal"
        value={typed ?? formatAmount(balance)}
        onFocus={() => setTyped(String(balance))}
        onBlur={() => setTyped(null)}
        onChange={(event) => setTyped(event.currentTarget.value)}
        onKeyDown={({ key, currentTarget }) => {
          if (key === 'Enter') void save(currentTarget.value)
          if (key === 'Enter' || key === 'Escape') currentTarget.blur()
        }}
      />
    </label>
  )
}
