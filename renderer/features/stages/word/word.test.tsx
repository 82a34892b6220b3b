import { act } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { ApiError, networkError } from '#core/net/errors.ts'
import type { WatchedGrid, WordMove, WordView } from '#shared/call-games/word-view.ts'
import { click, press, render, type } from '../../../../test/dom.tsx'
import { ana, bruno, caio } from '../../../../test/records.ts'
import { answer, enter } from '../../../../test/signed-in.ts'
import { onWord, useWord } from './client.ts'
import { boardLayout } from './turn/board-layout.ts'
import * as pets from './word-pet.tsx'
import { WordStage } from './word-stage.tsx'

vi.mock('#core/sound/play-cue.ts')

const OPEN = { rows: [], done: false, solved: false }
const GUESSING: WordView = {
  channelId: '5',
  serverTime: 0,
  endsAt: 60_000,
  phase: 'play',
  players: [ana, bruno, caio].map(({ id }) => ({ id })),
  hostId: ana.id,
  config: { rounds: 1, seconds: 60, specials: true },
  schedule: [bruno.id, ana.id, caio.id],
  turn: 0,
  chooserId: bruno.id,
  len: 3,
  mine: OPEN,
  powers: [],
}
const WATCHING = { turn: 1, chooserId: ana.id, mine: undefined }

const hear = (event: WordMove | { t: 'view'; view: WordView | null }) =>
  act(async () => onWord({ channelId: '5', ...event }))
const show = (more: Partial<WordView> = {}) => hear({ t: 'view', view: { ...GUESSING, ...more } })
const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))
const texts = (selector: string) => [...document.querySelectorAll(selector)].map((one) => one.textContent)
const grid = () => texts('.word-grid .letter-row').filter(Boolean)
async function write(...keys: string[]): Promise<void> {
  for (const key of keys) await press(key)
}

