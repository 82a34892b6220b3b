/*
 * Checks robots from the outside: each test builds its own, changes its state and reads the result
 * from its materials, the version of its face texture or the calls to `dispose`. Meshes are found
 * by name below `root`. The last test goes through `makeRobot` instead, with canned answers to the
 * drawing request.
 */
import { BoxGeometry, type Material, Mesh, MeshBasicMaterial, Scene } from 'three'
import { beforeEach, expect, test, vi } from 'vitest'
import { emptyRobotFace } from '#shared/party/robots.ts'
import { settle } from '../../../../test/dom.tsx'
import { drawBlind } from '../../../../test/graphics/blind.ts'
import { answer } from '../../../../test/signed-in.ts'
import { partyRobotLook } from './looks.ts'
import { makeRobot } from './player-robot.ts'
import { Robot } from './robot.ts'

const LOOK = partyRobotLook('1', 0)
const part = (robot: Robot, name: string) => robot.root.getObjectByName(name) as Mesh<never, Material>

// `void` matters: Vitest would take a returned function for a cleanup.
beforeEach(() => void drawBlind())

test('a ghost fades alone, with a crown that comes later, and returns as it was', () => {
  const [ghost, other] = [new Robot(LOOK, { shadows: true }), new Robot(LOOK)]
  ghost.setGhost(0.17)
  ghost.setCrown(true)
  // The crown is added after the fade, so `setCrown` has to run `setGhost` again by force.
  expect(['neck', 'crown'].map((name) => part(ghost, name).material.opacity)).toEqual([0.17, 0.17])
  expect(part(other, 'neck').material.opacity).toBe(1)
  expect(part(ghost, 'neck').castShadow).toBe(false)
  ghost.setGhost(1)
  expect(part(ghost, 'neck')).toMatchObject({ castShadow: true, material: { transparent: false } })
  expect(part(ghost, 'face')).toMatchObject({ castShadow: false, material: { transparent: true } })
})

test.each([0, 1, 2, 3, 4])('finish %i and its damage come back after charring', (fin) => {
  const robot = new Robot({ ...LOOK, fin })
  // The default parameter reads the live material at each call, and `getHex` gives a number, so
  // `before` is a snapshot.
  const looks = ({ color, roughness, clearcoat, emissiveIntensity } = robot.mat) => [
    color.getHex(),
    roughness,
    clearcoat,
    emissiveIntensity,
  ]
  robot.setDamage(0.5)
  const before = looks()
  robot.setCharred(true)
  expect(looks()).toEqual([0x2b2420, 0.9, 0, 0])
  robot.setCharred(false)
  expect(looks()).toEqual(before)
})

test('the face is painted again only when it changes', () => {
  const robot = new Robot(LOOK)
  // Read after the constructor has painted the first face. The 18 frames last 0.9 s, and only the
  // tenth changes the expression.
  const { version } = robot.faceTex
  // The first blink is at least a second away.
  for (let frame = 0; frame < 18; frame++) {
    robot.setExpr(frame < 9 ? 'idle' : 'happy')
    robot.animate(0.05, { speed: 1 })
  }
  expect(robot.faceTex.version).toBe(version + 1)
})

test('a robot frees what it holds, but nothing that robots share', () => {
  const robot = new Robot(LOOK)
  const scene = new Scene().add(robot.root)
  const held = new Mesh(new BoxGeometry(), new MeshBasicMaterial())
  robot.handR.add(held)
  const { geometry, material } = part(robot, 'neck') as Mesh<BoxGeometry, Material>
  // In the order of the counts below: the held box and the face texture go, the neck's shared
  // geometry and material stay.
  const spies = [held.geometry, robot.faceTex, geometry, material].map((resource) =>
    vi.spyOn(resource, 'dispose'),
  )
  robot.dispose()
  expect(spies.map((spy) => spy.mock.calls.length)).toEqual([1, 1, 0, 0])
  expect(scene.children).toEqual([])
})

test('robots share the request for a drawing, and ask again after a failure', async () => {
  const draw = emptyRobotFace()
  // The first request fails and the second succeeds.
  const asked = answer({
    'GET /robots/1/draw': () => (asked.length > 1 ? { draw } : Promise.reject(new Error('fora do ar'))),
  })
  const make = (d?: number) => makeRobot('1', { ...LOOK, d })
  // Two share the failing request; the third has no drawing version and asks nothing.
  const unlucky = [make(3), make(3), make()]
  await settle()
  const [lucky, gone] = [make(3), make(3)]
  // Disposed before the answer comes, so its drawing stays null.
  gone.dispose()
  await settle()
  expect([...unlucky, lucky, gone].map(({ drawing }) => drawing)).toEqual([null, null, null, draw, null])
  expect(asked).toHaveLength(2)
})
