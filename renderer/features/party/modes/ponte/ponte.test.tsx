import { expect, test } from 'vitest'
import { BRIDGE_FINISH_Z, bridgePath, bridgeStartSpot, TORCH_CYCLE_MS } from '#shared/party/levels/bridge.ts'
import type { PonteView } from '#shared/party/views/bridge.ts'
import { ANA, BRUNO, CAIO, testMode } from '../../../../../test/party.tsx'
import { usePartyHud } from '../../hud/store.ts'
import { BridgeWalker } from './bridge-walker.ts'
import bridge from './index.ts'

const SEED = 4

async function open(first: Partial<PonteView> = {}) {
  const spawns = { [ANA]: 0, [BRUNO]: 1, [CAIO]: 2 }
  const ponte = { round: 1, rounds: 1, seed: SEED, spawns, done: [], got: {}, pts: {}, falls: {} }
  const viewOf = (changes: Partial<PonteView>) => (now: number) => ({
    ponte: { ...ponte, phase: 'play' as const, startAt: now, ...changes },
  })
  const game = await testMode('ponte', bridge, viewOf(first))
  await game.play(16)
  return { ...game, next: (changes: Partial<PonteView>) => game.view(viewOf(changes)) }
}

test('the deck carries who follows it with the keys, and so does a pad’s side on a slow frame', () => {
  const path = bridgePath(SEED)
  const walker = new BridgeWalker()
  const { pos } = walker
  walker.place({ x: 0, z: -2 })
  for (let frame = 0; frame < 60; frame++) walker.step(0.05, { f: -1, s: 1 }, true, path)
  for (const { x, z } of [...path.pts, { x: 0, z: BRIDGE_FINISH_Z + 1 }]) {
    const key = (way: number) => (Math.abs(way) > 0.15 ? Math.sign(way) : 0)
    while (key(z - pos.z) || key(pos.x - x))
      walker.step(0.016, { f: key(z - pos.z), s: key(pos.x - x) }, false, path)
  }
  expect(pos.y).toBe(0)
})

test('nothing shows before the start, every other lamp in turn during play, and all at the end', async () => {
  const game = await open({ phase: 'ready' })
  const lights = () => [...game.mode.bridge.uniforms.uI.value.slice(0, 4)]
  expect(lights()).toEqual([0, 0, 0, 0])
  await game.next({})
  await game.play(1000)
  expect(lights()).toEqual([1, 0, 1, 0])
  game.hands.skip(TORCH_CYCLE_MS)
  await game.play(16)
  expect(lights()).toEqual([0, 1, 0, 1])
  await game.next({ phase: 'over' })
  await game.play(16)
  expect(lights()).toEqual([1, 1, 1, 1])
})

test('a step beside the bridge is reported once, and leads back to the start', async () => {
  const game = await open()
  game.key('KeyW')
  await game.play(1000)
  game.key('KeyW', false)
  await game.play(1500)
  const reports = game.sentTo('/ponte')
  const fall = reports.findIndex(({ fell }) => fell)
  expect(reports.filter(({ fell }) => fell)).toHaveLength(1)
  expect(reports[fall + 1]).toEqual(bridgeStartSpot(0, 3))
  expect(game.banners.at(-1)).toBe('Caiu!')
})

test('who has arrived watches the leader, another at a click, and nobody in the next round', async () => {
  const game = await open()
  async function watched(): Promise<string | null> {
    await game.play(200)
    return usePartyHud.getState().spec
  }
  game.pose(CAIO, { z: 12 })
  expect(await watched()).toBeNull()
  await game.next({ done: [ANA], got: { [ANA]: 1 } })
  expect(usePartyHud.getState().banner).toMatchObject({ text: 'Chegou primeiro!', sub: '+1 ponto' })
  expect(await watched()).toBe(CAIO)
  game.mouse('down')
  expect(await watched()).toBe(BRUNO)
  await game.next({ phase: 'ready', round: 2, seed: SEED + 1 })
  expect(await watched()).toBeNull()
})
