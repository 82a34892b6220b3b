import { act } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { useArtTool } from '#features/activities/index.ts'
import type { ArtMove, ArtView } from '#shared/call-games/art-view.ts'
import { buttons, click, press, render, settle, type } from '../../../../test/dom.tsx'
import { ana, bruno } from '../../../../test/records.ts'
import { answer, enter } from '../../../../test/signed-in.ts'
import { ArtStage } from './art-stage.tsx'
import { artDoc, artStrokeDone, loadArt, onArt, padDoc, undoArt, useArt } from './client.ts'
import { useStepText } from './phone/step.ts'

vi.mock('#core/sound/play-cue.ts')

const GUESSING: ArtView = {
  channelId: '5',
  serverTime: 0,
  endsAt: 45_000,
  phase: 'draw',
  players: [ana, bruno].map(({ id }) => ({ id, score: 0, got: false, gone: false, gain: 0 })),
  hostId: ana.id,
  config: { mode: 'classico', category: 0, seconds: 45, target: 50 },
  turn: 1,
  skipNeeded: 1,
  drawerId: bruno.id,
  mask: '__r__ ____',
}
const WRITING: Partial<ArtView> = {
  phase: 'write',
  config: { ...GUESSING.config, mode: 'fone' },
  step: 0,
  steps: 3,
  task: { kind: 'write' },
}
const stroke = (id: string) => ({ id, c: '#000000', w: 7, p: [1, 2] })

const hear = (event: ArtMove | { t: 'view'; view: ArtView | null }) =>
  act(async () => onArt({ channelId: '5', ...event }))
const show = (more: Partial<ArtView> = {}) => hear({ t: 'view', view: { ...GUESSING, ...more } })
const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))

let sent: [string, unknown][]
beforeEach(() => {
  vi.useFakeTimers()
  enter()
  sent = []
  const paths = ['draft', 'submit', 'undo']
  answer(
    Object.fromEntries(
      paths.map((path) => [`POST /art/5/${path}`, (body: unknown) => sent.push([path, body])]),
    ),
  )
  useCall.setState({ channelId: '5' })
})
afterEach(async () => {
  await act(async () => useCall.setState({ channelId: null }))
  vi.useRealTimers()
})

test('without any stage a step is saved when it changed, and handed in once before its end', async () => {
  await show(WRITING)
  await pass(3000)
  useStepText.setState({ text: ' Um pato ' })
  await pass(40_800)
  await show({ ...WRITING, serverTime: 43_800 })
  await pass(1000)
  expect(sent).toEqual([
    ['draft', { text: 'Um pato' }],
    ['submit', { text: 'Um pato' }],
  ])

  await show({
    ...WRITING,
    serverTime: 45_000,
    endsAt: 90_000,
    phase: 'pdraw',
    step: 1,
    task: { kind: 'draw' },
  })
  padDoc.add({ ...stroke('a'), u: ana.id })
  await pass(3000)
  expect(sent.slice(2)).toEqual([['draft', { drawing: [stroke('a')] }]])
  await hear({ t: 'view', view: null })
  expect([padDoc.size, useStepText.getState().text, vi.getTimerCount()]).toEqual([0, '', 0])
})

test('undo takes back only strokes of this turn', async () => {
  await show({ drawerId: ana.id })
  for (const id of ['a', 'b']) {
    artDoc.add({ ...stroke(id), u: ana.id })
    artStrokeDone(id)
  }
  undoArt()
  expect(artDoc.list().map(({ id }) => id)).toEqual(['a'])
  await hear({ t: 'clear' })
  undoArt()
  await pass(0)
  expect([artDoc.size, sent]).toEqual([0, [['undo', { id: 'b' }]]])
})

test('a drawing that comes after its turn does not lie under the next one', async () => {
  await show()
  let arrive: (answer: object) => void
  answer({ 'GET /art/5': () => new Promise((resolve) => (arrive = resolve)) })
  const sizes = []
  for (const isLate of [false, true]) {
    void loadArt()
    await pass(0)
    if (isLate) {
      await hear({ t: 'clear' })
      await show({ serverTime: 1, phase: 'choose', turn: 2 })
    }
    arrive!({ view: GUESSING, strokes: [{ ...stroke('a'), u: bruno.id }] })
    await pass(0)
    sizes.push(artDoc.size)
  }
  expect(sizes).toEqual([1, 0])
})

