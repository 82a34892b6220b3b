/*
 * Runs the finished valley: the controller's calls mostly set goals, and the camera, the biome
 * weights and the rain glide towards them frame by frame. In a frame the valley may grow near the
 * followed point, chunks are shown or hidden, the camera moves and the air changes; then the sky
 * and the other pieces get the new `LakeFrame`, and the picture is drawn. `pick` and `project`
 * read the same camera, so they answer for where it is now.
 */
import type { Vector3 } from 'three'
import { frameTime, nextFrame } from '#core/graphics/frames.ts'
import type { Surface } from '#core/graphics/surface.ts'
import { clamp } from '#shared/numbers.ts'
import type { Point } from '#shared/world/geometry.ts'
import { BIOMES, biomeWeights } from '#shared/world/lake/biomes.ts'
import { easeShare } from '../../stage/ease.ts'
import { createWorldLoop } from '../../stage/view/world-loop.ts'
import {
  clearance,
  createOrbit,
  lookPast,
  placeCamera,
  projectPoint,
  rayThrough,
  standFor,
} from '../../stage/view/orbit.ts'
import type { LakeController, LakePick } from '../lake-controller.ts'
import { fromWorldX, fromWorldZ, toWorldX, toWorldZ } from '../terrain/index.ts'
import type { Chunk } from './ground/ground.ts'
import { toChunk } from './ground/growth.ts'
import type { LakeFrame, LakeKit } from './lake-kit.ts'
import type { Tackle } from './tackle/tackle.ts'

/** A chunk is drawn if its middle is no further away than the profile sees, and this. */
export const SHOWN_BEYOND = 30

const WEIGH_EVERY_S = 0.25
/** How softly one biome's sky turns into the next. */
const SKY_TEMPERATURE = 120

interface LakeParts {
  surface: Surface
  kit: LakeKit
  start: Point
  chunks: readonly Chunk[]
  grow: (near: Point) => void
  turnSky: (frame: LakeFrame) => void
  frame: (frame: LakeFrame) => void
  tackle: Tackle
  farmer: Vector3
}

