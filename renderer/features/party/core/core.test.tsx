import {
  BoxGeometry,
  DirectionalLight,
  Mesh,
  MeshBasicMaterial,
  Object3D,
  PerspectiveCamera,
  Scene,
  Texture,
  Vector3,
} from 'three'
import { expect, onTestFinished, test, vi } from 'vitest'
import { BRUNO, CAIO, testMode } from '../../../../test/party.tsx'
import { usePartyHud } from '../hud/store.ts'
import { createCast } from './blocks/cast.ts'
import { createEffects } from './blocks/effects.ts'
import { takeGameKeys } from './blocks/game-keys.ts'
import { disposeKept, disposeScene, markKept } from './dispose.ts'
import type { GameMode, ModeContext } from './mode.ts'
import { usePartySettings } from './settings.ts'
import { SpectatorCamera } from './spectator-camera.ts'

class Probe implements GameMode {
  scene = new Scene()
  camera = new PerspectiveCamera()
  ctx: ModeContext
  cast
  effects
  locks = false
  steps: number[] = []
  jumps = 0
  constructor(ctx: ModeContext) {
    this.ctx = ctx
    this.cast = createCast(ctx, this.scene)
    this.effects = createEffects(ctx, this.scene)
    takeGameKeys(ctx)
  }
  wantsLock = () => this.locks
  view() {}
  update(dt: number) {
    this.steps.push(dt)
    if (this.ctx.core.input.hit('Space')) this.jumps++
    this.cast.poses.attach()
    this.effects.update(dt)
  }
  dispose = () => disposeScene(this.scene)
}

const open = () => testMode('mira', { Mode: Probe, Hud: () => null }, {})
const STILL = { x: 0, y: 0, z: 0, r: 0, p: 0, m: 0, a: false }

test('a computer that stays behind gets the plain picture, until its user asks for the rich one again', async () => {
  const { mode, play, hands } = await open()
  const { core } = mode.ctx
  const wait = async (seconds: number, frameMs: number) => {
    for (let passed = 0; passed < seconds * 1000; passed += frameMs) {
      hands.skip(frameMs - 16)
      await play(16)
    }
    return core.hi
  }
  expect([await wait(7, 100), await wait(3, 16), await wait(7, 100)]).toEqual([true, true, true])
  expect([await wait(3, 100), await wait(20, 16)]).toEqual([false, false])
  usePartySettings.setState({ gfx: 'lo' })
  usePartySettings.setState({ gfx: 'hi' })
  expect(core.hi).toBe(true)
})

test('in a pause a new mode gets one frame without time, its timers wait, and no key is taken or remembered', async () => {
  const { mode, play, pause, key, view } = await open()
  const rang = vi.fn()
  mode.ctx.scope.after(100, rang)
  await pause(1600)
  expect(mode.steps).toEqual([0])
  await play(96)
  expect(rang).not.toHaveBeenCalled()
  await play(16)
  expect(rang).toHaveBeenCalledOnce()

  await view((at) => ({ pause: { at, ask: null, go: null, picks: {} } }))
  expect([key('Space').defaultPrevented, key('Enter').defaultPrevented]).toEqual([false, false])
  await view({ pause: undefined })
  await play(16)
  expect(mode.jumps).toBe(0)
  expect([key('Space').defaultPrevented, key('Enter').defaultPrevented]).toEqual([true, true])
  await play(32)
  expect(mode.jumps).toBe(1)
})

test('closing ends the frames, the keys, the effects from the server and the lock', async () => {
  const { mode, core, close, hands, key, fx } = await open()
  const heard = vi.fn()
  mode.ctx.scope.onFx(heard)
  await fx({ k: 1 })
  core.input.lock()
  close()
  await fx({ k: 2 })
  expect(heard.mock.calls).toEqual([[{ k: 1 }]])
  expect([key('Space').defaultPrevented, document.pointerLockElement]).toEqual([false, null])
  expect(hands.open()).toEqual({ surfaces: 0, loops: 0 })
})

test('a game that begins takes neither mouse nor keys from who is writing beside it', async () => {
  const { core } = await open()
  const text = document.body.appendChild(document.createElement('textarea'))
  onTestFinished(() => text.remove())
  text.focus()
  core.input.lock()
  expect([document.pointerLockElement, document.activeElement]).toEqual([null, text])
  text.blur()
  core.input.lock()
  expect([document.pointerLockElement, document.activeElement]).toEqual([core.canvas, core.canvas])
})

