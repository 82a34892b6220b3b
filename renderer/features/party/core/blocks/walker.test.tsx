import { BoxGeometry, Group, Mesh, PerspectiveCamera } from 'three'
import { expect, onTestFinished, test } from 'vitest'
import { drawBlind } from '../../../../../test/graphics/blind.ts'
import { RingEffect } from '../effects/ring-effect.ts'
import { PartyInput } from '../input.ts'
import { usePartySettings } from '../settings.ts'
import { Solids } from './solids.ts'
import { type Steering, Walker } from './walker.ts'

const DT = 0.01

/** A floor that ends at z = 10, a wall from x = 5 on, a pad at x = -5, and a low roof over x = -8. */
function walkerAt(x: number, y: number, z: number) {
  const hands = drawBlind()
  const level = new Group()
  const box = (size: number[], at: number[]) =>
    level.add(new Mesh(new BoxGeometry(...size).translate(at[0], at[1], at[2])))
  box([20, 1, 20], [0, -0.5, 0])
  box([1, 6, 20], [5.5, 3, 0])
  box([2, 0.5, 2], [-8, 1.55, 0])
  const input = new PartyInput(document.body, { locked() {}, unlocked() {} })
  onTestFinished(() => input.dispose())
  const walker = new Walker(input, {
    solids: new Solids(level),
    speeds: { walk: 6, run: 9, jump: 9.6, crouch: 3 },
    gravity: 28,
    pads: { spots: [{ x: -5, z: 5 }], launch: 17, rings: new RingEffect(level) },
    cameraDistance: 3.6,
    lateJump: 0.12,
  })
  walker.teleport(x, y, z)
  const key = (code: string, isDown = true) =>
    window.dispatchEvent(new KeyboardEvent(isDown ? 'keydown' : 'keyup', { code }))
  function play(seconds: number, steering?: Steering) {
    for (let left = Math.round(seconds / DT); left > 0; left--) {
      hands.skip(DT * 1000)
      walker.move(DT, steering)
    }
  }
  return { walker, key, play }
}

test('it walks where it looks, and a wall stops it', () => {
  const { walker, key, play } = walkerAt(0, 0, 0)
  walker.yaw = Math.PI / 2
  key('KeyW')
  play(2)
  expect(walker.feet.toArray().map((value) => Math.round(value * 100) + 0)).toEqual([464, 0, 0])
  expect(walker.onFloor).toBe(true)
})

test.each([
  [0.1, true],
  [0.2, false],
])('Space %f s after running off the edge jumps: %s', (late, jumps) => {
  const { walker, key, play } = walkerAt(0, 0, 8)
  key('KeyW')
  play(0.1)
  while (walker.onFloor) play(DT)
  play(late)
  key('Space')
  play(DT)
  expect(walker.vel.y > 9).toBe(jumps)
})

test.each([
  [0.2, true],
  [1, false],
])('Space pressed %f m above the floor jumps on landing: %s', (height, jumps) => {
  const { walker, key, play } = walkerAt(0, height, 0)
  key('Space')
  play(0.35)
  expect(walker.feet.y > 1).toBe(jumps)
})

test('there is no second jump in the air, and none while stunned', () => {
  const { walker, key, play } = walkerAt(0, 0, 0)
  play(0.1)
  key('Space')
  play(0.05)
  key('Space')
  play(0.05)
  expect(walker.vel.y).toBeCloseTo(9.6 - 2.8)
  play(1)
  key('Space')
  play(0.1, { stunned: true })
  expect(walker.onFloor).toBe(true)
})

test('a pad throws it up', () => {
  const { walker, play } = walkerAt(-5, 0, 5)
  play(0.6)
  expect(walker.feet.y).toBeGreaterThan(5)
})

test('it stays crouched until there is room to stand', () => {
  const { walker, key, play } = walkerAt(-8, 0, -2)
  key('KeyC')
  key('KeyW')
  play(0.7)
  key('KeyC', false)
  play(0.1)
  expect(walker.crouch).toBe(true)
  play(0.6)
  expect(walker.crouch).toBe(false)
})

test('the third-person camera stays on this side of a wall', () => {
  const { walker } = walkerAt(3, 0, 0)
  const camera = new PerspectiveCamera()
  usePartySettings.setState({ cam: 'tp' })
  walker.yaw = Math.PI / 2
  walker.placeCamera(camera)
  expect(camera.position.x).toBeCloseTo(-0.6)
  walker.yaw = -Math.PI / 2
  walker.placeCamera(camera)
  expect(camera.position.x).toBeCloseTo(4.75, 1)
})
