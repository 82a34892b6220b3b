import {
  CylinderGeometry,
  Group,
  MeshPhysicalMaterial,
  OctahedronGeometry,
  type Sprite,
  TorusGeometry,
} from 'three'
import {
  addMesh,
  addTick,
  addUnshadowed,
  around,
  flatMaterial,
  glossyMaterial,
  makeSprite,
  QUARTER,
} from '../../../core/models.ts'
import { candyStripeTexture, questionMarkTexture, towerSpiralTexture } from './textures.ts'

export const questionSprite = (size = 1): Sprite => makeSprite(questionMarkTexture(), '#ffffff', size, false)

export function buildLollipop(): Group {
  const head = new Group().translateY(0.09)
  const spiral = new MeshPhysicalMaterial({ map: towerSpiralTexture(), roughness: 0.2, clearcoat: 1 })
  const faces = [glossyMaterial('#f5d0fe'), spiral, spiral]
  const disc = addMesh(head, new CylinderGeometry(0.11, 0.11, 0.03, 48), faces, 0, 0, 0, QUARTER)
  addTick(disc, (t) => (disc.rotation.y = 5 * t))
  const gold = glossyMaterial('#ffcf1f', { metalness: 0.7, roughness: 0.25 })
  addMesh(head, new TorusGeometry(0.112, 0.012, 10, 48), gold)
  for (const [at, base] of around(3).entries()) {
    const mark = questionSprite(0.06)
    head.add(mark)
    addTick(mark, (t) => {
      const angle = 2.2 * t + base
      mark.position.set(0.15 * Math.cos(angle), 0.04 * Math.sin(1.3 * angle), 0.15 * Math.sin(angle))
      mark.material.rotation = 0.4 * Math.sin(3 * t + at)
    })
  }
  const model = new Group().add(head)
  const candy = new MeshPhysicalMaterial({ map: candyStripeTexture(), roughness: 0.3, clearcoat: 1 })
  addMesh(model, new CylinderGeometry(0.01, 0.01, 0.2, 12), candy, 0, -0.07)
  return model
}

/** It circles over a confused robot's head. */
export function buildDizzyRing(): Group {
  const ring = new Group().translateY(1.85)
  const [gem, gold] = [new OctahedronGeometry(0.08), flatMaterial(0xffe066)]
  for (const [at, angle] of around(6).entries()) {
    const piece = at % 2 ? questionSprite(0.28) : addUnshadowed(ring, gem, gold)
    piece.position.set(0.42 * Math.cos(angle), at % 2 ? 0.08 : 0, 0.42 * Math.sin(angle))
    ring.add(piece)
  }
  addTick(ring, (t) => (ring.rotation.y = 5 * t))
  return ring
}
