import { Vector3 } from 'three'
import { expect, test } from 'vitest'
import { testMode } from '../../../../../test/party.tsx'
import type { PartyPhase } from '#shared/party/views.ts'
import { HubScene } from './hub-scene.ts'

async function openHub(phase: PartyPhase, count: number, free = new DOMRect()) {
  const players = Array.from({ length: count }, (_, at) => ({
    id: `${at + 1}`,
    color: at,
    score: 1,
    firsts: 0,
  }))
  const { core, mode, play } = await testMode(
    'torre',
    { Mode: HubScene, Hud: () => null },
    { phase, players },
  )
  core.free = free
  await play(5000)
  return mode
}

/** On a stage of 800 × 500. */
test.each<[PartyPhase, number, DOMRect]>([
  ['lobby', 2, new DOMRect(600, 50, 180, 430)],
  ['result', 2, new DOMRect(280, 50, 264, 360)],
  ['result', 4, new DOMRect(280, 50, 264, 360)],
  ['end', 4, new DOMRect(0, 50, 800, 320)],
  ['end', 4, new DOMRect(0, 90, 800, 130)],
])('in phase %s, all %i robots stand in what its screen leaves free', async (phase, count, free) => {
  const { slots, camera } = await openHub(phase, count, free)
  for (const { bot } of slots.values()) {
    const feet = bot.root.getWorldPosition(new Vector3())
    for (const height of [0, 1.9]) {
      const at = feet
        .clone()
        .setY(feet.y + height)
        .project(camera)
      const [across, down] = [400 * (1 + at.x), 250 * (1 - at.y)]
      expect(across).toBeGreaterThan(free.left)
      expect(across).toBeLessThan(free.right)
      expect(down).toBeGreaterThan(free.top)
      expect(down).toBeLessThan(free.bottom)
    }
  }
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
