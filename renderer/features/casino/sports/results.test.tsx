import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { api } from '#core/net/api.ts'
import { setWindowHidden } from '#core/graphics/frames.ts'
import { networkError } from '#core/net/errors.ts'
import { Stage } from '#core/ui/play/stage.tsx'
import { openModal } from '#core/ui/store.ts'
import type { AviatorRound } from '#shared/casino/records.ts'
import type { SportsTicket } from '#shared/casino/sports-records.ts'
import { flight, sportsTicket } from '../../../../test/casino.ts'
import { click, press, render } from '../../../../test/dom.tsx'
import { ana } from '../../../../test/records.ts'
import { enter } from '../../../../test/signed-in.ts'
import { AviatorScreen } from '../aviator/aviator-screen.tsx'
import { useBets } from '../store.ts'
import { loadUnseenSportsResults, nextResult, onBetSportResult } from './results.ts'
import { SportsResultPopup } from './results-popup.tsx'
import { useSportsBets } from './store.ts'

const bet = (id: string, s: SportsTicket['s'], more: Partial<SportsTicket> = {}) =>
  sportsTicket({ id, s, mk: 'gols', ol: 'Mais', title: 'Bahia x Vitória', ...more })
const shown = () => document.querySelector('.sports-win, .sports-note')?.textContent
const pass = (ms: number) => act(async () => vi.advanceTimersByTime(ms))
let post: ReturnType<typeof vi.spyOn>

beforeEach(() => {
  vi.useFakeTimers()
  post = vi.spyOn(api, 'post').mockResolvedValue(undefined)
  useSportsBets.setState({ r: [], seen: [] })
})

test('a win waits for the user, what comes after it goes by itself', async () => {
  onBetSportResult({ bets: [bet('1', 'won', { pay: 25.5 }), bet('2', 'lost'), bet('3', 'refunded')] })
  vi.spyOn(api, 'get').mockResolvedValue({ bets: [bet('2', 'lost'), bet('4', 'lost')] })
  await loadUnseenSportsResults()
  await render(<SportsResultPopup />)
  await pass(60_000)
  expect(shown()).toContain('+15,50')
  expect(shown()).toContain('Apostou 10, voltaram 25,50. Já está nas suas fichas.')
  expect(document.activeElement!.textContent).toBe('Próximo (3)')
  await click('Próximo (3)')
  expect(post).toHaveBeenLastCalledWith('/bets/sports/seen', { ids: ['1'] })
  expect(shown()).toContain('Não foi dessa vez: −10Mais · Total de gols · Bahia x Vitória')
  await pass(3_999)
  expect(shown()).toContain('Não foi')
  await pass(1)
  expect(shown()).toContain('Devolvemos 10 fichas')
  await pass(4_999)
  await click('Fechar')
  await pass(3_999)
  expect(useSportsBets.getState().r).toHaveLength(1)
  await pass(1)
  expect(shown()).toBeUndefined()
})

test('a result that was closed without a connection isn’t shown again', async () => {
  const won = bet('1', 'won')
  onBetSportResult({ bets: [won] })
  post.mockRejectedValueOnce(networkError())
  nextResult()
  vi.spyOn(api, 'get').mockResolvedValue({ bets: [won, bet('2', 'lost')] })
  await loadUnseenSportsResults()
  expect(useSportsBets.getState().r.map(({ id }) => id)).toEqual(['2'])
  expect(post.mock.calls).toEqual([1, 2].map(() => ['/bets/sports/seen', { ids: ['1'] }]))
})

test('a win waits until the chips of a flight are down', async () => {
  const mine = { userId: ana.id, name: 'Ana', bet: 10, cashout: null, payout: null }
  const fly = (phase: AviatorRound['phase']) =>
    act(async () => useBets.setState({ aviator: flight({ phase, players: [mine] }) }))
  enter()
  await fly('betting')
  await render(
    <>
      <AviatorScreen />
      <SportsResultPopup />
    </>,
  )
  await act(async () => onBetSportResult({ bets: [bet('1', 'won')] }))
  expect(shown()).toBeUndefined()
  await fly('flying')
  expect(shown()).toBeUndefined()
  await fly('crashed')
  expect(shown()).toContain('Acertou!')
})

test('a win waits while a game fills the call, until the user opens something over it', async () => {
  onBetSportResult({ bets: [bet('1', 'won')] })
  await render(
    <>
      <Stage />
      <SportsResultPopup />
    </>,
  )
  expect(shown()).toBeUndefined()
  await act(async () => openModal({ kind: 'pet' }))
  expect(shown()).toContain('Acertou!')
})

test('a note waits while the window is hidden', async () => {
  onBetSportResult({ bets: [bet('1', 'lost')] })
  await render(<SportsResultPopup />)
  await pass(3_000)
  setWindowHidden(true)
  await pass(60_000)
  setWindowHidden(false)
  await pass(999)
  expect(shown()).toContain('Não foi')
  await pass(1)
  expect(shown()).toBeUndefined()
})

test('a win leaves the focus to somebody who is writing', async () => {
  const page = await render(<input />)
  page.querySelector('input')!.focus()
  await press('a')
  onBetSportResult({ bets: [bet('1', 'won')] })
  await render(<SportsResultPopup />)
  expect(shown()).toContain('Oba!')
  expect(document.activeElement!.tagName).toBe('INPUT')
})
