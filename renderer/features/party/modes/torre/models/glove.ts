import {
  CapsuleGeometry,
  CircleGeometry,
  CylinderGeometry,
  Group,
  type Mesh,
  MeshBasicMaterial,
  Object3D,
  SphereGeometry,
  type Sprite,
  TorusGeometry,
  type Vector3,
} from 'three'
import { clamp } from '#shared/numbers.ts'
import {
  addMesh,
  addTick,
  addUnshadowed,
  around,
  flatMaterial,
  glossyMaterial,
  makeSprite,
  mergeAlike,
  QUARTER,
  roundedBox,
} from '../../../core/models.ts'
import { towerPowTexture } from './textures.ts'

const yellow = () => glossyMaterial('#ffcf1f', { roughness: 0.4 })

/** Crossed bars that stretch along +z. */
export class ScissorLinkage {
  readonly group = new Group()
  /** Its far end, to hang things on. */
  readonly tip = new Object3D()
  readonly bars: Mesh[]
  readonly pins: Mesh[]
  private readonly crosses: number
  private readonly bar: number

  constructor(crosses: number, bar: number, thickness: number) {
    this.crosses = crosses
    this.bar = bar
    const barShape = roundedBox(1.6 * thickness, thickness, bar, 0.35 * thickness)
    const pinShape = new CylinderGeometry(0.7 * thickness, 0.7 * thickness, 2.6 * thickness, 10)
    const [paint, brass] = [yellow(), glossyMaterial('#e8a800', { roughness: 0.35 })]
    this.bars = Array.from({ length: 2 * crosses }, (_, at) =>
      addMesh(this.group, barShape, paint, 0, (at % 2 ? -0.55 : 0.55) * thickness),
    )
    this.pins = Array.from({ length: 3 * crosses + 2 }, () => addUnshadowed(this.group, pinShape, brass))
    this.group.add(this.tip)
    this.set(crosses * bar * 0.25)
  }

  set(length: number): void {
    const { crosses, bar, bars, pins } = this
    const pitch = clamp(length / crosses, 0.12 * bar, 0.985 * bar)
    const angle = Math.acos(pitch / bar)
    const halfSpread = (bar * Math.sin(angle)) / 2
    for (let at = 0; at < bars.length; at++) {
      bars[at].position.z = (Math.floor(at / 2) + 0.5) * pitch
      bars[at].rotation.y = at % 2 ? angle : -angle
    }
    for (let cross = 0; cross <= crosses; cross++) {
      pins[3 * cross].position.set(-halfSpread, 0, cross * pitch)
      pins[3 * cross + 1].position.set(halfSpread, 0, cross * pitch)
      pins[3 * cross + 2]?.position.set(0, 0, (cross + 0.5) * pitch)
    }
    this.tip.position.z = crosses * pitch
  }
}

/** It punches along +z; `size` is the fist's radius. */
export function buildTowerGlove(size: number): Group {
  const glove = new Group()
  const red = glossyMaterial('#e3202e', { roughness: 0.22, clearcoat: 1 })
  addMesh(glove, new SphereGeometry(1, 32, 24), red, 0, 0, 0.25).scale.set(1, 0.92, 1.12)
  for (const x of [-0.46, 0, 0.46])
    addMesh(glove, new SphereGeometry(0.42, 20, 14), red, x, 0.42, 0.78).scale.set(1, 0.8, 0.9)
  addMesh(glove, new CapsuleGeometry(0.26, 0.55, 6, 14), red, 0.86, -0.05, 0.45, 0.5, 0, 0.35)
  const cuff = glossyMaterial('#b0141f', { roughness: 0.3 })
  addMesh(glove, new TorusGeometry(0.62, 0.05, 8, 30), cuff, 0, 0, -0.55).scale.y = 0.95
  addMesh(glove, new CylinderGeometry(0.66, 0.62, 0.55, 28), yellow(), 0, 0, -0.8, QUARTER)
  const shine = flatMaterial('#ffffff', { transparent: true, opacity: 0.55 })
  addUnshadowed(glove, new SphereGeometry(0.16, 10, 8), shine, -0.35, 0.5, 0.6)
  glove.scale.setScalar(size)
  return glove
}

