/*
 * Throws short bursts of glowing points from a randomly chosen terminal and lights a lamp there
 * that soon fades. The returned setters only write shared variables; the frame callback reads
 * them, decides when to flash and moves the sparks. Sparks come from a fixed pool of slots, and
 * the points are hidden once none of them lives.
 */
import {
  AdditiveBlending,
  BufferGeometry,
  DynamicDrawUsage,
  Float32BufferAttribute,
  PointLight,
  Points,
  PointsMaterial,
  Vector3,
} from 'three'
import { pickOne } from '#shared/random.ts'
import type { StageKit } from '../../../stage/stage-kit.ts'

const SPARKS = 28
const GRAVITY = 6
/** Where a dead one waits. */
const AWAY = -999
const FLASH = 6
const FADE_PER_S = 30

/** What jumps from the battery store's terminals, now and then, while there is power. */
export function addSparks({ scene, keep, onFrame, prof }: StageKit, isQuiet: () => boolean) {
  const places = new Float32BufferAttribute(new Float32Array(3 * SPARKS), 3).setUsage(DynamicDrawUsage)
  const shape = keep(new BufferGeometry().setAttribute('position', places))
  const glow = { transparent: true, opacity: 0.95, blending: AdditiveBlending, depthWrite: false }
  const points = new Points(shape, keep(new PointsMaterial({ ...glow, color: '#fff3a0', size: 0.16 })))
  // The points move on every frame, so a bounding sphere computed once would cull them wrongly.
  points.visible = points.frustumCulled = false
  const light = new PointLight('#ffd76a', 0, 3.5, 2)
  scene.add(points)
  // It costs every pixel of the world a little, also while it is dark.
  if (prof.torchLights) scene.add(light)
  const sparks = Array.from({ length: SPARKS }, () => ({ life: 0, at: new Vector3(), speed: new Vector3() }))
  let terminals: readonly Vector3[] = []
  let isOn = false
  let nextAt = 0

  function flash(): void {
    const from = pickOne(Math.random, terminals)
    light.position.copy(from)
    light.intensity = FLASH
    points.visible = true
    const count = 5 + Math.floor(5 * Math.random())
    // Only dead slots are used, so live sparks fly on and a burst shrinks when fewer than `count`
    // are free.
    for (const spark of sparks.filter(({ life }) => life <= 0).slice(0, count)) {
      const angle = 2 * Math.PI * Math.random()
      const outward = 0.6 + 1.4 * Math.random()
      spark.life = 0.35 + 0.35 * Math.random()
      spark.at.copy(from)
      spark.speed.set(outward * Math.cos(angle), 1 + 1.6 * Math.random(), outward * Math.sin(angle))
    }
  }
  onFrame(({ dt, nowMs }) => {
    if (isOn && terminals.length && nowMs > nextAt && !isQuiet()) {
      nextAt = nowMs + 2000 + 4000 * Math.random()
      flash()
    }
    // Stands before the early return, so the lamp fades whatever the points do: from 6 at 30 per
    // second it is dark after 0.2 s.
    light.intensity = Math.max(0, light.intensity - FADE_PER_S * dt)
    if (!points.visible) return
    // Taken as hidden until a live spark says otherwise. The frame in which the last one dies
    // still runs to the end, which moves it away.
    points.visible = false
    sparks.forEach((spark, slot) => {
      spark.life -= dt
      if (spark.life > 0) {
        points.visible = true
        spark.speed.y -= GRAVITY * dt
        spark.at.addScaledVector(spark.speed, dt)
      } else spark.at.y = AWAY
      places.setXYZ(slot, spark.at.x, spark.at.y, spark.at.z)
    })
    places.needsUpdate = true
  })

  return {
    /** The terminals of the store that stands; none without one. */
    jumpFrom: (points_: readonly Vector3[]) => void (terminals = points_),
    setPower: (on: boolean) => void (isOn = on),
    // Makes a flash due at once; it still waits for power, terminals and an end of the quiet.
    spark: () => void (nextAt = 0),
  }
}