export async function createLakeView(parts: LakeParts): Promise<LakeController> {
  const { surface, kit, chunks, tackle, farmer } = parts
  const { scene, camera, shared, prof, groundHeight, standHeight, surfaceAt } = kit
  const born = frameTime()
  const orbit = createOrbit(shared.target.value)
  const { target, goal } = orbit
  // Zero until `resize`, which must come before `pick` and `project`: both measure by it.
  const size = { width: 0, height: 0 }
  const weights = biomeWeights(parts.start, SKY_TEMPERATURE)
  let weightsGoal = { ...weights }
  let weighed = 0
  let followed = parts.start
  let tilt = 0
  let tiltGoal = 0
  let rise = 0
  let night = 0
  let rain = 0
  let rainGoal = 0

  const heightAt = (x: number, z: number) => groundHeight({ x: fromWorldX(x), y: fromWorldZ(z) })

  function moveCamera(dt: number): void {
    orbit.glide(dt)
    tilt += (tiltGoal - tilt) * easeShare(0.05, dt)
    const stand = standFor(orbit.zoom, orbit.yaw)
    stand.pitch += tilt
    placeCamera(camera, target, stand)
    // Measured where `placeCamera` has just put the camera, before the lift is added, so `rise`
    // nears the clearance instead of piling up.
    rise += (clearance(camera, target, heightAt) - rise) * easeShare(0.08, dt)
    camera.position.y += rise
    lookPast(camera, target, orbit.yaw, orbit.zoom)
    shared.eye.value.copy(camera.position)
    shared.target.value.copy(target)
  }

  function changeAir(t: number, dt: number): void {
    if (t - weighed > WEIGH_EVERY_S) {
      weighed = t
      weightsGoal = biomeWeights(followed, SKY_TEMPERATURE)
    }
    // One share for all biomes keeps their sum at 1: going from 1 and 0 towards 0 and 1, a share
    // of 0.1 gives 0.9 and 0.1.
    for (const biome of BIOMES) weights[biome] += (weightsGoal[biome] - weights[biome]) * easeShare(0.019, dt)
    rain += (rainGoal - rain) * easeShare(0.02, dt)
    shared.night.value = night
  }

  function advance(time: number, dt: number, real: number): void {
    const t = (shared.time.value = (time - born) / 1000)
    for (const chunk of chunks) chunk.group.visible = toChunk(chunk, target) <= prof.far + SHOWN_BEYOND
    moveCamera(real)
    changeAir(t, real)
    const frame = { t, dt, night, rain, weights, followed, target }
    parts.turnSky(frame)
    parts.frame(frame)
  }

  const loop = createWorldLoop((time, dt, glide) => {
    if (!surface.prepare(scene, camera)) return false
    parts.grow(followed)
    advance(time, dt, glide)
    surface.draw(scene, camera)
  })

  // Places the camera and runs the pieces once at t = 0, so that `prepare` meets the scene as it
  // will be drawn. Callbacks set with `every` run here too, as they are first due at -Infinity.
  advance(born, 0, 0)
  // While the loading screen still moves: the first picture would hold the page up for as long.
  while (!surface.prepare(scene, camera)) await nextFrame()

  // Walks along the ray until it is under the ground or the water, then narrows the crossing down.
  // Null if nothing is met within 260 units, as when the ray goes to the sky.
  function pick(x: number, y: number): LakePick | null {
    const { origin, direction } = rayThrough(camera, x / size.width, y / size.height)
    const at = (far: number): Point => ({
      x: fromWorldX(origin.x + direction.x * far),
      y: fromWorldZ(origin.z + direction.z * far),
    })
    const isBelow = (far: number) => origin.y + direction.y * far <= surfaceAt(at(far)).y
    let near = 0
    for (let far = 0.5; far < 260; far += far < 40 ? 0.6 : 1.5) {
      if (!isBelow(far)) {
        near = far
        continue
      }
      // `far` stays at or below the surface throughout. Eight halvings shrink a step of 0.6 to
      // about 0.002, and one of 1.5 to about 0.006.
      for (let halving = 0; halving < 8; halving++) {
        const middle = (near + far) / 2
        if (isBelow(middle)) far = middle
        else near = middle
      }
      const p = at(far)
      return { p, water: surfaceAt(p).water }
    }
    return null
  }

  return {
    kind: '3d',
    resize(width, height) {
      Object.assign(size, { width, height })
      surface.resize(width, height, camera)
    },
    // The camera glides to these goals, but `followed` changes at once, so growth and the weighing
    // of biomes run ahead of the picture.
    follow(point, zoom, lift = 0) {
      followed = point
      goal.set(toWorldX(point.x), standHeight(point), toWorldZ(point.y))
      orbit.setZoom(zoom)
      tiltGoal = lift
    },
    turn: (radians) => void (orbit.yawGoal += radians),
    yaw: () => orbit.yawGoal,
    setNight: (amount) => void (night = amount),
    setRain: (amount) => void (rainGoal = clamp(amount, 0, 1)),
    setRods: tackle.setRods,
    setLines: tackle.setLines,
    splash: tackle.splash,
    dry: tackle.dry,
    rodTip: tackle.rodTip,
    camera: () => ({ x: fromWorldX(camera.position.x), y: fromWorldZ(camera.position.z) }),
    farmer: () => farmer,
    // Over the bed, what lies on the water would be drawn far from where it is.
    ground: (point, lift = 0) => ({
      x: toWorldX(point.x),
      y: surfaceAt(point).y + lift,
      z: toWorldZ(point.y),
    }),
    project: (point) => projectPoint(camera, size.width, size.height, point),
    pick,
    // Read from the gliding weights, so it lags behind `follow`. On a tie, the biome that comes
    // earlier in `BIOMES` stays.
    biome: () => BIOMES.reduce((best, biome) => (weights[biome] > weights[best] ? biome : best)),
    ...loop,
    dispose() {
      // The loop stops first, or a frame could still draw on a surface already freed.
      loop.stop()
      surface.dispose()
    },
  }
}
