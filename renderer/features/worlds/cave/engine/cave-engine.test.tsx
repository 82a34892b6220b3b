import { expect, test } from 'vitest'
import { graphicsProfile } from '#core/graphics/quality.ts'
import { CAVE_SPAWN } from '#shared/world/arrivals.ts'
import { CAVE_FLOORS } from '#shared/world/cave/map.ts'
import { drawBlind } from '../../../../../test/graphics/blind.ts'
import { createCaveEngine } from './cave-engine.ts'

test('forty floors leave nothing behind in the graphics card', async () => {
  const hands = drawBlind()
  const canvas = document.createElement('canvas')
  const cave = await createCaveEngine(canvas, {
    profile: graphicsProfile('alto'),
    start: CAVE_SPAWN,
    onStep() {},
  })
  cave.start()
  async function held(floor: number): Promise<number> {
    cave.setFloor(floor, '2026-01-06')
    // Chips fly, and a ring lies around the next rock.
    cave.strike(0, true)
    cave.focus(1, true)
    await hands.play(32)
    return hands.draw()[0].geometries
  }
  // All five kinds of rock.
  const first = await held(CAVE_FLOORS)
  for (let floor = 1; floor < CAVE_FLOORS; floor++) await held(floor)
  expect(await held(CAVE_FLOORS)).toBe(first)
  cave.dispose()
  expect(hands.open()).toEqual({ surfaces: 0, loops: 0 })
})
