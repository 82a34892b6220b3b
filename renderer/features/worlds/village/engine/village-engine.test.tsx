import { Vector3 } from 'three'
import { expect, test } from 'vitest'
import { graphicsProfile } from '#core/graphics/quality.ts'
import { CAVE_GATE, shopCounter, shopPlace, VILLAGE_SHOPS } from '#shared/world/village.ts'
import { drawBlind } from '../../../../../test/graphics/blind.ts'
import { openWorld } from '../../../../../test/open-world.ts'
import { stageMapX, stageMapY } from '../../stage/space.ts'
import { addShops } from './shops/shops.ts'
import { createVillageEngine } from './village-engine.ts'

test('the whole village is built, moves, and leaves nothing behind', async () => {
  const hands = drawBlind()
  const steps: number[] = []
  const world = await createVillageEngine(document.createElement('canvas'), {
    profile: { ...graphicsProfile('alto'), grid: 10, density: 0.1 },
    start: CAVE_GATE,
    onStep: ({ i }) => void steps.push(i),
  })
  world.start()
  world.setOwl(true)
  world.owlFlee()
  await hands.play(500)
  hands.draw()
  expect([...new Set(steps)]).toEqual([1, 2, 3, 4, 5, 6])
  world.dispose()
  expect(hands.open()).toEqual({ surfaces: 0, loops: 0 })
})

test('each keeper stands between the shop and the counter, and looks at who comes', async () => {
  drawBlind()
  const { world, houses } = await openWorld(async (kit) => {
    const before = kit.scene.children.length
    await addShops(kit, async () => {})
    const houses = kit.scene.children.slice(before).filter(({ children }) => children.length)
    return { houses, world: await kit.finish() }
  })
  for (const [at, shop] of VILLAGE_SHOPS.entries()) {
    const keeper = houses[at].children.at(-1)!
    const { x, z } = keeper.getWorldPosition(new Vector3())
    const ahead = keeper.getWorldDirection(new Vector3())
    const [middle, counter] = [shopPlace(shop), shopCounter(shop)]
    const way = new Vector3(counter.x - middle.x, 0, counter.y - middle.y).normalize()
    expect(ahead.distanceTo(way)).toBeCloseTo(0)
    const out = (stageMapX(x) - middle.x) * way.x + (stageMapY(z) - middle.y) * way.z
    expect(out).toBeGreaterThan(shop.d / 2 - 18)
    expect(out).toBeLessThan(shop.d / 2)
  }
  world.dispose()
})
