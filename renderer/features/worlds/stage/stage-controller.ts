import { Vector3 } from 'three'
import { nextFrame } from '#core/graphics/frames.ts'
import { easeShare } from './ease.ts'
import { stageMapX, stageMapY } from './space.ts'
import type { StageParts } from './stage-kit.ts'
import { addButterflies, addFireflies, lightLanterns } from './view/ambience.ts'
import { createWorldLoop } from './view/world-loop.ts'
import {
  clearance,
  createOrbit,
  lookPast,
  placeCamera,
  projectPoint,
  rayThrough,
  rayToLevel,
  standFor,
} from './view/orbit.ts'
import { dayAndNight } from './view/palette.ts'
import { restShadows } from './view/shadows.ts'
import type { WorldController } from './world-controller.ts'

const inAndOut = (e: number): number => (e < 0.5 ? 4 * e ** 3 : 1 - (2 - 2 * e) ** 3 / 2)

const glass = dayAndNight('#7fb4d6', '#ffd27a')

interface Flight {
  out: boolean
  ms: number
  passed: number
}

export async function createStageController(parts: StageParts): Promise<WorldController> {
  const { surface, kit, options, born, heavens, windowMat, callbacks } = parts
  const { scene, camera, H, at3, shared } = kit
  const orbit = createOrbit(at3(options.start.x, options.start.y))
  const { target, goal } = orbit
  const above = at3(options.center.x, options.center.y - 40, 2)
  const size = { width: 0, height: 0 }
  const look = new Vector3()
  let night = 0
  let room = heavens ? null : scene
  let worldYaw = 0
  let lift = 0
  let flight: Flight | null = null

  const watchShadows = heavens && restShadows(surface, heavens.sun)

  const heightAt = (x: number, z: number) => H({ x: stageMapX(x), y: stageMapY(z) })

  function moveCamera(dt: number): void {
    orbit.glide(dt)
    const stand = standFor(orbit.zoom, orbit.yaw)
    look.copy(target)
    if (flight) {
      flight.passed += dt * 1000
      const done = Math.min(1, flight.passed / flight.ms)
      if (flight.out) {
        const away = inAndOut(done)
        stand.distance += 70 * away ** 2
        stand.pitch += 0.5 * away
        stand.yaw -= 0.7 * away
      } else {
        const away = 1 - inAndOut(done)
        stand.yaw += 2.6 * away
        stand.distance += 120 * away ** 2 + 18 * away
        stand.pitch += 0.62 * away
        look.lerp(above, Math.min(1, 1.2 * away))
        if (done === 1) flight = null
      }
    }
    placeCamera(camera, look, stand)
    lift += (clearance(camera, look, heightAt) - lift) * easeShare(0.08, dt)
    camera.position.y += lift
    lookPast(camera, look, stand.yaw, orbit.zoom)
    shared.eye.value.copy(camera.position)
    shared.target.value.copy(target)
  }

  function lightWorld(): void {
    shared.night.value = night
    glass(windowMat.color, night)
    heavens?.turn(night, camera.position, target)
  }

  const loop = createWorldLoop((time, dt, glide) => {
    const shown = room ?? scene
    if (!surface.prepare(shown, camera)) return false
    const t = (shared.time.value = (time - born) / 1000)
    moveCamera(glide)
    lightWorld()
    heavens?.drift(glide, target)
    const info = { t, dt, nowMs: time, night, target }
    for (const callback of callbacks) callback(info)
    if (shown === scene) watchShadows?.(scene)
    surface.draw(shown, camera)
  })

  lightLanterns(kit)
  if (heavens) {
    addButterflies(kit)
    addFireflies(kit, target)
  }
  moveCamera(0)
  lightWorld()
  // While the loading screen still moves: the first picture would hold the page up for as long.
  while (!surface.prepare(scene, camera)) await nextFrame()

  return {
    resize(width, height) {
      Object.assign(size, { width, height })
      surface.resize(width, height, camera)
    },
    follow({ x, y }, zoom) {
      goal.copy(at3(x, y))
      orbit.setZoom(zoom)
    },
    turn(radians) {
      if (!room) orbit.yawGoal += radians
    },
    setRoom(next) {
      if (next === room) return
      if (!room) worldYaw = orbit.yawGoal
      room = next
      orbit.setYaw(room ? 0 : worldYaw)
      lift = 0
    },
    jump({ x, y }) {
      goal.copy(at3(x, y))
      target.copy(goal)
    },
    yaw: () => orbit.yawGoal,
    setNight: (amount) => void (night = amount),
    intro(ms) {
      target.copy(goal)
      flight = { out: false, ms, passed: 0 }
    },
    outro: (ms) => void (flight = { out: true, ms, passed: 0 }),
    ground: ({ x, y }, above_ = 0) => at3(x, y, above_),
    project: (point) => projectPoint(camera, size.width, size.height, point),
    camera: () => ({ x: stageMapX(camera.position.x), y: stageMapY(camera.position.z) }),
    pick(clientX, clientY) {
      const { left, top, width, height } = surface.canvas.getBoundingClientRect()
      if (!width || !height) return null
      const ray = rayThrough(camera, (clientX - left) / width, (clientY - top) / height)
      const hit = rayToLevel(ray, target.y)
      return hit && { x: stageMapX(hit.x), y: stageMapY(hit.z) }
    },
    face({ x, y }) {
      const toward = at3(x, y).sub(goal)
      if (Math.hypot(toward.x, toward.z) >= 0.01) orbit.setYaw(Math.atan2(-toward.x, -toward.z))
    },
    ...loop,
    dispose() {
      loop.stop()
      kit.dispose()
    },
  }
}
