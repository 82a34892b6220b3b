import type { BufferGeometry, Material } from 'three'
import { mulberry32 } from '#shared/random.ts'
import type { CornerRect, Point } from '#shared/world/geometry.ts'
import {
  FLOWER_COLORS,
  flowerTuft,
  GRASS_COLORS,
  grassTuft,
  TREE_PALETTES,
  treeCrown,
  treeTrunk,
  type TreeKind,
  variant,
} from '../shapes/plants.ts'
import type { Instance, StageKit } from '../stage-kit.ts'

export interface PlantSpot extends Point {
  /** Its scale. */
  s: number
  rot: number
  /** From 0 to 1: chooses its colour. */
  v: number
}

export interface TreeSpot extends PlantSpot {
  kind: TreeKind
}

/** A place where something may grow, with numbers from 0 to 1 of its own. */
export interface Place extends Point {
  keep: number
  kind: number
  size: number
  rot: number
  v: number
}

/**
 * The places of a grid, each moved a little. Whoever leaves some out moves none of the others, so that a poorer
 * picture has its plants where a richer one has them, too.
 */
export function* scatter(
  seed: number,
  { x0, y0, x1, y1 }: CornerRect,
  step: number,
  jitter = 1,
): Generator<Place> {
  const random = mulberry32(seed)
  const moved = () => (random() - 0.5) * jitter * step
  for (let row = y0; row <= y1; row += step) {
    for (let column = x0; column <= x1; column += step) {
      yield {
        x: column + moved(),
        y: row + moved(),
        keep: random(),
        kind: random(),
        size: random(),
        rot: random() * 2 * Math.PI,
        v: random(),
      }
    }
  }
}

/** In map units. What is out of sight is left out by the block, not by the plant. */
const BLOCK = 400

function byBlock(items: readonly Instance[]): Instance[][] {
  const blocks = new Map<string, Instance[]>()
  for (const item of items) {
    const key = `${Math.floor(item.x / BLOCK)} ${Math.floor(item.y / BLOCK)}`
    const block = blocks.get(key)
    if (block) block.push(item)
    else blocks.set(key, [item])
  }
  return [...blocks.values()]
}

export interface Scenery {
  trees: readonly TreeSpot[]
  grass: readonly PlantSpot[]
  flowers: readonly PlantSpot[]
}

/** Trees, then grass and flowers, as one loading step. */
export async function plantScenery(
  kit: StageKit,
  step: number,
  { trees, grass, flowers }: Scenery,
): Promise<void> {
  async function plant(
    geometry: BufferGeometry,
    material: Material,
    items: readonly Instance[],
    part: number,
    shadows = false,
  ): Promise<void> {
    for (const block of byBlock(items)) {
      kit.instanced(geometry, material, block, shadows)
      await kit.pace(step, part)
    }
  }
  const crown = kit.lambert({ key: 'crown', wind: 0.22, fade: true })
  const trunk = kit.lambert({ key: 'trunk', fade: true })
  const scaled = (spots: readonly PlantSpot[], scale: number) =>
    spots.map(({ x, y, s, rot }) => ({ x, y, rot, s: s * scale }))
  const tinted = (spots: readonly TreeSpot[], scale: number) =>
    spots.map(({ x, y, s, rot, kind, v }) => ({
      x,
      y,
      rot,
      s: s * scale,
      tint: variant(TREE_PALETTES[kind], v),
    }))

  const pines = trees.filter(({ kind }) => kind === 'pinheiro')
  const broad = trees.filter(({ kind }) => kind !== 'pinheiro')
  const stem = treeTrunk()
  await plant(treeCrown('redonda'), crown, tinted(broad, 1), 0, true)
  await plant(stem, trunk, scaled(broad, 1), 0.2, true)
  await plant(treeCrown('pinheiro'), crown, tinted(pines, 1.15), 0.3, true)
  await plant(stem, trunk, scaled(pines, 0.6), 0.4, true)
  await kit.step(step, 0.5)

  const blades = grass.map((spot) => ({ ...spot, tint: variant(GRASS_COLORS, spot.v) }))
  const blossoms = flowers.map((spot) => ({ ...spot, s: 1.2 * spot.s, tint: variant(FLOWER_COLORS, spot.v) }))
  await plant(grassTuft(), kit.lambert({ key: 'grass', wind: 1.4 }), blades, 0.6)
  await plant(flowerTuft(), kit.lambert({ key: 'flower', wind: 1.2 }), blossoms, 0.8)
}