test('the mouse steers only while locked, also where the lock is refused, and a lost window forgets its keys', async () => {
  const { core, mode, look, key, play } = await open()
  const { input } = core
  vi.spyOn(navigator, 'webdriver', 'get').mockReturnValue(true)
  look(10)
  for (let refusals = 0; refusals < 4; refusals++) document.dispatchEvent(new Event('pointerlockerror'))
  look(5000, -2)
  expect([input.free, input.take()]).toEqual([true, { x: 300, y: -2 }])
  key('KeyW')
  key('ArrowLeft')
  expect(input.axis()).toEqual({ f: 1, s: -1 })
  window.dispatchEvent(new Event('blur'))
  expect(input.axis()).toEqual({ f: 0, s: 0 })
  mode.locks = false
  await play(16)
  expect(input.locked).toBe(false)
})

test('poses are played back late and the short way round; what is no pose is dropped', async () => {
  const { mode, play, pose, data, hands, poses } = await open()
  await play(16)
  pose(BRUNO, { x: 0, r: 3.1 })
  hands.skip(100)
  pose(BRUNO, { x: 4, r: -3.1 })
  for (const x of ['"a"', '1e300']) data(CAIO, `{"x":${x},"y":0,"z":0,"r":0,"p":0,"m":0}`)
  for (const text of ['null', '{']) data(CAIO, text)
  hands.skip(60)
  expect(mode.cast.poses.pose(BRUNO)).toMatchObject({ x: 2, r: expect.closeTo(Math.PI), c: 0 })
  expect(mode.cast.poses.pose(CAIO)).toBeNull()

  mode.cast.poses.send(STILL, () => false)
  mode.cast.poses.send({ ...STILL, x: 1.234, a: true, c: 0 }, (id) => id === CAIO)
  expect(poses).toEqual([{ ...STILL, x: 1.23, a: 1, to: [CAIO] }])
})

test('effects that have burnt out upload nothing and leave the scene', async () => {
  const { mode, play } = await open()
  const { sparks, confetti, rings } = mode.effects
  sparks.burst(STILL, 5, 1, { color: 0xffffff, life: 1, size: 1 })
  confetti.burst(STILL, 5)
  rings.spawn(STILL, 0xffffff)
  const alpha = sparks.points.geometry.attributes.aAlpha as { array: ArrayLike<number>; version?: number }
  await play(16)
  expect([alpha.array[4], alpha.array[5]]).toEqual([1, 0])
  await play(6000)
  const versions = [alpha.version, confetti.mesh.instanceMatrix.version]
  await play(160)
  expect([alpha.version, confetti.mesh.instanceMatrix.version]).toEqual(versions)
  expect([alpha.array[4], mode.scene.children.length]).toEqual([0, 2])
})

test('a scene frees each of its things once, its lights too, and what is kept at the end of the party', () => {
  const material = new MeshBasicMaterial({ map: markKept(new Texture()), alphaMap: new Texture() })
  const shape = markKept(new BoxGeometry())
  const sun = new DirectionalLight()
  const frees = [material, material.alphaMap!, sun.shadow, material.map!, shape].map((one) =>
    vi.spyOn(one, 'dispose'),
  )
  disposeScene(new Scene().add(new Mesh(shape, material), new Mesh(shape, material), sun))
  expect(frees.map(({ mock }) => mock.calls.length)).toEqual([1, 1, 1, 0, 0])
  disposeKept()
  expect(frees.map(({ mock }) => mock.calls.length)).toEqual([1, 1, 1, 1, 1])
})

test('a watcher follows one player after the other, keeps out of walls, and flies with F', async () => {
  const { core, mode, mouse, key } = await open()
  const { camera } = mode
  const candidates = [BRUNO, CAIO].map((id) => ({ id, obj: new Object3D() }))
  const watcher = new SpectatorCamera({ pos: new Vector3(0, 0, 9), target: new Vector3() }, () => 2)
  const frame = (dt = 0) => {
    watcher.update(dt, core.input, camera, candidates)
    return usePartyHud.getState().spec
  }
  const clicked = () => {
    mouse('down')
    frame()
    mouse('up')
    return frame()
  }
  expect(clicked()).toBe(BRUNO)
  expect(camera.position.z).toBeCloseTo(1.7)
  core.input.lock()
  expect([clicked(), clicked()]).toEqual([CAIO, BRUNO])
  for (const code of ['KeyF', 'KeyD', 'KeyC']) key(code)
  expect(frame(1)).toBe('')
  expect(camera.position.toArray()).toEqual([10, 0.4, 1.7].map((value) => expect.closeTo(value)))
  watcher.dispose()
  expect(usePartyHud.getState().spec).toBeNull()
})
