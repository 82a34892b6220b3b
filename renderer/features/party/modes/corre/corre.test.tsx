import { expect, test } from 'vitest'
import { runnerChunk } from '#shared/party/levels/runner.ts'
import type { CorreView } from '#shared/party/views/runner.ts'
import { ANA, BRUNO, CAIO, testMode } from '../../../../../test/party.tsx'
import { usePartyHud } from '../../hud/store.ts'
import corre from './index.ts'

const SEED = 7
const CHUNKS = Array.from({ length: 60 }, (_, index) => runnerChunk(SEED, index))

async function open(first: Partial<CorreView> = {}, startsInMs = 0) {
  let race = {
    seed: SEED,
    round: 1,
    rounds: 2,
    phase: 'play',
    startAt: 0,
    racers: [ANA, BRUNO, CAIO],
    dead: [],
    used: [],
    solo: null,
    ...Object.fromEntries(['held', 'boost', 'inv', 'slow', 'dist', 'got', 'pts'].map((map) => [map, {}])),
    ...first,
  } as CorreView
  const game = await testMode('corre', corre, (now) => ({
    corre: (race = { ...race, startAt: now + startsInMs }),
  }))
  return {
    ...game,
    racer: () => game.mode.round!.own.racer,
    change: (changes: Partial<CorreView>) => game.view({ corre: (race = { ...race, ...changes }) }),
  }
}

test('an untouched racer starts on time, dies once, and then watches the leader', async () => {
  const game = await open({ phase: 'ready' }, 4000)
  await game.play(4000)
  expect(game.racer().x).toBe(0)
  await game.change({ phase: 'play' })
  await game.play(9000)
  expect(game.banners.slice(0, -1)).toEqual(['Rodada 1 de 2', '3', '2', '1', 'VAI!'])
  expect(game.sentTo('/corre').filter(({ dead }) => dead)).toEqual([game.sentTo('/corre').at(-1)])

  await game.change({ round: 2, dead: [ANA], dist: { [ANA]: 41 } })
  await game.play(16)
  game.pose(BRUNO, { x: 30 })
  game.pose(CAIO, { x: 450 })
  await game.play(2500)
  expect(usePartyHud.getState().spec).toBe(CAIO)
  expect([...game.mode.track.chunks.keys()]).toEqual([10, 11, 12, 13, 14])
  expect(game.hud.textContent).toContain('Você bateu em 41\u00a0m: agora é torcer!')
  game.mouse('down')
  game.mouse('up')
  await game.play(16)
  expect(usePartyHud.getState().spec).toBe(BRUNO)
})

test('a refused power returns to the track, unless somebody else has it', async () => {
  const game = await open({ inv: { [ANA]: Infinity } })
  const [spot] = CHUNKS.flatMap(({ pw }) => pw)
  game.answers['/corre/pick'] = () => Promise.reject(new Error('no'))
  async function touch(): Promise<void> {
    Object.assign(game.racer(), { x: spot.x, y: spot.y - 0.3 })
    await game.play(16)
  }
  await touch()
  expect([game.sentTo('/corre/pick').length, game.mode.track.got.size]).toEqual([1, 0])
  await game.change({ used: [spot.i] })
  await touch()
  expect(game.sentTo('/corre/pick')).toHaveLength(1)
})

test("the user's shock wave clears the way, but nothing of the next round", async () => {
  const game = await open({ held: { [ANA]: 'wave' } })
  const { x } = CHUNKS.flatMap(({ obs }) => obs).find(({ k }) => k === 'box')!
  game.key('KeyE')
  await game.play(16)
  expect(game.sentTo('/corre/use')).toHaveLength(1)
  game.racer().x = x - 10
  await game.fx({ k: 'onda', by: ANA, x, to: [] })
  await game.play(400)
  expect([...game.racer().broken].join()).toContain(`box:${x}`)

  await game.change({ round: 2 })
  game.racer().x = x - 10
  await game.fx({ k: 'onda', by: ANA, x, to: [] })
  await game.change({ round: 3 })
  await game.play(400)
  const models = [...game.mode.track.chunks.values()].flatMap(({ obstacles }) => [...obstacles.values()])
  expect(models.filter(({ group }) => !group.visible)).toEqual([])
})

test('the board counts earlier rounds, and in the end only points', async () => {
  const game = await open({ pts: { [ANA]: 100 }, dist: { [BRUNO]: 120, [CAIO]: 90 } })
  const rows = () =>
    [...game.hud.querySelectorAll('.pt-row')].map(({ textContent }) => textContent.toLowerCase())
  expect(rows()).toEqual(['1ºbruno120 m0', '2ºana0 m100', '3ºcaio90 m0'])
  await game.change({
    phase: 'over',
    got: { [ANA]: 5, [BRUNO]: 120 },
    pts: { [ANA]: 105, [BRUNO]: 120, [CAIO]: 130 },
  })
  expect(rows()).toEqual(['1ºcaio0 m130', '2ºbruno120 m120', '3ºana5 m105'])
})
