import { Vector3 } from 'three'
import { expect, test } from 'vitest'
import { testMode } from '../../../../../test/party.tsx'
import type { PartyPhase } from '#shared/party/views.ts'
import { HubScene } from './hub-scene.ts'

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

/** On a stage of 800 pixels. */
test.each([
  { phase: 'result', count: 2, from: 280, to: 544 },
  { phase: 'result', count: 4, from: 280, to: 544 },
  { phase: 'end', count: 8, from: 256, to: 544 },
] as const)('in $phase none of $count robots stands behind the cards', async ({ phase, count, from, to }) => {
  const mode = await openHub(phase, count)
  const across = [...mode.slots.values()].map(
    ({ bot }) => 400 * (1 + bot.root.getWorldPosition(new Vector3()).project(mode.camera).x),
  )
  expect(across).toHaveLength(count)
  expect(Math.min(...across)).toBeGreaterThan(from)
  expect(Math.max(...across)).toBeLessThan(to)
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