/** It faces back, toward whoever punches. */
function addPowDecal(parent: Object3D, radius: number, z: number): void {
  const decal = new MeshBasicMaterial({ map: towerPowTexture(), transparent: true })
  addUnshadowed(parent, new CircleGeometry(radius, 32), decal, 0, 0, z, 0, Math.PI)
}

const PUNCH_S = 0.42

export function buildSpringGlove(): Group {
  const model = new Group()
  const blue = glossyMaterial('#2441b8', { roughness: 0.35 })
  addMesh(model, roundedBox(0.05, 0.18, 0.05, 0.02), blue, 0, -0.07, -0.13)
  for (const y of [0, -0.15]) addMesh(model, roundedBox(0.05, 0.05, 0.16, 0.02), blue, 0, y, -0.08)
  const rubber = glossyMaterial('#15161c', { roughness: 0.6, clearcoat: 0.2 })
  addMesh(model, roundedBox(0.04, 0.13, 0.035, 0.015), rubber, 0, -0.075, -0.03)
  const steel = glossyMaterial('#c8ccd6', { metalness: 0.9 })
  addMesh(model, new CylinderGeometry(0.004, 0.004, 0.08, 8), steel, 0, -0.07, -0.08, QUARTER)
  addMesh(model, new CylinderGeometry(0.05, 0.055, 0.05, 24), blue, 0, 0, 0.01, QUARTER)
  addMesh(model, new CylinderGeometry(0.085, 0.085, 0.035, 32), yellow(), 0, 0, 0.05, QUARTER)
  addPowDecal(model, 0.068, 0.0315)
  const [rivet, brass] = [new SphereGeometry(0.006, 8, 6), glossyMaterial('#e8a800')]
  for (const angle of around(14))
    addMesh(model, rivet, brass, 0.076 * Math.cos(angle), 0.076 * Math.sin(angle), 0.069)
  mergeAlike(model)

  const linkage = new ScissorLinkage(4, 0.07, 0.012)
  linkage.group.position.z = 0.075
  linkage.tip.add(buildTowerGlove(0.075).translateZ(0.07))
  model.add(linkage.group)

  const { userData } = model
  userData.kickable = true
  let phase = 0
  addTick(model, (_, dt) => {
    if (userData.kick) phase += dt / PUNCH_S
    if (phase >= 1) phase = userData.kick = 0
    const reach = phase < 0.25 ? phase / 0.25 : 1 - (phase - 0.25) / 0.75
    linkage.set(0.075 + 0.2 * reach)
  })
  return model
}

/** The long arm that shoots out of a robot, along its group's +z. */
export class TowerPunchArm {
  readonly reach: number
  readonly group = new Group()
  readonly arm: ScissorLinkage
  readonly glove = buildTowerGlove(0.42).translateZ(0.32)

  constructor(reach: number) {
    this.reach = reach
    this.arm = new ScissorLinkage(12, (reach / 12) * 1.06, 0.06)
    this.arm.tip.add(this.glove)
    this.group.add(this.arm.group)
    addMesh(
      this.group,
      new CylinderGeometry(0.26, 0.26, 0.1, 32),
      glossyMaterial('#ffcf1f'),
      0,
      0,
      -0.05,
      QUARTER,
    )
    addPowDecal(this.group, 0.21, -0.102)
  }

  /** From 0, folded, to 1. */
  set(share: number): void {
    this.arm.set(0.25 + this.reach * share)
  }

  tipWorld(out: Vector3): Vector3 {
    return this.glove.getWorldPosition(out)
  }
}

/** Seen through everything. */
export function powSprite(): Sprite {
  const sprite = makeSprite(towerPowTexture(), '#ffffff', 1, false)
  sprite.material.depthTest = false
  sprite.renderOrder = 10
  return sprite
}
