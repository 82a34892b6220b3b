import { act, StrictMode } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { wallTime } from '#core/graphics/frames.ts'
import { networkError } from '#core/net/errors.ts'
import { isPlaying, showsGame } from '#core/ui/play/playing.ts'
import type { BattleAction, BattleEvent, BattleSummary, BattleView } from '#shared/battle/records.ts'
import { buttons, click, press, render, type } from '../../../../../test/dom.tsx'
import { testPet } from '../../../../../test/pets.ts'
import { answer, enter } from '../../../../../test/signed-in.ts'
import { battleActions } from '../actions.ts'
import { onPetBattle, openBattle, useBattle } from '../store.ts'
import { BattleRoot } from './battle-root.tsx'
import { battleOutcomeText } from './outcome.ts'

const drawn = vi.hoisted(() => ({ figures: 0 }))
vi.mock('#art/pet/pet-figure.tsx', () => ({ PetFigure: () => (drawn.figures++, null) }))
vi.mock('#art/pet/back-figure.tsx', () => ({ PetBackFigure: () => (drawn.figures++, null) }))

const { appearance } = testPet()
const side = (name: string) => ({
  ...{ name, appearance, species: 'gato', palette: 'brasa', level: 7, types: ['fogo'], stage: 1 },
  ...{ hp: 80, maxHp: 80, mp: 40, maxMp: 40, status: [], buffs: [], shield: 0, accessories: [] },
})
const skill = (id: string, usable = true) => ({
  id,
  usable,
  cost: 5,
  reason: usable ? undefined : 'MP insuficiente',
})

let battles = 0
const battle = (more: object = {}) =>
  ({
    ...{ id: `screen${++battles}`, you: 0, turn: 0, phase: 'fighting', mode: 'duel', spectator: false },
    ...{ sides: [side('Pipoca'), side('Nevasca')], stake: { yours: null, theirs: null, agreed: 0 } },
    ...{ skills: [skill('cat_scratch'), skill('cat_hypno_gaze', false)], canFlee: false },
    ...{ items: { potion_s: 2, smoke: 1 }, itemsLeft: 3, night: false, result: null },
    ...{ deadline: inMs(30_000), startsAt: inMs(0) },
    ...more,
  }) as unknown as BattleView
const event = (text: string, more: Partial<BattleEvent> = {}): BattleEvent => ({
  ...{ k: 'hit', side: 1, dmg: 5, text, hp: [80, 60], mp: [30, -1] },
  ...more,
})

/** In steps, since each redraw starts the next timer. */
async function pass(ms: number): Promise<void> {
  for (let left = ms; left > 0; left -= 100) await act(() => vi.advanceTimersByTimeAsync(Math.min(left, 100)))
}
const inMs = (ms: number) => new Date(wallTime() + ms).toISOString()
const line = () => document.querySelector('.battle-narration')?.textContent
const hp = () =>
  [...document.querySelectorAll('[aria-label=Vida]')].map((bar) => bar.getAttribute('aria-valuenow'))

beforeEach(async () => {
  enter()
  vi.useFakeTimers()
  useBattle.setState({ profile: null, view: null, queue: [], invites: [], waiting: null })
})

async function open(view: BattleView) {
  openBattle(view)
  await render(
    <StrictMode>
      <BattleRoot />
    </StrictMode>,
  )
  await act(() => vi.dynamicImportSettled())
}

test('a battle that was asked for opens over another game only at a click', async () => {
  answer({})
  const endGame = showsGame('call')
  useBattle.setState({ waiting: { inviteId: '1', name: 'Bruno' } })
  onPetBattle({ view: battle(), seq: 1, events: [] })
  await render(<BattleRoot />)
  await act(() => vi.dynamicImportSettled())
  expect(document.querySelector('.battle-screen')).toBeNull()
  await click('Lutar')
  expect(document.querySelector('.battle-screen')).not.toBeNull()
  endGame()
  expect(isPlaying()).toBe(true)
})

