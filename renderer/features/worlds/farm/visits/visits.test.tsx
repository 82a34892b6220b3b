import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { networkError } from '#core/net/errors.ts'
import { runReadySteps } from '#core/session/steps.ts'
import { openModal, useUi } from '#core/ui/store.ts'
import { useMarketNav } from '#features/pet/index.ts'
import { useWorld } from '#features/pet/world/index.ts'
import type { WorldRoom } from '#shared/world/room.ts'
import { buttons, click, render, settle, toasts } from '../../../../../test/dom.tsx'
import { testFarm } from '../../../../../test/farm.ts'
import { answer, enter } from '../../../../../test/signed-in.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import { GiftBagPanel } from './gift-bag-panel.tsx'
import { GuestsPanel } from './guests-panel.tsx'
import { VisitFarmPanel } from './visit-farm-panel.tsx'
import { onVisitNews } from './visit-news.ts'

beforeEach(() => {
  enter()
  useFarm.setState({ vis: null, gs: null })
  useWorld.setState({ room: null })
})

const noop = () => {}

test("an accepted request leads to the host's farm, and its end back to one's own room", async () => {
  farm.put(testFarm({ espigas: 1 }))
  const room = { area: 'fazenda', walkers: [], now: 0 }
  answer({
    'POST /farm/visit/enter': () => ({ state: testFarm({ espigas: 500 }), room }),
    'GET /farm/@me': () => testFarm({ espigas: 1 }),
  })
  await onVisitNews({ kind: 'accepted', ownerId: '2', name: 'Bruno' } as never)
  // Who has closed the panel since is doing something else.
  expect([useFarm.getState().vis, toasts()]).toEqual([null, ['Bruno abriu a porteira para você']])
  useUi.getState().toasts[0]!.action!.run()
  await expect.poll(() => useUi.getState().modals).toHaveLength(1)
  const { s, gs, vis } = useFarm.getState()
  expect([s?.espigas, gs?.espigas, vis, useMarketNav.getState().scene]).toEqual([500, 1, '2', 'fazenda'])
  // The world is seen in the panel alone.
  expect(useUi.getState().modals.map(({ kind }) => kind)).toEqual(['pet'])

  await onVisitNews({ kind: 'state', state: testFarm({ espigas: 501 }) })
  expect(useFarm.getState().s?.espigas).toBe(501)
  await onVisitNews({ kind: 'end', text: 'Bruno encerrou a visita' })
  expect([useFarm.getState().s?.espigas, useMarketNav.getState().scene]).toEqual([1, 'room'])
  await onVisitNews({ kind: 'state', state: testFarm({ espigas: 502 }) })
  expect(useFarm.getState().s?.espigas).toBe(1)
})

test('guest and owner are told when a lost connection ends the visit', async () => {
  useFarm.setState({ vis: '2', visName: 'Bruno' })
  runReadySteps({} as never, { before: null })
  expect(useFarm.getState().vis).toBeNull()

  const room: WorldRoom = { area: 'fazenda', walkers: [], now: 0 }
  const guest = { userId: '3', name: 'Caio', avatarUrl: null, perm: 'view' as const }
  useWorld.setState({ room: { ...room, guests: [guest] } })
  await render(<GuestsPanel />)
  await act(async () => useWorld.setState({ room }))
  // Who goes away themselves leaves the guest behind.
  await act(async () => useWorld.setState({ room: { ...room, guests: [guest] } }))
  await act(async () => useWorld.setState({ room: { ...room, area: 'vila' } }))
  expect(toasts()).toEqual([
    'A conexão caiu: a visita à fazenda de Bruno terminou',
    'Caio foi embora da sua fazenda',
  ])
})

test('who hears nothing of their arrival comes back to where they were', async () => {
  useWorld.setState({ room: { area: 'fazenda', walkers: [], now: 0 } })
  openModal({ kind: 'pet' })
  useMarketNav.setState({ scene: 'fazenda' })
  const lose = () => {
    throw networkError()
  }
  const asked = answer({ 'POST /farm/visit/enter': lose, 'POST /world/leave': noop })
  // An event may come twice.
  for (let times = 0; times < 2; times++) void onVisitNews({ kind: 'go', ownerId: '2', name: 'Bruno' })
  await expect.poll(() => asked).toEqual(['POST /farm/visit/enter', 'POST /world/leave', 'POST /world/enter'])
  expect(useFarm.getState().vis).toBeNull()
})

test('one asks for a visit, or walks in where the gate is open; a lost list is no empty one', async () => {
  const person = { avatarUrl: null, petName: 'Tito', online: true, auto: false }
  const people = vi
    .fn()
    .mockRejectedValueOnce(new Error('Sem conexão'))
    .mockResolvedValue([
      { ...person, userId: '2', name: 'Bruno' },
      { ...person, userId: '3', name: 'Caio', auto: true },
    ])
  answer({
    'GET /farm/visit/friends': people,
    'POST /farm/visit/ask': ({ ownerId }) => ({ auto: ownerId === '3' }),
  })
  await render(<VisitFarmPanel onClose={noop} />)
  await settle()
  await click('Tentar de novo')
  await settle()
  expect(buttons('.item-row button')).toEqual(['Pedir visita', 'Visitar'])
  await click('Pedir visita')
  await settle()
  expect([buttons('.item-row button'), toasts()]).toEqual([
    ['Esperando…', 'Visitar'],
    ['Pedido enviado para Bruno'],
  ])
  await act(() => onVisitNews({ kind: 'no', name: 'Bruno' }))
  expect(buttons('.item-row button')).toEqual(['Pedir visita', 'Visitar'])
  await click('Visitar')
  await settle()
  expect([buttons('.item-row button'), toasts().length]).toEqual([['Pedir visita', 'Entrando…'], 2])
})

test("a guest gives whole stacks at the host's chest, but neither tools nor diary", async () => {
  const bag = [
    { id: 'enxada' as const, n: 1 },
    { id: 'diario' as const, n: 1 },
    { id: 'ovo' as const, n: 3 },
    null,
  ]
  useFarm.setState({ vis: '2', visName: 'Bruno', gs: testFarm({ bag }) })
  answer({ 'POST /farm/visit/donate': () => ({ mine: testFarm({ bag: [...bag.slice(0, 2), null, null] }) }) })
  await render(<GiftBagPanel nearChest onClose={noop} />)
  expect(buttons('.item-slot:not(:disabled)')).toEqual(['Dar 3× Ovo'])
  await click('Dar 3× Ovo')
  await settle()
  expect(buttons('.item-slot')).toEqual([
    'Enxada (fica com você)',
    'Diário da fazenda (fica com você)',
    'Vaga vazia',
    'Vaga vazia',
  ])
})

test('the owner says what each guest may do', async () => {
  const guest = { userId: '2', name: 'Bruno', avatarUrl: null, perm: 'help' as const }
  const room: WorldRoom = { area: 'fazenda', walkers: [], now: 0 }
  useWorld.setState({ room: { ...room, guests: [guest] } })
  const allow = vi.fn()
  answer({ 'POST /farm/visit/perm': allow })
  await render(<GuestsPanel />)
  await click('Bruno: pode ajudar')
  expect(document.activeElement?.textContent).toBe('Pode colher, regar e cuidar dos bichos')
  await click('Só olhar')
  await settle()
  expect(allow.mock.calls[0][0]).toEqual({ userId: '2', perm: 'view' })

  // Who comes back finds it closed.
  await act(async () => useWorld.setState({ room }))
  await act(async () => useWorld.setState({ room: { ...room, guests: [guest] } }))
  expect(buttons()).toEqual(['Bruno: pode ajudar'])
})
