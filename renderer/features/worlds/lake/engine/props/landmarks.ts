/*
 * Places what the map lists as obstacles, and with it the decks, the drowned columns and the boat.
 * An obstacle's polygon is reduced to its bounding box, whose middle and half sizes in world units
 * decide where its model stands and how large it is. Many models share the kit's rock material and
 * get their colours from the geometry. Random numbers come from one sequence, kit.r, so a changed
 * order of calls or obstacles changes the look of what follows.
 */
import {
  type BufferGeometry,
  CircleGeometry,
  CylinderGeometry,
  Mesh,
  MeshBasicMaterial,
  Vector3,
} from 'three'
import { boundingBox } from '#shared/world/geometry.ts'
import { LAKE_OBSTACLES, type LakeObstacle } from '#shared/world/lake/map.ts'
import { addSmoke } from '../../../stage/scenery/smoke.ts'
import { paintGradient } from '../../../stage/shapes/shape-builder.ts'
import { matteMaterial } from '../../../stage/view/materials.ts'
import { LAKE_SCALE, toWorldX, toWorldZ } from '../../terrain/index.ts'
import type { LakeKit } from '../lake-kit.ts'
import { addBoat } from './boat.ts'
import { addCabin, type Site } from './cabin.ts'
import { addDecks } from './decks.ts'
import { addPieces } from './pieces.ts'
import { boulder, brokenTower, cliff, volcano } from './rock-shapes.ts'

const CRATER_SMOKE = {
  puffs: 8,
  radius: 1.2,
  color: '#d9dde0',
  speed: 0.06,
  way: [6, 14, 2],
  start: 1,
  growth: 4,
  opacity: [0.55, 0.55],
} as const

function addVolcano(kit: LakeKit, { at, halfX }: Site): void {
  const { scene, keep, shadowy, shared } = kit
  const cone = shadowy(new Mesh(keep(volcano(halfX)), keep(matteMaterial('volcano', shared))))
  // The foot is sunk by 1.5 to hide its edge on uneven ground, which leaves the rim at 18.5.
  cone.position.set(at.x, at.y - 1.5, at.z)
  const lava = keep(new MeshBasicMaterial({ name: 'crater', color: '#ff7a1a' }))
  const crater = new Mesh(keep(new CircleGeometry(0.3 * halfX, 20).rotateX(-Math.PI / 2)), lava)
  // Just under 1 below the rim, inside the open top of the cone.
  crater.position.set(at.x, at.y + 17.6, at.z)
  scene.add(cone, crater)
  addSmoke(kit, crater.position, CRATER_SMOKE)
}

function addLandmark(kit: LakeKit, { kind, poly }: LakeObstacle): void {
  const { scene, keep, shadowy, rock, r } = kit
  const box = boundingBox(poly)
  const middle = { x: (box.x0 + box.x1) / 2, y: (box.y0 + box.y1) / 2 }
  const [halfX, halfZ] = [(box.x1 - box.x0) / 2, (box.y1 - box.y0) / 2].map((half) => half * LAKE_SCALE)
  const at = new Vector3(toWorldX(middle.x), kit.groundHeight(middle), toWorldZ(middle.y))
  // Returns the mesh, so that a shape built around the origin can still be placed.
  const stand = (shape: BufferGeometry) => {
    const mesh = shadowy(new Mesh(keep(shape), rock))
    scene.add(mesh)
    return mesh
  }
  switch (kind) {
    case 'vulcao':
      return addVolcano(kit, { at, halfX, halfZ })
    case 'cabana':
      return addCabin(kit, { at, halfX, halfZ })
    case 'penhasco':
      // Its boulders are already built at world coordinates, so the mesh stays at the origin.
      stand(cliff(r, box))
      return
    case 'torre':
      // The tower is 7 high around its middle; raised by 3.2, it begins 0.3 under the ground.
      stand(brokenTower(halfX)).position.set(at.x, at.y + 3.2, at.z)
      return
    case 'rocha': {
      const least = Math.min(halfX, halfZ)
      const stone = stand(boulder(kit.biomeAt(middle)))
      stone.scale.set(1.05 * halfX, 0.95 * least, 1.05 * halfZ)
      stone.position.set(at.x, at.y + 0.25 * least, at.z)
      stone.rotation.y = 3 * r()
    }
  }
}

/** In the drowned ruins, with their heights. */
const COLUMNS: readonly (readonly [x: number, y: number, top: number])[] = [
  [2000, 1130, 2.4],
  [2110, 1100, 1.6],
  [2150, 1235, 2.8],
  [2030, 1245, 1.2],
  [2085, 1175, 3.2],
  [2185, 1150, 0.9],
  [1960, 1205, 1.9],
]
const COLUMN_FOOT = -2

function addColumns(kit: LakeKit): void {
  // The gradient is painted on a column of height 1 and stretches with it, so each one shades from
  // foot to top.
  const column = paintGradient(new CylinderGeometry(0.42, 0.5, 1, 10), '#7a8270', 0.3, -0.5, 0.5)
  // Heights here are absolute and do not follow the ground. A top of 2.4 over the foot at -2 gives
  // a height of 4.4 and a middle at 0.2.
  const standing = COLUMNS.map(([x, y, top]) => ({
    at: [toWorldX(x), (top + COLUMN_FOOT) / 2, toWorldZ(y)] as const,
    size: [1, top - COLUMN_FOOT, 1] as const,
    turn: kit.r(),
  }))
  addPieces(kit, column, kit.rock, standing)
}

/** Piers, rocks, cliff, volcano, cabin, tower, drowned columns and boat. The only props that take seeded draws. */
export function addLandmarks(kit: LakeKit): void {
  addDecks(kit)
  for (const obstacle of LAKE_OBSTACLES) addLandmark(kit, obstacle)
  addColumns(kit)
  addBoat(kit)
}
