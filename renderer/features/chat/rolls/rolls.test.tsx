import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { api } from '#core/net/api.ts'
import { runSignOutSteps } from '#core/session/steps.ts'
import { useSession } from '#core/session/store.ts'
import type { Message } from '#shared/protocol/records.ts'
import type { RollResult } from '#shared/rolls.ts'
import { click, render } from '../../../../test/dom.tsx'
import { onMessageCreate } from '../notifications.ts'
import { dieFaces, dieRemark } from './number-rolls.tsx'
import { shipVerdict } from './oracle-rolls.tsx'
import { spinDelays } from './reveal.ts'
import { RollCard } from './roll-card.tsx'

const roll = (id: string, drawn: RollResult, age = 0) =>
  ({
    id,
    channelId: '10',
    content: 'd6 tirou **3**',
    createdAt: new Date(Date.now() - age).toISOString(),
    roll: drawn,
  }) as Message

test.each([
  [6, 3, [3, 4, 1, 2, 5, 6]],
  [20, 20, [20, 3, 7, 10, 13, 17]],
  [2, 2, [2, 2, 1, 1, 1, 2]],
])('the faces of a d%i that shows %i', (sides, v, faces) => {
  expect(dieFaces(sides, v)).toEqual(faces)
})

test.each([
  [6, 6, ' (sorte grande!)'],
  [6, 1, ' (eita)'],
  [4, 1, ''],
  [20, 20, ' (crítico!)'],
  [20, 6, ''],
])('a d%i that shows %i%s', (sides, v, remark) => {
  expect(dieRemark(sides, v)).toBe(remark)
})

test.each([
  [90, 'Alma gêmea'],
  [89, 'Casal do ano'],
  [0, 'Inimigos mortais'],
])('a match of %i out of 100 is %s', (percent, verdict) => {
  expect(shipVerdict(percent)).toBe(verdict)
})

test('the highlight goes twice round and slows down to the chosen one', () => {
  const delays = spinDelays(3, 2)
  expect(delays).toHaveLength(9)
  expect(delays).toEqual([...delays].sort((a, b) => a - b))
})

test('a fresh result is revealed once, an old one shows at once', async () => {
  vi.useFakeTimers()
  const dice: RollResult = { k: 'dado', sides: 6, v: 3 }
  const isMoving = (host: HTMLElement) => host.querySelector('.die')!.getAttribute('data-moving')
  const fresh = roll('1', dice)
  const host = await render(<RollCard message={fresh} />)
  expect(host.firstElementChild!.getAttribute('aria-label')).toBe('d6 tirou 3')
  expect(isMoving(host)).toBe('true')
  await act(async () => void vi.advanceTimersByTime(1500))
  expect(isMoving(host)).toBe('false')
  expect(isMoving(await render(<RollCard message={fresh} />))).toBe('false')
  // From a computer whose clock is behind, an old one seems to come from the future.
  for (const [id, age] of [
    ['2', 16_000],
    ['3', -60_000],
  ] as const)
    expect(isMoving(await render(<RollCard message={roll(id, dice, age)} />))).toBe('false')
  // One that comes now is new, whatever this computer's clock says.
  const live = { ...roll('5', dice, 3_600_000), author: { id: '1' }, mentions: [] as string[] } as Message
  onMessageCreate(live)
  expect(isMoving(await render(<RollCard message={live} />))).toBe('true')
})

test('a draw of a newer version shows its text', async () => {
  const host = await render(<RollCard message={roll('8', { k: 'tarot', v: 3 } as never)} />)
  expect(host.textContent).toBe('d6 tirou 3')
})

test.each([
  ['5', 'Você já escolheu. Esperando o adversário…', 3],
  ['6', 'Desconhecido já escolheu. Quem encara?', 0],
])('while only %s has played', async (id, line, closed) => {
  useSession.setState({ user: { id: '5' } as never })
  const match: RollResult = { k: 'jokenpo', players: [{ id }], done: false }
  const host = await render(<RollCard message={roll('4', match)} />)
  expect(host.querySelector('.rps-line')!.textContent).toContain(line)
  expect(host.querySelectorAll('button:disabled')).toHaveLength(closed)
})

test('who signs in next, and may be the opponent, does not see what was picked', async () => {
  vi.spyOn(api, 'request').mockResolvedValue(undefined)
  const match = roll('7', { k: 'jokenpo', players: [], done: false })
  const picked = async () =>
    (await render(<RollCard message={match} />)).querySelector('[aria-pressed=true]')?.textContent
  expect(await picked()).toBeUndefined()
  await click('Pedra')
  expect(await picked()).toBe('Pedra')
  await runSignOutSteps({ token: null, signal: AbortSignal.abort() })
  expect(await picked()).toBeUndefined()
})
