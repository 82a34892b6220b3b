import { expect, test } from 'vitest'
import { FARM_DEBRIS } from '#shared/world/farm/land/debris.ts'
import {
  CORNER_COLS,
  FARM_COLS,
  gridCornerPoint,
  tileCenter,
  tileIndex,
} from '#shared/world/farm/land/grid.ts'
import { testFarm } from '../../../../../test/farm.ts'
import { aimAtPiece } from '../../screen/hand/aim-at-piece.ts'
import { aimAtField, aimToHelp, type Hand } from './aim.ts'

// A bed of 12 by 4 tiles with its corner at column 51, row 19. All of its debris is gone.
const builds = [{ k: 'horta', x: 51, y: 19, r: 0 } as const]
const layout = { builds, cleared: new Set(FARM_DEBRIS.map(({ id }) => id)) }
const TILE = tileIndex(55, 20)
const [EAST, SOUTH] = [TILE + 1, TILE + FARM_COLS]
const HERE = tileCenter(TILE)
const crop = (ripe: boolean) => ({ c: 'rabanete', p: ripe ? 1 : 0.5, ripe, left: 1 }) as const
const all = { enxada: 0, regador: 0, foice: 0, machado: 0, picareta: 0 }

const point = (farm: Partial<Hand['farm']>, more: Partial<Hand> = {}): Hand => ({
  farm: testFarm({ builds, ...farm }),
  layout,
  me: HERE,
  ground: HERE,
  ...more,
})

test.each<[string, Hand, object | null]>([
  [
    'a ripe plant, by any hand',
    point({ tilled: [TILE], crops: { [TILE]: crop(true) } }),
    { kind: 'harvest', ok: true },
  ],
  [
    'the scythe, all ripe plants in its area',
    point(
      {
        tools: { ...all, foice: 1 },
        crops: { [TILE]: crop(true), [EAST]: crop(true), [SOUTH]: crop(false) },
      },
      { item: 'foice' },
    ),
    { tiles: [TILE, EAST], area: true },
  ],
  [
    'with Shift just one',
    point(
      { tools: { ...all, foice: 1 }, crops: { [TILE]: crop(true), [EAST]: crop(true) } },
      { item: 'foice', isSingle: true },
    ),
    { tiles: [TILE] },
  ],
  [
    'the hoe, around a sprinkler',
    point(
      { tools: { ...all, enxada: 1 }, tilled: [EAST], sprinklers: { [TILE]: 'aspersor' } },
      { item: 'enxada' },
    ),
    { kind: 'hoe', ok: true, tiles: [TILE - 1, SOUTH, TILE - FARM_COLS] },
  ],
  [
    'the same tile, by an empty hand',
    point({ sprinklers: { [TILE]: 'aspersor' } }),
    { kind: 'pickup', ok: true },
  ],
  [
    'earth under debris',
    point({}, { item: 'enxada', layout: { builds, cleared: new Set() }, ground: { x: 916, y: 451 } }),
    { kind: 'hoe', ok: false, covered: true },
  ],
  ['an empty can', point({ water: 0, tilled: [TILE] }, { item: 'regador' }), { kind: 'water', ok: false }],
  [
    'as many seeds as there are, the aimed tile first',
    point(
      { seeder: 2, tilled: [TILE, EAST, SOUTH, TILE - 1], bag: [{ id: 's_rabanete', n: 3 }] },
      { item: 's_rabanete' },
    ),
    { tiles: [TILE, TILE - 1, EAST], area: true },
  ],
  [
    'a tree is planted alone',
    point({ seeder: 2, tilled: [TILE, EAST], bag: [{ id: 's_macieira', n: 3 }] }, { item: 's_macieira' }),
    { tiles: [TILE] },
  ],
  [
    'the pickaxe at debris leaves the field alone',
    point({ tilled: [TILE] }, { item: 'picareta', atDebris: true }),
    null,
  ],
  [
    'a tile far from the pet',
    point({}, { item: 'enxada', me: { x: HERE.x + 40, y: HERE.y } }),
    { far: true },
  ],
  ['beside the bed', point({}, { item: 'enxada', ground: { x: 860, y: 520 } }), null],
])('aims at %s', (_, hand, expected) => {
  const aim = aimAtField(hand)
  if (expected) expect(aim).toMatchObject(expected)
  else expect(aim).toBeNull()
})

test('a seeder under the hand comes before its tile, unless another is to be placed', () => {
  const corner = 20 * CORNER_COLS + 55
  const auto = {
    ...{ machine: true, charge: 0, max: 600, feeder: false, button: false, silo: [] },
    pins: [{ v: corner }],
  }
  const ground = gridCornerPoint(corner)
  const farm = { auto, crops: { [TILE]: crop(true) } }
  expect(aimAtField(point(farm, { ground, item: 'enxada' }))).toMatchObject({ kind: 'pinOpen', tile: corner })
  expect(aimAtField(point(farm, { ground, item: 'semeador' }))).toMatchObject({ kind: 'pin', ok: false })
})

test('a guest harvests and waters, and nothing else', () => {
  const kinds = [
    { crops: { [TILE]: crop(true) } },
    { tilled: [TILE] },
    { tilled: [TILE], wet: [TILE] },
    {},
  ].map((farm) => aimToHelp(point(farm))?.kind)
  expect(kinds).toEqual(['harvest', 'water', undefined, undefined])
})

test('a blow meets what lies ahead before what is as near, and never what is gone or out of reach', () => {
  const me = { x: 100, y: 100 }
  const pieces = [
    { id: 0, x: 80, y: 100, r: 5 },
    { id: 1, x: 120, y: 100, r: 5 },
    { id: 2, x: 100, y: 124, r: 5 },
  ]
  const aimed = (heading: { x: number; y: number }, gone: number[] = []) =>
    aimAtPiece(pieces, new Set(gone), me, heading)?.id
  expect([aimed({ x: 1, y: 0 }), aimed({ x: 0, y: -1 }), aimed({ x: 0, y: -1 }, [0, 1])]).toEqual([
    1,
    0,
    undefined,
  ])
})
