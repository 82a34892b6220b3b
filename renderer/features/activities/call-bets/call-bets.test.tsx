import { act } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { useUi } from '#core/ui/store.ts'
import type { CallPool } from '#shared/call-games/call-bets.ts'
import { buttons, click, lockMouse, render, toasts, type } from '../../../../test/dom.tsx'
import { ana, bruno } from '../../../../test/records.ts'
import { answer, enter } from '../../../../test/signed-in.ts'
import { PoolChip } from './pool-chip.tsx'
import { PoolsPanel } from './pools-panel.tsx'
import { loadCallPools, NO_POOLS, onCallPool, openPoolPanel, useCallPools } from './store.ts'

/** The server's clock is an hour ahead. */
const serverNow = () => Date.now() + 3_600_000
const poolOf = (more: Partial<CallPool> = {}): CallPool => ({
  id: '1',
  channelId: '5',
  creatorId: bruno.id,
  title: 'Quem vence?',
  options: ['Eu', 'Tu'],
  stake: 2.5,
  status: 'open',
  openedAt: serverNow(),
  closesAt: serverNow() + 300_000,
  serverTime: serverNow(),
  entries: [],
  votes: [],
  winner: null,
  ...more,
})
const push = (more?: Partial<CallPool>) => act(async () => onCallPool(poolOf(more)))
const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))
const text = (selector: string) => document.querySelector(selector)?.textContent

beforeEach(() => {
  vi.useFakeTimers()
  enter()
  answer({})
  useCall.setState({ channelId: '5', status: 'connected' })
  useCallPools.setState(NO_POOLS)
})
afterEach(() => void vi.useRealTimers())

test('a settled bet is final, and stays in sight in its call', async () => {
  const held = () => Object.values(useCallPools.getState().m).map(({ serverTime }) => serverTime)
  await push({ serverTime: 5 })
  await push({ serverTime: 4 })
  expect(held()).toEqual([5])
  await push({ serverTime: 6, status: 'done' })
  await push({ serverTime: 7 })
  await push({ serverTime: 8, id: '2' })
  expect(held()).toEqual([6, 8])
  answer({ 'GET /call-pools': () => [] })
  await loadCallPools()
  expect(held()).toEqual([6])
})

test("only a bet of the user's call opens the panel, and only their own result does", async () => {
  await push({ id: '2', channelId: '6' })
  await push({ id: '2', channelId: '6', status: 'done' })
  expect(useCallPools.getState().show).toBe(false)
  await push()
  expect(useCallPools.getState()).toMatchObject({ show: true, sel: '1' })
  expect(toasts()).toEqual(['bruno abriu uma aposta: Quem vence?'])
})

test('a bet opens no panel over a game that has the mouse', async () => {
  lockMouse()
  await push()
  expect([useCallPools.getState().show, toasts()]).toEqual([false, ['bruno abriu uma aposta: Quem vence?']])
})

test('the time left counts from when the bet came, not from when it is looked at', async () => {
  await push()
  await wait(120_000)
  await render(<PoolsPanel />)
  expect(text('[role=timer]')).toBe('3:00')
  expect(buttons('button.pool-answer')).toHaveLength(2)
  await wait(181_000)
  expect([text('[role=timer]'), buttons('button.pool-answer')]).toEqual(['0:00', []])
})

test.each([
  [{ outcome: 'win', winner: 0 }, 5, 'Deu A: Eu. Você levou 5 moedas!', 'Você acertou e levou 5 moedas!'],
  [
    { outcome: 'win', winner: 1 },
    0,
    'Deu B: Tu. Você perdeu 2,5 moedas.',
    'Não foi dessa vez: 2,5 moedas a menos.',
  ],
  [
    { outcome: 'void' },
    2.5,
    'A turma desfez a aposta. Cada um recebeu o que pagou.',
    'Aposta desfeita: 2,5 moedas de volta.',
  ],
])('the votes are counted before the result %j is told', async (result, payout, shown, told) => {
  await push({ status: 'voting', entries: [{ userId: ana.id, pick: 0 }] })
  await render(<PoolsPanel />)
  await push({ status: 'done', entries: [{ userId: ana.id, pick: 0, payout }], ...result })
  await wait(1399)
  expect([text('.pool-phase .play-tag'), toasts()]).toEqual(['Contando os votos…', []])
  await wait(1)
  expect([text('.pool-result'), toasts()]).toEqual([shown, [`${told} Quem vence?`]])
})

