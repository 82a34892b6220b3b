import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import type { MoveItemRequest } from '#shared/protocol/requests/farm.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { press, render, settle, toasts, type } from '../../../../test/dom.tsx'
import { testFarm } from '../../../../test/farm.ts'
import { answer, enter } from '../../../../test/signed-in.ts'
import * as farm from '../stores/farm-actions.ts'
import { useFarm } from '../stores/farm.ts'
import { InventoryPanel } from './inventory-panel.tsx'
import { quickMoveTarget } from './slots.ts'

const bagWith = (...slots: FarmState['bag']) => [...testFarm().bag.slice(0, 5), ...slots]
/** Moves to a free place, as the server does. */
const mv = vi.fn(({ from, to, n }: MoveItemRequest): unknown => {
  const bag = [...useFarm.getState().s!.bag]
  const item = bag[from.i]!
  const moved = n ?? item.n
  bag[to.i] = { ...item, n: moved + (bag[to.i]?.n ?? 0) }
  bag[from.i] = item.n > moved ? { ...item, n: item.n - moved } : null
  return testFarm({ bag })
})
const onClose = vi.fn()

beforeEach(async () => {
  enter()
  mv.mockClear()
  onClose.mockClear()
  useFarm.setState({ vis: null, ui: 'bag', cx: 0 })
})

async function openBag(state: Partial<FarmState>) {
  farm.put(testFarm(state))
  const asked = answer({ 'POST /farm/@me/inv': mv, 'POST /farm/@me/chest/name': () => testFarm() })
  await render(<InventoryPanel onClose={onClose} />)
  return asked
}

/** The bag's own places stand after the two that are worn. */
const slots = () => [...document.querySelectorAll<HTMLElement>('.inventory-bag .item-slot')]
const counts = () => slots().map(({ textContent }) => textContent)
async function mouse(target: Element, button = 0, shiftKey = false, detail = 1): Promise<void> {
  await act(async () => {
    for (const kind of ['pointerdown', 'mousedown'])
      target.dispatchEvent(
        new MouseEvent(kind, { button, shiftKey, detail, bubbles: true, cancelable: true }),
      )
  })
}

test('half a stack is taken up and put down one by one', async () => {
  await openBag({ bag: bagWith({ id: 'pedra', n: 7 }, null, null) })
  await mouse(slots()[0], 2)
  expect(counts().slice(0, 3)).toEqual(['3', '', ''])
  for (let left = 4; left > 0; left--) await mouse(slots()[1], 2)
  expect(mv.mock.calls.map(([{ n }]) => n)).toEqual([1, 1, 1, 1])
  expect([counts().slice(0, 3), document.querySelector('[data-held]')]).toEqual([['3', '4', ''], null])
})

test('with Shift a stack goes by itself', async () => {
  await openBag({ bag: [...Array(5).fill(null), { id: 'pedra', n: 7 }] })
  await mouse(slots()[0], 0, true)
  expect(mv.mock.calls.map(([sent]) => sent)).toEqual([{ from: bar(5), to: bar(0) }])
})

test('stacks passed on quickly follow one another, until one is refused', async () => {
  const stones = { id: 'pedra', n: 99 }
  await openBag({ bag: [...Array(5).fill(null), stones, stones, stones, stones] })
  let answerFirst = () => {}
  mv.mockImplementationOnce((sent) => new Promise((done) => (answerFirst = () => done(mv(sent)))))
  for (const at of [0, 1, 2, 3]) await mouse(slots()[at], 0, true)
  expect(mv).toHaveBeenCalledOnce()
  mv.mockClear()
  const refuse = (): unknown => Promise.reject(new Error('A bolsa mudou'))
  const move = mv.getMockImplementation()!
  mv.mockImplementationOnce(move).mockImplementationOnce(move).mockImplementationOnce(refuse)
  await act(async () => answerFirst())
  await settle()
  expect(mv.mock.calls.map(([{ from, to }]) => [from.i, to.i])).toEqual([
    [5, 0],
    [6, 1],
    [7, 2],
  ])
  expect(toasts()).toEqual(['A bolsa mudou'])
})

