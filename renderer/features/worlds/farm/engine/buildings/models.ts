/*
 * Links each kind of building to the function that makes its model, and names the kinds that count
 * as tall. The record covers the whole `BuildingKind` type, so a new kind without a model fails
 * the type check. The functions run only when a shape is asked for.
 */
import { BUILDINGS, type BuildingKind } from '#shared/world/farm/land/buildings.ts'
import type { ShapeBuilder } from '../../../stage/shapes/shape-builder.ts'
import { chestModel } from '../models/chest.ts'
import { barn } from './barn.ts'
import { greenhouse } from './greenhouse.ts'
import { batteryStore, factory, seederButton } from './machines.ts'
import {
  bandstand,
  bench,
  flowerBed,
  fountain,
  goldenScarecrow,
  lampPost,
  owlStatue,
  strawScarecrow,
  windVane,
} from './ornaments.ts'
import { plot } from './plots.ts'

/** Each looks toward +z. */
export const BUILDING_MODELS: Record<BuildingKind, () => ShapeBuilder> = {
  // Width and depth come from the table of buildings, so the model follows a change there; `pomar`
  // does the same.
  horta: () => plot(BUILDINGS.horta.w, BUILDINGS.horta.d),
  celeiro: barn,
  estufa: greenhouse,
  pomar: () => plot(BUILDINGS.pomar.w, BUILDINGS.pomar.d),
  fabrica: factory,
  bau: () => chestModel(1.3),
  bateria: batteryStore,
  botao: seederButton,
  banco: bench,
  canteiro: flowerBed,
  poste: lampPost,
  catavento: windVane,
  fonte: fountain,
  coreto: bandstand,
  estatua: owlStatue,
  espantalho: goldenScarecrow,
  espantalho_palha: strawScarecrow,
}

/** They turn transparent where they would hide the pet. */
export const TALL_BUILDINGS: ReadonlySet<BuildingKind> = new Set([
  'celeiro',
  'estufa',
  'fabrica',
  'bateria',
  'fonte',
  'coreto',
  'estatua',
])