test.each([
  ['before', true],
  ['after', false],
])(
  'a fight that the user begins, told %s the answer, is not taken for their challenge',
  async (_, isFirst) => {
    const endGame = showsGame('call')
    const view = battle({ mode: 'training' })
    const tell = () => onPetBattle({ view, seq: 1, events: [] })
    answer({
      'POST /battle/training': () => {
        if (isFirst) tell()
        return view
      },
    })
    useBattle.setState({ waiting: { inviteId: '1', name: 'Bruno' } })
    await render(<BattleRoot />)
    await act(() => battleActions.training())
    await act(() => vi.dynamicImportSettled())
    if (!isFirst) await act(async () => tell())
    expect(document.querySelector('.battle-screen')).not.toBeNull()
    endGame()
  },
)

test('each event is played once, in its time, and draws no fighter anew', async () => {
  answer({})
  const view = battle()
  const [one, two] = view.sides
  await open(view)
  drawn.figures = 0
  const events = [event('Um', { dmg: 1 }), event('Dois', { hp: [80, 40] }), event('Três', { hp: [80, 30] })]
  const next = { ...view, turn: 1, sides: [one, { ...two, hp: 30 }] } as BattleView
  await act(async () => onPetBattle({ view: next, seq: 1, events }))
  await pass(700)
  expect([line(), hp()]).toEqual(['Um', ['60', '80']])
  await pass(500)
  await click('Avançar a narração')
  expect([line(), hp()]).toEqual(['Dois', ['40', '80']])
  await click('Avançar a narração')
  await pass(300)
  expect(line()).toBe('Três')
  expect(drawn.figures).toBe(0)
  await pass(900)
  expect([line(), hp()]).toEqual(['Esperando Nevasca…', ['30', '80']])
  await pass(1700)
  expect(document.querySelectorAll('.play-floater')).toHaveLength(0)
})

test('an action is sent once, and the bars wait for its events', async () => {
  const view = battle()
  const later = { ...view, turn: 1, sides: [view.sides[0], { ...view.sides[1], hp: 10 }] } as BattleView
  const sent: BattleAction[] = []
  answer({ [`POST /battle/${view.id}/action`]: (body) => (sent.push(body), later) })
  await open(view)
  await press('2')
  await press('3')
  await press('1', { ctrlKey: true })
  expect(sent).toEqual([])
  await press('1')
  await press('1')
  expect(sent).toEqual([{ k: 'skill', skill: 'cat_scratch' }])
  expect(hp()).toEqual(['80', '80'])
  await pass(1800)
  expect(hp()).toEqual(['10', '80'])
})

test('the answer to the last action does not end the fight before its events have been seen', async () => {
  const view = battle()
  const [one, two] = view.sides
  const result = { outcome: 'ko', won: true, xp: 0, gold: 0 }
  const over = { ...view, phase: 'over', sides: [one, { ...two, hp: 0 }], result } as unknown as BattleView
  answer({ [`POST /battle/${view.id}/action`]: () => over })
  await open(view)
  await press('1')
  expect([buttons().includes('Fechar'), hp()]).toEqual([false, ['80', '80']])
  expect(document.querySelector('.turn-clock')?.textContent).toBe('Acompanhe a luta…')
  expect(document.querySelector('[data-down]')).toBeNull()
  await act(async () => onPetBattle({ view: over, seq: 1, events: [event('Fim', { hp: [80, 0] })] }))
  await pass(1100)
  expect([buttons().includes('Fechar'), hp()]).toEqual([false, ['0', '80']])
  await pass(100)
  expect(buttons()).toContain('Fechar')
})

test('the bag keeps what is only for fleeing, and giving up needs no turn', async () => {
  const view = battle({ turn: 1, stake: { yours: 5, theirs: 5, agreed: 5 } })
  const sent: BattleAction[] = []
  answer({ [`POST /battle/${view.id}/action`]: (body) => (sent.push(body), view) })
  await open(view)
  await click('Mochila')
  expect(buttons('.battle-item')).toEqual(['Poção de Vida Px2Recupera 35% do HP.'])
  await click('Desistir')
  expect(document.querySelector('[role=alertdialog]')?.textContent).toContain(
    'Conta como derrota e você perde a aposta de 5 moedas.',
  )
  await press('Escape')
  expect(document.querySelector('[role=alertdialog]')).toBeNull()
  await click('Desistir')
  await click('Sim, desistir')
  expect(sent).toEqual([{ k: 'forfeit' }])
})

