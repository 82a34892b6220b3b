import type { BufferGeometry, Material, Sphere } from 'three'
import { mulberry32, shuffled } from '#shared/random.ts'
import { groupBy } from '#shared/tables.ts'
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
const BLOCK = 300

const byBlock = (items: readonly Instance[]): Iterable<Instance[]> =>
  groupBy(items, ({ x, y }) => `${Math.floor(x / BLOCK)} ${Math.floor(y / BLOCK)}`).values()

/** From the camera to the nearest plant of a block, in world units. */
const DISTANT = 60
const LOOK_AROUND_EVERY_S = 0.25

export interface Scenery {
  trees: readonly TreeSpot[]
  grass: readonly PlantSpot[]
  flowers: readonly PlantSpot[]
}

/** Trees, then grass and flowers, as one loading step. In the distance the trees are simpler and the tufts fewer. */
export async function plantScenery(kit: StageKit, step: number, scenery: Scenery): Promise<void> {
  const blocks: { around: Sphere; show: (distant: boolean) => void }[] = []
  async function plant(
    material: Material,
    items: readonly Instance[],
    part: number,
    shadows: boolean,
    near: BufferGeometry,
    far = near,
  ): Promise<void> {
    kit.keep(far)
    for (const block of byBlock(items)) {
      const mesh = kit.instanced(near, material, block, shadows)!
      const show = (distant: boolean) => {
        if (far !== near) mesh.geometry = distant ? far : near
        else if (!shadows) mesh.count = Math.ceil(block.length / (distant ? 3 : 1))
      }
      blocks.push({ around: mesh.boundingSphere!, show })
      await kit.pace(step, part)
    }
  }
  const crown = kit.lambert({ key: 'crown', wind: 0.22, fade: true })
  const trunk = kit.lambert({ key: 'trunk', fade: true })
  const sized = (spots: readonly PlantSpot[], scale: number) =>
    spots.map(({ x, y, s, rot }) => ({ x, y, rot, s: s * scale }))
  const trees = (spots: readonly TreeSpot[], scale: number) =>
    spots.map((spot) => ({ ...spot, s: spot.s * scale, tint: variant(TREE_PALETTES[spot.kind], spot.v) }))
  // In any order, or the first third of a block would be its northern edge.
  const tufts = (spots: readonly PlantSpot[], scale: number, colors: readonly string[]) =>
    shuffled(mulberry32(5), spots).map((spot) => ({
      ...spot,
      s: spot.s * scale,
      tint: variant(colors, spot.v),
    }))

  const pines = scenery.trees.filter(({ kind }) => kind === 'pinheiro')
  const broad = scenery.trees.filter(({ kind }) => kind !== 'pinheiro')
  const stem = treeTrunk()
  await plant(crown, trees(broad, 1), 0, true, treeCrown('redonda'), treeCrown('redonda', true))
  await plant(trunk, sized(broad, 1), 0.2, true, stem)
  await plant(crown, trees(pines, 1.15), 0.3, true, treeCrown('pinheiro'))
  await plant(trunk, sized(pines, 0.6), 0.4, true, stem)
  await kit.step(step, 0.5)
  await plant(
    kit.lambert({ key: 'grass', wind: 1.4 }),
    tufts(scenery.grass, 1, GRASS_COLORS),
    0.6,
    false,
    grassTuft(),
  )
  const flowers = tufts(scenery.flowers, 1.2, FLOWER_COLORS)
  await plant(kit.lambert({ key: 'flower', wind: 1.2 }), flowers, 0.8, false, flowerTuft())

  let looked = -Infinity
  kit.onFrame(({ t }) => {
    if (t - looked < LOOK_AROUND_EVERY_S) return
    looked = t
    for (const { around, show } of blocks) show(around.distanceToPoint(kit.camera.position) > DISTANT)
  })
}
