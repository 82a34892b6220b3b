/*
 * Builds valleys through `createLakeEngine` and lets `drawBlind` play their frames. The first test
 * takes one through resizing, picking, following and disposal, and holds a list of the drawn
 * geometries and materials to see that it empties. The second breaks a build off part-way and
 * expects nothing left open.
 */
import { Mesh, Sprite } from 'three'
import { expect, test, vi } from 'vitest'
import { graphicsProfile } from '#core/graphics/quality.ts'
import { rig } from '#core/graphics/rig.ts'
import { drawBlind } from '../../../../../test/graphics/blind.ts'
import { createLakeEngine } from './lake-engine.ts'

const PIER = { x: 900, y: 1300 }
const WATER = { x: 860, y: 1290 }
const SNOW = { x: 700, y: 260 }

/**
 * `onStep` hears of the loading steps, so a test can throw from inside the building.
 */
const open = (onStep = (_step: { i: number }) => {}) =>
  createLakeEngine(document.createElement('canvas'), {
    profile: graphicsProfile('medio'),
    start: PIER,
    onStep,
  })

test('the valley is built, followed and picked, and nothing of it is left behind', async () => {
  const hands = drawBlind()
  const valley = await open()
  const held = new Set<object>()
  const [surface] = rig()!.surfaces
  // The controller doesn't give out its scene, but `draw` gets it as its first argument.
  const draw = vi.spyOn(surface, 'draw')
  valley.resize(800, 500)
  valley.start()
  await hands.play(1000)
  draw.mock.calls[0][0].traverse((object) => {
    // All sprites of the page share one geometry.
    if (!(object instanceof Mesh) || object instanceof Sprite) return
    for (const resource of [object.geometry, object.material].flat()) {
      held.add(resource)
      // What is disposed strikes itself off, so whatever is in `held` at the end was never freed.
      // Being a set, it counts a material shared by many meshes once.
      resource.addEventListener('dispose', () => held.delete(resource))
    }
  })

  const pickAt = (point: typeof PIER, lift: number) => {
    const { x, y } = valley.project(valley.ground(point, lift))
    return valley.pick(x, y)
  }
  for (const point of [PIER, WATER]) {
    const { p, water } = pickAt(point, 0)!
    expect(water).toBe(point === WATER)
    expect(Math.hypot(p.x - point.x, p.y - point.y)).toBeLessThan(2)
  }
  expect(valley.pick(400, -5000)).toBeNull()

  // While it stands still, a new size doesn't empty the picture.
  const { width } = surface.canvas
  valley.stop()
  valley.resize(400, 250)
  expect(surface.canvas.width).toBe(width)
  valley.start()
  await hands.play(16)
  expect(surface.canvas.width).toBe(width / 2)
  valley.resize(800, 500)

  expect(valley.biome()).toBe('prado')
  valley.follow(SNOW, 1)
  // Camera and biome weights glide, so they need time to settle on the new place.
  await hands.play(15_000)
  expect(valley.biome()).toBe('neve')
  const { x, z } = valley.project(valley.ground(SNOW))
  expect(x).toBeCloseTo(400, 0)
  expect(Math.abs(z)).toBeLessThan(1)

  // Without this, a scene with nothing in it would pass the next check too.
  expect(held.size).toBeGreaterThan(100)
  valley.dispose()
  expect(held.size).toBe(0)
  expect(hands.open()).toEqual({ surfaces: 0, loops: 0 })
})

test('a valley whose building fails leaves nothing behind', async () => {
  const hands = drawBlind()
  const building = open(({ i }) => {
    // By step 5 the ground, plants and water are there, so there is plenty to free.
    if (i === 5) throw new Error('Sem chão')
  })
  await expect(building).rejects.toThrow('Sem chão')
  expect(hands.open()).toEqual({ surfaces: 0, loops: 0 })
})
