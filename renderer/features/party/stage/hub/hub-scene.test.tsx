import { Vector3 } from 'three'
import { expect, test } from 'vitest'
import { testMode } from '../../../../../test/party.tsx'
import { HubScene } from './hub-scene.ts'

/** Where the result's cards end on a stage of 800 pixels. */
const FREE = { from: 280, to: 544 }

test.each([2, 4])('in the result of %i players no robot stands behind the cards', async (count) => {
  const players = Array.from({ length: count }, (_, at) => ({
    id: `${at + 1}`,
    color: at,
    score: 1,
    firsts: 0,
  }))
  const { mode, play } = await testMode(
    'torre',
    { Mode: HubScene, Hud: () => null },
    { phase: 'result', players },
  )
  await play(5000)
  const across = [...mode.slots.values()].map(
    ({ bot }) => 400 * (1 + bot.root.getWorldPosition(new Vector3()).project(mode.camera).x),
  )
  expect(across).toHaveLength(count)
  expect(Math.min(...across)).toBeGreaterThan(FREE.from)
  expect(Math.max(...across)).toBeLessThan(FREE.to)
})
