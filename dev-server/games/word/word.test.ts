import { afterEach, expect, test } from 'vitest'
import { accentFold } from '#shared/accents.ts'
import { checkWordPlausible } from '#shared/call-games/word-check.ts'
import type { WordView } from '#shared/call-games/word-view.ts'
import { mulberry32 } from '#shared/random.ts'
import { openCall } from '../../activities/test-call.ts'
import type { TestClient } from '../../test-client.ts'
import { markGuess } from './rules.ts'
import { HOUSE_WORDS } from './words.ts'

let close: (() => Promise<unknown>) | undefined
afterEach(async () => {
  await close?.()
  close = undefined
})

/** A game under way. The order is that of `names`, and no power is won until `app.random` says so. */
async function play(channel: 'Sala' | 'Varanda', ...names: ('ana' | 'bruno' | 'caio')[]) {
  const call = await openCall(channel, ...names)
  close = call.close
  call.app.random = channel === 'Sala' ? () => 0.99 : mulberry32(7)
  const base = `/word/${call.channelId}`
  const post = async (who: TestClient, path: string, body?: object) =>
    (await who.call('POST', base + path, body)).body
  const view = async (who: TestClient): Promise<WordView> => (await who.call('GET', base)).body.view
  for (const name of names) await post(call[name], '/open')
  await call.ana.call('PUT', `${base}/config`, { rounds: 1, seconds: 60, specials: true })
  await post(call.ana, '/start')
  return { ...call, base, post, view }
}

async function nextMove(who: TestClient) {
  for (;;) {
    const event = await who.next('WORD')
    if (event.t !== 'view') return event
  }
}

test.each([
  ['arara', 'carro', 'yyxgx'],
  ['carro', 'carro', 'ggggg'],
  ['ovo', 'boi', 'yxx'],
  ['assa', 'casa', 'yxgg'],
])('"%s" against "%s" is marked %s', (guess, word, marks) => expect(markGuess(guess, word)).toBe(marks))

test("the house players' words pass as picks and as guesses", () => {
  const spellings = HOUSE_WORDS.flatMap((word) => [word, accentFold(word)])
  expect(spellings.filter((word) => !checkWordPlausible(word).ok)).toEqual([])
})

test('a game runs to its podium and keeps word and scores secret on the way', async () => {
  const { ana, bruno, caio, app, base, post, view } = await play('Sala', 'ana', 'bruno', 'caio')
  expect((await bruno.call('POST', `${base}/pick`, { w: 'casa' })).status).toBe(409)
  expect((await ana.call('POST', `${base}/pick`, { w: 'brrr' })).status).toBe(400)
  await post(ana, '/pick', { w: 'Limão' })

  await post(bruno, '/type', { d: 'li   ', c: 2 })
  expect(await nextMove(ana)).toMatchObject({ t: 'type', u: bruno.id, d: 'li   ', c: 2 })
  expect(JSON.stringify(await post(bruno, '/guess', { w: 'xxxxx' }))).toContain('Não conheço essa palavra')
  expect(await post(bruno, '/guess', { w: 'livro' })).toEqual({
    row: { w: 'livro', m: 'ggxxg' },
    done: false,
    solved: false,
  })
  expect(await post(caio, '/guess', { w: 'limao' })).toMatchObject({ solved: true, word: 'limão' })
  const guessing = await view(bruno)
  expect(JSON.stringify(guessing)).not.toMatch(/lim[aã]o/)
  expect(guessing.players.map(({ score }) => score)).toEqual([0, 0, 0])

  await post(bruno, '/guess', { w: 'limao' })
  app.clock.advance(2999)
  expect((await view(bruno)).phase).toBe('play')
  app.clock.advance(1)
  expect(await view(bruno)).toMatchObject({ phase: 'reveal', word: 'limão' })

  app.clock.advance(7000)
  await post(bruno, '/pass')
  app.clock.advance(45_000)
  const end = await view(ana)
  expect(end.players.map(({ score }) => score)).toEqual([20, 93, 110])
  expect(end.recap?.map(({ word }) => word)).toEqual(['limão', null, null])
  expect((await ana.call('GET', `${base}/ranking`)).body).toContainEqual({
    userId: caio.id,
    points: 110,
    wins: 1,
    games: 1,
  })
  expect((await post(ana, '/again')).view).toMatchObject({ phase: 'lobby', config: { seconds: 60 } })
})

test('a power is won with a green letter, spent once, and hits the other guessers', async () => {
  const { ana, bruno, caio, app, base, post } = await play('Sala', 'ana', 'bruno', 'caio')
  await post(ana, '/pick', { w: 'sol' })
  app.random = () => 0
  expect((await post(bruno, '/guess', { w: 'mar' })).power).toBeUndefined()
  expect((await post(bruno, '/guess', { w: 'sal' })).power).toBe('blur')
  expect(await post(bruno, '/power', { k: 'blur' })).toEqual({ hit: 1 })
  expect(await nextMove(caio)).toMatchObject({ t: 'power', k: 'blur', from: bruno.id })
  expect((await bruno.call('POST', `${base}/power`, { k: 'blur' })).status).toBe(409)
})

test('the game goes on without its chooser, gives no fresh rows for coming back, and ends with one player', async () => {
  const { ana, bruno, caio, base, post, view } = await play('Sala', 'ana', 'bruno', 'caio')
  await ana.call('DELETE', base)
  expect(await view(caio)).toMatchObject({ phase: 'choose', chooserId: bruno.id, hostId: bruno.id })
  await post(bruno, '/pick', { w: 'sol' })

  expect((await post(ana, '/open')).view.mine).toBeUndefined()
  await post(ana, '/join')
  await post(ana, '/guess', { w: 'mar' })
  await post(ana, '/leave')
  expect((await post(ana, '/join')).view.mine.rows).toHaveLength(1)

  await ana.call('DELETE', base)
  await caio.call('DELETE', base)
  expect((await view(bruno)).phase).toBe('end')
})

test('house players choose and guess until the podium, and leave no timer behind', async () => {
  const { ana, app, base, view } = await play('Varanda', 'ana')
  app.clock.advance(10 * 60_000)
  const { phase, recap = [] } = await view(ana)
  expect(phase).toBe('end')
  const played = recap.filter(({ word }) => word)
  expect(played).toHaveLength(3)
  expect(played.every(({ results }) => results.some(({ rows }) => rows))).toBe(true)

  const idle = app.clock.untilNext()
  await ana.call('POST', `${base}/again`)
  await ana.call('POST', `${base}/start`)
  await ana.call('DELETE', base)
  expect(app.clock.untilNext()).toBe(idle)
})
