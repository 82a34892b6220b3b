import { type Mesh, Sprite } from 'three'
import { expect, test } from 'vitest'
import { setWindowHidden } from '#core/graphics/frames.ts'
import { drawBlind } from '../../../../test/graphics/blind.ts'
import { openWorld } from '../../../../test/open-world.ts'
import { OWL_WAY_OUT } from '../farm/engine/yard/owl.ts'
import { addOwl } from './scenery/owl.ts'
import { plantScenery } from './scenery/plant-scenery.ts'
import { addRain } from './scenery/rain.ts'
import { addSmoke, CHIMNEY_SMOKE } from './scenery/smoke.ts'
import { createOwlModel } from './shapes/owl.ts'
import { createWorldLoop } from './view/world-loop.ts'

const HERE = { x: 100, y: 100 }

test('the camera glides equally far at any frame rate', async () => {
  const hands = drawBlind()
  const world = await openWorld((kit) => kit.finish())
  world.start()
  const glide = async (frameMs: number) => {
    world.jump(HERE)
    world.face({ x: 100, y: 0 })
    await hands.play(320)
    world.follow({ x: 300, y: 100 }, 0.6)
    world.turn(1)
    for (let passed = 0; passed < 800; passed += frameMs) {
      hands.skip(frameMs - 16)
      await hands.play(16)
    }
    const { x, y } = world.camera()
    world.follow(HERE, 1)
    await hands.play(8000)
    return [x, y]
  }
  const [smooth, slow] = [await glide(16), await glide(160)]
  expect(slow[0]).toBeCloseTo(smooth[0], 3)
  expect(slow[1]).toBeCloseTo(smooth[1], 3)
  world.dispose()
})

test('shadows are drawn only when something has moved near the pet', async () => {
  const hands = drawBlind()
  const { world, near, far } = await openWorld(async (kit) => ({
    near: kit.place(createOwlModel(), HERE.x + 50, HERE.y),
    far: kit.place(createOwlModel(), HERE.x + 690, HERE.y),
    world: await kit.finish(),
  }))
  world.start()
  await hands.play(3200)
  const moved = (change: () => void) => {
    change()
    const [before, after] = [hands.draw(), hands.draw()].map(([drawn]) => drawn.calls)
    // What was moved is only known to be elsewhere after a picture.
    return Math.max(before, after) - hands.draw()[0].calls
  }
  // Until now no frame was drawn.
  expect(moved(() => {})).toBeGreaterThan(0)
  expect(moved(() => {})).toBe(0)
  expect(moved(() => void (near.rotation.y += 1))).toBeGreaterThan(0)
  expect(moved(() => void (far.rotation.y += 1))).toBe(0)
  expect(moved(() => void far.position.copy(near.position))).toBeGreaterThan(0)
  world.dispose()
})

test('a hidden window is not taken for a slow machine', async () => {
  const hands = drawBlind()
  const loop = createWorldLoop(() => {})
  loop.start()
  for (let frame = 0; frame < 12; frame++) {
    hands.skip(84)
    await hands.play(16)
  }
  expect(loop.fps()).toBeCloseTo(10, 0)
  setWindowHidden(true)
  hands.skip(8000)
  expect(loop.fps()).toBe(60)
  setWindowHidden(false)
  await hands.play(16)
  expect(loop.fps()).toBeCloseTo(10, 0)
  loop.stop()
})

test.each([false, true])('nothing of a world is left behind; its building failed: %s', async (fails) => {
  const hands = drawBlind()
  const held = new Set<object>()
  const building = openWorld(async (kit) => {
    const house = kit.place(createOwlModel(), 200, 200)
    kit.addWindow(house, 1, 1, 0, 1, 0)
    kit.lanterns.push(kit.at3(150, 150, 2))
    const plant = { ...HERE, s: 1, rot: 0, v: 0 }
    await plantScenery(kit, 3, { trees: [{ ...plant, kind: 'outono' }], grass: [plant], flowers: [plant] })
    addSmoke(kit, house.position, CHIMNEY_SMOKE)
    addRain(kit)
    const world = await kit.finish()
    kit.scene.traverse((object) => {
      const { geometry, material } = object as Partial<Mesh>
      // All sprites of the page share one geometry.
      for (const resource of [object instanceof Sprite ? [] : geometry, material].flat()) {
        if (!resource) continue
        held.add(resource)
        resource.addEventListener('dispose', () => held.delete(resource))
      }
    })
    if (fails) throw new Error('Sem chão')
    return world
  })
  if (fails) await expect(building).rejects.toThrow('Sem chão')
  else {
    const world = await building
    world.start()
    await hands.play(100)
    expect(held.size).toBeGreaterThan(20)
    world.dispose()
  }
  expect(held.size).toBe(0)
  expect(hands.open()).toEqual({ surfaces: 0, loops: 0 })
})

test('nobody calls the owl back from its way out, but it may return afterwards', async () => {
  const hands = drawBlind()
  const { world, owl, setOwl, owlLeave } = await openWorld(async (kit) => {
    const operations = addOwl(kit, OWL_WAY_OUT)
    const owl = kit.scene.children.at(-1)!
    return { ...operations, owl, world: await kit.finish() }
  })
  world.start()
  owlLeave()
  await hands.play(100)
  expect(owl.visible).toBe(false)

  setOwl(true)
  const home = owl.position.clone()
  owlLeave()
  await hands.play(2000)
  setOwl(true)
  expect(owl.position.distanceTo(home)).toBeGreaterThan(5)
  await hands.play(20_000)
  expect(owl.visible).toBe(false)

  setOwl(true)
  expect([owl.visible, owl.scale.x, owl.position.distanceTo(home)]).toEqual([true, 1.35, 0])
  world.dispose()
})
