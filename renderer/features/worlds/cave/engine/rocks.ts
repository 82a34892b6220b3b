import { Color, OctahedronGeometry } from 'three'
import { CAVE_ROCK_RADII, CAVE_ROCKS, type CaveRock, type RockKind } from '#shared/world/cave/rocks.ts'
import { idsOf } from '#shared/tables.ts'
import { type BreakableLook, type Breakables, createBreakables } from '../../stage/breakables/breakables.ts'
import { facetedSolid, ShapeBuilder } from '../../stage/shapes/shape-builder.ts'
import type { StageKit } from '../../stage/stage-kit.ts'

const ORE_COLORS: Partial<Record<RockKind, string>> = {
  cobre: '#e0773a',
  ferro: '#d9e2ea',
  ouro: '#ffd23f',
  iridio: '#b46bff',
}

const DEBRIS_COLORS: Record<RockKind, readonly string[]> = {
  pedra: ['#cfcac0', '#a9a9a0', '#8a8a84'],
  cobre: ['#e0773a', '#a9a9a0', '#c45a22'],
  ferro: ['#d9e2ea', '#a9a9a0', '#8a96a4'],
  ouro: ['#ffd23f', '#ffe680', '#a9a9a0'],
  iridio: ['#b46bff', '#e2c4ff', '#a9a9a0'],
}

/** By place, radius and tilt. */
const CRYSTALS = [
  [0.35, 0.75, 0.35, 0.22, 0.4],
  [-0.4, 0.6, 0.3, 0.18, -0.5],
  [0.1, 0.95, -0.25, 0.2, 0.1],
  [-0.2, 0.4, 0.55, 0.15, 0.8],
]

/** Ore shows its own colour also in the tint of its floor, of which all have about this brightness. */
const TINT = 0.22

function caveRockGeometry(kind: RockKind) {
  const rock = new ShapeBuilder().add(
    facetedSolid(0.7).scale(1.2, 0.85, 1).translate(0, 0.45, 0),
    '#ffffff',
    0.4,
  )
  const ore = ORE_COLORS[kind]
  if (ore)
    for (const [x, y, z, radius, tilt] of CRYSTALS) {
      const crystal = new OctahedronGeometry(radius).scale(0.7, 1.4, 0.7).rotateZ(tilt)
      rock.add(crystal.translate(x, y, z), ore, 0)
      const { color } = rock.parts.at(-1)!.attributes
      for (let at = 0; at < color.array.length; at++) color.array[at] /= TINT
    }
  return rock.geometry()
}

export interface CaveRocks extends Breakables<CaveRock> {
  /** For the rocks that are laid next. */
  setTint: (tint: Color) => void
}

export function addRocks(kit: StageKit): CaveRocks {
  const floorTint = new Color()
  const tint = new Color()
  const lookOf = (kind: RockKind): BreakableLook<CaveRock> => ({
    geometry: caveRockGeometry(kind),
    material: kit.propMat,
    chips: DEBRIS_COLORS[kind],
    instance: ({ r, v }) => ({
      s: (r / CAVE_ROCK_RADII.pedra) * (0.85 + 0.3 * v),
      tint: `#${tint
        .copy(floorTint)
        .multiplyScalar(1.15 + 0.25 * v)
        .getHexString()}`,
    }),
  })
  const looks = Object.fromEntries(idsOf(CAVE_ROCKS).map((kind) => [kind, lookOf(kind)])) as Record<
    RockKind,
    BreakableLook<CaveRock>
  >
  return {
    ...createBreakables(kit, looks, { chips: 60 }),
    setTint: (next) => void floorTint.copy(next),
  }
}
