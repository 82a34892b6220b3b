import { expect, test } from 'vitest'
import type { ArtConfig, ArtView } from '#shared/call-games/art-view.ts'
import { ART_CATEGORIES, ART_MODES, ART_RULES } from '#shared/call-games/drawing.ts'
import { drawingSchema } from '#shared/protocol/requests/drawing.ts'
import { mulberry32 } from '#shared/random.ts'
import type { TestClient } from '../../test-client.ts'
import { openGame } from '../test-game.ts'
import { DRAWINGS } from './drawings.ts'
import { judgeGuess } from './rules.ts'
import { ART_WORDS } from './words.ts'

const STROKE = { id: 'a', c: '#000000', w: 7, p: [1, 2] }

/** A game under way. Ana draws first, and is offered "gato", "girafa" and "elefante". */
async function play(mode: ArtConfig['mode'], channel: 'Sala' | 'Varanda' = 'Sala') {
  const others = channel === 'Sala' ? (['bruno', 'caio'] as const) : []
  const game = await openGame<ArtView>('art', channel, 'ana', ...others)
  game.app.random = channel === 'Sala' ? () => 0.99 : mulberry32(7)
  await game.ana.call('PUT', `${game.base}/config`, { mode, category: 1, seconds: 60, target: 50 })
  await game.post(game.ana, '/start')
  return game
}

/** The texts of the feed, up to and with `last`. */
async function feedUntil(who: TestClient, last: string): Promise<string[]> {
  const texts: string[] = []
  while (texts.at(-1) !== last) {
    const { item } = await who.next('ART')
    if (item && item.kind !== 'sys') texts.push(item.text)
  }
  return texts
}

test.each([
  ['Guarda chuva', 'guarda-chuva', 'hit'],
  ['JACARE', 'jacaré', 'hit'],
  ['gata', 'gato', 'close'],
  ['gatos', 'gato', 'close'],
  ['gto', 'gato', 'close'],
  ['gatoss', 'gato', 'miss'],
  ['-', 'gato', 'miss'],
])('"%s" for "%s" is a %s', (guess, word, verdict) => expect(judgeGuess(guess, word)).toBe(verdict))

test("every category has words, and the house players' drawings pass as hand-ins", () => {
  expect(ART_WORDS).toHaveLength(ART_CATEGORIES.length)
  for (const { strokes } of DRAWINGS) expect(drawingSchema.parse(strokes)).toHaveLength(strokes.length)
})

test('a turn keeps its word from those who still guess, and pays by order and hints', async () => {
  const { ana, bruno, caio, app, post, view } = await play('classico')
  expect(JSON.stringify(await view(bruno))).not.toContain('girafa')
  await post(ana, '/pick', { i: 1 })
  expect((await post(bruno, '/draw', STROKE)).status).toBe(409)
  await post(bruno, '/guess', { text: 'girafo' })
  await post(bruno, '/guess', { text: 'Girafa' })
  await post(bruno, '/guess', { text: 'era girafa!' })
  await post(caio, '/guess', { text: 'zebra' })
  expect(await feedUntil(caio, 'zebra')).toEqual(['acertou!', 'zebra'])
  expect(await feedUntil(bruno, 'zebra')).toEqual([
    'girafo',
    'está perto!',
    'acertou!',
    'era girafa!',
    'zebra',
  ])

  app.clock.advance(55_000)
  expect(await view(caio)).toMatchObject({ word: null, mask: '____fa', hints: 2 })
  await post(caio, '/guess', { text: 'girafa' })
  expect(await view(caio)).toMatchObject({
    phase: 'reveal',
    word: 'girafa',
    players: [{ gain: 7 }, { gain: 10 }, { gain: 7 }],
  })
})

test('the first hit ends a lightning turn; so do a majority and a drawer who leaves; the last player ends the game', async () => {
  const { ana, bruno, caio, app, base, post, view } = await play('relampago')
  await post(ana, '/pick', { i: 0 })
  expect((await post(caio, '/guess', { text: 'gato' })).body.view.phase).toBe('reveal')
  app.clock.advance(ART_RULES.REVEAL_MS)
  expect((await post(ana, '/skip')).body.view).toMatchObject({ phase: 'choose', skipVotes: 1, skipNeeded: 2 })
  expect((await post(caio, '/skip')).body.view).toMatchObject({ phase: 'reveal', word: null })
  app.clock.advance(ART_RULES.REVEAL_MS)
  await caio.call('DELETE', base)
  expect(await view(ana)).toMatchObject({ phase: 'reveal', drawerId: caio.id })
  await ana.call('DELETE', base)
  expect(await view(bruno)).toMatchObject({ phase: 'end', hostId: bruno.id })
})

test('chains go round, a draft stands in for a missing hand-in, and the album shows only what the host has shown', async () => {
  const { ana, bruno, caio, app, post, view } = await play('fone')
  await post(ana, '/draft', { text: 'rascunho' })
  await post(ana, '/submit', { text: '' })
  await post(bruno, '/draft', { text: 'do Bruno' })
  app.clock.advance(ART_RULES.PHONE_WRITE_MS + ART_RULES.GRACE_MS)
  const prompts = await Promise.all([bruno, caio, ana].map(async (who) => (await view(who)).task?.prompt))
  expect(prompts).toEqual(['rascunho', 'do Bruno', ''])
  expect((await post(ana, '/submit', { text: 'atrasada' })).status).toBe(400)

  for (const who of [ana, bruno, caio]) await post(who, '/submit', { drawing: who === bruno ? [STROKE] : [] })
  expect((await view(caio)).task).toEqual({ kind: 'describe', drawing: [STROKE] })
  for (const who of [ana, bruno, caio]) await post(who, '/submit', { text: 'um ponto' })
  expect((await post(bruno, '/album')).status).toBe(403)
  expect((await post(ana, '/album')).body.view.album).toMatchObject({
    total: 3,
    entries: [{ text: 'rascunho' }, { u: bruno.id, drawing: [STROKE] }],
  })
})

test.each(ART_MODES.map(({ id }) => id))('the house players play %s through', async (mode) => {
  const { ana, app, view } = await play(mode, 'Varanda')
  app.clock.advance(2 * 60 * 60_000)
  const { phase, players, album } = await view(ana)
  if (mode === 'fone') expect(album).toMatchObject({ chains: 4, total: 4 })
  else expect([phase, players.some(({ score }) => score >= 50)]).toEqual(['end', true])
})
