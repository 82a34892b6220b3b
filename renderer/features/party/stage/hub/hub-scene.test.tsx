import { Vector3 } from 'three'
import { expect, test } from 'vitest'
import { testMode } from '../../../../../test/party.tsx'
import type { PartyPhase } from '#shared/party/views.ts'
import { HubScene } from './hub-scene.ts'

async function openHub(phase: PartyPhase, count: number, overlaid = { top: 0, bottom: 0 }) {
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
  core.overlaid = overlaid
  await play(5000)
  return mode
}

/** On a stage of 800 pixels. */
test.each([2, 4])('none of %i robots stands behind the cards of a result', async (count) => {
  const mode = await openHub('result', count)
  const across = [...mode.slots.values()].map(
    ({ bot }) => 400 * (1 + bot.root.getWorldPosition(new Vector3()).project(mode.camera).x),
  )
  expect(across).toHaveLength(count)
  expect(Math.min(...across)).toBeGreaterThan(280)
  expect(Math.max(...across)).toBeLessThan(544)
})

/** On one 500 pixels high. */
test.each([
  { top: 50, bottom: 130 },
  { top: 90, bottom: 280 },
])('at the end all stand between $top pixels of title and $bottom of score', async (overlaid) => {
  const { slots, camera } = await openHub('end', 4, overlaid)
  const down = (at: Vector3) => 250 * (1 - at.project(camera).y)
  for (const { bot } of slots.values()) {
    const feet = bot.root.getWorldPosition(new Vector3())
    expect(down(feet.clone().setY(feet.y + 1.9))).toBeGreaterThan(overlaid.top)
    expect(down(feet)).toBeLessThan(500 - overlaid.bottom)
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