beforeEach(async () => {
  vi.useFakeTimers()
  enter()
  answer({})
  useCall.setState({ channelId: '5' })
  await render(<WordStage />)
})
afterEach(async () => {
  await act(async () => useCall.setState({ channelId: null }))
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test('an unfinished or refused row stays, with the reason; quick typing is one report', async () => {
  const reports: unknown[] = []
  const asked = answer({
    'POST /word/5/type': (body) => reports.push(body),
    'POST /word/5/guess': () => Promise.reject(new ApiError(400, 'UNKNOWN_WORD', 'Não conheço essa palavra')),
  })
  await show()
  await write('x')
  // Held to talk.
  await press('x', { repeat: true })
  await write('y', 'Enter')
  await pass(100)
  expect(texts('.word-message')).toEqual(['Faltam letras'])
  expect(reports).toEqual([{ d: 'xy ', c: 2 }])
  expect(asked).not.toContain('POST /word/5/guess')

  await write('z', 'Enter')
  expect(texts('.word-message')).toEqual(['Não conheço essa palavra'])
  expect(grid()).toEqual(['XYZ'])
})

test.each(['view', 'answer'])('a guess stands once in the grid when its %s comes first', async (first) => {
  const row = { w: 'sal', m: 'gxg' }
  let reply: (answer: object) => void
  answer({ 'POST /word/5/guess': () => new Promise((resolve) => (reply = resolve)) })
  await show()
  await write('s', 'a', 'l', 'Enter')
  const steps = [
    () => show({ mine: { ...OPEN, rows: [row] } }),
    () => act(async () => reply({ ...OPEN, row })),
  ]
  for (const step of first === 'view' ? steps : steps.toReversed()) {
    await step()
    expect(grid()).toEqual(['SAL'])
  }
})

test('a guess whose answer was lost isn’t left to be sent again', async () => {
  const mine = { ...OPEN, rows: [{ w: 'sal', m: 'gxg' }] }
  answer({
    'POST /word/5/guess': () => Promise.reject(networkError()),
    'GET /word/5': () => ({ view: { ...GUESSING, serverTime: 1, mine } }),
  })
  await show()
  await write('s', 'a', 'l', 'Enter')
  await pass(0)
  expect(grid()).toEqual(['SAL'])
  expect(useWord.getState().e.cells).toEqual(['', '', ''])
})

test('what is typed after a guess goes into the next row, which is sent once the first has turned; a won power is shown then', async () => {
  const guesses: string[] = []
  answer({
    async 'POST /word/5/guess'({ w }) {
      guesses.push(w)
      await new Promise((done) => setTimeout(done, 250))
      return { ...OPEN, row: { w, m: 'gxx' }, power: 'ink' }
    },
  })
  await show()
  await write('s', 'a', 'l', 'Enter', 's', 'o', 'm', 'Enter')
  await pass(250)
  expect(useWord.getState().e.cells.join('')).toBe('som')
  expect(texts('.word-play > [role=status]')).toEqual(['S lugar certo, A não tem, L não tem'])
  await pass(1199)
  expect(guesses).toEqual(['sal'])
  await pass(2)
  expect(guesses).toEqual(['sal', 'som'])
  expect(texts('.power-gain small')).toEqual(['Tinta'])
})

test('ice stops the letters but not the powers, and a second hit starts its time anew', async () => {
  answer({ 'POST /word/5/power': () => ({ hit: 1 }) })
  await show({ powers: ['dark'] })
  await hear({ t: 'power', k: 'freeze', from: caio.id })
  await pass(2000)
  await hear({ t: 'power', k: 'freeze', from: caio.id })
  await hear({ t: 'power', k: 'unknown', from: caio.id })
  await pass(2000)
  await write('a', ' ')
  expect(texts('.word-message')).toEqual(['Apagão jogado em 1 pessoa!'])
  expect(useWord.getState().fx).toHaveLength(1)
  await pass(1050)
  await write('b')
  expect(grid()).toEqual(['B'])
})

test('the typed row outlives a view of the same turn, not the next turn', async () => {
  await show()
  await write('a')
  await show({ powers: ['ink'] })
  expect(grid()).toEqual(['A'])
  await show({ turn: 2, chooserId: caio.id })
  expect(grid()).toEqual([])
})

test("somebody's typing redraws their card alone", async () => {
  const board = [bruno, caio].map(({ id }): WatchedGrid => ({ ...OPEN, id, draft: '', cur: 0 }))
  await show({ ...WATCHING, word: 'sol', board })
  const cardDrawn = vi.spyOn(pets, 'useGuesserMood')
  await hear({ t: 'type', u: caio.id, d: 'm r', c: 1 })
  expect(cardDrawn).toHaveBeenCalledOnce()
  expect(texts('.board-card small')).toEqual(['linha 1', 'digitando...'])
  await pass(1750)
  expect(texts('.board-card small')).toEqual(['linha 1', 'pensando...'])
})

test.each([
  [3, { width: 876, height: 480 }, { columns: 3, tile: 45 }],
  [11, { width: 590, height: 280 }, { columns: 6, tile: 18 }],
])('%i cards share the board', (cards, area, layout) => expect(boardLayout(cards, 5, area)).toEqual(layout))

test('the secret word is checked while it is typed, and then by the server', async () => {
  answer({ 'POST /word/5/pick': () => Promise.reject(new Error('Essa não vale')) })
  await show({ ...WATCHING, phase: 'choose' })
  await type('input', 'b r r')
  expect(texts('.error')).toEqual(['Toda palavra tem vogal'])
  await type('input', 'termos')
  await click('Usar esta')
  expect(document.querySelector('input')!.value).toBe('termo')
  expect(texts('.error')).toEqual(['Essa não vale'])
  // Back from another channel it is still there, until the turn is over.
  await render(<WordStage />)
  const written = () => [...document.querySelectorAll('input')].at(-1)!.value
  expect(written()).toBe('termo')
  await show({ ...WATCHING, phase: 'choose', turn: 2 })
  expect(written()).toBe('')
})

test('equal scores share a place on the podium', async () => {
  const players = [3, 7, 10, 7].map((score, at) => ({ id: `${at + 1}`, score }))
  await show({ phase: 'end', players, recap: [{ chooserId: ana.id, word: null, results: [] }] })
  expect(texts('.podium-cup')).toEqual(['2º7 pts', '1º10 pts', '2º7 pts'])
  expect(texts('.score-place')).toEqual(['4º'])
  expect(texts('.recap-line')[0]).toContain('passou a vez')
})

test('the turn to choose has the keyboard where the game does, not where one is writing beside it', async () => {
  await render(<textarea />)
  const composer = document.querySelector('textarea')!
  composer.focus()
  await press('a')
  await show({ ...WATCHING, phase: 'choose' })
  expect(document.activeElement).toBe(composer)
  await show()
  document.querySelector<HTMLElement>('.play-stage')!.focus()
  await show({ ...WATCHING, phase: 'choose' })
  expect(document.activeElement?.getAttribute('aria-label')).toBe('Palavra secreta')
})

test('who has left is not announced as the next to choose', async () => {
  const players = GUESSING.players.filter(({ id }) => id !== ana.id)
  await show({ phase: 'reveal', word: 'sal', players })
  expect(texts('.word-reveal .play-chip')).toEqual(['Próxima a escolher: caio'])
})

test.each(['lobby', 'choose', 'play', 'reveal', 'end'] as const)(
  'leaving in %s leaves no timer',
  async (phase) => {
    answer({ 'POST /word/5/guess': ({ w }) => ({ ...OPEN, row: { w, m: 'xxx' } }) })
    await show({ phase })
    await hear({ t: 'power', k: 'ink', from: caio.id })
    await write('s', 'a', 'l', 'Enter')
    await hear({ t: 'view', view: null })
    expect(texts('.stage-closed')).toEqual(['O Bramblo Letras foi fechado.'])
    expect(vi.getTimerCount()).toBe(0)
  },
)
