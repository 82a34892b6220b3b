import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { networkError } from '#core/net/errors.ts'
import type { BarnAnimal } from '#shared/world/farm/state.ts'
import { buttons, click, press, render, settle, toasts, type } from '../../../../../test/dom.tsx'
import { testFarm } from '../../../../../test/farm.ts'
import { answer, enter } from '../../../../../test/signed-in.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import { useFarmScene } from '../screen/scene.ts'
import { BarnBoard } from './barn-board.tsx'
import { HousePanel } from './house-panel.tsx'
import { SeederButtonPanel, SeederPinPanel } from './seeder-panels.tsx'

beforeEach(() => {
  enter()
  useFarm.setState({ vis: null })
  useFarmScene.setState({ houseTab: 'fogao' })
})

const noop = () => {}
const text = () => document.querySelector('[role=dialog]')?.textContent
const isDisabled = (name: string) =>
  [...document.querySelectorAll('button')].find((one) => one.textContent === name)?.disabled

test('the stove cooks what the bag has the ingredients for', async () => {
  farm.put(
    testFarm({
      level: 4,
      bag: [
        { id: 'alface', n: 3 },
        { id: 'rabanete', n: 2 },
        { id: 'nabo', n: 9 },
      ],
    }),
  )
  const cook = vi.fn(() => testFarm({ level: 4, bag: [{ id: 'p_salada', n: 1 }] }))
  answer({ 'POST /farm/@me/cook': cook })
  await render(<HousePanel onClose={noop} />)
  // Salad, soup without carrots, and four that need a higher level.
  expect(buttons('.item-row button')).toEqual(['Cozinhar', 'Cozinhar'])
  expect(document.querySelectorAll('.item-row button:disabled')).toHaveLength(1)
  await click('Cozinhar')
  await settle()
  expect(toasts()).toEqual(['Salada pronta, na bolsa. Coma quando quiser (tecla C).'])
  expect(buttons('.item-row button')).toEqual(['Comer', 'Cozinhar', 'Cozinhar'])
})

test('the house table tells the family book', async () => {
  useFarmScene.setState({ houseTab: 'mesa' })
  farm.put(testFarm({ safra: 2 }))
  await render(<HousePanel onClose={noop} />)
  expect(text()).toContain('2 · tudo paga ×1,4')
})

const animal: BarnAnimal = {
  id: 'a1',
  sp: 'galinha',
  seed: 1,
  name: 'Canela',
  health: 'ok',
  hearts: 7,
  hungry: false,
  petted: false,
  baby: false,
  grownIn: 0,
  lifeIn: 90_000,
  breedIn: 0,
  ready: 0,
  next: 0.5,
  nextIn: 5400,
}
const barn = { level: 1, cap: 4, feeder: 120, prem: 0, hay: 30, perDay: 8, animals: [animal], pasture: [] }

test('the barn board counts the feed and names animals, without closing on Escape in the name', async () => {
  farm.put(testFarm({ barn }))
  const close = vi.fn()
  const name = vi.fn(() => testFarm({ barn: { ...barn, animals: [{ ...animal, name: 'Pipoca' }] } }))
  answer({ 'POST /farm/@me/barn/name': name })
  await render(<BarnBoard onClose={close} />)
  expect(text()).toContain('120 de ração · 30 de feno · dá para 72 h conectado (8 a cada 4 h)')
  expect(text()).toContain('Galinha · 2 d de vida')
  await click('Dar nome')
  await press('Escape')
  expect([close.mock.calls.length, document.querySelector('input')]).toEqual([0, null])
  await click('Dar nome')
  await type('input', 'Pipoca')
  await press('Enter')
  await settle()
  expect(name).toHaveBeenCalledOnce()
  expect(text()).toContain('Pipoca')
})

test('a guest in the barn may feed and pet, and nothing else', async () => {
  farm.put(testFarm({ barn }))
  useFarm.setState({ vis: '2' })
  await render(<BarnBoard onClose={noop} />)
  expect(buttons('.modal-body button')).toEqual([
    'Pôr o que o dono tem',
    'Nada para recolher ainda',
    'Carinho',
  ])
  expect(isDisabled('Pôr o que o dono tem')).toBe(false)
})

test("the seeders' button tells what it lacks, and a refusal where one looks", async () => {
  const auto = { machine: true, charge: 0, max: 600, feeder: false, button: true, pins: [{ v: 5 }] }
  const silo = [{ id: 's_milho' as const, n: 99 }, null, null]
  farm.put(testFarm({ auto: { ...auto, silo }, builds: [{ k: 'botao', x: 50, y: 20, r: 0 }] }))
  answer({ 'POST /farm/@me/auto/press': () => ({ err: 'Nenhum quadrado arado em volta' }) })
  await render(<SeederButtonPanel onClose={noop} />)
  expect(isDisabled(' Sem energia: ponha bateria no armazém')).toBe(true)
  await act(async () => farm.put({ ...useFarm.getState().s!, auto: { ...auto, charge: 3, silo } }))
  await click('Apertar o botão (1 semeador)')
  await settle()
  expect(document.querySelector('[role=status]')?.textContent).toBe('Nenhum quadrado arado em volta')
})

test('a seeder that was picked up unheard leaves no panel open, which would hold the pet', async () => {
  const auto = { charge: 3, feeder: false, silo: [null, null, null], machine: true, button: true, max: 600 }
  farm.put(testFarm({ auto: { ...auto, pins: [{ v: 5 }] } }))
  farm.openPin(5)
  answer({
    'POST /farm/@me/pin/pickup': () => {
      throw networkError()
    },
    'GET /farm/@me': () => testFarm({ auto: { ...auto, pins: [] } }),
  })
  await render(<SeederPinPanel onClose={noop} />)
  await click('Guardar o semeador na bolsa')
  await expect.poll(() => useFarm.getState().ui).toBeNull()
})
