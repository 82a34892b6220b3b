/*
 * Builds a cabin to the measure of the ground it covers, with a window that brightens as night
 * comes and smoke over its chimney. Walls, roof and chimney are one model; the window is a child
 * of its mesh and moves with it, while the smoke is added at world coordinates.
 */
import { Color, ConeGeometry, Mesh, MeshBasicMaterial, PlaneGeometry, Vector3 } from 'three'
import { addSmoke } from '../../../stage/scenery/smoke.ts'
import { ShapeBuilder } from '../../../stage/shapes/shape-builder.ts'
import { matteMaterial } from '../../../stage/view/materials.ts'
import type { LakeKit } from '../lake-kit.ts'

/** Where a landmark stands, and half of what it covers, in world units. */
export interface Site {
  at: Vector3
  halfX: number
  halfZ: number
}

const FLAT = { dark: 0 }

export function cabinModel(halfX: number, halfZ: number): ShapeBuilder {
  // Four sides make the cone a pyramid, and the turn squares it up with the walls. For halfX 2 and
  // halfZ 1 its eaves reach 2.05 and 1.025 from the middle, the walls 1.8 and 0.9.
  const roof = new ConeGeometry(1.45 * Math.max(halfX, halfZ), 2.2, 4)
    .rotateY(Math.PI / 4)
    .scale(1, 1, halfZ / halfX)
  return new ShapeBuilder()
    .box(1.8 * halfX, 2.6, 1.8 * halfZ, 0, 1.3, 0, '#7a5a3c', FLAT)
    .add(roof.translate(0, 3.6, 0), '#f1f5f9', 0)
    .box(0.5, 1.6, 0.5, 0.5 * halfX, 4.2, 0, '#5a4a44', FLAT)
}

const DARK_PANE = new Color('#6b5a3a')
const LIT_PANE = new Color('#ffd98a')

const CHIMNEY_SMOKE = {
  puffs: 5,
  radius: 0.35,
  color: '#d9dde0',
  speed: 0.18,
  way: [1.4, 4, 0.3],
  start: 0.6,
  growth: 2.2,
  opacity: [0.55, 0.55],
} as const

/** Somebody is at home: it smokes, and at night there is light. */
export function addCabin(kit: LakeKit, { at, halfX, halfZ }: Site): void {
  const { scene, keep, shadowy, shared, onFrame } = kit
  const model = keep(cabinModel(halfX, halfZ).geometry())
  const cabin = shadowy(new Mesh(model, keep(matteMaterial('cabin', shared))))
  cabin.position.copy(at)
  const pane = keep(new MeshBasicMaterial({ name: 'pane' }))
  const window = new Mesh(keep(new PlaneGeometry(0.8, 0.6)), pane)
  // The wall's face is at 0.9 * halfZ; any less than that and the pane would be hidden inside it.
  window.position.set(0.8, 1.4, 0.91 * halfZ)
  cabin.add(window)
  scene.add(cabin)
  onFrame(({ night }) => pane.color.lerpColors(DARK_PANE, LIT_PANE, night))
  // The chimney ends at 5, which is 4.2 plus half of its height of 1.6.
  addSmoke(kit, new Vector3(0.5 * halfX, 5, 0).add(at), CHIMNEY_SMOKE)
}
