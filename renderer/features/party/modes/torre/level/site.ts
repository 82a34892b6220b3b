import {
  type BufferGeometry,
  Group,
  type Material,
  Matrix4,
  type Mesh,
  MeshPhysicalMaterial,
  MeshStandardMaterial,
  type MeshStandardMaterialParameters,
  type Texture,
  Vector3,
} from 'three'
import { type Random, towerRandom } from '#shared/party/levels/random.ts'
import type { TowerCourse } from '#shared/party/levels/tower-island.ts'
import { addMesh, TURN } from '../../../core/models.ts'
import {
  blueStoneTexture,
  cobbleTexture,
  plankTexture,
  soilTexture,
  strataTexture,
  turfTexture,
} from './textures.ts'

export const lit = (roughness: number, look: MeshStandardMaterialParameters) =>
  new MeshStandardMaterial({ roughness, ...look })

function repeated(texture: Texture, across: number, up = across): Texture {
  const copy = texture.clone()
  copy.repeat.set(across, up)
  return copy
}

function makeMaterials(draw: Random) {
  const painters = [turfTexture, strataTexture, blueStoneTexture, plankTexture, soilTexture, cobbleTexture]
  const [turf, strata, blueStone, plank, soil, cobble] = painters.map((paint) => paint(draw))
  return {
    islandTop: lit(0.95, { map: repeated(turf, 9) }),
    cliff: lit(0.9, { map: repeated(strata, 18, 1) }),
    rock: lit(0.88, { map: strata, vertexColors: true }),
    cap: lit(0.8, { map: cobble, vertexColors: true, color: '#c89870' }),
    stone: lit(0.62, { map: blueStone }),
    slab: lit(0.9, { map: repeated(strata, 0.5), color: '#d8c8b8' }),
    grass: lit(0.95, { map: repeated(turf, 0.5) }),
    dirt: lit(0.95, { map: soil }),
    wood: lit(0.75, { map: plank }),
    gold: new MeshPhysicalMaterial({ color: '#ffbf1f', metalness: 0.75, roughness: 0.28, clearcoat: 0.7 }),
    under: lit(0.95, { vertexColors: true, flatShading: true }),
  }
}

export const isNear = (thing: { x: number; z: number }, x: number, z: number, distance: number): boolean =>
  (thing.x - x) ** 2 + (thing.z - z) ** 2 < distance ** 2

type Parts = [geometry: BufferGeometry, material: Material | Material[], ...placement: number[]]

/** A level while it is being built. Every screen must take the same draws in the same order to get the same one. */
export function openSite(course: TowerCourse, hi: boolean) {
  const draw = towerRandom((course.seed ^ 0x5eed) >>> 0)
  const [solid, decor] = [new Group(), new Group()]
  const tufts: Matrix4[] = []
  const adder =
    (parent: Group, castShadow: boolean) =>
    (...parts: Parts): Mesh =>
      Object.assign(addMesh(parent, ...parts), { castShadow, receiveShadow: parent === solid })
  return {
    course,
    hi,
    draw,
    materials: makeMaterials(draw),
    solid,
    decor,
    tufts,
    /** Of the blocks that stand on the ground. */
    footprints: course.blocks
      .slice(1)
      .filter(({ y, h }) => y - h / 2 < 0.3)
      .map(({ kind, x, z, r, w, d }) => ({ x, z, radius: kind === 'cyl' ? r : Math.max(w, d) / 2 })),
    addSolid: adder(solid, hi),
    /** A solid that casts no shadow. */
    addGround: adder(solid, false),
    addDecor: adder(decor, false),
    addShadyDecor: adder(decor, hi),
    addTuft(x: number, y: number, z: number, size: number): void {
      const turned = new Matrix4().makeRotationY(TURN * draw())
      tufts.push(turned.scale(new Vector3(size, size * (0.7 + 0.7 * draw()), size)).setPosition(x, y, z))
    },
    /** A draw, from minus to plus half the width. */
    within: (width: number) => (draw() - 0.5) * width,
    /** Three draws. */
    anyTurn: () => [3 * draw(), 3 * draw(), 3 * draw()] as const,
    isNearSpawn: (x: number, z: number, distance: number) =>
      course.spawns.some((spawn) => isNear(spawn, x, z, distance)),
  }
}

export type Site = ReturnType<typeof openSite>

/** Its x and z. */
export const onCircle = (angle: number, radius: number) => [
  Math.cos(angle) * radius,
  Math.sin(angle) * radius,
]
