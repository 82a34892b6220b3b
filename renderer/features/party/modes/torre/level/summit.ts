import { CylinderGeometry, DoubleSide, type Object3D, PlaneGeometry, TorusGeometry } from 'three'
import { canvasTexture } from '#core/graphics/textures.ts'
import { TOWER_ISLAND } from '#shared/party/levels/tower-island.ts'
import type { Effects } from '../../../core/blocks/effects.ts'
import { between } from '../../../core/motion.ts'
import { addMesh, addUnshadowed, flatMaterial, QUARTER } from '../../../core/models.ts'
import { fillAll, trace } from '../models/textures.ts'
import { lit } from './site.ts'

const { PILLAR_R, TOP_Y } = TOWER_ISLAND
const YELLOW = 0xffd23f
const CROWN = [
  [60, 120],
  [52, 50],
  [92, 80],
  [128, 36],
  [164, 80],
  [204, 50],
  [196, 120],
]
const SPARK = {
  v: { x: 0, y: 1.5, z: 0 },
  spread: 0.3,
  color: YELLOW,
  color2: 0xffffff,
  size: 0.15,
  life: 0.8,
}

/** The flag and the ring on the pillar's top. Gives what moves them at each frame. */
export function addSummit(parent: Object3D, fx: Effects): (t: number, dt: number, isTaken: boolean) => void {
  const ring = addUnshadowed(
    parent,
    new TorusGeometry(PILLAR_R - 0.15, 0.08, 8, 96),
    flatMaterial(YELLOW),
    0,
    TOP_Y + 0.05,
    0,
    QUARTER,
  )
  addMesh(parent, new CylinderGeometry(0.06, 0.06, 3.2, 12), lit(0.3, { metalness: 0.6 }), 0, TOP_Y + 1.6)
  const map = canvasTexture(256, 160, (pen) => {
    fillAll(pen, '#ff4f6d')
    pen.fillStyle = '#ffd23f'
    trace(pen, CROWN)
    pen.fill()
  })
  const cloth = new PlaneGeometry(1.6, 1, 16, 1)
  addMesh(parent, cloth, lit(0.8, { map, side: DoubleSide }), 0.82, TOP_Y + 2.7)

  const { position } = cloth.attributes
  return (t, dt, isTaken) => {
    for (let at = 0; at < position.count; at++) {
      const fromPole = position.getX(at) + 0.8
      position.setZ(at, Math.sin(6 * t - 3 * fromPole) * 0.12 * fromPole)
    }
    position.needsUpdate = true
    ring.material.color.setHex(isTaken && Math.floor(4 * t) % 2 ? 0xffffff : YELLOW)
    if (isTaken && Math.random() < 8 * dt)
      fx.sparks.emit({ ...SPARK, p: { x: between(-3, 3), y: TOP_Y + 0.2, z: between(-3, 3) } })
  }
}
