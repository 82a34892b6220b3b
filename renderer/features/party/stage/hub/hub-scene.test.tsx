import { Vector3 } from 'three'
import { expect, test } from 'vitest'
import { testMode } from '../../../../../test/party.tsx'
import type { PartyPhase } from '#shared/party/views.ts'
import { HubScene } from './hub-scene.ts'

/** Where the result's cards end on a stage of 800 pixels. */
const FREE = { from: 280, to: 544 }

async function openHub(phase: PartyPhase, count: number) {
  const players = Array.from({ length: count }, (_, at) => ({
    id: `${at + 1}`,
    color: at,
    score: 1,
    firsts: 0,
  }))
  const { mode, play } = await testMode('torre', { Mode: HubScene, Hud: () => null }, { phase, players })
  await play(5000)
  return mode
}

test.each([2, 4])('in the result of %i players no robot stands behind the cards', async (count) => {
  const mode = await openHub('result', count)
  const across = [...mode.slots.values()].map(
    ({ bot }) => 400 * (1 + bot.root.getWorldPosition(new Vector3()).project(mode.camera).x),
  )
  expect(across).toHaveLength(count)
  expect(Math.min(...across)).toBeGreaterThan(FREE.from)
  expect(Math.max(...across)).toBeLessThan(FREE.to)
})

test('names can be read from afar, and none covers its neighbour', async () => {
  const { slots, camera } = await openHub('intro', 4)
  const tags = [...slots.values()].map(({ bot }) => {
    const tag = bot.root.getObjectByName('tag')!
    const corner = (side: number) =>
      tag
        .getWorldPosition(new Vector3())
        .add(new Vector3(side * tag.scale.x, side * tag.scale.y, 0).divideScalar(2))
        .project(camera)
    return { from: corner(-1), to: corner(1) }
  })
  for (const [at, { from, to }] of tags.entries()) {
    expect(250 * (to.y - from.y)).toBeGreaterThan(15)
    if (at) expect(from.x).toBeGreaterThan(tags[at - 1].to.x)
  }
})
