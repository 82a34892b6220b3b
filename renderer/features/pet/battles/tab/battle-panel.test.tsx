import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { networkError } from '#core/net/errors.ts'
import type { BattleProfile } from '#shared/battle/records.ts'
import type { ActivePet } from '#shared/pet/records.ts'
import { equipped, testProfile } from '../../../../../test/battle-profile.ts'
import { click, render, settle, toasts } from '../../../../../test/dom.tsx'
import { testPet } from '../../../../../test/pets.ts'
import { answer, enter } from '../../../../../test/signed-in.ts'
import { putPet } from '../../state/store.ts'
import { BattleShop } from '../bag/battle-shop.tsx'
import { useBattle } from '../store.ts'
import { BattlePanel } from './battle-panel.tsx'

const text = () => document.body.textContent!
const button = (name: string, nth = 0) =>
  [...document.querySelectorAll('button')].filter(({ textContent }) => textContent === name)[nth]!

async function open(profile: Partial<BattleProfile> = {}, pet: Partial<ActivePet> = {}, answers = {}) {
  useBattle.setState({ profile: testProfile(profile) })
  const asked = answer({ 'GET /battle/@me': () => testProfile(profile), ...answers })
  await render(<BattlePanel pet={testPet(pet)} openTab={() => {}} />)
  return asked
}

beforeEach(() => {
  enter()
  useBattle.setState({ profile: null, view: null, waiting: null, skillsOpen: false })
  putPet(testPet())
})

const fight = (phase: 'fighting' | 'over') => ({ active: { phase } as BattleProfile['active'] })
const expedition = {} as ActivePet['expedition']
test.each<[string, Partial<BattleProfile>, Partial<ActivePet>, string | null]>([
  ['stands', {}, {}, null],
  ['has fainted, asleep or not', { fainted: true }, { sleeping: true }, 'Mascote desmaiado: durma'],
  ['fights', fight('fighting'), {}, 'Já existe uma batalha em andamento'],
  ['has fought', fight('over'), {}, null],
  ['sleeps', {}, { sleeping: true }, 'Acorde seu mascote primeiro'],
  ['walks', {}, { expedition }, 'Seu mascote está passeando'],
])('a pet that %s', async (_, profile, pet, reason) => {
  await open(profile, pet)
  const { disabled, title } = button('Treinar')
  expect(disabled).toBe(reason !== null)
  expect(title).toContain(reason ?? 'Treino contra um mascote de teste')
})

test('the deck shows each skill in its slot, and the limits stop at their end', async () => {
  const [first, third] = equipped('uni_descansar', 'effort')
  await open({
    skills: [first!, { ...third!, slot: 2 }],
    today: { duels: 17, betDuels: 0, wild: 0 },
    items: { herb: 2, smoke: 0 },
    scrolls: [{ skill: 'uni_respirar', qty: 3 }],
  })
  const slots = [...document.querySelectorAll('.deck-slot')].map((slot) => slot.textContent)
  expect(slots).toEqual([
    'Slot 1NormalDescansarCura14% MP',
    'Slot 2+ Equipar Habilidade',
    'Slot 3NormalEsforçoPoder 35Grátis',
    'Slot 4+ Equipar Habilidade',
  ])
  expect(text()).toContain('15/15')
  expect(text()).toContain('1 item · 3/5 pergaminhos')
})

test('a species and an element of a newer version leave out only what is not known of them', async () => {
  const appearance = { ...testPet().appearance, species: 'lontra' as never }
  await open({ types: ['fogo', 'plasma' as never] }, { appearance })
  await click(' Afinidades & Elementos')
  expect(text()).toContain('Vantagens do seu Mascote')
})

test('a recovering pet is looked at every 5 s, in silence while the server is away', async () => {
  vi.useFakeTimers()
  const asked = await open({ hpPct: 50 }, {}, { 'GET /battle/@me': () => Promise.reject(networkError()) })
  await act(() => vi.advanceTimersByTimeAsync(15_100))
  expect(asked.filter((path) => path === 'GET /battle/@me')).toHaveLength(4)
  // The last try is a moment old.
  expect(toasts()).toEqual([])
  vi.useRealTimers()
})

test('without a profile the tab can be asked to try again', async () => {
  let isAway = true
  answer({ 'GET /battle/@me': () => (isAway ? Promise.reject(networkError()) : testProfile()) })
  await render(<BattlePanel pet={testPet()} openTab={() => {}} />)
  await settle()
  isAway = false
  await click('Tentar de novo')
  await settle()
  expect(text()).toContain('Combate & Deck')
})

test('what lies in the bag is used, and a scroll is thrown away only after a second question', async () => {
  const held = { items: { potion_s: 1, smoke: 1 }, scrolls: [{ skill: 'elem_ice_shard', qty: 1 } as const] }
  const asked = await open(
    held,
    {},
    {
      'POST /battle/@me/use': () => testProfile({ ...held, items: { smoke: 1 } }),
      'POST /battle/@me/scrolls/elem_ice_shard/discard': () => testProfile(),
    },
  )
  const detail = () => document.querySelector('.bag-detail')!.textContent
  await click('Abrir mochila2 itens · 1/5 pergaminhos')
  await click('Poção de Vida P')
  await click('Usar agora')
  await settle()
  expect(detail()).toContain('Toque num item')
  await click('Bomba de Fumaça')
  expect(detail()).toContain('Este item só serve durante uma batalha.')
  await click('Estilhaço de Gelo')
  expect(button('Usar pergaminho').disabled).toBe(true)
  await click('Descartar 1')
  await click('Bomba de Fumaça')
  await click('Estilhaço de Gelo')
  await click('Descartar 1')
  await click('Confirmar descarte')
  await settle()
  expect(asked.filter((path) => path.endsWith('discard'))).toHaveLength(1)
})

test('the shop sells at the price of the crisis, and only what can be paid', async () => {
  answer({
    'GET /battle/@me': () => testProfile({ fainted: true, items: { potion_s: 1, elixir: 1 } }),
    'GET /bank/state': () => ({ crisis: true }),
    'POST /battle/@me/use': () => testProfile(),
  })
  putPet(testPet({ coins: 7.19 }))
  await render(<BattleShop />)
  await settle()
  const [small, large, elixir, , , smoke] = document.querySelectorAll('.item-card')
  expect(smoke!.textContent).toContain('1,80')
  const offers = (card: Element) => [...card.querySelectorAll('button')].map(({ title }) => title)
  expect(offers(small!)).toEqual(['Comprar 1 por 2,40 moedas', 'Moedas insuficientes', 'Usar agora'])
  expect(offers(large!).at(-1)).toBe('Você não tem este item')
  expect(offers(elixir!).at(-1)).toBe('A mana já está cheia')
  await click('Reanimar')
  await settle()
  expect(toasts()).toEqual(['Seu mascote acordou do desmaio!'])
})