test('quick presses all count: they show at once and follow one another, until one is refused', async () => {
  const answers: ((error?: Error) => void)[] = []
  const move = mv.getMockImplementation()!
  for (let at = 0; at < 3; at++)
    mv.mockImplementationOnce(
      (sent) =>
        new Promise((done, refuse) => answers.push((error) => (error ? refuse(error) : done(move(sent))))),
    )
  await openBag({ bag: bagWith({ id: 'pedra', n: 7 }, null, null) })
  await mouse(slots()[0])
  for (const at of [1, 1, 2, 1]) await mouse(slots()[at], 2)
  expect([counts().slice(0, 3), mv.mock.calls.length]).toEqual([['', '3', ''], 1])
  for (const error of [undefined, undefined, new Error('A bolsa mudou')]) {
    await act(async () => answers.shift()!(error))
    await settle()
  }
  expect([counts().slice(0, 3), mv.mock.calls.length, toasts()]).toEqual([
    ['5', '2', ''],
    3,
    ['A bolsa mudou'],
  ])
  await mouse(slots()[0])
  await mouse(slots()[2])
  expect([counts().slice(0, 3), mv.mock.calls.length]).toEqual([['', '2', '5'], 4])
})

test('a press beside the bag first lets go of what is held', async () => {
  await openBag({ bag: bagWith({ id: 'pedra', n: 7 }) })
  await mouse(slots()[0])
  await mouse(document.querySelector('.backdrop')!)
  expect([counts()[0], onClose.mock.calls.length]).toEqual(['7', 0])
  await mouse(document.querySelector('.backdrop')!)
  expect(onClose).toHaveBeenCalledOnce()
})

test("a chest's name is kept when its field is left, and given up with Escape", async () => {
  useFarm.setState({ ui: 'chest' })
  const asked = await openBag({ chestName: 'Pedras' })
  const field = document.querySelector<HTMLInputElement>('.inventory-chest input')!
  field.focus()
  await type(field, 'Ovos')
  await press('Escape')
  expect([asked, field.value, onClose.mock.calls.length]).toEqual([[], 'Pedras', 0])
  field.focus()
  await type(field, '  Ovos   frescos ')
  await press('Enter')
  expect([asked, field.value]).toEqual([['POST /farm/@me/chest/name'], 'Ovos frescos'])
  await type(field, 'Leite')
  await act(async () => useFarm.setState({ ui: 'bag' }))
  expect(asked).toHaveLength(2)
})

const bar = (i: number) => ({ box: 'bag', i }) as const
const full = Array<FarmState['bag'][number]>(3).fill({ id: 'ovo', n: 99 })
test.each([
  ['boots are put on', { bag: bagWith({ id: 'botas', n: 1 }) }, bar(5), undefined, { box: 'equip', i: 0 }],
  [
    'but not over others',
    { bag: bagWith({ id: 'botas', n: 1 }), equip: [{ id: 'botas', n: 1 }, null] },
    bar(5),
    undefined,
    null,
  ],
  [
    'what is taken off never goes to the tool bar',
    { bag: [null, ...full, null, ...full], equip: [{ id: 'botas', n: 1 }, null] },
    { box: 'equip', i: 0 },
    undefined,
    null,
  ],
  [
    'a stack joins its own quality',
    {
      bag: bagWith(null, { id: 'milho', n: 3 }, { id: 'milho', n: 3, q: 1 }),
      chest: [{ id: 'milho', n: 1, q: 1 }],
    },
    { box: 'chest', i: 0, c: 0 },
    0,
    bar(7),
  ],
  [
    'with a chest open the bag empties into it',
    { bag: bagWith({ id: 'ovo', n: 2 }), chests: [{ name: '', slots: [full[0], null] }] },
    bar(5),
    1,
    { box: 'chest', i: 1, c: 1 },
  ],
] as const)('by itself %s', (_, state, from, chest, to) => {
  expect(quickMoveTarget(testFarm(state as Partial<FarmState>), from, chest)).toEqual(to)
})
