/*
 * Draws tilled soil, crops and the lit tiles from plain state that the setters receive. Each
 * setter turns its tiles into copies with place, size and tint, and hands them to instanced layers
 * that were made once with a fixed capacity. The set of tilled tiles is shared: it tells which
 * soil is new and how high the light must lie.
 */
import { MeshBasicMaterial } from 'three'
import { clamp } from '#shared/numbers.ts'
import { CROPS, type CropDef, type CropId, isCrop } from '#shared/world/farm/goods/crops.ts'
import { BUILDINGS } from '#shared/world/farm/land/buildings.ts'
import { FARM_TILES, tileCenter } from '#shared/world/farm/land/grid.ts'
import type { Burst } from '../../../stage/breakables/chips.ts'
import type { StageKit } from '../../../stage/stage-kit.ts'
import type { FarmController, ShownCrop } from '../farm-controller.ts'
import { soil, tileLight } from './fittings.ts'
import { type Copy, createLayer } from './layer.ts'
import { highProduce, lowProduce, PLANTS } from './plants.ts'

/** The tiles of every bed, orchard and greenhouse that a farm may own: no others are ever tilled. */
const MOST_TILES = [BUILDINGS.horta, BUILDINGS.pomar, BUILDINGS.estufa].reduce(
  (tiles, { w, d, max }) => tiles + w * d * max,
  0,
)
const MOST_LIT = 25

const WET = '#8a7f8c'
const SOIL_CHIPS = ['#6e4126', '#5a3520', '#8a5a34', '#4f2e1a']
const LEAVES = ['#5cc43e', '#4fb53a', '#6fd24a']
const LIGHTS: Record<string, string> = { ok: '#7dff6a', gold: '#ffd23f' }

const isTile = (tile: number) => tile >= 0 && tile < FARM_TILES

/**
 * A bound belongs to the stage above it: 0.33 gives 0, 0.34 gives 1 and 0.67 gives 2.
 */
const stageOf = (growth: number) => (growth < 0.34 ? 0 : growth < 0.67 ? 1 : 2)

const grownWidth = ({ tall }: CropDef) => Math.min(1.4, 0.8 + 0.35 * tall)
/**
 * With tall = 0.9, growth 0.67 gives 2 * 0.9175 = 1.835 and full growth gives 2. Growth outside 0
 * to 1 is clamped, so a plant never exceeds its full height.
 */
const grownHeight = ({ tall }: CropDef, growth: number) =>
  Math.max(0.6, tall / 0.45) * (0.75 + 0.25 * clamp(growth, 0, 1))

/** Of the fruits that lie on the ground. */
const HUGE: ReadonlySet<CropId> = new Set(['abobora', 'melancia'])

/** Soil, crops and the light on the tiles that are aimed at. */
export function addField(
  kit: StageKit,
  burst: Burst,
): Pick<FarmController, 'setTilled' | 'setCrops' | 'focusTiles'> {
  const { propMat, keep, at3, onFrame, prof } = kit
  const shadows = prof.shadows > 0
  const soils = createLayer(kit, soil().geometry(), propMat, MOST_TILES)
  soils.mesh.receiveShadow = shadows
  const leaves = kit.lambert({ key: 'crop', wind: 0.9 })
  // Every stage has room for all tiles, as all crops may be at the same stage at once.
  const stages = PLANTS.map((plant) => createLayer(kit, plant().geometry(), leaves, MOST_TILES))
  const low = createLayer(kit, lowProduce().geometry(), propMat, MOST_TILES)
  const high = createLayer(kit, highProduce().geometry(), propMat, MOST_TILES)
  for (const { mesh } of [...stages, low, high]) kit.shadowy(mesh)

  const glow = keep(new MeshBasicMaterial({ name: 'tiles', transparent: true, depthWrite: false }))
  const lights = createLayer(kit, tileLight(), glow, MOST_LIT)
  // After the ground.
  lights.mesh.renderOrder = 3
  // The light pulses between 0.20 and 0.44, for all lit tiles together, since they share the
  // material.
  onFrame(({ t }) => void (glow.opacity = 0.32 + 0.12 * Math.sin(6 * t)))

  // Null until the first call, which is how a farm being shown is told from one where nothing is
  // tilled yet.
  let tilled: ReadonlySet<number> | null = null
  let lit = ''

  return {
    setTilled(now, wet) {
      const tiles = [...now].filter(isTile)
      soils.show(
        tiles.map((tile) => ({ at: tileCenter(tile), lift: 0.02, tint: wet.has(tile) ? WET : undefined })),
      )
      for (const tile of tilled ? tiles : []) {
        if (tilled!.has(tile)) continue
        const { x, y } = tileCenter(tile)
        burst(at3(x, y, 0.2), SOIL_CHIPS, 5)
      }
      // Kept by reference for the next comparison, so callers have to pass a new set; in one
      // changed in place, no tile would count as new.
      tilled = now
      // The height of the lights depends on the soil, so the next `focusTiles` must redraw even
      // for the same tiles.
      lit = ''
    },
    setCrops(crops) {
      const plants: Copy[][] = PLANTS.map(() => [])
      const lying: Copy[] = []
      const hanging: Copy[] = []
      for (const [key, { c, p, ripe }] of Object.entries<ShownCrop>(crops)) {
        const tile = Number(key)
        // Keys arrive as strings. Numbers off the grid and unknown crops are passed over, as the
        // lookups below need valid ones.
        if (!isTile(tile) || !isCrop(c)) continue
        const crop = CROPS[c]
        // The turn comes from the tile's number, so plants vary but keep their direction at each
        // update.
        const place = { at: tileCenter(tile), turn: 1.7 * tile }
        const stage = stageOf(p)
        // Only the last stage is sized by its crop; the earlier two leave the size to the layer.
        const size = stage === 2 ? ([grownWidth(crop), grownHeight(crop, p)] as const) : undefined
        plants[stage].push({ ...place, lift: 0.08, size, tint: LEAVES[tile % 3] })
        if (!ripe) continue
        const fruit = { ...place, tint: crop.color }
        if (HUGE.has(c)) lying.push({ ...fruit, lift: 0.2, size: [3, 3] })
        else if (crop.tall < 0.6) lying.push({ ...fruit, lift: 0.16, size: [1.25, 1.25] })
        else {
          // Fruits take the plant's width both ways, so they spread with it without being
          // stretched by its height. For a tree with tall = 2 they hang at 1.24, and again at 0.96
          // on the opposite side.
          const hung = { ...fruit, size: [grownWidth(crop), grownWidth(crop)] as const }
          hanging.push({ ...hung, lift: 0.62 * crop.tall })
          // A tree's fruits are to be seen from every side.
          if (crop.tree) hanging.push({ ...hung, lift: 0.48 * crop.tall, turn: hung.turn + Math.PI })
        }
      }
      stages.forEach((layer, stage) => layer.show(plants[stage]))
      low.show(lying)
      high.show(hanging)
    },
    focusTiles(tiles, kind) {
      // Tiles 3 and 4 with kind ok give `3,4|ok`; an equal key means that nothing has to be
      // rebuilt.
      const next = `${tiles.join()}|${kind}`
      if (next === lit) return
      lit = next
      glow.color.set(LIGHTS[kind] ?? '#ffb03a')
      // On tilled soil the furrows rise to about 0.166, so the light lies at 0.18 to stay above
      // them.
      lights.show(tiles.map((tile) => ({ at: tileCenter(tile), lift: tilled?.has(tile) ? 0.18 : 0.07 })))
    },
  }
}