test('what happens while the drawing is on its way is still so when it comes', async () => {
  await show()
  let arrive: (answer: object) => void
  answer({ 'GET /art/5': () => new Promise((resolve) => (arrive = resolve)) })
  void loadArt()
  await pass(0)
  await hear({ t: 'undo', id: 'a' })
  await hear({ t: 'draw', s: { ...stroke('c'), u: bruno.id } })
  arrive!({ view: GUESSING, strokes: ['a', 'b'].map((id) => ({ ...stroke(id), u: bruno.id })) })
  await pass(0)
  expect(artDoc.list().map(({ id }) => id)).toEqual(['b', 'c'])
})

test('a guesser reads the mask and a feed that still scrolls when full; who has left can only join', async () => {
  await show()
  await render(<ArtStage />)
  expect(document.querySelector('.art-mask')?.getAttribute('aria-label')).toBe('8 letras escondidas')
  expect(document.querySelector('.art-word > small')?.textContent).toBe('9 letras')

  const say = (k: number) => hear({ t: 'feed', item: { k, kind: 'chat', u: bruno.id, text: `${k}` } })
  for (let k = 0; k < 80; k++) await say(k)
  const feed = Object.assign(document.querySelector('.art-feed')!, { scrollTop: -300 })
  // An event may come twice.
  for (let times = 0; times < 2; times++) await say(80)
  expect([feed.scrollTop, useArt.getState().f[0].k]).toEqual([0, 1])

  await type('.art-chat textarea', 'um ga')
  await show({ players: GUESSING.players.map((player) => ({ ...player, gone: player.id === ana.id })) })
  expect(buttons('.art-turn button')).toEqual(['Entrar no jogo para chutar'])
  // Half a guess outlives its field, which also goes with a look at another channel.
  await show()
  expect(document.querySelector<HTMLTextAreaElement>('.art-chat textarea')!.value).toBe('um ga')
})

test('a sentence that goes on as the drawing begins picks no tools', async () => {
  await show({ ...WRITING, phase: 'pdraw', task: { kind: 'draw' } })
  await render(<ArtStage />)
  await settle()
  await press('e')
  expect(useArtTool.getState().t).toBe('pen')
  const move = new MouseEvent('pointermove', { bubbles: true })
  await act(async () => document.querySelector('.phone-step')!.dispatchEvent(move))
  await press('e')
  expect(useArtTool.getState().t).toBe('eraser')
})

test('a double click takes nothing back at once: neither a step handed in, nor a place, nor a vote', async () => {
  const paths = ['submit', 'join', 'skip'].map((path) => `POST /art/5/${path}`)
  const asked = answer(Object.fromEntries(paths.map((path) => [path, () => ({})])))
  await show({ ...WRITING, mine: { text: 'Um pato' } })
  await render(<ArtStage />)
  await click('Pronto', 0, 1)
  await show({ ...WRITING, done: true })
  await click('Editar', 0, 2)

  await show({ phase: 'lobby', players: [] })
  await click('Entrar no jogo', 0, 1)
  await show({ phase: 'lobby' })
  await click('Sair do jogo', 0, 2)

  await show()
  await click('Votar para pular (0/1)', 0, 1)
  await show({ mySkip: true, skipVotes: 1 })
  await click('Votou para pular (1/1)', 0, 2)
  expect(asked.filter((path) => path.startsWith('POST'))).toEqual(paths)
})

test('the next turn takes nobody out of what they write beside the game', async () => {
  await show({ drawerId: ana.id })
  await render(<ArtStage />)
  const composer = (await render(<textarea />)).querySelector('textarea')!
  composer.focus()
  await show({ turn: 2 })
  expect(document.activeElement).toBe(composer)
  await show(WRITING)
  expect(document.activeElement).toBe(composer)
  document.querySelector<HTMLElement>('.play-stage')!.focus()
  await show({ ...WRITING, step: 2 })
  expect(document.activeElement?.tagName).toBe('INPUT')
})