test.each([
  ['150', 'Apostar 100', 100],
  ['2.5', 'Apostar 2,50', 2.5],
  ['-3', 'Apostar', null],
])('a stake of %s', async (typed, label, amount) => {
  const view = battle({ phase: 'countdown', startsAt: inMs(9000) })
  const bets: unknown[] = []
  answer({ [`POST /battle/${view.id}/bet`]: (body) => (bets.push(body.amount), view) })
  await open(view)
  await type('.battle-bet input', typed)
  await click(label)
  expect(bets).toEqual(amount === null ? [] : [amount])
  await pass(9000)
  expect(document.body.textContent).toContain('preparando a arena')
  expect(document.querySelectorAll('.battle-bet :is(button, input):not([disabled])')).toHaveLength(0)
})

test('the result comes after the last event, and who only watches leaves by itself', async () => {
  const asked = answer({})
  const view = battle()
  const over = { ...view, phase: 'over', result: { outcome: 'ko', won: true, xp: 9, gold: -1 } } as BattleView
  await open(view)
  await act(async () => onPetBattle({ view: over, seq: 1, events: [event('Fim')] }))
  expect(buttons()).not.toContain('Fechar')
  await pass(1200)
  expect(document.querySelector('.battle-result')?.textContent).toBe(
    'Vitória!Bela batalha!+9 XP-1 moedaFechar',
  )
  await click('Fechar')
  expect(useBattle.getState().view).toBeNull()

  const watched = battle({ spectator: true, phase: 'over' })
  await act(async () => openBattle(watched))
  await pass(3900)
  expect(asked).not.toContain(`POST /battle/${watched.id}/unspectate`)
  await pass(100)
  expect(asked).toContain(`POST /battle/${watched.id}/unspectate`)
})

test('a boss shows its fight only once it has made its entrance, also when the news of that is lost', async () => {
  const rising = battle({ mode: 'boss', phase: 'countdown' })
  answer({ [`GET /battle/${rising.id}`]: () => ({ ...rising, phase: 'fighting' }) })
  await open(rising)
  const isOpen = () => document.querySelector('[role=dialog]') !== null
  expect(isOpen()).toBe(false)
  await act(() => vi.advanceTimersByTimeAsync(5000))
  await act(() => vi.dynamicImportSettled())
  expect(isOpen()).toBe(true)
})

test('a challenge stays before a newer one, also while the line takes no answer, and goes away with its time', async () => {
  answer({ 'POST /battle/invite/1/accept': () => Promise.reject(networkError()) })
  await render(<BattleRoot />)
  const expiresAt = inMs(2000)
  await act(async () =>
    onPetBattle({ kind: 'invite', invite: { id: '1', fromName: 'Bruno', fromLevel: 9, expiresAt } }),
  )
  const second = { id: '2', fromName: 'Caio', fromLevel: 3, expiresAt: inMs(60_000) }
  await act(async () => onPetBattle({ kind: 'invite', invite: second }))
  expect(document.body.textContent).toContain('Bruno (Nv 9) te desafiou para uma batalha · 2s')
  await click('Aceitar')
  expect(document.body.textContent).toContain('te desafiou para uma batalha')
  await pass(2000)
  expect(useBattle.getState().invites).toEqual([second])
})

test.each<[Partial<BattleSummary>, string]>([
  [{ outcome: 'forfeit1', won: true }, 'Vitória! O oponente desistiu.'],
  [{ outcome: 'forfeit0', won: false }, 'Você desistiu Conta como derrota.'],
  [
    { outcome: 'ko', won: false, home: true },
    'Derrota Tudo escurece... você vai acordar em casa, do lado da cama.',
  ],
  [{ outcome: 'ko' }, 'Fim da batalha '],
])('%o is told as "%s"', (summary, text) => {
  const { title, sub } = battleOutcomeText(summary as BattleSummary, 0)
  expect(`${title} ${sub}`).toBe(text)
})
