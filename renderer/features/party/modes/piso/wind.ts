import {
  AdditiveBlending,
  DoubleSide,
  InstancedMesh,
  MeshBasicMaterial,
  Object3D,
  PlaneGeometry,
  type Scene,
  Vector3,
} from 'three'
import { FLOOR_HALF, type FloorWind, floorWindForce } from '#shared/party/floor-rules.ts'
import { PARTY_RULES } from '#shared/party/rules.ts'
import type { PisoView } from '#shared/party/views/floor.ts'
import type { Particles } from '../../core/effects/particles.ts'
import { between, clamp01, damp } from '../../core/motion.ts'
import { partySynth } from '../../sound/synth.ts'

const FLOOR_STREAKS = 90
const placed = new Object3D()

/** Null while none blows. */
export const windOf = ({ wind, phase }: PisoView): FloorWind | null =>
  wind && (phase === 'show' || phase === 'pick') ? wind : null

export const windShare = ({ s }: FloorWind): number => clamp01(s / PARTY_RULES.PISO_WIND_MAX)

const wrapped = (value: number, half: number) => value - 2 * half * Math.round(value / (2 * half))

/** What one sees and hears of the wind. */
export class Wind {
  private readonly streaks: InstancedMesh<PlaneGeometry, MeshBasicMaterial>
  private readonly streakPos = Array.from(
    { length: FLOOR_STREAKS },
    () => new Vector3(between(-15, 15), between(0.2, 3.4), between(-12, 12)),
  )
  private readonly motes: Particles
  /** It stays when the wind ends, so that the streaks drift on while they fade. */
  private force = { x: 1, z: 0 }
  /** Seconds to the next gust. */
  private windT = 0

  constructor(scene: Scene, motes: Particles) {
    const air = new MeshBasicMaterial({
      ...{ color: 0xdff6ff, opacity: 0, transparent: true, blending: AdditiveBlending, depthWrite: false },
      ...{ side: DoubleSide, forceSinglePass: true },
    })
    this.streaks = new InstancedMesh(new PlaneGeometry(1.8, 0.05).rotateX(-Math.PI / 2), air, FLOOR_STREAKS)
    this.streaks.frustumCulled = false
    this.motes = motes
    scene.add(this.streaks)
  }

  update(wind: FloorWind | null, now: number, dt: number): void {
    const { material } = this.streaks
    if (wind) this.blow(wind, now, dt)
    else this.windT = 0
    material.opacity = damp(material.opacity, wind ? 0.35 + 0.4 * windShare(wind) : 0, 4, dt)
    this.streaks.visible = material.opacity >= 0.01
    if (this.streaks.visible) this.moveStreaks(dt)
  }

  private blow(wind: FloorWind, now: number, dt: number): void {
    const { x, z } = (this.force = floorWindForce(wind, now))
    if ((this.windT -= dt) <= 0) {
      this.windT = between(1.3, 2.4)
      partySynth.fxs.gust(windShare(wind))
    }
    if (Math.random() >= 0.6) return
    const p = { x: between(-FLOOR_HALF, FLOOR_HALF), y: 0.15, z: between(-FLOOR_HALF, FLOOR_HALF) }
    this.motes.emit({ p, v: { x: 1.6 * x, y: 0.5, z: 1.6 * z }, color: 0xcfe9ff, life: 0.9, size: 0.14 })
  }

  private moveStreaks(dt: number): void {
    const { x, z } = this.force
    const heading = Math.atan2(-z, x)
    placed.rotation.y = heading
    for (let index = 0; index < FLOOR_STREAKS; index++) {
      const position = this.streakPos[index]
      const way = (9 + 4 * Math.hypot(x, z)) * (0.7 + 0.12 * (index % 5)) * dt
      position.x = wrapped(position.x + Math.cos(heading) * way, 16)
      position.z = wrapped(position.z - Math.sin(heading) * way, 13)
      placed.position.copy(position)
      placed.scale.x = 0.6 + 0.35 * (index % 4)
      placed.updateMatrix()
      this.streaks.setMatrixAt(index, placed.matrix)
    }
    this.streaks.instanceMatrix.needsUpdate = true
  }
}
