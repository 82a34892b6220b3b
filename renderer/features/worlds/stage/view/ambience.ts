import {
  BufferGeometry,
  Color,
  DoubleSide,
  DynamicDrawUsage,
  Float32BufferAttribute,
  InstancedMesh,
  MeshBasicMaterial,
  Object3D,
  Points,
  PointsMaterial,
  Sprite,
  SpriteMaterial,
  type Vector3,
} from 'three'
import type { StageKit } from '../stage-kit.ts'
import { stageMapX, stageMapY } from '../space.ts'
import { type Dusk, GLOWING, lightNearest, paintGlow } from './lamps.ts'

/** Every lantern glows, and the nearest shine. */
export function lightLanterns(kit: StageKit): void {
  const { scene, keep, onFrame, lanterns } = kit
  if (!lanterns.length) return
  const map = keep(
    paintGlow([
      [0, 'rgba(255,240,190,1)'],
      [0.3, 'rgba(255,200,110,0.6)'],
      [1, 'rgba(255,170,60,0)'],
    ]),
  )
  const glows = lanterns.map((at) => {
    const glow = new Sprite(keep(new SpriteMaterial({ ...GLOWING, map, color: '#ffd27a' })))
    glow.position.copy(at)
    scene.add(glow)
    return glow
  })
  onFrame(({ t, night }) =>
    glows.forEach((glow, at) => {
      const flicker = 0.9 + Math.sin(9 * t + 1.7 * at) * 0.06 + Math.sin(21 * t + at) * 0.04
      glow.material.opacity = 0.35 + 0.65 * night
      glow.scale.setScalar((0.9 + 2.2 * night) * flicker)
    }),
  )
  lightNearest(kit, lanterns, {
    color: '#ffc77a',
    range: 16,
    decay: 1.6,
    intensity: [0, 9],
    flicker: 0.08,
  })
}

/** Beyond it, around the pet, small animals are brought back. */
const HOME_REACH = 26

// oxfmt-ignore
const WINGS = [
  0, 0, 0, 0.16, 0.02, 0.1, 0.14, 0.02, -0.08,
  0, 0, 0, -0.16, 0.02, 0.1, -0.14, 0.02, -0.08,
]

export const BUTTERFLY_COLORS = ['#ffd23f', '#ff6fb5', '#7ad7ff', '#ffffff', '#ff9b3d', '#b98bff']

/** By day. */
export function addButterflies({ scene, keep, onFrame, r, H }: StageKit): void {
  const wings = keep(new BufferGeometry())
  wings.setAttribute('position', new Float32BufferAttribute(WINGS, 3))
  const flock = Array.from({ length: 16 }, () => ({
    home: null as { x: number; z: number } | null,
    phase: r() * 10,
    speed: 0.4 + r() * 0.5,
    radius: 1.5 + r() * 3,
    height: 0.6 + r() * 1.4,
  }))
  const mesh = new InstancedMesh(wings, keep(new MeshBasicMaterial({ side: DoubleSide })), flock.length)
  mesh.frustumCulled = false
  mesh.instanceMatrix.setUsage(DynamicDrawUsage)
  flock.forEach((_, at) => mesh.setColorAt(at, new Color(BUTTERFLY_COLORS[at % BUTTERFLY_COLORS.length])))
  scene.add(mesh)

  const body = new Object3D()
  onFrame(({ t, night, target }) => {
    mesh.visible = 1 - night > 0.1
    if (!mesh.visible) return
    flock.forEach((one, at) => {
      if (!one.home || Math.hypot(one.home.x - target.x, one.home.z - target.z) > HOME_REACH) {
        const angle = Math.random() * 2 * Math.PI
        const far = 4 + Math.random() * 14
        one.home = { x: target.x + Math.cos(angle) * far, z: target.z + Math.sin(angle) * far }
      }
      const angle = t * one.speed + one.phase
      const x = one.home.x + Math.cos(angle) * one.radius
      const z = one.home.z + Math.sin(1.3 * angle) * one.radius * 0.7
      const ground = H({ x: stageMapX(x), y: stageMapY(z) })
      body.position.set(x, ground + one.height + Math.sin(2.3 * t + one.phase) * 0.3, z)
      body.rotation.y = Math.PI / 2 - angle
      body.scale.x = 0.25 + Math.abs(Math.sin(16 * t + 3 * one.phase)) * 0.9
      body.updateMatrix()
      mesh.setMatrixAt(at, body.matrix)
    })
    mesh.instanceMatrix.needsUpdate = true
  })
}

const FIREFLIES = 70

interface FirefliesKit<Frame> extends Pick<StageKit, 'scene' | 'keep'> {
  onFrame: (callback: (frame: Frame) => void) => void
}

/** By night, or as brightly as `shine` says, from 0 to 1. */
export function addFireflies<Frame extends Dusk>(
  { scene, keep, onFrame }: FirefliesKit<Frame>,
  start: Vector3,
  shine: (frame: Frame) => number = ({ night }) => night,
): void {
  const homes = new Float32Array(FIREFLIES * 3)
  const settle = ({ x, y, z }: Vector3) => {
    for (let at = 0; at < FIREFLIES; at++) {
      const angle = Math.random() * 2 * Math.PI
      const far = Math.random() * 22
      homes.set([x + Math.cos(angle) * far, y + 0.4 + Math.random() * 2.4, z + Math.sin(angle) * far], at * 3)
    }
  }
  settle(start)
  const geometry = keep(new BufferGeometry())
  const places = new Float32BufferAttribute(homes, 3).setUsage(DynamicDrawUsage)
  geometry.setAttribute('position', places)
  const material = keep(
    new PointsMaterial({ ...GLOWING, color: '#d9ff7a', size: 3, sizeAttenuation: false, opacity: 0 }),
  )
  const swarm = new Points(geometry, material)
  swarm.frustumCulled = false
  scene.add(swarm)

  onFrame((frame) => {
    const { t, target } = frame
    const shining = shine(frame)
    material.opacity = 0.95 * shining
    swarm.visible = shining > 0.05
    if (!swarm.visible) return
    if (Math.abs(homes[0] - target.x) > HOME_REACH || Math.abs(homes[2] - target.z) > HOME_REACH)
      settle(target)
    for (let at = 0; at < FIREFLIES; at++) {
      places.setXYZ(
        at,
        homes[at * 3] + Math.sin(0.7 * t + at) * 0.6,
        homes[at * 3 + 1] + Math.sin(1.3 * t + 2 * at) * 0.35,
        homes[at * 3 + 2] + Math.cos(0.6 * t + at) * 0.6,
      )
    }
    places.needsUpdate = true
    material.size = 3 + Math.sin(6 * t) * 1.2
  })
}
