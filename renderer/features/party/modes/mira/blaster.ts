import {
  BoxGeometry,
  type ColorRepresentation,
  CylinderGeometry,
  Group,
  MeshStandardMaterial,
  SphereGeometry,
  TorusGeometry,
  Vector3,
} from 'three'
import {
  addMesh,
  addUnshadowed,
  flatMaterial,
  glossyMaterial,
  GLOWING,
  mergeAlike,
  QUARTER,
  roundedBox,
} from '../../core/models.ts'

/** In the robot's frame. */
export const MIRA_MUZZLE = new Vector3(0, 0.9, 0.78)
export const MIRA_BEAM_LEN = 40
export const MIRA_BEAM_GREEN = 0x3dff8b
export const MIRA_BEAM_RED = 0xff3048
const RESTING_GLOW = 0.22

export function buildBlaster(color: ColorRepresentation): Group {
  const blaster = new Group()
  const metal = new MeshStandardMaterial({ color: 0x1d2030, metalness: 0.7, roughness: 0.35 })
  const light = flatMaterial(0x9dffcf)
  addMesh(blaster, roundedBox(0.16, 0.16, 0.36, 0.05), glossyMaterial(color))
  addMesh(blaster, new CylinderGeometry(0.045, 0.055, 0.22, 16), metal, 0, 0, 0.27, QUARTER)
  addMesh(blaster, new TorusGeometry(0.05, 0.016, 8, 20), light, 0, 0, 0.38)
  addMesh(blaster, roundedBox(0.08, 0.16, 0.1, 0.025), metal, 0, -0.13, -0.06, -0.3)
  addMesh(blaster, new SphereGeometry(0.05, 14, 10), light, 0, 0.1, -0.05)
  for (const z of [-0.1, 0, 0.1]) addMesh(blaster, new TorusGeometry(0.085, 0.012, 8, 20), metal, 0, 0, z)
  mergeAlike(blaster)
  return blaster
}

/** The line of aim, from the muzzle. */
export class Beam extends Group {
  readonly core = flatMaterial(MIRA_BEAM_GREEN, { transparent: true, opacity: 0.95 })
  readonly glow = flatMaterial(MIRA_BEAM_GREEN, GLOWING)

  constructor() {
    super()
    this.position.copy(MIRA_MUZZLE)
    addUnshadowed(this, new BoxGeometry(0.035, 0.035, 1), this.core, 0, 0, 0.5)
    addUnshadowed(this, new BoxGeometry(0.14, 0.14, 1), this.glow, 0, 0, 0.5)
  }

  shine(color: ColorRepresentation, glow = RESTING_GLOW): void {
    this.core.color.set(color)
    this.glow.color.set(color)
    this.glow.opacity = glow
  }

  /** To a share of its length. */
  stretch(share: number): void {
    this.visible = share > 0
    this.scale.z = MIRA_BEAM_LEN * Math.max(0.001, share)
  }
}
