/*
 * Plants a chunk with one instanced mesh for each kind of decor found there. A kind's model is
 * made when first needed and then shared between chunks. The returned function places and tints
 * the plants; a callback run about four times a second thins out or hides the small ones by how
 * far their chunk is from the followed point, and another makes the mushrooms glow at night.
 */
import { type BufferGeometry, Color, InstancedMesh, type MeshLambertMaterial, Object3D } from 'three'
import { mulberry32, shuffled } from '#shared/random.ts'
import { groupBy } from '#shared/tables.ts'
import type { Point } from '#shared/world/geometry.ts'
import { matteMaterial } from '../../../stage/view/materials.ts'
import {
  type DecorKind,
  type DecorSpot,
  LAKE_SCALE,
  toWorldX,
  toWorldZ,
  waterLevelAt,
} from '../../terrain/index.ts'
import { CHUNK, type Chunk } from '../ground/ground.ts'
import { lakeSeeThrough, type LakeKit } from '../lake-kit.ts'
import { PLANT_SHAPES } from './shapes.ts'
import { decorTint } from './tints.ts'

const SMALL = new Set<DecorKind>(['capim', 'flor', 'junco', 'vitoria', 'cogumelo'])
const SHADY = new Set<DecorKind>([
  'arvore',
  'pinheiro',
  'pinheiroNeve',
  'seca',
  'salgueiro',
  'arbusto',
  'tronco',
])

/** How strongly the wind moves them. */
const SWAY: Partial<Record<DecorKind, number>> = {
  arvore: 0.25,
  pinheiro: 0.18,
  pinheiroNeve: 0.15,
  salgueiro: 0.35,
  capim: 1.4,
  flor: 1.2,
  junco: 0.9,
  arbusto: 0.3,
}
const WIND = [1.4, 2.3] as const

/** Small plants further away than this share of their reach are fewer. */
const SPARSE_FROM = 0.5
const LOOK_AROUND_EVERY_S = 0.25

/**
 * A chunk's corner gives the same key as the spots inside it, as long as `x0` and `y0` are
 * multiples of `CHUNK`.
 */
const chunkKey = ({ x, y }: Point) => `${Math.floor(x / CHUNK)} ${Math.floor(y / CHUNK)}`

/** From the point to the chunk's nearest edge, in map units. */
const awayFrom = ({ x0, y0 }: Chunk, { x, y }: Point) =>
  Math.hypot(Math.max(x0 - x, 0, x - x0 - CHUNK), Math.max(y0 - y, 0, y - y0 - CHUNK))

/** What grows and lies in the valley. It is planted by the chunk, on ground that is there. */
export function createPlants(kit: LakeKit, decor: readonly DecorSpot[]): (chunk: Chunk) => void {
  const { keep, prof, shared } = kit
  const shadowed = prof.shadows > 0
  const models = new Map<DecorKind, { shape: BufferGeometry; material: MeshLambertMaterial }>()
  function modelOf(kind: DecorKind) {
    const known = models.get(kind)
    if (known) return known
    // Falsy without `detail` or an entry in `SWAY`, and then the plant stands still.
    const strength = prof.detail && SWAY[kind]
    const material = matteMaterial(`plant ${kind}`, shared, {
      sway: strength ? { strength, speeds: WIND } : undefined,
      seeThrough: SMALL.has(kind) || kind === 'pedra' ? undefined : lakeSeeThrough(prof),
      tintsWhite: true,
    })
    const model = { shape: keep(PLANT_SHAPES[kind]()), material: keep(material) }
    models.set(kind, model)
    return model
  }

  // Reeds and lilies go by the water level, or by the ground where there is no water. Larger
  // things are sunk a little, so that less of a gap shows under them on a slope.
  function heightOf(kind: DecorKind, spot: Point): number {
    if (kind === 'junco' || kind === 'vitoria') {
      const level = waterLevelAt(spot)?.level ?? kit.groundHeight(spot)
      return kind === 'vitoria' ? level + 0.02 : level
    }
    if (SMALL.has(kind)) return kit.groundHeight(spot)
    return kit.groundHeight(spot) - (kind === 'pedra' ? 0.05 : 0.02)
  }

  // Reused for each plant: the mesh copies the numbers out of them.
  const stand = new Object3D()
  const tint = new Color()
  function plant(chunk: Chunk, kind: DecorKind, spots: readonly DecorSpot[]): InstancedMesh {
    const { shape, material } = modelOf(kind)
    const mesh = new InstancedMesh(shape, material, spots.length)
    spots.forEach((spot, at) => {
      const { x, y, s, r, v } = spot
      stand.position.set(toWorldX(x), heightOf(kind, spot), toWorldZ(y))
      stand.rotation.y = r
      // Stones also vary in height: a `v` of 0 gives 0.8 times `s`, a `v` of 1 gives 1.4 times.
      stand.scale.set(s, kind === 'pedra' ? s * (0.8 + 0.6 * v) : s, s)
      stand.updateMatrix()
      mesh.setMatrixAt(at, stand.matrix)
      mesh.setColorAt(at, tint.set(decorTint(kind, kit.biomeAt(spot), v)))
    })
    // Computed while `count` is still full, so the sphere holds the plants that are thinned out
    // later too.
    mesh.computeBoundingSphere()
    mesh.castShadow = shadowed && SHADY.has(kind)
    mesh.receiveShadow = shadowed
    chunk.group.add(mesh)
    return mesh
  }

  // In map units, as `awayFrom` measures.
  const reach = prof.detailFar / LAKE_SCALE
  const small: { chunk: Chunk; mesh: InstancedMesh }[] = []
  kit.every(LOOK_AROUND_EVERY_S, ({ followed }) => {
    for (const { chunk, mesh } of small) {
      const away = awayFrom(chunk, followed)
      // The full number comes from the matrices, since `count` is overwritten below. Of 10 plants,
      // ceil(10 / 3) = 4 are left beyond half the reach, the first ones in the shuffled order.
      const all = mesh.instanceMatrix.count
      mesh.visible = away <= reach
      mesh.count = away > reach * SPARSE_FROM ? Math.ceil(all / 3) : all
    }
  })
  kit.onFrame(({ night }) => {
    models.get('cogumelo')?.material.emissive.setRGB(0.15 * night, 0.4 * night, 0.45 * night)
  })

  // In any order, or the plants that are left out in the distance would all be southern ones.
  const byChunk = groupBy(shuffled(mulberry32(5), decor), chunkKey)
  // Meant for one call per chunk: a second would plant the same spots again.
  return (chunk) => {
    const kinds = groupBy(byChunk.get(chunkKey({ x: chunk.x0, y: chunk.y0 })) ?? [], ({ kind }) => kind)
    for (const [kind, spots] of kinds) {
      if (!SMALL.has(kind)) plant(chunk, kind, spots)
      else if (reach) small.push({ chunk, mesh: plant(chunk, kind, spots) })
    }
  }
}