test('the form wants different answers and a whole coin, and leads to the new bet', async () => {
  const open = vi.fn((body: object) => poolOf({ ...body, creatorId: ana.id }))
  answer({ 'POST /call-pools': (body) => open(body) })
  await act(async () => openPoolPanel(true))
  await render(<PoolsPanel />)
  const fill = async (fields: Record<string, string>) => {
    for (const [label, value] of Object.entries(fields)) await type(`[aria-label="${label}"]`, value)
    await click('Abrir aposta')
  }
  await fill({ 'Título da aposta': ' Chove? ', 'Resposta A': 'Sim', 'Resposta B': 'SIM ' })
  // A friend was faster, and the call stopped for a moment, which costs nobody what they have written.
  await push({ id: '2' })
  await act(async () => useCall.setState({ status: 'reconnecting' }))
  await act(async () => useCall.setState({ status: 'connected' }))
  await fill({ 'Resposta B': 'Não', 'Valor da aposta': '0,5' })
  await fill({ 'Valor da aposta': '1.500,5' })
  expect(open.mock.calls).toEqual([[{ title: 'Chove?', options: ['Sim', 'Não'], stake: 1500.5, minutes: 5 }]])
  expect(buttons()).toContain('Desfazer a aposta')
  await push({ creatorId: ana.id, entries: [{ userId: bruno.id, pick: 0 }] })
  expect(buttons()).not.toContain('Desfazer a aposta')
})

test('a form that the panel shows for want of bets is not lost when a friend opens one', async () => {
  await act(async () => openPoolPanel())
  await render(
    <>
      <PoolsPanel />
      <PoolChip channelId="5" />
    </>,
  )
  await type('[aria-label="Título da aposta"]', 'Chove?')
  await push()
  expect(document.querySelector<HTMLInputElement>('[aria-label="Título da aposta"]')?.value).toBe('Chove?')
  // Nor by closing the panel, or by a look at the friend's, before a question.
  await click('Fechar')
  await click('Quem vence?')
  expect(useUi.getState().modals).toMatchObject([{ kind: 'confirm' }, { kind: 'confirm' }])
  expect(useCallPools.getState()).toMatchObject({ show: true, making: true })
})

test('a double click opens a bet or joins it, and does not undo it or vote as well', async () => {
  const mine = { creatorId: ana.id, serverTime: serverNow() + 1 }
  const joined = {
    entries: [ana, bruno].map(({ id }, pick) => ({ userId: id, pick })),
    status: 'voting' as const,
  }
  const asked = answer({
    'POST /call-pools': () => poolOf(mine),
    'POST /call-pools/1/join': () => poolOf({ ...mine, ...joined }),
  })
  await act(async () => openPoolPanel(true))
  await render(<PoolsPanel />)
  const fields = { 'Título da aposta': 'Chove?', 'Resposta A': 'Sim', 'Resposta B': 'Não' }
  for (const [label, value] of Object.entries(fields)) await type(`[aria-label="${label}"]`, value)
  await click('Abrir aposta', 0, 1)
  await click('Desfazer a aposta', 0, 2)
  const [answerA] = buttons('button.pool-answer')
  await click(answerA, 0, 1)
  await click(buttons('button.pool-answer')[0], 0, 2)
  expect(asked.slice(-2)).toEqual(['POST /call-pools', 'POST /call-pools/1/join'])
})
