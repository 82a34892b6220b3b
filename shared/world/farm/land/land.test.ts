import { expect, test } from 'vitest'
import type { Point } from '../../geometry.ts'
import { buildCost, type PlacedBuild } from './buildings.ts'
import { FARM_DEBRIS } from './debris.ts'
import { buildBlocks, buildCenter, fieldTiles, nearestChest } from './footprints.ts'
import { areaTiles, cornerAt, cornerTiles, tileAt } from './grid.ts'
import { farmWalkable } from './ground.ts'
import { BUILDABLE, checkBuildPlace } from './placement.ts'

const at = (x: number, y: number): Point => ({ x, y })
const build = (k: PlacedBuild['k'], x: number, y: number, r = 0): PlacedBuild => ({ k, x, y, r })
const allDebris = new Set(FARM_DEBRIS.map(({ id }) => id))

test('the debris and the building ground come out as on the server', () => {
  const counts: Record<string, number> = {}
  for (const { kind } of FARM_DEBRIS) counts[kind] = (counts[kind] ?? 0) + 1
  expect(counts).toEqual({
    mato: 155,
    galho: 133,
    pedraP: 118,
    pedraM: 42,
    toco: 41,
    arbusto: 36,
    tronco: 33,
    pedraG: 14,
  })
  expect(FARM_DEBRIS[0]).toMatchObject({ kind: 'mato', x: 932, y: 258 })
  expect(FARM_DEBRIS.at(-1)).toMatchObject({ id: 571, kind: 'galho', x: 1026, y: 922 })
  expect(BUILDABLE.filter(Boolean)).toHaveLength(4238)
})

test('debris blocks until it is cleared, and a building from then on', () => {
  const piece = FARM_DEBRIS[300]
  const tile = tileAt(piece)
  const fountain = build('fonte', (tile % 88) - 1, Math.floor(tile / 88) - 1)
  expect(farmWalkable(piece)).toBe(false)
  expect(farmWalkable(piece, { cleared: allDebris, builds: [] })).toBe(true)
  expect(farmWalkable(piece, { cleared: allDebris, builds: [fountain] })).toBe(false)
})

test("tiles, corners and work areas end at the grid's edge", () => {
  expect([at(360, 250), at(1239.9, 939.9), at(1240, 500), at(359.9, 300)].map(tileAt)).toEqual([
    0, 6071, -1, -1,
  ])
  expect([at(358, 248), at(1240, 940), at(1245.1, 940)].map(cornerAt)).toEqual([0, 6229, -1])
  expect([0, 90, 6229].map(cornerTiles)).toEqual([[0], [0, 1, 88, 89], [6071]])
  const everywhere = new Set(BUILDABLE.keys())
  expect(areaTiles(88, 1, everywhere)).toEqual([88, 89, 176, 0])
  expect([0, 2, 3, 9].map((tier) => areaTiles(900, tier, everywhere).length)).toEqual([1, 9, 13, 25])
  expect(areaTiles(900, 1, new Set([901]))).toEqual([901])
})

test.each([
  ['just inside a solid one', build('fabrica', 0, 0), at(362, 280), true],
  ['on its very edge', build('fabrica', 0, 0), at(361, 280), false],
  ["in the greenhouse's left wall", build('estufa', 0, 0), at(363, 290), true],
  ['in its open side', build('estufa', 0, 0), at(420, 328), false],
  ['in its open side, turned left', build('estufa', 0, 0, 1), at(363, 290), false],
  ['in its bottom wall, turned left', build('estufa', 0, 0, 1), at(400, 368), true],
  ['on a bed', build('horta', 0, 0), at(400, 270), false],
])('a walker %s is blocked or not', (_, placed, point, blocked) => {
  expect(buildBlocks(placed, point)).toBe(blocked)
})

test.each([
  [build('horta', 80, 30), 'Fora do terreno'],
  [build('horta', 40, 30), 'Aí não dá: fica em cima da casa, do caminho, do lago ou da beira da mata'],
  [build('horta', 58, 30), 'Fica em cima de fábrica'],
  [build('celeiro', 15, 30, 1), 'A porta ficou de costas para a fazenda: gire'],
  [build('celeiro', 58, 19), 'A porta ficou tapada: deixe espaço na frente dela'],
  [build('celeiro', 15, 30, 3), 'Saia de cima do lugar da obra'],
  [build('horta', 15, 30), null],
])('placing %j: %s', (placed, reason) => {
  const farm = { cleared: allDebris, builds: [build('fabrica', 60, 30)] }
  expect(checkBuildPlace(placed, farm, buildCenter(placed))).toBe(reason)
})

test('debris under a new building is counted', () => {
  expect(checkBuildPlace(build('horta', 51, 19), { cleared: new Set(), builds: [] })).toBe(
    'Limpe o lugar antes: ainda tem 4 coisas (mato, galho, pedra...) aí',
  )
})

test('buildings give soil and chests, and the last price holds for all further ones', () => {
  const builds = [
    build('horta', 0, 0),
    build('estufa', 20, 0),
    build('pomar', 40, 0),
    { ...build('bau', 54, 12), c: 1 },
  ]
  const { arable, glass, orchard } = fieldTiles(builds)
  expect([arable.size, glass.size, orchard.size]).toEqual([48 + 60 + 36, 60, 36])
  expect([at(880, 374), at(900, 375), at(0, 0)].map((point) => nearestChest(point, builds, 40))).toEqual([
    0, 1, -1,
  ])
  expect(buildCost('bau', 7)).toEqual({ level: 5, espigas: 10000, mats: { madeira: 50, cobre: 5 } })
})
